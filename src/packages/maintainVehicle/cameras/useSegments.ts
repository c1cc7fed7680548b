import { ref, shallowRef } from 'vue'
import { dayText } from '@/components/date/month'
import { deviceApi } from '../deviceApi'
import type { CameraDevice, PlaybackSegment } from '../records'
import { tellFailure, useAnswer } from '../useAnswer'
import type { Picture } from '../video/VideoScreen.vue'

/** What a camera has recorded on a day, and the segment that is played. */
export function useSegments() {
  const camera = shallowRef<CameraDevice>()
  const day = ref(dayText())
  const segments = shallowRef<PlaybackSegment[]>([])
  const segment = shallowRef<PlaybackSegment>()
  const picture = shallowRef<Picture>()
  const { ask, waiting } = useAnswer({ refusal: 'desc' })

  /** Segments are known by their text: of two that read alike, the first is played. */
  async function play({ playbackTime }: PlaybackSegment) {
    segment.value = segments.value.find(other => other.playbackTime === playbackTime)!
    const { channelId, deviceId, startTime, endTime } = segment.value
    const answer = await ask(deviceApi.getGbPlaybackUrl({ channel: channelId, deviceId, beginTime: startTime, endTime }))
    if (answer?.code === 200 && answer.data) picture.value = { address: answer.data }
    else segment.value = undefined
  }

  function take(list: PlaybackSegment[]) {
    segments.value = list
    segment.value = undefined
  }

  async function load(chosenCamera: CameraDevice | undefined, chosenDay: string) {
    if (chosenCamera !== camera.value || chosenDay !== day.value) take([])
    // The recording of one camera is never seen under the name of another.
    if (chosenCamera !== camera.value) picture.value = undefined
    camera.value = chosenCamera
    day.value = chosenDay
    if (!chosenCamera) return
    const answer = await ask(deviceApi.getPlaybackVideoList({ openVideoId: chosenCamera.id, playbackTime: chosenDay }))
    if (answer && answer.code !== 200) segment.value = undefined
    if (answer?.code !== 200 || !answer.data) return
    take(answer.data)
    if (answer.data.length) await play(answer.data[0])
    else tellFailure()
  }

  return { camera, day, segments, segment, picture, waiting, load, play }
}
