import { areaWithin } from '../areas/areas.ts'
import { readTime } from '../clock.ts'
import { flowEventsOf } from '../events/commonFlowRecords.ts'
import type { FlowEvent } from '../events/commonFlowShapes.ts'
import { oldEventsOf, type OldEvent } from '../events/oldEvents.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { inSpan, type Span } from './spans.ts'

/** The kind of an event is that of the first line with a word of its type's name; one without any is among "event_others". */
const typesOfKind = {
  event_pollute: /抛洒物|路面保洁/,
  event_manshui: /路面积水|泄水孔堵塞|墩台冲刷/,
  event_insurance: /落石|滑塌|塌方|塌陷|路基沉陷|坡面冲刷/,
  event_property: /路域环境|占道堆放|树木倒伏|违法搭建|护栏损坏|标志牌缺失/,
  event_facilities: /病害|坑槽|坑洞|裂缝|开裂|堵塞|设施|照明|栏杆|衬砌|结构|防护|保养|小修/,
}
export type EventKind = keyof typeof typesOfKind | 'event_others'
export const kindOfEvent = (eventName: string) =>
  (Object.entries(typesOfKind).find(([, words]) => words.test(eventName))?.[0] ?? 'event_others') as EventKind

/** What is counted of an event, whichever flow it runs in. */
export interface CountedEvent {
  eventId: number
  eventName: string
  kind: EventKind
  /** 108831 by day, 108832 by night, others for other patrols. */
  eventTypeCode: number | null
  createTime: number
  /** When it was archived; null while it is open. */
  solvedTime: number | null
  /** By when it is to be solved; 0 without a term. */
  termTime: number
  /** Nobody's for a report of the public. */
  reporterId: number | null
  reporterName: string
  /** The town and the villages that it lies in. */
  areaIds: number[]
  rdPathCode: string
  rdPathName: string
  /** The record itself: one of the two. */
  old?: OldEvent
  common?: FlowEvent
}

const told = ({ eventName, eventTypeCode, createTime, termTime, rdPathCode, rdPathName }: OldEvent | FlowEvent) =>
  ({ eventName, kind: kindOfEvent(eventName ?? ''), eventTypeCode: Number(eventTypeCode) || null, createTime, termTime, rdPathCode, rdPathName })

const ofOldFlow = (world: World, old: OldEvent): CountedEvent => ({
  ...told(old), old, eventId: old.eventId, solvedTime: old.eventState === 5 ? old.updateTime : null,
  reporterId: old.applyUserId, reporterName: old.applyUserName,
  areaIds: [old.areaid, ...sectionsOf(world).find(({ id }) => id === old.sectionId)?.villageIds ?? []],
})

const ofCommonFlow = (common: FlowEvent): CountedEvent => ({
  ...told(common), common, eventId: common.id,
  solvedTime: common.solve === 1 ? readTime(common.detailList.at(-1)?.createTime) ?? common.createTime : null,
  reporterId: common.createUserId, reporterName: common.createUserName, areaIds: common.areaIds,
})

/** What is left out narrows nothing, and neither does an empty list of kinds. */
export interface EventFilter {
  areaid?: unknown
  span?: Span
  reporterId?: unknown
  eventTypeCode?: unknown
  kinds?: EventKind[]
  solved?: boolean
}

export const isSolved = ({ solvedTime }: CountedEvent) => solvedTime !== null

/** The events of both flows by the time of their report, the newest first. Every figure and every list behind one comes from here. */
export function eventsIn(world: World, { areaid, span, reporterId, eventTypeCode, kinds, solved }: EventFilter = {}) {
  const within = areaid ? areaWithin(world, areaid) : undefined
  return [...oldEventsOf(world).map(event => ofOldFlow(world, event)), ...flowEventsOf(world).map(ofCommonFlow)]
    .filter(event => inSpan(event.createTime, span)
      && (!within || event.areaIds.some(id => within.has(id)))
      && (!reporterId || event.reporterId === Number(reporterId))
      && (!eventTypeCode || event.eventTypeCode === Number(eventTypeCode))
      && (!kinds?.length || kinds.includes(event.kind))
      && (solved === undefined || isSolved(event) === solved))
    .sort((a, b) => b.createTime - a.createTime)
}

export function eventTotals(events: CountedEvent[]) {
  const solved = events.filter(isSolved).length
  return { total: events.length, solved, unsolved: events.length - solved }
}
