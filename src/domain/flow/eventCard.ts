import { sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { timeText } from '@/core/text/TimeUtil'
import type { CommonFlowEvent } from './records'

const origins: Record<string, string> = { 1: '群众', 2: '重点', 3: '日常' }

export const isSolved = (event: CommonFlowEvent) => sameCode(event.solve, 1)
export const isUrgent = (event: Pick<CommonFlowEvent, 'eventSign'>) => sameCode(event.eventSign, 1)

/** The rows of an event's card; one that has no number yet leaves that row out. */
export const eventCardRows = (event: Omit<CommonFlowEvent, 'id'>) => [
  ...event.eventCode ? [{ title: '事件编码', value: event.eventCode }] : [],
  { title: '路段编码', value: event.subCode },
  { title: '行政区划', value: event.areaName },
  { title: '所在路线', value: event.rdPathName },
  { title: '路线编码', value: event.rdPathCode },
]

/** An event as `NxEventCell` shows it, headed by its origin or by the kind of its object. */
export const eventCard = (event: CommonFlowEvent, byOrigin: boolean) => ({
  eventName: `【${valueOrPlaceholder(byOrigin ? origins[String(event.flowType)] : event.stateType)}】${event.subName ?? ''}`,
  status: isSolved(event) ? { name: '已完结', colorType: 'green' } : { name: '未完结', colorType: 'grey' },
  list: eventCardRows(event),
  urgent: isUrgent(event),
  userName: event.createUserName,
  date: timeText(event.createTime),
})
