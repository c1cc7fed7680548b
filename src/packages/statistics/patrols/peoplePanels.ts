/*
 * Builds the tables of patrollers, squads and other staff for the patrol statistics. Three
 * builders each fix the request and the columns for one kind of row, and take as arguments only
 * what differs between tables. The exported sets hold the finished panels by edition; a request
 * goes out only when a panel's rows is called.
 */
import { numberOrZero } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { drillDown } from '../drillDown'
import { PatrolStatisticsApi as Api } from '../PatrolStatisticsApi'
import type { Column } from '../pieces/columns'
import { durationOf, isMet, ratioOf } from '../pieces/figures'
import { rowsIn, type Panel } from '../pieces/panels'
import type { Figure, PatrollerReportRow, PatrollerRow, PatrollerStatRow, PersonnelPatrolRow } from '../records'

/**
 * The part of the last column that varies between tables. Its value and met stay with the builder,
 * because they depend on the row type.
 */
type Head = Pick<Column<unknown>, 'title' | 'hint' | 'unsigned'>
const STANDARDS = '达标次数 / 需达标次数'
const dayRate: Head = { title: '日间完成率', hint: STANDARDS }
const completion: Head = { title: '完成情况' }

/**
 * Spread first in the builders, so that a later property can replace one of these, as countyReport
 * does with open.
 */
const patrollerPanel: Pick<Panel<PatrollerRow>, 'open' | 'updatedAt'> = {
  open: (item, { yearMonth }, page) => drillDown(page, 'patroller', { item, date: yearMonth }),
  updatedAt: row => row.createTime,
}

/**
 * Passed as the last argument of getUserStatisticalPage, to choose between patrollers and squads.
 */
const [PATROLLERS, SQUADS] = [303, 304]
/**
 * A duration of 0 is passed over as well: with 0 and a dayDuration of 3600, the hour is shown.
 * Squads read duration alone.
 */
const anyDuration = (row: PatrollerStatRow) => row.duration || row.dayDuration

/** The patrollers or road squads of the VL edition. */
const summary = (group: number, last: Head, secondsOf: (row: PatrollerStatRow) => Figure | undefined): Panel<PatrollerStatRow> => ({
  ...patrollerPanel,
  // This request takes the level before the month, unlike the others here. Its rows lie in `list`
  // inside the data, so rowsIn lifts them out.
  rows: ({ areaid, level, yearMonth }) => rowsIn(Api.getUserStatisticalPage(areaid, level, yearMonth, group), ({ list }) => list),
  // A missing rate is written as 0.00% and marked as missed, since isMet needs at least 50.
  columns: () => [
    { title: '巡查员', value: row => row.displayName },
    { title: '负责总里程', share: 1.05, value: row => `${valueOrPlaceholder(row.totalInspectFormat)} 公里` },
    { title: '巡查里程', share: 1.05, value: row => `${valueOrPlaceholder(row.dayInspectTotalFormat)} 公里` },
    { title: '巡查时长', value: row => durationOf(secondsOf(row)) },
    { ...last, share: 1.25, value: row => `${row.dayCompleteRate || '0.00'}%`, met: row => isMet(row.dayCompleteRate) },
  ],
})

/** The patrollers of the general edition. */
const report = (last: Head): Panel<PatrollerReportRow> => ({
  ...patrollerPanel,
  rows: ({ areaid, yearMonth, level }) => Api.getStatisticalReport(areaid, yearMonth, level),
  // Distances and durations arrive as finished texts and are shown unchanged, so no unit is added
  // here.
  columns: () => [
    { title: '巡查员', value: row => row.displayName },
    { title: '负责总里程', share: 1.1, value: row => row.totalInspectStr },
    { title: '巡查里程', share: 1.1, value: row => row.effeDistanceStr },
    { title: '巡查时长', value: row => row.durationStr },
    { ...last, value: row => row.resultInfo || '0.00', met: row => isMet(row.resultInfo) },
  ],
})

/**
 * The key serves twice: as the title of the first column and to look up the number sent with the
 * request.
 */
const categories = { 养护人员: 17, 内部人员: 7, 乡镇人员: 4 }

/** The people of one category; only a county's table explains its ratios. */
const personnel = (word: keyof typeof categories, { explained = false } = {}): Panel<PersonnelPatrolRow> => ({
  rows: ({ areaid, yearMonth, level }) => Api.getInspectDoc(areaid, yearMonth, level, categories[word]),
  // The ratios are plain quotients with one decimal, not percentages: 3 of 5 gives 0.6, and "-"
  // stands where there is nothing to divide by.
  columns: () => [
    { title: word, value: row => row.displayName },
    { title: '负责路线数', share: 1.02, value: row => numberOrZero(row.managePath).toFixed(1) },
    { title: '负责总里程', share: 1.02, value: row => `${numberOrZero(row.manageDistance).toFixed(1)} 公里` },
    { title: '巡查次数比', share: 1.23, hint: explained ? '完成次数 / 巡查次数' : '', value: row => ratioOf(row.inspectedCount, row.inspectCount) },
    { title: '巡查里程比', share: 1.23, hint: explained ? '巡查里程 / 总里程' : '', value: row => ratioOf(row.inspectedDistance, row.manageDistance) },
  ],
})

export const vlPanels = {
  PatrolCountyXCY: summary(PATROLLERS, dayRate, anyDuration),
  PatrolTownXCYXC: summary(PATROLLERS, completion, anyDuration),
  PatrolTownDBXC: summary(SQUADS, dayRate, row => row.duration),
}

/**
 * Here open comes after the spread and replaces the shared one: a county's row leads to the
 * patroller's periods, a town's to the patroller's page.
 */
const countyReport: Panel<PatrollerReportRow> = {
  ...report({ ...completion, hint: STANDARDS, unsigned: true }),
  open: (item, { yearMonth }, page) => drillDown(page, 'patrollerPeriods', { item, name: item.displayName, date: yearMonth }),
}

export const generalPanels = {
  PatrolCountyXCY: countyReport,
  PatrolTownXCYXC: report(completion),
  PatrolCountyYHRYXC: personnel('养护人员', { explained: true }),
  PatrolCountyNBRYXC: personnel('内部人员', { explained: true }),
  PatrolCountyXZRYXC: personnel('乡镇人员', { explained: true }),
  PatrolTownYHRYXC: personnel('养护人员'),
  PatrolTownXZRYXC: personnel('乡镇人员'),
}
