/*
 * Turns the state codes of points and alarms into what the user sees: a name, a colour and icon
 * paths. Either code is first matched against `Measured`, and the state found picks its entry in
 * `looks`. The two tags differ in what they make of a code that matches nothing.
 */
import type { StatusTag } from '@/components/rows/tags'
import { sameCode } from '@/core/text/codes'
import { Measured, type AlarmRecord, type MonitoredPoint } from './records'

const icons = '/packages/mapCollection/static/icons'

/** How a state is shown: as a tag, on the map, selected there, and small in a cluster. */
export interface StateLook extends StatusTag { marker: string; selected: string; symbol: string }

export const looks: Record<Measured, StateLook> = {
  [Measured.Flooded]: {
    name: '已漫水', colorType: 'red',
    marker: `${icons}/icon_msq_jb_m_un.png`, selected: `${icons}/icon_msq_jb_m.png`, symbol: `${icons}/icon_msq_jb.png`,
  },
  [Measured.AboutToFlood]: {
    name: '即将漫水', colorType: 'yellow',
    marker: `${icons}/icon_jjms_m_un.png`, selected: `${icons}/icon_jjms_m.png`, symbol: `${icons}/icon_jjms.png`,
  },
  [Measured.NotFlooded]: {
    name: '未漫水', colorType: 'cp',
    marker: `${icons}/icon_msq_z_m_un.png`, selected: `${icons}/icon_msq_z_m.png`, symbol: `${icons}/icon_msq_z.png`,
  },
}

export const states = Object.values(Measured)
const stateIn = (code: unknown) => states.find(state => sameCode(code, state))
/** Nothing for a point that is not monitored. */
export const stateOf = (point: MonitoredPoint) => stateIn(point.isSubmersible)

/**
 * Copies name and colour only, so the icon paths of a look don't travel with the tag.
 */
const tagOf = ({ name, colorType }: StatusTag): StatusTag => ({ name, colorType })

export function pointTag(point: MonitoredPoint) {
  const state = stateOf(point)
  return tagOf(state ? looks[state] : { name: '未监测', colorType: 'grey' })
}

/**
 * Unlike a point, an alarm with an unmatched code falls back to 未漫水; it has no grey tag.
 */
export const alarmTag = ({ statusType }: AlarmRecord) => tagOf(looks[stateIn(statusType) ?? Measured.NotFlooded])
