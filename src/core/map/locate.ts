import { getCurrentLocation } from '@/core/position'
import type { MapPoint } from './MapUtils'

/** The device's position as a promise; fails with what its provider said. */
export const locate = () => new Promise<MapPoint>((found, failed) => getCurrentLocation({
  success(_record, longitude, latitude) {
    if (longitude && latitude) found({ longitude: Number(longitude), latitude: Number(latitude) })
    else failed({})
  },
  fail: failed,
}))
