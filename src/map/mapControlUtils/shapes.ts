import { toPosition } from '@/core/map/places'
import type { LineOptions, Position } from '@/platform/map'

/** A point, line or area of the map page; a tap hands `detail` back, or the item itself where it has none. */
export interface MapDataItem {
  lnglat: unknown
  detail?: any
  /** The marker's look as markup, built by our pages from escaped values. */
  content?: string
  [more: string]: unknown
}
export interface MapLineItem {
  path?: unknown[] | null
  detail?: any
  id?: number | string
  name?: string
  strokeColor?: string
  strokeWeight?: number
  strokeOpacity?: number
  strokeStyle?: 'solid' | 'dashed'
  lineJoin?: 'round' | 'miter' | 'bevel'
  lineCap?: 'round' | 'butt' | 'square'
  zIndex?: number
  [more: string]: unknown
}
export interface MapPolygonItem extends MapLineItem { fillColor?: string; fillOpacity?: number }

export const detailOf = <T extends { detail?: any }>(item: T) => item.detail ?? item

interface Kind { name: string; least: number; options: (item: MapPolygonItem) => Omit<LineOptions, 'path'> }
/** What a given value of 0 or an empty text leaves out is filled in as well. */
export const line: Kind = {
  name: '线',
  least: 2,
  options: item => ({
    strokeColor: item.strokeColor || '#3366FF', strokeWeight: item.strokeWeight || 5, strokeOpacity: item.strokeOpacity || 0.8, strokeStyle: item.strokeStyle || 'solid',
    lineJoin: item.lineJoin || 'round', lineCap: item.lineCap || 'round', zIndex: item.zIndex || 50,
  }),
}
export const polygon: Kind = {
  name: '面',
  least: 3,
  options: item => ({
    strokeColor: item.strokeColor || '#FF6B6B', strokeWeight: item.strokeWeight || 2, strokeOpacity: item.strokeOpacity || 0.8, strokeStyle: item.strokeStyle || 'solid',
    fillColor: item.fillColor || '#FF6B6B', fillOpacity: item.fillOpacity || 0.3, zIndex: item.zIndex || 40,
  }),
}

/** The points of a line or area that are places; none where the record has no path. */
export const pathOf = ({ path }: MapLineItem) => (Array.isArray(path) ? path : []).map(toPosition).filter(point => point !== null)

/** The items that have enough points, with the options to draw them by. */
export function shapesOf<T extends MapLineItem>(items: T[], kind: Kind): { item: T; options: { path: Position[] } & Omit<LineOptions, 'path'> }[] {
  return items.flatMap((item) => {
    const path = pathOf(item)
    if (path.length >= kind.least) return [{ item, options: { path, ...kind.options(item) } }]
    console.warn(`${kind.name}数据坐标点不足，跳过`, item)
    return []
  })
}
