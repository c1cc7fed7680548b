import type { AreaId } from '@/core/areas'
import { httpPost, type ApiResponse, type Page } from '@/core/request'

/** A number or its text. The number 0 stands for none, the text "0" for a score of 0. */
export type Figure = number | string | null | undefined

interface QuarterRow { id: number | string; areaName?: string; assessStatus?: string; totalScore?: Figure }
export interface QuarterRoadRow extends QuarterRow { rdPathCode?: string; rdPathName?: string; mainUnit?: string | null }
export interface QuarterExamRow extends QuarterRow { quarter?: string; assessTime?: string | null; checkStatus?: string; deptName?: string }

export interface QuarterRef { id: number | string; quarter?: string; rdPathName?: string }

/** A criterion. */
export interface QuarterExamItem {
  standard?: string
  /** The standard score: the most that it can earn. */
  subtract?: Figure
  score?: Figure
  deduction?: Figure
  /** The defects and where they are. */
  details?: string | null
  remark?: string | null
}
/** An assessment item with its criteria. */
export interface QuarterExamGroup { listings?: string; items?: QuarterExamItem[] | null }

/** A row of either list, overlaid with its detail. */
export interface QuarterExamRecord extends QuarterRoadRow, Omit<QuarterExamRow, 'quarter'> {
  quarter?: QuarterRef | string | null
  details?: QuarterExamGroup[] | null
  totalSubtract?: Figure
  quarterId?: QuarterRef['id']
  groups?: QuarterExamGroup[] | null
}

export interface QuarterRoadQuery { pageNo: number; pageSize: number; areaid: AreaId; typeList: number[]; keyWord: string; quarter: string }
export interface QuarterExamQuery { regionId: AreaId; assessStatus: ''; checkStatus: string; belongYear: string; isPending: 1 | '' }

const QUARTER = 'road-inspect/road/quarter'

/** One path with two queries: routes come page by page in `data`, a year's examinations all at once beside it. */
function getQuarterPage(params: QuarterRoadQuery): Promise<ApiResponse<Page<QuarterRoadRow> | null>>
function getQuarterPage(params: QuarterExamQuery): Promise<ApiResponse & { rows?: QuarterExamRow[] | null }>
function getQuarterPage(params: QuarterRoadQuery | QuarterExamQuery) {
  return httpPost(`${QUARTER}/getPage`, { ...params })
}

export const QuarterlyExamineApi = {
  getQuarterPage,
  getQuarterDetail: (quarterId: QuarterRow['id']) =>
    httpPost<Partial<QuarterExamRecord> | null>(`${QUARTER}/getDetail?quarterId=${encodeURIComponent(quarterId)}`, {}),
  saveQuarterScore: (record: QuarterExamRecord) => httpPost(`${QUARTER}/saveScore`, { ...record }),
}
