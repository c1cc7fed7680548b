import type { Position } from '@/platform/map'
import { getLngLatBounds, type MapPoint } from './MapUtils'

const number = (value: unknown) => value === null || value === '' || typeof value === 'boolean' ? NaN : Number(value)

/** A place as a pair of numbers or numeric texts, or as the map script's object; anything else is none. */
export function toPosition(given: unknown): Position | null {
  const pair = Array.isArray(given) ? given : given && typeof given === 'object' && 'lng' in given && 'lat' in given ? [given.lng, given.lat] : []
  const [lng, lat] = pair.map(number)
  return pair.length === 2 && Number.isFinite(lng) && Number.isFinite(lat) ? [lng, lat] : null
}

export const boxOf = (points: MapPoint[]) => getLngLatBounds(points.map(p => [Number(p.longitude), Number(p.latitude)]))
