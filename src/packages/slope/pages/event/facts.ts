/*
 * Turns a flow event into the title, map places and labelled rows of its detail. The kind of
 * object in `stateTypeInt` is looked up once by `structureOf`, and that word then shapes the
 * labels: a bridge gives `桥梁位置` and `所在桥梁`, while an event on the road falls back to `路段`.
 */
import { formatTimestamp } from '@/core/text/TimeUtil'
import type { EventPlace, EventRow } from '@/domain/flow/detail'
import { ObjectKind, type CommonFlowEvent } from '@/domain/flow/records'

/**
 * Keyed by text, so `structureOf` passes the number through `String`. A missing event becomes
 * `undefined` as text, matches no key and so counts as one on the road.
 */
const structures: Record<string, string> = { [ObjectKind.Slope]: '边坡', [ObjectKind.Bridge]: '桥梁', [ObjectKind.Tunnel]: '隧道' }
/** None for an event on the road itself. */
const structureOf = (event?: CommonFlowEvent): string | undefined => structures[String(event?.stateTypeInt)]

/**
 * `||` puts the dash in for an empty name as well as for a missing one.
 */
export const reportTitle = (event: CommonFlowEvent) => `${event.createUserName || '-'}的上报事件`

/** Where it was reported, and where its object stands; `sectionLegend` names that place for a section. */
export function placesOf(event?: CommonFlowEvent, sectionLegend?: string): EventPlace[] {
  const structure = structureOf(event)
  return [
    { axis: event?.mapAxis, icon: '/static/images/events/shijian.png', legend: '上报位置' },
    { axis: event?.annualMapAxis, icon: '/static/images/events/object.png', legend: structure ? `${structure}位置` : sectionLegend },
  ]
}

const routeRows = (event: CommonFlowEvent): EventRow[] => [
  { title: '所在路线', value: event.rdPathName, color: '#DC9023' },
  { title: '路线编号', value: event.rdPathCode },
]

/** Of a patrol or daily report. */
export const reportRows = (event: CommonFlowEvent): EventRow[] => [
  { title: '事件类型', value: event.eventName },
  ...routeRows(event),
  { title: event.stateType ? '事发桩号' : '路线桩号', value: event.faultFile },
  { title: `所在${structureOf(event) ?? '路段'}`, value: event.subName },
  { title: '所在乡镇', value: event.reserve1 },
  ...Number(event.termTime) > 0 ? [{ title: '整改期限', value: formatTimestamp(event.termTime, 'YYYY-MM-DD') }] : [],
]

/** Of a citizen's report. */
export function publicRows(event: CommonFlowEvent): EventRow[] {
  const structure = structureOf(event)
  // For an event on the road the `keynote` row stays in the list with an empty title, so the
  // number and order of rows are the same for every kind.
  return [
    { title: '行政区划', value: event.areaName },
    { title: `${structure ?? '路段'}名称`, value: event.subName },
    { title: `${structure ?? '路段'}编码`, value: event.subCode },
    ...routeRows(event),
    { title: '所在桩号', value: event.faultFile },
    { title: structure ? `重点${structure}` : '', value: event.keynote, color: event.keynote === '是' ? '#ff0000' : undefined },
    { title: '上报位置', value: event.positionStr },
    { title: '上报类型', value: event.eventName },
  ]
}
