import type { ChosenHandler } from '@/domain/eventPickers/handlers'
import type { FlowButton } from '../buttons'

type Text = string | null
type Code = number | string

/** Where an event of the old flow comes from. */
export const EventLevel = { Patroller: 1, OfficialAccount: 3, MiniProgram: 4, RoadChief: 5, Snapshot: 6 } as const

/** Names an event in the requests for its detail and its actions. */
export interface EventKey { eventId: number; eventLevel: number }

/** An event of the old flow, as its lists answer it. */
export interface OldFlowEvent extends EventKey {
  /** The names of its type, joined by "-". */
  eventName?: Text
  /** 5: resolved. */
  eventState?: number
  /** 1 not handled, 2 resolved, 3 to be followed up. */
  isHandle?: number | null
  /** The tree of its type, which tells the shift. */
  eventTypeCode?: Code | null
  /** 1 road, 2 bridge, 3 tunnel. */
  eventObjectType?: number
  /** 1 urgent, 2 not. */
  eventSign?: number
  applyUserName?: Text
  createTime?: number
  updateTime?: number
  rdSectionTown?: Text
  rdPathName?: Text
  rdPathCode?: Text
  rdSectionCode?: Text
  /** The ends of the section. */
  startPosition?: Text
  endPosition?: Text
  areaName?: Text
  /** The pile. */
  faultFile?: Text
  /** The address. */
  perstion?: Text
  mapAxis?: Text
  /** The description. */
  reason?: Text
  /** Of a report from outside. */
  title?: Text
  /** The deadline; 0 is none. */
  termTime?: number | null
  nextUserCount?: unknown
}

/** One step in the history of an event. Its photos are whole addresses. */
export interface OldFlowRecord {
  eventId?: number
  approvalUserName?: Text
  /** What was done: it stands between the two names. */
  opinionValuse?: Text
  toUserName?: Text
  opinion?: Text
  emergencyMeasure?: Text
  orSuggestions?: Text
  /** Filed with a completed task, and with one that is not. */
  fileComplatePicture?: string[] | null
  fileNoComplatePicture?: string[] | null
  createTime?: number | Text
}

/** Media as whole addresses, history and buttons. Asked for by a disease, it carries the event's own fields too. */
export interface OldFlowEventDetail extends Partial<OldFlowEvent> {
  picture?: string[] | null
  audio?: string[] | null
  video?: string[] | null
  /** Oldest first. */
  flowEventDetailVOS?: OldFlowRecord[] | null
  buttonList?: FlowButton[] | null
  /** Whom a feedback goes to. */
  feedPerson?: Text
}

export interface WithdrawCandidate { currentUserId: Code; currentUserName: string }

/** A new event. Its media are bare Base64 texts. */
export interface OldFlowReport {
  rdMaintId: number
  flowKey: string
  audio: string[]
  picture: string[]
  video: string[]
  eventLevel: number
  roadSectionCode?: string
  mapAxis: string
  perstion: string
  eventSign: number
  groupId: Code
  userList: ChosenHandler[]
  eventCode: string
  eventName: string
  eventTypeId: number
  /** The deadline as "YYYY-MM-DD". */
  cleanTime: Text
  faultFile: string
  eventTypeCode: Code | null
  eventObjectType: number
  reason: string
  // Of a detected road disease
  diseaseGatherId?: number
  gatherImageList?: string[]
  stateTypeInt?: number
}
