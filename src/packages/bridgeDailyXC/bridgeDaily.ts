/*
 * Wraps the server calls for patrols of flood-prone crossings, one function per endpoint, with no
 * state between them. Most results are typed as nullable, so callers must handle an answer without
 * data.
 */
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { DailyState, InspectBody, PointInspectRow, PointProject, SubmersibleInspect, SubmersiblePoint } from './records'

const inspect = 'rca/submersible/inspect'

export const bridgeDaily = {
  getInspectPage: (query: PageQuery) => httpPost<Page<PointInspectRow> | null>(`${inspect}/getInspectPage`, query),
  // `areaid` is text here but a number in `getInspect`. The picker sends 0 for all points, 1 for
  // unpatrolled and 2 for patrolled ones.
  getSub: (query: { areaid: string; keyWord: string; statusType: DailyState }) => httpPost<SubmersiblePoint[] | null>(`${inspect}/getSub`, query),
  addInspect: (record: InspectBody) => httpPost(`${inspect}/addInspect`, record),
  updateInspect: (record: InspectBody) => httpPost(`${inspect}/updateInspect`, record),
  getInspectDataPage: (query: PageQuery) => httpPost<Page<SubmersibleInspect> | null>(`${inspect}/getInspectDataPage`, query),
  getInspectData: (id: number) => httpGet<SubmersibleInspect | null>(`${inspect}/getInspectData`, { id }),
  deleteInspect: (id: number) => httpGet(`${inspect}/deleteInspect`, { id }),
  /** The records of one point. */
  getInspect: (query: PageQuery & { areaid?: number; subCode: string }) => httpPost<Page<SubmersibleInspect> | null>(`${inspect}/getInspect`, query),
  // Lies outside the `inspect` prefix, so its path is written in full.
  getProject: (subCode: string) => httpGet<PointProject | null>('rca/submersible/seem/getProject', { subCode }),
}
