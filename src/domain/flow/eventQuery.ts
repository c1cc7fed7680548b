import type { AreaId } from '@/core/areas'
import type { ApiResponse, Page, PageQuery } from '@/core/request'
import type { CommonFlowEvent, FlowCounts } from './records'

interface Days { startTime?: string | null; endTime?: string | null }
/** `solveStatue`: in the user's work 1 is to do and 2 done; in the records 1 is finished and 2 not. */
interface Choice { flowType?: number; solveStatue?: number | null }

export type WorkCountQuery = Choice & Days
export type RecordCountQuery = Choice & { paramAreaid?: AreaId }

/** What a list of events asks of the server: the user's own work, or the records of an area. */
export interface EventRequests {
  getCommonFlowList: (query: PageQuery) => Promise<ApiResponse<Page<CommonFlowEvent>>>
  getCommonFlowCount: (query: WorkCountQuery) => Promise<ApiResponse<FlowCounts>>
  getCommonWebFlowList: (query: PageQuery) => Promise<ApiResponse<Page<CommonFlowEvent>>>
  getCommonWebFlowCount: (query: RecordCountQuery) => Promise<ApiResponse<FlowCounts>>
}
