import type { Position } from '@/platform/map'
import { getLngLatBounds, type MapPoint } from './MapUtils'

/** A pair of numbers or numeric texts as a position; anything else is none. */
export function toPosition(given: unknown): Position | null {
  const [lng, lat, ...more] = Array.isArray(given) ? given.map(value => value === null || value === '' ? NaN : Number(value)) : []
  return Number.isFinite(lng) && Number.isFinite(lat) && !more.length ? [lng, lat] : null
}

export const boxOf = (points: MapPoint[]) => getLngLatBounds(points.map(p => [Number(p.longitude), Number(p.latitude)]))
