import type { MediaUploadItem } from '@/components/media/useUploads'
import { isBlank } from '@/core/text/StringUtil'

type Figure = number | string | null
type Text = string | null
/** A list, one text with separators, or a single value. */
export type Several = (number | string)[] | Figure

export const TaskType = { Emergency: 1 } as const
export const ExecuteLevel = { Own: 1, Below: 2 } as const

export interface SendFileSummary { totalCount?: Figure; signedCount?: Figure; unsignedCount?: Figure; progress?: Figure }

/** One receiving area of a task. */
export interface SendFileReceipt {
  id?: number
  receiveAreaid?: Figure
  receiveLevel?: Figure
  areaName?: Text
  /** 1 signed. */
  signState?: Figure
  signTime?: Text
  forwardTime?: Text
}

/** A task; the fields of a receipt are those of the viewer's own area. */
export interface SendFileTask extends SendFileSummary, SendFileReceipt {
  title?: Text
  sendUnit?: Text
  fileType?: Figure
  urgencyLevel?: Figure
  content?: Text
  executeLevel?: Figure
  receiveAreaids?: Several
  targetAreaids?: Several
  areaids?: Several
  areaIds?: Several
  receiveAreaNames?: Several
  areaNames?: Several
  receiveAreaName?: Several
  /** The issuing area. */
  paramAreaid?: Figure
  startTime?: Text
  endTime?: Text
  /** Stored paths, joined by ";". */
  enclosure?: Text
  files?: MediaUploadItem[]
  taskState?: Figure
  createUserId?: Figure
  /** 0 may forward, 1 has forwarded; absent where the area can't. */
  forwardState?: Figure
  urgeFlag?: Figure
}

const listNames = ['detailList', 'receiveList', 'progressList', 'list'] as const
type RowLists<Row = SendFileReceipt> = Partial<Record<typeof listNames[number], Row[] | null>>

export type ReceiptReply = SendFileReceipt[] | (RowLists & SendFileReceipt) | null | undefined
export type TaskDetail = SendFileTask & RowLists & { summary?: SendFileSummary | null }
export type TaskReply = TaskDetail & { task?: SendFileTask | null }

/** What the pages tell each other on the page bus. */
export const RELOAD = 'sendFileReload'
export interface Reload { tab?: 'sent'; onlyList?: boolean }

export const hasFieldValue = (value: unknown) => !isBlank(value)

export const flattenDetail = (reply: TaskReply | null | undefined): TaskDetail => ({ ...reply?.task, ...reply })

export const rowListOf = <Row>(value: Row[] | RowLists<Row>): Row[] | undefined =>
  Array.isArray(value) ? value : listNames.map(name => value[name]).find(Array.isArray)

/** A reply without a list may itself be the only row. */
export function receiptsOf(reply: ReceiptReply): SendFileReceipt[] {
  if (!reply || Array.isArray(reply)) return reply || []
  return rowListOf(reply) ?? ([reply.receiveAreaid, reply.areaName, reply.signState].some(hasFieldValue) ? [reply] : [])
}

/** Nothing where the reply tells no progress. */
export function summaryOf({ summary, totalCount, signedCount, unsignedCount, progress }: TaskDetail): SendFileSummary | undefined {
  const loose = { totalCount, signedCount, unsignedCount, progress }
  return summary || (Object.values(loose).some(hasFieldValue) ? loose : undefined)
}
