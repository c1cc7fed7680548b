/*
 * Wraps the endpoints behind the public's road reports in the county edition: paging,
 * dictionaries, areas, road paths, adding a report and reading its detail. Three of the calls fall
 * back to the configured county area when the caller names none, whereas `getPage` must be given
 * its area.
 */
import type { AreaId } from '@/core/areas'
import { httpGet, httpPost, type Page } from '@/core/request'
import type { RoadPath, SectionType } from '@/core/roads/RoadAPI'
import type { PublicReportRecord, ReportKind, ToSave } from '@/domain/reports/records'
import { settings } from '@/settings'

/** A report of the public in the county edition. Its stored paths stand behind the text of `getDefaultDomain`. */
export interface CountyReport extends PublicReportRecord {
  /** Only in the detail; joined by ";". */
  dealFileUrls?: string | null
}

export interface CountyReportFilter {
  openid?: string
  /** "1" resolved, "2" unresolved. */
  dealStatus?: string
  userId?: number | string
  grade?: string
  eventType?: number | string
  startTime?: string
  endTime?: string
}

/**
 * A tree of one shape at every depth. `child` may be null or absent, so a walk down must allow for
 * both.
 */
export interface CountyEventType { id: number; name: string; child?: CountyEventType[] | null }
export interface CountyArea { areaid: number; name: string; level: number; child?: CountyArea[] | null }

/**
 * A function and not a constant, so the setting is read at each call that omits its area, not once
 * when the module loads.
 */
const ownArea = (): AreaId => settings.countyReports.areaid

export const SNVOccasionPhotoApi = {
  getPage: (areaid: AreaId, pageNo: number, pageSize: number, keyWord = '', filter: CountyReportFilter = {}) =>
    httpPost<Page<CountyReport>>('road-pool/eventReport/getPage', { areaid, pageSize, pageNo, keyWord, ...filter }),
  getDictRandom: () => httpGet<ReportKind[]>('road-pool/eventReport/getDictRandom', { dictType: 'event_report' }),
  getTypeTree2: () => httpPost<CountyEventType[]>('data/event/type/getTypeTree2', {}),
  getDictGrade: (areaid = ownArea()) => httpGet<SectionType[]>('road-pool/eventReport/getDictGrade', { areaid }),
  getAllP2T: (areaid = ownArea()) => httpGet<CountyArea[]>('district/getAllP2T', { areaid }),
  // To ask for a later page of the county's own paths, pass `undefined` as the area; a default
  // doesn't replace null.
  getRoadPathPageFree: (areaid = ownArea(), pageNo = 1, pageSize = 20) =>
    httpPost<Page<RoadPath> & { totalPage: number }>('road/path/getRoadPathPageFree', { areaid, pageNo, pageSize }),
  add: (report: ToSave<CountyReport>) => httpPost('road-pool/eventReport/add', report),
  getDefaultDomain: () => httpGet<string>('road-pool/eventReport/getDefaultDomain'),
  getDetail: (params: { openid: string; id: number }) => httpGet<CountyReport>('road-pool/eventReport/getDetail', params),
}
