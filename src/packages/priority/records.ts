import type { MediaUploadItem } from '@/components/media/useUploads'
import type { SpecialObjectType } from './kinds'

/** The server sends states as numbers or as texts. */
export type Code = number | string

export const SpecialTaskState = { NotIssued: 0, Running: 1, Ended: 2 } as const
export const ReceiptState = { Open: 0, Received: 1, Refused: 2 } as const

/** One area to which a task was issued, and its `ReceiptState`. */
export interface TaskAreaReceipt { areaid: number; name?: string | null; areaName?: string | null; status?: Code | null }

export interface SpecialTask {
  id: number
  taskName?: string | null
  /** "YYYY-MM-DD" */
  giveTime?: string | null
  issueTime?: string | null
  taskDescribe?: string | null
  /** A `SpecialTaskState`. */
  taskStatus?: Code | null
  taskType?: number | null
  /** The codes of its kinds, joined by ",". */
  zdType?: string | null
  /** The issuing area. */
  areaid?: number
  areaName?: string | null
  createUserName?: string | null
  userName?: string | null
  endTime?: string | null
  inspectNum?: number | null
  picUrl?: string | null
  fileUrl?: string | null
  areaObList?: TaskAreaReceipt[] | null
}

/** What the issue form writes of a task. */
export interface TaskFields {
  areaList: number[]
  taskName: string
  giveTime: string
  taskDescribe: string | null
  picUrl: string
  picList: MediaUploadItem[]
  fileUrl: string
  fileList: MediaUploadItem[]
  zdType?: string | null
}

/** A task as the area sees it that has got it; `status` is that area's `ReceiptState`. */
export interface TaskReceipt extends Pick<SpecialTask, 'id' | 'taskName' | 'giveTime' | 'taskDescribe' | 'taskStatus'> { status?: Code | null }

export interface LowArea { areaid: number; areaName?: string | null; name?: string | null }

/** A stage of a patrol, or a state of an object. */
export interface PatrolTypeOption { name: string; value: Code }
export interface SlopeModelType { id: number; type: string }

/** A check item of a template or of a task; in a task's configuration also a group of them. */
export interface InspectWord {
  id?: Code
  pidName?: string | null
  pidCode?: string | null
  typeName?: string | null
  typeCode?: string | null
  inspectContent?: string | null
  wordKey?: string | null
  inspectResult?: string | null
  remark?: string | null
  /** The default result of an item, "是" or "否"; or the items of a group. */
  resultData?: string | InspectWord[] | null
  child?: InspectWord[] | null
  chile?: InspectWord[] | null
  /** Of a slope item: its `SlopeModelType`. */
  modelTypeId?: Code | null
  /** Of a bridge or tunnel item: its stage. */
  taskStatus?: Code | null
  taskId?: number
  wordNo?: Code | null
}

/** A task's check items of one kind. */
export interface WordConfig { areaid?: number; taskId: number; taskType: number; wordNo: SpecialObjectType; modelList: InspectWord[] }

/** The figures of one area; `areaName` holds all its levels, joined by "-". The names speak of slopes for every kind. */
export interface AreaFigures {
  areaName?: string | null
  slopeNum?: number | null
  inspectSlopeNum?: number | null
  noInspectNum?: number | null
  /** "50%" */
  inspectRat?: string | null
  exNum?: number | null
}

export interface ArchiveCounts { bridgeNum?: number | null; tunnelNum?: number | null; slopeNum?: number | null }
