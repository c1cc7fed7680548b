import { parseLngLat, type MapMarker } from '@/core/map/MapUtils'
import { toPosition } from '@/core/map/places'
import type { StructureCheck } from '../records'

export const structurePin = { iconPath: '/packages/dailyPatrol/static/icons/icon_bridge_select.png', width: 30, height: 40 }

/** None for a structure without a readable place. */
export function structureMarkers(id: number, mapAxis?: string | null): MapMarker[] {
  const point = parseLngLat(mapAxis)
  return point ? [{ id, ...point, ...structurePin }] : []
}

/** The structure, and the place that it was checked from. */
export function checkMarkers({ mapAxis, longitude, latitude }: StructureCheck): MapMarker[] {
  const place = toPosition([longitude, latitude])
  return [
    ...structureMarkers(2, mapAxis),
    ...place ? [{ id: 1, longitude: place[0], latitude: place[1], iconPath: '/static/icons/map/dituxianshi.png', width: 28, height: 40 }] : [],
  ]
}
