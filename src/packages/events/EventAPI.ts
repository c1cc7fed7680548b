import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import type { ChosenHandler, HandlerNode } from '@/domain/eventPickers/handlers'
import type { FlowButton } from '@/domain/flow/buttons'
import type { RecordCountQuery, WorkCountQuery } from '@/domain/flow/eventQuery'
import type { EventKey, OldFlowEvent, OldFlowReport } from '@/domain/flow/old/records'
import { getEventDetail, withdrawByUser, withdrawEvent } from '@/domain/flow/old/requests'
import type { CommonFlowEvent, FlowCounts, FlowReportRequest, FlowUpload, WorkCounts } from '@/domain/flow/records'
import { getMapAxisEventList } from '@/domain/flow/similarEvents'
import { onItsOwn } from '@/platform/pages'
import { withQuery } from '@/platform/request'
import type { AreaSignSpan, SignPeople, SignRanking, SignRecord, SignRequest, SignSpan } from './signRecords'

export type { SignPerson, SignRankRow, SignRecord } from './signRecords'
export type { CommonFlowEvent, EventTypeNode, FlowButton, FlowCounts, HandlerNode, OldFlowEvent }

type Id = number | string

/** What all actions of the old flow send; `picture` holds bare Base64 texts, and is null where there are none. */
interface OldAction extends EventKey { picture: string[] | null; opinion: string }

/** What may be done with an event of the common flow; photos are null where there are none. */
interface HandOn { imagePathFileList: FlowUpload[] | string[] | null; flowId: Id; opinion: string; toUserId?: Id; userList?: ChosenHandler[] }
interface Feedback { imagePathFileList: FlowUpload[] | null; flowId: Id; suggest: string; emergency: string; remark: string }
interface Archive { imagePathFileList: FlowUpload[]; videoPathFileList: FlowUpload[]; flowId: Id; suggest: string }

interface EventStats { totalCount: number; solvedCount: number; unsolvedCount: number }

/** Events come in two flows of the server: the old one, and the common one of daily, patrol and public reports. */
export const EventAPI = {
  // Old flow
  getEventList: (query: PageQuery) => httpPost<Page<OldFlowEvent>>('event', query),
  getInspFlowList: (query: PageQuery) => httpPost<Page<OldFlowEvent>>('event/getInspFlowList', query),
  getEventDetail,
  /** `data`: the new event's id. */
  reportEvent(report: OldFlowReport) {
    console.log('event_report:', report)
    return httpPost<Id>('road-event/event/report', report)
  },
  getUpwardAndDownPower: (query: { appStart: number; eventLevel: number; rdSectionCode: string }) => httpPost<HandlerNode>('road-event/event/upwardAndDownPoewr', query),
  withdrawByUser,
  withdrawEvent,
  passAudit(archive: OldAction & { emergencyMeasure: string; orSuggestions: string; handleMark: number }) {
    console.log('event_passAudit:', archive)
    return httpPost('road-event/event/passAudit', archive)
  },
  upwardEvent: (feedback: OldAction & { handleMark: number }) => httpPost('road-event/event/upward', feedback),
  downEvent: (dispatch: OldAction & { groupId: Id; userList: ChosenHandler[] }) => httpPost('road-event/event/down', dispatch),
  /** `data` 1: the user may report. */
  checkReport: (query: { stateType?: number } | null = null) => httpGet<number>('road-event/event/checkReport', query),

  // Types
  /** `data`: the root of the tree that the code names, in a list. */
  getStreamEventTypeList: (eventTypeCode?: Id | null, stateTypeInt: number | null = null) =>
    httpPost<EventTypeNode[]>(withQuery('road-event/stream/eventType/getStreamEventTypeList', { eventTypeCode, stateTypeInt })),
  getStreamEventTypeModelList: () => httpGet<{ eventTypeCode: string; name: string }[]>('road-event/stream/eventType/getStreamEventTypeModelList'),
  /** The common flow's tree for a kind of object (`stateType`); `inPath` names both in the path too. */
  getFlowEventTypeList: (query: { stateType: number; eventTypeCode: Id }, inPath = false) => httpPost<EventTypeNode[]>(
    withQuery('road-event/stream/eventType/getStreamEventTypeList', inPath ? { eventTypeCode: query.eventTypeCode, stateTypeInt: query.stateType } : {}),
    query,
  ),

  // Common flow
  reportFlow: (report: FlowReportRequest) => onItsOwn(() => httpPost<Id>('road-event/commonFlow/reportFlow', report)),
  getCommonFlowList: (query: PageQuery) => httpPost<Page<CommonFlowEvent>>('road-event/commonFlow/getCommonFlowList', query),
  getCommonFlowCount: (query: WorkCountQuery) => httpPost<FlowCounts>('road-event/commonFlow/getCommonFlowCount', query),
  getCommonWebFlowList: (query: PageQuery) => httpPost<Page<CommonFlowEvent>>('road-event/commonFlow/getCommonWebFlowList', query),
  getCommonWebFlowCount: (query: RecordCountQuery) => httpPost<FlowCounts>('road-event/commonFlow/getCommonWebFlowCount', query),
  /** The user's work over events of these origins. */
  getCommonFlowTypeCount: (query: { flowTypes: number[] }) => httpPost<WorkCounts>('road-event/commonFlow/getCommonFlowTypeCount', query),
  getFlowDetail: (query: { id: Id }) => httpGet<CommonFlowEvent | null>('road-event/commonFlow/getFlowDetail', query),
  getFlowNodeList: (query: { id?: Id | null; stateTypeInt: number }) => httpPost<HandlerNode>('road-event/commonFlow/getNodeList', query),
  /** Hands the event on. */
  getFlowReport: (report: HandOn) => httpPost('road-event/commonFlow/getReport', report),
  flowFeedback: (feedback: Feedback) => httpPost('road-event/commonFlow/getFeedback', feedback),
  flowArchive: (archive: Archive) => httpPost('road-event/commonFlow/getArchive', archive),
  flowWithdraw: (withdrawal: { remark: string; flowId: Id }) => httpPost('road-event/commonFlow/getWithdraw', withdrawal),

  // Similar events, and the events of a patrol task
  getMapAxisEventList,
  getTaskEventStats: (query: { taskId: Id; paramAreaid?: Id }) =>
    httpPost<{ summary: EventStats; currentLevel: (EventStats & { regionName: string })[] }>('road-event/dashboard/getTaskEventStats', query),

  // Signing in on patrol
  addSign: (sign: SignRequest) => httpPost('new/user/sign', sign),
  /** Without a `userId`, those of the signed-in user. */
  getSignCountMesg: (query: { userId?: Id | null }) => httpGet<{ monthSignDays: number; allSignDays: number }>('new/user/sign/getSignCountMesg', query),
  getSignHistory: (query: SignSpan & { adminUserId?: Id; userId?: Id }) => httpPost<Pick<SignRecord, 'signDay'>[]>('new/user/sign/getHistory', query),
  getSignDayList: (query: { signDay: string; userId?: Id | null }) => httpGet<SignRecord[]>('new/user/sign/getSignDayList', query),
  getSignStatis: (query: AreaSignSpan) => httpPost<{ hadSignCount: number; ougthSignCount: number }>('new/user/sign/getSignStatis', query),
  getSignDetail: (query: AreaSignSpan) => httpPost<SignPeople | null>('new/user/sign/getSignDetail', query),
  getSignRanking: (query: AreaSignSpan) => httpPost<SignRanking | null>('new/user/sign/getSignRanking', query),
}
