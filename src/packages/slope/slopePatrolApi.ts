import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { DailyPatrolSlope, SlopeDailyPatrolRecord } from './records'
import { slopeManageApi } from './slopeManageApi'

type Visit = SlopeDailyPatrolRecord
const inspect = 'road-slope-project/rca/submersible/inspect'

/** The weekly visits of slopes. */
export const slopePatrolApi = {
  /** Slopes, each with its state in the period. */
  getInspectPage: (query: PageQuery) => httpPost<Page<DailyPatrolSlope>>(`${inspect}/getInspectPage`, query),
  /** The visits of one slope. */
  getInspect: (query: PageQuery & { areaid?: number; subCode?: string | null; startTime: string | null }) =>
    httpPost<Page<Visit>>(`${inspect}/getInspect`, query),
  /** The visits of an area. */
  getInspectDataPage: (query: PageQuery) => httpPost<Page<Visit>>(`${inspect}/getInspectDataPage`, query),
  addInspect: (visit: Partial<Visit>) => httpPost(`${inspect}/addInspect`, visit),
  updateInspect: (visit: Partial<Visit>) => httpPost(`${inspect}/updateInspect`, visit),
  getInspectData: (id: number) => httpGet<Visit | null>(`${inspect}/getInspectData`, { id }),
  deleteInspect: (id: number) => httpGet(`${inspect}/deleteInspect`, { id }),
  getSubmersiblePage: slopeManageApi.getSubmersiblePage,
}
