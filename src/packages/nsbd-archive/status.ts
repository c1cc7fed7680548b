/*
 * Sorts archive records into points, lines, polygons and a remainder by the number of vertices
 * read from their coordinates. Each record lands in exactly one list, and a drawn item carries its
 * record as `detail`.
 */
import { verticesOf } from '@/domain/water/vertices'
import type { MapDataItem, MapLineItem, MapPolygonItem } from '@/map/mapControlUtils'
import type { WaterArchiveRecord } from './nsbdArchiveApi'

export interface ArchiveGeometry {
  point: MapDataItem[]
  line: MapLineItem[]
  polygon: MapPolygonItem[]
  /** The records without coordinates, which no map can show. */
  unplaced: WaterArchiveRecord[]
}

const dot = '<div class="map-dot" style="width: 24px; height: 24px; background: #3B82F6"></div>'
const stroke = { strokeColor: '#3B82F6', strokeWeight: 5, strokeOpacity: 0.8 }
const outline = { strokeColor: '#FF6B6B', fillColor: '#FF6B6B', strokeWeight: 2, strokeOpacity: 0.8, fillOpacity: 0.3 }

/** Sorts records into what the map draws. With `asPolygons` three vertices or more are an outline. */
export function buildArchiveGeometry(records?: WaterArchiveRecord[] | null, asPolygons = false): ArchiveGeometry {
  const geometry: ArchiveGeometry = { point: [], line: [], polygon: [], unplaced: [] }
  // Null, undefined or an object that is no list gives four empty arrays instead of a throw.
  for (const detail of Array.isArray(records) ? records : []) {
    // Only the vertices that `verticesOf` returns count: '110.1,20.2;' has one and becomes a
    // point.
    const path = verticesOf(detail.mapAxis)
    if (!path.length) geometry.unplaced.push(detail)
    else if (path.length === 1) geometry.point.push({ lnglat: path[0], detail, mapType: 'point', content: dot })
    else if (asPolygons && path.length >= 3) geometry.polygon.push({ path, detail, mapType: 'polygon', ...outline })
    else geometry.line.push({ path, detail, mapType: 'line', ...stroke })
  }
  return geometry
}
