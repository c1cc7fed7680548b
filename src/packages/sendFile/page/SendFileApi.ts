/*
 * Gathers the dispatch requests on tasks: reading the list and progress, and the writes that
 * change a task or its receipts. Each function hands back the answer of the request layer
 * unchanged, so callers check `code` themselves. The writes share one helper, and `messageOr`
 * picks the text to show from their answer.
 */
import { httpGet, httpPost, type Page } from '@/core/request'
import type { ReceiptReply, SendFileTask, TaskReply } from '../records'

export interface TaskQuery {
  /** The `apiType` of a tab. */
  type: number
  pageNo: number
  pageSize: number
  /**
   * A literal type, so a query with another state doesn't compile.
   */
  taskState: 1
  paramAreaid?: number
  title?: string
  fileType?: number
  urgencyLevel?: number
  /** 1 urged, 2 not urged. */
  urgeType?: number
  queryStartTime?: string
  queryEndTime?: string
}
/**
 * Forwarding and urging share this body, so even a single area goes as a list.
 */
interface ToAreas { taskId: number; targetAreaids: number[] }

/** The writes answer with their message in `data`. */
const write = (action: string, body: object = {}) => httpPost<string | null>(`road-way/dispatch/${action}`, body)

export const SendFileApi = {
  getTaskList: (query: TaskQuery) => httpPost<Page<SendFileTask> | null>('road-way/dispatch/getTaskList', query),
  getTaskProgress: (id: number) => httpGet<TaskReply | null>('road-way/dispatch/getTaskProgress', { id }),
  getProgressDrill: (area: { taskId: number; paramAreaid: number }) => httpPost<ReceiptReply>('road-way/dispatch/getProgressDrill', area),
  addTask: (task: SendFileTask) => write('addTask', task),
  updateTask: (task: SendFileTask) => write('updateTask', task),
  // The id travels in the query string here and in `deleteTask`, with an empty object as the body.
  signReceipt: (taskId: number) => write(`signReceipt?taskId=${taskId}`),
  deleteTask: (id: number) => write(`deleteTask?id=${id}`),
  forwardTask: (to: ToAreas) => write('forward', to),
  urgeTask: (to: ToAreas) => write('urge', to),
}

/** The message of an accepted write. */
export const messageOr = (otherwise: string) => ({ data }: { data?: unknown }) => typeof data === 'string' && data ? data : otherwise
