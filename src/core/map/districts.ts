import type { Position } from '@/platform/map'
import { settings } from '@/settings'
import { askMapService } from './MapUtils'
import { toPosition } from './places'

export interface District { name: string; adcode: string; level: string; center: string; polyline?: unknown }
export interface DistrictAnswer { status: string; info?: string; districts?: District[] }

/** The map service's record of an area, by its name or number, with its outline and so many levels of sub-areas. */
export const findDistrict = (keywords: string, subdistrict = 0): Promise<DistrictAnswer> =>
  askMapService('config/district', { key: settings.map.restKey, keywords, subdistrict, extensions: 'all', level: 'district' })

/**
 * The outline of an area ring by ring, however it comes: as text (points by ";", rings by "|"), as a list of such texts,
 * as lists of points, or as one list of points, each in either form. An area with islands has several rings, and no line joins them.
 */
export function readRings(outline: unknown): Position[][] {
  if (typeof outline === 'string') {
    return outline.split('|').map(ring => ring.split(';').map(point => toPosition(point.split(','))).filter(point => point !== null)).filter(ring => ring.length > 1)
  }
  if (!Array.isArray(outline) || !outline.length) return []
  const points = outline.map(one => toPosition(typeof one === 'string' ? one.split(',') : one))
  return points.every(point => point !== null) ? [points] : outline.flatMap(readRings)
}
