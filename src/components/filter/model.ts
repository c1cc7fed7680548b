import type { DateKind } from '@/components/date/wheels'
import type { AreaId, P2VArea } from '@/core/areas'

export interface FilterItem {
  title: string
  values: string[]
  maxColumn?: number
  ismulti?: boolean
  /** Places of the chosen values, in the order chosen. */
  selecteds?: number[]
  /** A wheel in place of the grid; `pickerValue` is the text chosen there. */
  picker?: boolean
  pickerValue?: string | null
  /** Its place among the values, of which two may read alike. */
  pickerPlace?: number
  /** The page's own mark for what it asks by this item. */
  searchType?: string | number
}

/** The record of a page that the filter panel shows and writes into. */
export interface FilterViewModel {
  /** Its presence shows the area row. */
  area?: { areaName?: string; areaid?: AreaId; miniLevel?: number; /** The area last chosen. */ areaInfox?: P2VArea }
  items: FilterItem[]
  showYear?: boolean | number
  yearTitle?: string
  yearDate?: string | null
  /** The date range shows only when this is there and false. */
  hiddenDate?: boolean | number
  dateTitle?: string
  startDate?: string | null
  endDate?: string | null
  dateType?: DateKind
}
