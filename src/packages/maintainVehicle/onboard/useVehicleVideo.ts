import { computed, shallowRef } from 'vue'
import { getUserInfo } from '@/core/user'
import { onLeave, usePage } from '@/platform/pages'
import { deviceApi } from '../deviceApi'
import type { CameraDevice } from '../records'
import { vehicleApi } from '../vehicleApi'
import { closeCamera, openCamera, useLivePicture, type Opening } from '../video/useLivePicture'
import { channels, named, sourcesOf, type Source } from './sources'

const MAIN_STREAM = 1
/** Among the addresses of a live channel, that of the protocol which we play. */
const PLAYABLE = 6

/** The live picture of one vehicle, from any of its sources. */
export function useVehicleVideo(clientId: () => string) {
  const page = usePage()
  const sources = shallowRef<Source[]>(channels)
  /** None until the user has chosen one, or the road cameras are known. */
  const selected = shallowRef<Source>()
  let openedCamera: CameraDevice | undefined
  let playedChannel = 1

  const openChannel = (channel: number): Opening =>
    vehicleApi.startRealtimePlay(clientId(), channel, MAIN_STREAM).then(answer => ({ ...answer, data: answer.data?.[PLAYABLE] }))
  const live = useLivePicture(selected, source => source.camera ? openCamera(source.camera) : openChannel(source.channel))

  async function play(source: Source) {
    if (!await live.play(source)) return
    if (!source.camera) return void (playedChannel = source.channel)
    if (openedCamera && openedCamera.id !== source.camera.id) closeCamera(openedCamera)
    openedCamera = source.camera
  }

  async function begin(plateNo?: string | null) {
    const { areaid, level } = getUserInfo()
    const asked = deviceApi.getDevicePage({ areaid, level, isExcel: 2, keyWord: '', pageNo: 1, pageSize: 300 })
    const answer = await page.alive(asked.catch(fault => console.warn('摄像头列表加载失败', fault)))
    if (answer?.code === 200) sources.value = sourcesOf(answer.data?.list ?? [], plateNo)
    if (!selected.value) await play(sources.value[0])
  }

  onLeave(() => openedCamera && closeCamera(openedCamera))

  const entries = computed(() => named(sources.value))
  return {
    entries,
    entry: computed(() => entries.value.find(({ source }) => source === selected.value) ?? entries.value[0]),
    picture: live.picture,
    waiting: computed(() => !selected.value || live.waiting.value),
    /** The crew is reached on the chosen channel; while a road camera is shown, on the one played last. */
    talkChannel: () => selected.value?.channel ?? playedChannel,
    begin,
    play,
  }
}
