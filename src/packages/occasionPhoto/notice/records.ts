import type { MediaUploadItem } from '@/components/media/useUploads'
import type { AreaId } from '@/core/areas'

/** Keys and kinds are the server's, and go back to it unchanged. */
export type NoticeKey = number | string
type Text = string | null

/** An action that the server offers on a record. */
export interface NoticeButton { text: string; color?: Text }

/** What the publishing office writes. */
export interface NoticeContent {
  title?: Text
  priority?: number | null
  documentNum?: Text
  origin?: Text
  startTime?: Text
  /** The deadline. */
  endTime?: Text
  content?: Text
  remark?: Text
  /** What the publisher has added to the published notice. */
  description?: Text
}

/** What a receiving office has reported up. */
export interface ReportFields {
  /** 0: there is no report. */
  reporteFlag?: number | null
  reportAreaCode?: AreaId
  /** The reporting office. */
  reporte?: Text
  reportIllustrate?: Text
  feedbackTime?: Text
  /** Why the report was returned. */
  backReason?: Text
  handingInfo?: { area?: Text; reporte?: Text; reportIllustrate?: Text; feedbackTime?: Text } | null
  /** Stored files, joined by ";": the notice's in a notice, the report's in a report. */
  url?: Text
}

/** A published notice, an office's receipt of one, or a row of its execution: each comes with the fields that fit it. */
export interface NoticeRecord extends NoticeContent, ReportFields {
  id: NoticeKey
  noticeType?: NoticeKey
  /** On an execution row, the notice that it reports on. */
  sourceId?: NoticeKey | null
  noticeId?: NoticeKey | null
  forwardId?: NoticeKey | null
  state?: number | null
  receiveState?: number | null
  publishState?: number | null
  mobileBtn?: NoticeButton[] | null
  /** On an execution row, the receiving office's area. */
  area?: Text
  isPublish?: number | null
}

export interface NoticeToSave extends Partial<NoticeRecord> {
  files?: MediaUploadItem[]
  /** The stored paths that stay. */
  urlUpdated: string
  /** Always empty: the server decides who receives a notice. */
  receivers: ''
}

export interface ReportToSend {
  reportAreaCode: AreaId
  files: MediaUploadItem[]
  id: NoticeKey
  url: string
  reporte: string
  urlUpdated: string
  reportIllustrate: string
  noticeType?: NoticeKey
}

export const TabType = { Publishing: 1, Receiving: 2, Execution: 100 } as const

export interface NoticeTab {
  text: string
  type: number
  /** The tab offers the add button. */
  publishAuth?: boolean
  value?: number
  /** On an execution tab, the notice whose execution is shown. */
  detail?: NoticeRecord
}

/** A row with loaded data laid over it. The row alone knows by which forwarding it came. */
export const merged = (row: NoticeRecord, ...loaded: (Partial<NoticeRecord> | null | undefined)[]): NoticeRecord =>
  Object.assign({}, row, ...loaded, { forwardId: row.forwardId })
