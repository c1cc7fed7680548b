import type { AreaId } from '@/core/areas'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { WaterObject } from '@/domain/water/markerRows'
import { withQuery } from '@/platform/request'

type Text = string | null
type Figure = number | Text

/** Lengths in kilometres, areas in km². */
interface River {
  proName?: Text
  totalLong?: Figure
  throughLong?: Figure
  manLong?: Figure
  totalArea?: Figure
  manArea?: Figure
}

/** Levels and sizes in metres, capacities in 10,000 m³. The misspelt keys are the server's. */
interface Reservoir {
  onArea?: Figure
  checkLevel?: Figure
  designLevel?: Figure
  floodLevel?: Figure
  normalLevel?: Figure
  deadLevel?: Figure
  totalCapacity?: Figure
  normalCapacity?: Figure
  floodCapacity?: Figure
  facility?: Text
  damHeight?: Figure
  damLong?: Figure
  damCrestHeight?: Figure
  damCrestWigth?: Figure
  auxiliaryNum?: Figure
  auxiliaryHeight?: Figure
  auxiliaryLong?: Figure
  spillwayHeigth?: Figure
  spillwayWigth?: Figure
  spillwayMax?: Figure
  culvertHeigth?: Figure
  culvertMax?: Figure
  /** The villages below the dam: their people, and where these are taken. */
  villageEntityList?: { village?: Text; num?: Figure; transfer?: Text }[] | null
}

/** A river, reservoir, main canal or piece of high-standard farmland. */
export interface WaterArchiveRecord extends WaterObject, River, Reservoir {
  id: number | string
  areaid?: Figure
  townid?: Figure
  /** 1 listed for maintenance, 2 not. */
  isNomaint?: Figure
  remark?: Text
  picUrl?: Text
  /** What a work order calls it. */
  roadName?: Text
  actualCode?: Text
}

/** The picker's answer when nothing was picked has this `id`. */
export const NOTHING_PICKED = -1

export interface ArchiveChoice { level?: number; isNomaint?: number | null; belongYear?: null }
type MapQuery = PageQuery & ArchiveChoice & { keyWord: Text; paramAreaid?: AreaId }
type PickerQuery = PageQuery & { keyword?: string; areaid?: AreaId }

const list = (path: string) => (query: MapQuery | PickerQuery) => httpPost<Page<WaterArchiveRecord> | null>(path, query)
const detail = (path: string) => (id: WaterArchiveRecord['id']) => httpGet<WaterArchiveRecord | null>(withQuery(path, { id }), {})

export const nsbdArchiveApi = {
  getRiver: list('nsbd/river/getRiver'),
  getRiverDetail: detail('nsbd/river/getRiverDetail'),
  getReservoir: list('nsbd/reservoir/getReservoir'),
  getReservoirDetail: detail('nsbd/reservoir/getReservoirDetail'),
  getCanal: list('nsbd/canal/getCanal'),
  getCanalDetail: detail('nsbd/canal/getCanalDetail'),
  getFarmland: list('nsbd/Farmland/getFarmland'),
  getFarmlandDetail: detail('nsbd/Farmland/getDetail'),
}
