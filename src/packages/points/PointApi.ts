import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { PointType, RoadPoint, SentPoint, WellLidPoint } from '@/domain/points/records'

interface InArea { level?: number | string; areaid?: number | string }
/** Without codes the paged list has all types, a map's list none. */
interface OfTypes { pointTypeCodeList: string[] }

export const PointApi = {
  getPointTypes: () => httpGet<PointType[] | null>('point/type/getPointTypes'),
  /** The last "/" counts: without it, it is the list of the special surveys. */
  getRoadPointPage: (query: PageQuery & OfTypes & { keyWord: string }) => httpPost<Page<RoadPoint>>('road/point/', query),
  getRoadPoints: (query: InArea & OfTypes) => httpPost<RoadPoint[] | null>('road/point/getRoadPoints', query),
  getRoadPointWellLidList: (query: InArea) => httpPost<WellLidPoint[] | null>('RoadPointWellLidController/getRoadPointWellLidList', query),
  addRoadPoint: (point: SentPoint) => httpPost('road/point/add', point),
  deleteRoadPoint: (point: { id: number }) => httpPost('road/point/delete', point),
}
