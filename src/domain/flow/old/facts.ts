/*
 * Turns an event of the old flow and its history records into what the detail shows: head, rows,
 * steps and measures. Head and rows both branch on `fromOutside`, so an event's level decides its
 * title, place and rows together. The functions keep no state and accept events with fields
 * missing.
 */
import type { HeaderRow } from '@/components/detail/types'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { formatTimestamp, timeText } from '@/core/text/TimeUtil'
import { eventTags, type EventRow } from '../detail'
import { isUrgent } from '../eventCard'
import { handlingOf, isResolved, objectOf, statusTags } from './card'
import { EventLevel, type OldFlowEvent, type OldFlowRecord } from './records'

type Event = Partial<OldFlowEvent>

/** Reports from outside have a title, but no road. */
const fromOutside: Record<string, string> = { [EventLevel.MiniProgram]: '小程序上报事件', [EventLevel.RoadChief]: '总路长派发事件' }

/**
 * The default wording of a title; without a name it reads "-的上报事件".
 */
export const byReporter = (event: Event) => `${valueOrPlaceholder(event.applyUserName)}的上报事件`

/**
 * Reads the status from `handlingOf`, which has already replaced a missing or non-positive
 * `isHandle`. A resolved event without one arrives as 0 and gets no status at all.
 */
export function detailStatus(event: Event) {
  const handling = handlingOf(event)
  // Only here does the state count: `isHandle` 1 with state 5 is resolved, with state 1 it is to
  // be followed up. A 3 stays "to be followed up" even in state 5.
  if (handling === 1) return isResolved(event) ? statusTags.resolved : statusTags.followed
  return handling === 2 ? statusTags.resolved : handling === 3 ? statusTags.followed : null
}

/** What `EventHead` shows. `heading` words the title of a user's own report. */
export function headOf(event: Event, heading = byReporter) {
  // Levels outside the table, such as 6, and a missing level give undefined and take the ordinary
  // branch.
  const outside = fromOutside[String(event.eventLevel)]
  const tags = eventTags(event.eventTypeCode, isUrgent(event))
  const header: HeaderRow = { type: 5, label: outside ?? heading(event), status: detailStatus(event), tags }
  // The head of an outside report leaves out the time, because `rowsOf` gives it a row of its own.
  return outside ? { header, place: event.title } : { header, place: event.perstion, time: timeText(event.createTime) }
}

export function rowsOf(event: Event): EventRow[] {
  if (fromOutside[String(event.eventLevel)]) {
    return [{ title: '上报时间', value: timeText(event.createTime) }, { title: '所在乡镇', value: event.areaName }]
  }
  // An unknown or missing object type is shown as a road. The `!` holds because the table in
  // `card` has an entry for 1.
  const { name, color } = objectOf(event.eventObjectType) ?? objectOf(1)!
  // The deadline row appears only for a number above 0: null becomes 0 and undefined becomes NaN,
  // and neither passes the comparison.
  return [
    { title: '类      别', value: name, color },
    { title: '事件类型', value: event.eventName },
    { title: '所在路线', value: event.rdPathName, color: '#DC9023' },
    { title: '路线编号', value: event.rdPathCode },
    { title: '路线桩号', value: event.faultFile },
    { title: '所在路段', value: `${valueOrPlaceholder(event.startPosition)}-${valueOrPlaceholder(event.endPosition)}` },
    { title: '所在乡镇', value: event.rdSectionTown },
    ...Number(event.termTime) > 0 ? [{ title: '整改期限', value: formatTimestamp(event.termTime, 'YYYY-MM-DD') }] : [],
  ]
}

/** A record in the words of the pieces that show a step. */
export const stepOf = (record: OldFlowRecord) => ({
  fromUserName: record.approvalUserName,
  handleStatus: record.opinionValuse,
  toUserName: record.toUserName,
  opinion: record.opinion,
  photos: record.fileComplatePicture?.length ? record.fileComplatePicture : record.fileNoComplatePicture ?? [],
  time: timeText(record.createTime),
})

/** What was entered with the archiving, as far as anything was. */
export const measuresOf = ({ emergencyMeasure, orSuggestions }: OldFlowRecord): EventRow[] =>
  [{ title: '应急措施', value: emergencyMeasure }, { title: '处置建议', value: orSuggestions }].filter(row => row.value)
