/*
 * Supplies the event statistics with their requests, table columns and sub-tabs.
 * `isVostrelProvince` picks the service, while the callers pass the same filter in both cases. The
 * sub-tabs join the two halves: each panel loads rows through `askTotals`, lays them out through
 * `totalsColumns` and hands a tapped row to `open`.
 */
import { numberOrZero } from '@/core/text/codes'
import { AreaLevel, isVostrelProvince } from '@/core/user'
import { EventStatisticsApi as Api, Totals } from '../EventStatisticsApi'
import { levelOf } from '../pieces/choices'
import type { Column } from '../pieces/columns'
import { percentOf } from '../pieces/figures'
import { rowsIn, type Panel, type StatisticsPanelFilter, type SubTabItem } from '../pieces/panels'
import type { EventTotalsRow, ShownArea } from '../records'

/**
 * Without a shift the key is absent altogether, not sent as undefined or empty.
 */
const shiftOf = ({ eventTypeCode }: StatisticsPanelFilter) => eventTypeCode ? { eventTypeCode } : {}

/**
 * The shift goes along in the first branch only; the other service is told the level and which
 * totals are wanted.
 */
export const askProportions = (filter: StatisticsPanelFilter) => isVostrelProvince()
  ? Api.getAreaidPieEventTypeFlow(filter.areaid, filter.yearMonth, shiftOf(filter))
  : Api.getCityEventTotals(filter.areaid, filter.level, filter.yearMonth, Totals.Proportions)

/** `of`: the areas below, or the patrollers. */
export const askTotals = (filter: StatisticsPanelFilter, of: number) => rowsIn(isVostrelProvince()
  ? Api.getAreaidEventTypeFlow(filter.areaid, filter.yearMonth, of, shiftOf(filter))
  : Api.getCityEventTotals(filter.areaid, filter.level, filter.yearMonth, of), ({ eventTotals }) => eventTotals)

/**
 * `sign` is appended to the percentage as it stands, so 1 of 3 reads "33.33%" with "%" and "33.33
 * %" with " %". Missing counts are taken as 0.
 */
const totalsColumns = (first: Column<EventTotalsRow>, sign: string): Column<EventTotalsRow>[] => [
  { ...first, share: 1.2 },
  { title: '事件总数', value: row => numberOrZero(row.fiCount) },
  { title: '完成数量', value: row => numberOrZero(row.cCount) },
  { title: '完成率', value: row => percentOf(row.cCount, row.fiCount) + sign },
]

/** The table of a province or a city. */
export const areaColumns = (area: ShownArea) =>
  totalsColumns({ title: levelOf(area) === AreaLevel.Province ? '市' : '区县', value: row => row.townName }, '%')

/** The sub-tabs of an area; the rows of their panels lead to `open`. */
export function eventSubTabs(area: ShownArea, open: (row: EventTotalsRow) => void): SubTabItem[] {
  const EventCountyXZXC: Panel<EventTotalsRow> = {
    open,
    rows: filter => askTotals(filter, Totals.Areas),
    // The heading follows the level of the filter that is passed in, not that of the `area` the
    // sub-tabs were built for.
    columns: filter => totalsColumns({ title: levelOf(filter) === AreaLevel.County ? '乡镇' : '区域', value: row => row.townName || '未知' }, ' %'),
  }
  const EventCountyXCYSJ: Panel<EventTotalsRow> = {
    open,
    rows: filter => askTotals(filter, Totals.Patrollers),
    columns: () => totalsColumns({ title: '巡查员', value: row => row.displayName || '未知' }, ' %'),
  }
  // Both levels share this panel, but under different ids. Code that keeps a selected id must
  // therefore choose again when the area moves between county and town.
  const patrollers = { name: '巡查员事件统计', content: EventCountyXCYSJ }
  return levelOf(area) === AreaLevel.County
    ? [{ id: 'eventCountyXZXC', name: '区域事件统计', content: EventCountyXZXC }, { id: 'eventCountyXCYSJ', ...patrollers }]
    : [{ id: 'eventTownXCYSJ', ...patrollers }]
}
