import { joinLngLat, parseLngLat, type MapPoint } from '@/core/map/MapUtils'

/** A place as the office's records hold it. */
export const storedAxis = ({ longitude, latitude }: MapPoint) => joinLngLat(Number(longitude).toFixed(8), Number(latitude).toFixed(8))

/** Nothing for a text that holds no point, or only zeros. */
export function pointOf(mapAxis?: string | null) {
  const point = parseLngLat(mapAxis)
  return point?.longitude && point.latitude ? point : undefined
}
