import type { FlowButton } from '@/components/flow/buttons'
import type { EventTypeNode } from '@/components/levels/eventTypes'
import type { HandlerNode } from '@/components/levels/handlers'
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import { withQuery } from '@/platform/request'

export type { EventTypeNode, FlowButton, HandlerNode }

type Id = number | string
type Body = Record<string, unknown>

/** How many events there are of each kind of object; the record lists also tell the open and the finished ones. */
export interface FlowCounts { sectionCount: number; bridgeCount: number; tunnelCount: number; slopeCount: number; dbCount?: number; ybCount?: number }

interface EventStats { totalCount: number; solvedCount: number; unsolvedCount: number }

/** Events come in two flows of the server: the old one, and the common one of daily, patrol and public reports. */
export const EventAPI = {
  // Old flow
  getEventList: (query: PageQuery) => httpPost<Page<any>>('event', query),
  getInspFlowList: (query: PageQuery) => httpPost<Page<any>>('event/getInspFlowList', query),
  getEventDetail: (query: { eventId?: Id; eventLevel?: number; gatherId?: Id }) => httpPost('road-event/event/getEventDetail', query),
  /** `data`: the new event's id. */
  reportEvent(report: Body) {
    console.log('event_report:', report)
    return httpPost<Id>('road-event/event/report', report)
  },
  getUpwardAndDownPower: (query: { appStart: number; eventLevel: number; rdSectionCode: string }) => httpPost<HandlerNode>('road-event/event/upwardAndDownPoewr', query),
  /** Those from whom the event can be taken back. */
  withdrawByUser: (eventId: Id) => httpPost<{ currentUserId: Id; currentUserName: string }[]>('road-event/event/withdrawByUser', { eventId }),
  withdrawEvent: (withdrawal: Body) => httpPost('road-event/event/withdraw', withdrawal),
  passAudit(archive: Body) {
    console.log('event_passAudit:', archive)
    return httpPost('road-event/event/passAudit', archive)
  },
  upwardEvent: (feedback: Body) => httpPost('road-event/event/upward', feedback),
  downEvent: (dispatch: Body) => httpPost('road-event/event/down', dispatch),
  /** `data` 1: the user may report. */
  checkReport: (query: { stateType?: number } | null = null) => httpGet<number>('road-event/event/checkReport', query),

  // Types
  /** `data`: the root of the tree that the code names, in a list. */
  getStreamEventTypeList: (eventTypeCode?: Id | null, stateTypeInt: number | null = null) =>
    httpPost<EventTypeNode[]>(withQuery('road-event/stream/eventType/getStreamEventTypeList', { eventTypeCode, stateTypeInt })),
  getStreamEventTypeModelList: () => httpGet<{ eventTypeCode: string; name: string }[]>('road-event/stream/eventType/getStreamEventTypeModelList'),

  // Common flow
  reportFlow: (report: Body) => httpPost<Id>('road-event/commonFlow/reportFlow', report),
  getCommonFlowList: (query: PageQuery) => httpPost<Page<any>>('road-event/commonFlow/getCommonFlowList', query),
  getCommonFlowCount: (query: Body) => httpPost<FlowCounts>('road-event/commonFlow/getCommonFlowCount', query),
  getCommonWebFlowList: (query: PageQuery) => httpPost<Page<any>>('road-event/commonFlow/getCommonWebFlowList', query),
  getCommonWebFlowCount: (query: Body) => httpPost<FlowCounts>('road-event/commonFlow/getCommonWebFlowCount', query),
  getFlowDetail: (query: { id: Id }) => httpGet('road-event/commonFlow/getFlowDetail', query),
  getFlowNodeList: (query: { id?: Id | null; stateTypeInt: number }) => httpPost<HandlerNode>('road-event/commonFlow/getNodeList', query),
  /** Hands the event on. */
  getFlowReport: (report: Body) => httpPost('road-event/commonFlow/getReport', report),
  flowFeedback: (feedback: Body) => httpPost('road-event/commonFlow/getFeedback', feedback),
  flowArchive: (archive: Body) => httpPost('road-event/commonFlow/getArchive', archive),
  flowWithdraw: (withdrawal: { remark: string; flowId: Id }) => httpPost('road-event/commonFlow/getWithdraw', withdrawal),

  // Similar events, and the events of a patrol task
  getMapAxisEventList: (query: { eventId?: Id | null; mapAxis: string; stateType?: number }) => httpGet<any[]>('event/flowReportEventSimilar/mapAxisEventList', query),
  getTaskEventStats: (query: { taskId: Id; paramAreaid?: Id }) =>
    httpPost<{ summary: EventStats; currentLevel: (EventStats & { regionName: string })[] }>('road-event/dashboard/getTaskEventStats', query),

  // Signing in on patrol
  addSign: (sign: Body) => httpPost('new/user/sign', sign),
  getSignCountMesg: (query: { userId?: Id | null }) => httpGet<{ monthSignDays: number; allSignDays: number }>('new/user/sign/getSignCountMesg', query),
  getSignHistory: (query: Body) => httpPost<any[]>('new/user/sign/getHistory', query),
  getSignDayList: (query: { signDay: string; userId?: Id | null }) => httpGet<any[]>('new/user/sign/getSignDayList', query),
  getSignStatis: (query: { startTime: string; endTime: string; areaid?: Id }) => httpPost<{ hadSignCount: number; ougthSignCount: number }>('new/user/sign/getSignStatis', query),
  getSignDetail: (query: Body) => httpPost('new/user/sign/getSignDetail', query),
  getSignRanking: (query: Body) => httpPost('new/user/sign/getSignRanking', query),
}
