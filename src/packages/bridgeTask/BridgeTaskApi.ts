/*
 * Wraps the server calls of the special tasks, giving each its query and answer types. Tasks are
 * received or refused first, then their points are listed, reports are saved and decided on, and
 * the water is counted by area. Nothing is caught or converted here: callers get the request's
 * promise and deal with refusals themselves.
 */
import { httpGet, httpPost, type ApiResponse, type Page, type PageQuery } from '@/core/request'
import type { Id } from '@/core/structures/StructureApi'
import type {
  AreaWaterTotal, PointWaterState, Receipt, ReportBody, SpecialReport, SpecialReportStep, SpecialTask, SpecialTaskPoint,
} from './records'
import type { ApprovalAction, PatrolStatus, TaskStatus, WaterStatus } from './TaskConstant'

interface PointQuery extends PageQuery { taskId: number; status: PatrolStatus | null; areaid?: Id; keyWord: string }
/**
 * The same query serves different report lists; `isUserId` and `operate` narrow it down.
 */
interface ReportQuery extends PageQuery {
  taskId: number
  status: null
  areaid?: Id
  /** 1: only the user's own reports. */
  isUserId: 1 | 2
  keyWord?: string
  /** 2: those that wait; 3: the decided ones. */
  operate?: 2 | 3 | null
}
/** `dataTime` is a day, or empty for all days. */
interface WaterQuery { taskId: number; areaid?: Id; dataTime: string; status?: WaterStatus | null }

const special = 'rca/submersible/special'

/** By pages, or without a page number all at once. */
function getTaskPage(query: PageQuery & { taskStatus: TaskStatus }): Promise<ApiResponse<Page<SpecialTask> | null>>
function getTaskPage(query: { taskStatus: TaskStatus | null }): Promise<ApiResponse<SpecialTask[] | null>>
/**
 * Shared body of both overloads. The query goes out as it is, so the overloads alone link the
 * presence of paging to the shape of the answer.
 */
function getTaskPage(query: object) {
  return httpPost(`${special}/getTaskPage`, query)
}

export const BridgeTaskApi = {
  /** In these two, `taskStatus` means the receipt and `keyWord` its remark. */
  getTakePage: (query: PageQuery & { taskStatus: Receipt | null }) => httpPost<Page<SpecialTask> | null>(`${special}/getTakePage`, query),
  getTakeTask: (receipt: { id: number; taskStatus: Receipt; keyWord: string }) => httpPost(`${special}/getTakeTask`, receipt),

  getTaskPage,
  getSpecialPage: (query: PointQuery) => httpPost<Page<SpecialTaskPoint> | null>(`${special}/getSpecialPage`, query),

  // The id picks the endpoint: a report with id 7 goes to `updateSpecialDetail`, one without an id
  // to `addSpecialDetail`.
  saveSpecialDetail: (report: ReportBody) => httpPost(`${special}/${report.id ? 'updateSpecialDetail' : 'addSpecialDetail'}`, report),
  getSpecialDetailPage: (query: ReportQuery) => httpPost<Page<SpecialReport> | null>(`${special}/getSpecialDetailPage`, query),
  deleteSpecialDetail: (id: number) => httpGet(`${special}/deleteSpecialDetail`, { id }),
  getOperateList: (specialId: number) => httpGet<SpecialReportStep[] | null>(`${special}/getOperateList`, { specialId }),
  // `operateType` takes an `ApprovalAction` here, not the state a report carries: 2 approves,
  // whereas a report that reads 2 has been rejected.
  operateSpecial: (decision: { id: number; operateType: ApprovalAction; explanation: string | null }) => httpPost(`${special}/operateSpecial`, decision),

  submersibleExportTotal: (query: WaterQuery & { isExcel: 2 }) => httpPost<AreaWaterTotal[] | null>(`${special}/SubmersibleExportTotal`, query),
  // Lives under another path than the rest, so it can't be built from `special`.
  getCityWaterDetailByTime: (query: WaterQuery & { isPro: 2 }) =>
    httpPost<PointWaterState[] | null>('rca/submersibleOne/getCityWaterDetailByTime', query),
}
