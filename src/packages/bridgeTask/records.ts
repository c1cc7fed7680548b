import type { StripUpload } from '@/components/media/useMediaStrip'
import type { ApprovalState, TaskStatus, WaterStatus } from './TaskConstant'

type Text = string | null

/** How the signed-in user has answered a task. */
export const Receipt = { None: 0, Received: 1, Refused: 2, Ended: 3 } as const
export type Receipt = typeof Receipt[keyof typeof Receipt]

export interface SpecialTask { id: number; taskName?: Text; giveTime?: Text; taskDescribe?: Text; status?: Receipt | null; taskStatus?: TaskStatus }

/** What a point of a task and a report both tell of the place. */
export interface TaskPlace { id: number; submersibleId: number; bridgeName?: Text; location?: Text; mapAxis?: Text }

export interface SpecialTaskPoint extends TaskPlace { specialStatus?: number | null }

export interface SpecialReport extends TaskPlace {
  submersibleStatus?: WaterStatus | null
  measure?: Text
  imageUrl?: Text
  recordingUrl?: Text
  userName?: Text
  updateTime?: Text
  /** None, or 0, while it waits. */
  operateType?: ApprovalState | 0 | null
  /** 1: a device has sent it. */
  isEquip?: number | null
  canUpdate?: number | string | null
  canDelete?: number | string | null
  /** Set by the approval list on what it hands to the detail. */
  isApproveMenu?: boolean
}

export interface SpecialReportStep { operateType: ApprovalState; createTimeStr?: Text; explanation?: Text }

export interface ReportBody {
  id?: number
  submersibleId: number
  taskId: number
  /** The server wants it so in every report. */
  taskStatus: 2
  submersibleStatus: WaterStatus
  measure: string
  imageUrl: string
  imageParamList: StripUpload[]
  recordingUrl: string
  recordingList: StripUpload[]
}

export interface AreaWaterTotal {
  id: number
  areaid: number
  areaName?: Text
  remark?: Text
  countTotal?: number | null
  ymsTotal?: number | null
  jjmsTotal?: number | null
  aqTotal?: number | null
}

export interface PointWaterState {
  id: number
  areaName?: Text
  bridgeName?: Text
  submersibleType?: Text
  submersibleStatus?: WaterStatus | null
  sourceType?: number | null
}

/** What the statistics hand to the page of one area. */
export interface AreaChoice { info: AreaWaterTotal; taskInfo: SpecialTask; dateTime: string; status?: WaterStatus | null }
