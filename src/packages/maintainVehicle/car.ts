import type { MapMarker, MapPoint } from '@/core/map/MapUtils'
import { toPosition } from '@/core/map/places'

/** A vehicle seen from above: facing north for the clustered map, facing east for the others. */
export const uprightCar = '/packages/maintainVehicle/static/car_upright.png'
const lyingCar = '/packages/maintainVehicle/static/car.png'

export const carMarker = (id: string, { latitude, longitude }: MapPoint): MapMarker =>
  ({ id, latitude, longitude, iconPath: lyingCar, width: 52, height: 26, anchor: 'center', title: '车辆位置' })

/** A terminal that has no fix leaves these empty. */
export function placeOf(longitude: unknown, latitude: unknown): MapPoint | null {
  const position = toPosition([longitude, latitude])
  return position && { longitude: position[0], latitude: position[1] }
}
