import type { AreaId } from '@/core/areas'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'

type Text = string | null
type Figure = number | Text

/** What one route is to get in one year of the programme. */
export interface CountrysideRecord {
  id: number
  rdPathName?: Text
  rdPathCode?: Text
  areaName?: Text
  areaid?: AreaId | null
  /** Kilometres, with the metres as decimals. */
  startPile?: Figure
  endPile?: Figure
  periodYear?: Figure
  /** In kilometres. */
  constructionScale?: Figure
  completedScale?: Figure
  /** A demonstration county of the nation (1), of the province (2), or none (3). */
  dataType?: Figure
  dataName?: Text
  createTime?: Text
}

export interface CountrysideProgress {
  countrysideId: number
  /** "YYYY-MM" */
  progressMonth?: Text
  /** The kilometres built so far. */
  smileage?: Figure
  remark?: Text
}

export type CountrysideDraft = Omit<CountrysideRecord, 'id'> & { id: number | null }

type RecordQuery = PageQuery & {
  paramAreaid?: AreaId
  periodYear: Text
  dataType: number | null
  keyWord: string
  startTime: Text
  endTime: Text
  isExcel: 2
}

const path = (action: string) => `road-event/countryside/${action}`

export const BeautifulVillApi = {
  getCountrysidePage: (query: RecordQuery) => httpPost<Page<CountrysideRecord>>(path('getPage'), query),
  saveCountryside: (record: CountrysideDraft) => httpPost(path(record.id ? 'update' : 'add'), record),
  addCountrysideDetail: (progress: CountrysideProgress) => httpPost(path('addDetail'), progress),
  /** The progress of the record with this id, if it has any. */
  findCountrysideByDetailId: (query: { id: number }) => httpGet<CountrysideProgress | null>(path('findByDetailId'), query),
  findCountrysideById: (query: { id: number }) => httpGet<CountrysideRecord | null>(path('findById'), query),
  deleteCountryside: (query: { id: number }) => httpGet(path('delete'), query),
}
