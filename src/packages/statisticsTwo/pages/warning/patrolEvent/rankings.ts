/*
 * Describes ranking tables for patrols and events as lists of columns, where each cell is read
 * from its row by a function. The rankings of open events share one factory and differ in head and
 * count. The comparison of two periods is built per call, because its heads depend on the period
 * shown.
 */
import type { DateInfo } from '@/components/date/period'
import type { Figure } from '@/components/statistics/figures'
import { numberOrZero } from '@/core/text/codes'
import { rankColumn, shareOfMaximum, type Column } from '../../../components/columns'
import { getCurrentPeriodWord, getPreviousPeriodWord } from '../../../components/words'
import type { Region, RegionLegacy, RegionQuick } from '../../../InfoBoxUtil'
import type { AbnormalTimes, RouteOverspeed } from '../../../WarningApi'

/**
 * One count function fills the cell and scales the bar, so the two cannot drift apart. Bars are
 * relative to the largest count: 12, 6 and 5 give 100, 50 and 42.
 */
const eventColumns = <Row extends Region>(head: string, count: (row: Row) => Figure): Column<Row>[] => [
  rankColumn,
  { head: '地区', width: 260, left: true, value: row => row.regionName, urge: true },
  { head, value: count, bar: { percents: shareOfMaximum(count) } },
]
export const legacyColumns = eventColumns<RegionLegacy>('未解决(件)', row => row.overdueCount)
export const quickColumns = eventColumns<RegionQuick>('未解决数量(件)', row => row.quickCount)

const [blue, grey] = ['#2E5BFE', '#8A94A6']

export const abnormalColumns = (period: DateInfo): Column<AbnormalTimes>[] => [
  { width: 300, left: true, value: row => row.areaName, urge: true },
  { head: getCurrentPeriodWord(period), dot: blue, value: row => row.weekendCurrentCount, color: () => blue },
  { head: getPreviousPeriodWord(period), dot: grey, value: row => row.weekendPreCount, color: () => grey },
]

export const [red, darkRed] = ['#FA5A48', '#A8140A']

export function overspeedColor(count: Figure) {
  // The higher band goes first, since 10 also passes the test below.
  if (numberOrZero(count) >= 10) return darkRed
  return numberOrZero(count) > 5 ? red : undefined
}

export const speedColumns: Column<RouteOverspeed>[] = [
  rankColumn,
  { head: '路线名称', value: row => row.rdPathName },
  { head: '所属地区', width: 160, value: row => row.areaName },
  { head: '超速次数(次)', width: 164, value: row => row.overSpeedCount, color: row => overspeedColor(row.overSpeedCount), bold: true },
]
