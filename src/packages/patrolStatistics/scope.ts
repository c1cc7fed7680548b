import { periodValue, type AreaInfo, type DateInfo, type Dimension } from '@/components/date/period'
import { AreaLevel, getUserInfo } from '@/core/user'
import { settings } from '@/settings'
import type { AreaPeriod } from './AreaStatApi'

/** Areas below a county are told as their county is. */
export type Level = 0 | 1 | 2

/** What the figures are asked for. */
export interface Scope extends AreaPeriod { level: Level }

export function normalLevel(level: unknown): Level {
  const number = Number(level)
  if (!(number > 0)) return AreaLevel.Province
  return number === AreaLevel.City ? AreaLevel.City : AreaLevel.County
}

export function firstScope(): Scope {
  const { areaid, level } = getUserInfo()
  const paramAreaid = String(areaid || settings.rootArea.areaid)
  return { paramAreaid, level: normalLevel(level), timeType: 'month', timeValue: periodValue(1, Date.now()), startTime: '', endTime: '' }
}

const timeTypes = ['day', 'month', 'quarter', 'year']

/** The period may also stand in the change itself. */
export interface ScopeChange extends Partial<DateInfo> {
  dateInfo?: Partial<DateInfo>
  areaInfo?: Partial<AreaInfo> & { areaCode?: string | number }
}

/** The scope after a change of the filter. What the change doesn't say of the area stays; an untold period is the present one. */
export function changedScope(scope: Scope, change: ScopeChange): Scope {
  const { dateInfo: date = change, areaInfo: area = {} } = change
  const timeType = date.typeFullString || timeTypes[date.type ?? 0] || 'day'
  return {
    paramAreaid: String(area.areaid || area.areaCode || scope.paramAreaid),
    level: area.level === undefined ? scope.level : normalLevel(area.level),
    timeType,
    timeValue: date.value || periodValue(Math.max(0, timeTypes.indexOf(timeType)) as Dimension, Date.now()),
    startTime: date.startTime ?? '',
    endTime: date.endTime ?? '',
  }
}

export const sameScope = (a: Scope, b: Scope) => (Object.keys(a) as (keyof Scope)[]).every(key => a[key] === b[key])
