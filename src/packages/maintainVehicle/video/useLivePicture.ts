import { shallowRef, type Ref } from 'vue'
import type { ApiResponse } from '@/core/request'
import { deviceApi } from '../deviceApi'
import type { CameraDevice } from '../records'
import { tellFailure, useAnswer } from '../useAnswer'
import type { Picture } from './VideoScreen.vue'

/** The answer to the opening of a camera, with the address of its stream as `data`. */
export type Opening = Promise<ApiResponse<string | null | undefined>>

export const openCamera = ({ id }: CameraDevice): Opening =>
  deviceApi.getDeviceIdUrl({ id }).then(answer => ({ ...answer, data: answer.data?.FlvUrl }))

/** Saves nothing, so nobody is told when it fails. */
export const closeCamera = ({ id }: CameraDevice) => void deviceApi.closeVideo({ openVideoId: id }).catch(() => {})

/** The live picture of the `selected` source. One that doesn't open leaves the old picture, and the choice returns to that. */
export function useLivePicture<Source>(selected: Ref<Source | undefined>, open: (source: Source) => Opening) {
  const picture = shallowRef<Picture & { source: Source }>()
  const { ask, waiting } = useAnswer()

  /** Tells whether it plays. */
  async function play(source: Source) {
    selected.value = source
    const answer = await ask(open(source))
    const address = answer?.code === 200 && answer.data
    if (answer?.code === 200 && !address) tellFailure('摄像头已离线')
    if (address) picture.value = { address, source }
    else if (picture.value) selected.value = picture.value.source
    return !!address
  }

  return { picture, waiting, play }
}
