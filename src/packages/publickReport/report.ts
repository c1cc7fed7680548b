/*
 * Types and sends the requests for public reports. Most of them go to `road-pool/eventReport`;
 * routes, sections and areas come from paths of their own. The functions pass their parameters on
 * unchanged, so callers must have the openid, the area and the names of grades in place
 * beforehand.
 */
import type { AreaId } from '@/core/areas'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { RoadPath, SectionType } from '@/core/roads/RoadAPI'
import type { CloseOut, PublicReportRecord, ReportKind, ToSave } from '@/domain/reports/records'

/**
 * Fields that don't narrow the search are still sent, as an empty text or, for the two times, as
 * null.
 */
export interface PublicReportQuery extends PageQuery {
  areaid: AreaId
  keyWord: string
  dealStatus: number
  openid: string
  /** A grade's name, and an event type's id; empty for any. */
  grade: string
  eventType: number | string
  startTime: string | null
  endTime: string | null
}

/**
 * A tree of areas; `child` may be absent or null at the end of a branch, so walk it with a
 * fallback.
 */
export interface AreaNode { areaid: number; name: string; level: number; child?: AreaNode[] | null }

/** The reports of the public in the main edition. */
export const report = {
  addPublicReport: (record: ToSave<PublicReportRecord>) => httpPost('road-pool/eventReport/add', record),
  updatePublicReport: (record: ToSave<PublicReportRecord>) => httpPost('road-pool/eventReport/update', record),
  deletePublicReport: (params: { id: number; currentOpenid: string }) => httpPost('road-pool/eventReport/delete', params),
  // Takes the whole record together with the close-out fields, not just its id.
  dealPublicReport: (record: PublicReportRecord & CloseOut) => httpPost('road-pool/eventReport/dealFeedback', record),
  getPublicReportPage: (params: PublicReportQuery) => httpPost<Page<PublicReportRecord>>('road-pool/eventReport/getPage', params),
  // The openid comes first and the id second; both also go into the query under these names.
  getPublicReportDetail: (openid: string, id: number) => httpGet<PublicReportRecord>('road-pool/eventReport/getDetail', { openid, id }),
  getPublicReportTypes: () => httpGet<ReportKind[]>('road-pool/eventReport/getDictRandom', { dictType: 'event_report' }),
  getPublicReportGrades: (areaid: AreaId) => httpGet<SectionType[]>('road-pool/eventReport/getDictGrade', { areaid }),
  // Leaving out `areaid` and `hadAll` is allowed by the type; the picker for users who are no
  // patrollers sends both.
  getPublicRoadPathPage: (params: PageQuery & { keyWord?: string; areaid?: AreaId; hadAll?: number }) =>
    httpPost<Page<RoadPath>>('road/path/getRoadPathPageFree', params),
  /** Asked for no route, it answers with the routes of the signed-in patroller. */
  getPublicPathSections: (params?: object) => httpPost<RoadPath[]>('road/section/getRoadSectionByPathCode', params),
  getAllAreas: () => httpGet<AreaNode[]>('district/getAreaAll'),
}
