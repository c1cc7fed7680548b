import type { StatusTag } from '@/components/rows/tags'
import { numberIn, sameCode } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import { shiftOf } from '../detail'
import { isUrgent } from '../eventCard'
import { EventLevel, type OldFlowEvent } from './records'

type Event = Partial<OldFlowEvent>

export const statusTags = {
  untouched: { name: '未处理', colorType: 'grey' },
  resolved: { name: '已解决', colorType: 'green' },
  followed: { name: '待跟进', colorType: 'yellow' },
} satisfies Record<string, StatusTag>

export const isResolved = (event: Event) => sameCode(event.eventState, 5)

/** `isHandle`; where the server gives none, an open event counts as one to follow up, and a resolved one as 0. */
export function handlingOf(event: Event) {
  const given = numberIn(event.isHandle) ?? 0
  return given > 0 ? given : isResolved(event) ? 0 : 3
}

const sources: Record<string, string> = {
  [EventLevel.OfficialAccount]: '来自微信公众号',
  [EventLevel.MiniProgram]: '来自微信小程序',
  [EventLevel.RoadChief]: '来自总路长派发',
  [EventLevel.Snapshot]: '来自随手拍',
}
/** Who has reported it, or through which channel it came. */
export const sourceText = (event: Event) => sources[String(event.eventLevel)] ?? event.applyUserName ?? ''

const objects: Record<string, { name: string; color: string }> = {
  1: { name: '路线', color: '#977cfa' },
  2: { name: '桥梁', color: '#EEB53B' },
  3: { name: '隧道', color: '#2E5BFD' },
}
export const objectOf = (eventObjectType: unknown) => objects[String(eventObjectType)] as typeof objects[string] | undefined

/** An event as `NxEventCell` shows it. Each list has its own rule for the status. */
export const oldEventCard = (event: Event) => ({
  eventName: event.eventName || `${sourceText(event)}的上报事件`,
  eventType: shiftOf(event.eventTypeCode),
  eventObj: objectOf(event.eventObjectType)?.name,
  urgent: isUrgent(event),
  list: [
    { title: '所在乡镇', value: event.rdSectionTown },
    { title: '所在路线', value: event.rdPathName },
    { title: '路线编码', value: event.rdPathCode },
    { title: '路线桩号', value: event.faultFile },
  ],
  userName: sourceText(event),
  date: timeText(event.updateTime),
})
