/*
 * Describes two tables of patrol figures by area, one with three lines per area and one with a
 * single line. The edition decides which request fills them, but the columns stay the same, so
 * either answer has to fit AreaPatrolRow.
 */
import { numberOrZero } from '@/core/text/codes'
import { isVostrelProvince } from '@/core/user'
import { PatrolStatisticsApi as Api } from '../PatrolStatisticsApi'
import { durationOf, isMet, kilometresOf } from '../pieces/figures'
import type { Panel } from '../pieces/panels'
import type { AreaPatrolRow } from '../records'

/**
 * The order x, y, c is that of the lines 县, 乡, 村. The columns match by position, so each array
 * must keep it.
 */
const coverageOf = (row: AreaPatrolRow) => [row.xCoverRate, row.yCoverRate, row.cCoverRate].map(numberOrZero)

/** The cities of a province or the counties of a city, each with a line for every road grade. */
export const coverageTable: Panel<AreaPatrolRow> = {
  // The edition is asked for at every load, not once at import.
  rows: ({ areaid, yearMonth, level }) => (isVostrelProvince() ? Api.getOneMapTownInspectMesgByYearmonth : Api.getTownInspectMesg)(areaid, yearMonth, level),
  columns: () => [
    { title: '行政区域', value: row => row.areaName },
    { title: '区域', share: 0.5, value: () => ['县', '乡', '村'] },
    { title: '巡查情况', share: 1.2, value: row => [row.xDistance, row.yDistance, row.cDistance].map(metres => `${kilometresOf(metres, 1)}公里`) },
    { title: '巡查时长', value: row => [row.xDuration, row.yDuration, row.cDuration].map(durationOf) },
    { title: '覆盖率', share: 0.9, value: row => coverageOf(row).map(rate => `${rate}%`), met: row => coverageOf(row).map(isMet) },
  ],
}

/** The towns of a county. */
export const PatrolCountyXZXC: Panel<AreaPatrolRow> = {
  // Outside the Vostrel edition this is the same request as in coverageTable; only inside it do
  // the two differ.
  rows: ({ areaid, yearMonth, level }) => (isVostrelProvince() ? Api.getOneMapTownInspectMesg : Api.getTownInspectMesg)(areaid, yearMonth, level),
  columns: () => [
    { title: '行政区域', value: row => row.areaName },
    { title: '县道巡查', value: row => `${kilometresOf(row.xDistance, 1)} 公里` },
    { title: '乡道巡查', value: row => `${kilometresOf(row.yDistance, 1)} 公里` },
    { title: '村道巡查', value: row => `${kilometresOf(row.cDistance, 1)} 公里` },
    { title: '巡查时长', value: row => durationOf(row.tDuration) },
  ],
}
