import type { Position } from '@/platform/map'
import { getLngLatBounds, type CornerBounds, type MapPoint } from './MapUtils'

const number = (value: unknown) => value === null || value === '' || typeof value === 'boolean' ? NaN : Number(value)

/** A place as a pair of numbers or numeric texts, or as the map script's object; anything else is none. */
export function toPosition(given: unknown): Position | null {
  const pair = Array.isArray(given) ? given : given && typeof given === 'object' && 'lng' in given && 'lat' in given ? [given.lng, given.lat] : []
  const [lng, lat] = pair.map(number)
  return pair.length === 2 && Number.isFinite(lng) && Number.isFinite(lat) ? [lng, lat] : null
}

/** The box around those of the points that have a place, if any has. */
export function boxOf(points: MapPoint[]): CornerBounds | null {
  const places = points.map(({ longitude, latitude }) => toPosition([longitude, latitude])).filter(place => place !== null)
  return places.length ? getLngLatBounds(places) : null
}

export const middleOf = ({ lb, rt }: CornerBounds): MapPoint => ({ latitude: (lb[1] + rt[1]) / 2, longitude: (lb[0] + rt[0]) / 2 })
