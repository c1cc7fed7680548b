import type { FlowButton } from './buttons'

type Text = string | null
/** Lists may carry a code as its digits. */
type Code = number | string

/** Where an event of the common flow comes from. */
export const FlowType = { Public: 1, Patrol: 2, Daily: 3 } as const
/** What an event is on: `stateTypeInt`. */
export const ObjectKind = { Section: 1, Slope: 2, Bridge: 3, Tunnel: 4, Disease: 5 } as const

/** One step in the history of an event. Its media are stored paths joined by ";". */
export interface CommonFlowNode {
  fromUserName?: Text
  toUserName?: Text
  /** "报送", "处理反馈", "归档", or a name that is only shown. */
  handleStatus?: Text
  opinion?: Text
  /** "YYYY-MM-DD HH:mm:ss" */
  createTime?: Text
  fileUrls?: Text
  videoPath?: Text
  suggest?: Text
  emergency?: Text
  remark?: Text
}

/** An event of the common flow. Only the detail brings `detailList` and `buttonList`. */
export interface CommonFlowEvent {
  id: number
  flowType?: Code
  stateTypeInt?: number
  /** The name of the object's kind. */
  stateType?: Text
  /** 1 road, 2 bridge, 3 tunnel. */
  eventObjectType?: number
  /** The section, slope, bridge or tunnel. */
  subCode?: Text
  subName?: Text
  rdPathCode?: Text
  rdPathName?: Text
  areaName?: Text
  eventCode?: Text
  eventName?: Text
  eventTypeCode?: Code | null
  /** 1 urgent, 2 not. */
  eventSign?: Code
  /** 1 finished, 2 not. */
  solve?: Code
  createUserName?: Text
  createTime?: number | Text
  positionStr?: Text
  /** Where it was reported, and where the archive has its object. */
  mapAxis?: Text
  annualMapAxis?: Text
  /** The pile. */
  faultFile?: Text
  /** The town. */
  reserve1?: Text
  /** The deadline; 0 is none. */
  termTime?: number | null
  describeStr?: Text
  imagePath?: Text
  videoPath?: Text
  voicePath?: Text
  /** "是" for a key object. */
  keynote?: Text
  weather?: Text
  /** Oldest first. */
  detailList?: CommonFlowNode[] | null
  buttonList?: FlowButton[] | null
}

export interface FlowUpload { fileName: string; base64Code?: string }

/** A new event, as the daily report and the report from a patrol send it. */
export interface FlowReportRequest {
  flowType: number
  positionStr: string
  mapAxis: string
  rdPathCode?: Text
  rdPathName?: Text
  stateTypeInt: number
  subCode?: Text
  subName?: Text
  voicePathFileList: FlowUpload[]
  videoPathFileList: FlowUpload[]
  imagePathFileList: FlowUpload[]
  describeStr: string
  toUserId?: Code
  eventSign: number
  /** The deadline as "YYYY-MM-DD". */
  cleanTime: Text
  faultFile: string
  // From a patrol
  eventTypeId?: number
  taskId?: Code | null
  // Daily
  eventTypes?: { eventTypeId: number; eventTypeName: string }[]
  townName?: string
  createTimeStr?: string
}

/** Events waiting for the user and those handled; in the records, the open and the finished ones. */
export interface WorkCounts { dbCount?: number | null; ybCount?: number | null }
/** How many events there are on each kind of object. */
export interface FlowCounts extends WorkCounts { sectionCount: number; bridgeCount: number; tunnelCount: number; slopeCount: number }

/** An event near a new one, which may be the same. Its media are joined by "," or ";". */
export interface SimilarEvent {
  id: Code
  mapAxis?: Text
  regionName?: Text
  roadName?: Text
  roadType?: Text
  roadCode?: Text
  location?: Text
  locationDesc?: Text
  eventTypeName?: Text
  sceneImage?: Text
  sceneVideo?: Text
  sceneDesc?: Text
  /** Tells in which fields its person and time stand. */
  stateType?: Code
  nickName?: Text
  createByName?: Text
  reporter?: Text
  issueByName?: Text
  reportTime?: Text
  issueTime?: Text
  createTime?: Text
}
