import type { CornerBounds } from '@/core/map/MapUtils'
import { middleOf } from '@/core/map/places'
import { CLOSE_ZOOM, LESSER_ROADS, MAIN_ROADS, OUTSIDE_REPORT, type WmsDatas } from '@/map/situation/filters'
import type { MapArea } from './DynamicApi'
import type { LayerFilterModel } from './layerChoice'

/** Which roads of which area and year the map server is asked for. */
export function roadsOf({ road, annualReport, annualYear }: LayerFilterModel, { areaid, level }: MapArea, typeList?: number[]): WmsDatas {
  return { [['provCode', 'city', 'areaid'][level] ?? 'townCode']: areaid, road, typeList, ...annualReport && { annualYear } }
}

/** Tiles that change with the zoom show either the main roads or the others. */
export const tileTypesAt = (zoom: number) => zoom < CLOSE_ZOOM ? MAIN_ROADS : [...LESSER_ROADS, OUTSIDE_REPORT]

/** The image gains the lesser roads from close by; without a zoom it has the main ones. */
export const imageTypesAt = ({ road, road_108 }: LayerFilterModel, zoom = 0) =>
  [...road ? MAIN_ROADS : [], ...road && zoom >= CLOSE_ZOOM ? LESSER_ROADS : [], ...road_108 ? [OUTSIDE_REPORT] : []]

export interface Outlook { zoom: number; bounds: CornerBounds }

/** Whether an image no longer serves: after any zoom, or a move beyond a distance that halves with each level. */
export function needsNewImage(drawnFor: Outlook | undefined, now: Outlook) {
  if (drawnFor?.zoom !== now.zoom) return true
  const [from, to] = [middleOf(drawnFor.bounds), middleOf(now.bounds)]
  return Math.max(Math.abs(from.longitude - to.longitude), Math.abs(from.latitude - to.latitude)) > 0.1 / 2 ** (now.zoom - 11)
}
