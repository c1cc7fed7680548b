import type { MediaUploadItem } from '@/components/media/useUploads'

type Text = string | null

/** The daily patrol sends and stores the water as these texts. The special tasks and the monitoring have codes of their own. */
export const dailyStatuses = ['安全水位', '即将漫水', '已漫水'] as const
export type DailyStatus = typeof dailyStatuses[number]

/** `statusType` of a point. In the special tasks the two numbers mean the opposite. */
export const DailyState = { All: 0, NotPatrolled: 1, Patrolled: 2 } as const
export type DailyState = typeof DailyState[keyof typeof DailyState]

/** What a record copies from its point; it holds no id of it. */
export interface PointFacts { bridgeName?: Text; bridgeAxis?: Text; subCode?: Text; belongTown?: Text; submersibleType?: Text }

export interface SubmersiblePoint extends PointFacts { id: number; statusType?: DailyState }

export interface PointProject extends PointFacts {
  rdPathCode?: Text
  rdPathName?: Text
  pile?: Text
  manageUnit?: Text
  chargeName?: Text
  picUrl?: Text
}

export interface PointInspectRow {
  bridgeName?: Text
  subCode: string
  townName?: Text
  subStatus?: DailyStatus | null
  inspectNum?: number | null
  adminUserName?: Text
  inspectTime?: number | null
}

export interface SubmersibleInspect extends PointFacts {
  id: number
  adminUserId?: number
  adminUserName?: Text
  createTime?: number | null
  subStatus?: DailyStatus | null
  /** Where the patroller stood, and the address there. */
  localAxis?: Text
  localName?: Text
  remark?: Text
  picUrl?: Text
}

export type InspectBody = Partial<SubmersibleInspect> & { picFiles: MediaUploadItem[] }
