import { shallowRef } from 'vue'
import type { CameraDevice } from '../records'
import { openCamera, useLivePicture } from '../video/useLivePicture'

/** The selected camera and its live picture, for a `CameraFrame`. */
export function useLiveCamera() {
  const camera = shallowRef<CameraDevice>()
  return { camera, ...useLivePicture(camera, openCamera) }
}
