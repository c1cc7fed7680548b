import type { CameraDevice } from '../records'

/** A road camera that rides on the vehicle, or a channel of its terminal. */
export type Source = { camera: CameraDevice; channel?: undefined } | { channel: number; camera?: undefined }

export const channels = [1, 2, 3, 4].map(channel => ({ channel }))

/** A vehicle's road cameras are named after its plate. They come first. */
export function sourcesOf(cameras: CameraDevice[], plateNo?: string | null): Source[] {
  const own = cameras.filter(({ deviceName }) => plateNo && deviceName?.includes(plateNo))
  return [...own.map(camera => ({ camera })), ...channels]
}

/** Sources are named by their place among the others. */
export const named = <T>(sources: T[]) => sources.map((source, at) => ({ source, label: `摄像头${at + 1}` }))
