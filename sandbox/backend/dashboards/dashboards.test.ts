/*
 * Checks the dashboards through the client's own request function, mainly by holding figures
 * against each other instead of against fixed numbers. A total is compared with the sum of its
 * parts, or with the same figure from another path. Checks for values above or other than zero
 * stand beside such comparisons, because two empty answers would be equal as well.
 */
import { expect, test } from 'vitest'
import { httpPost } from '@/core/request'
import { EventAPI } from '@/packages/events/EventAPI'
import { countyMonth } from '@/packages/statistics/statistics.fixture'
import { askKeyStructures } from '@/packages/statisticsTwo/pages/basic/keyStructures'
import { signIn } from '@/testing/signIn'
import { DAY, dayText } from '../clock.ts'

type Row = Record<string, number>
const ask = async (path: string, query: object) => (await httpPost<any>(path, query)).data
const sum = (rows: Row[], key: string) => rows.reduce((total, row) => total + row[key], 0)
/**
 * Worked out once when the module loads. Tests that need another kind of period spread this object
 * and override timeType, so its days stay in the query.
 */
const lastDays = { paramAreaid: 990123, timeType: 'range', startTime: dayText(Date.now() - 30 * DAY), endTime: dayText(Date.now()) }

test('a total is the sum of its areas and categories, and follows the records', async () => {
  await signIn('county-3')
  const summary = await ask('road-event/dashboard/getSummaryCards', lastDays)
  const { currentLevel } = await ask('road-event/dashboard/getEventStats', lastDays)
  // Two independent splits of the same events, by area and by category, must both add up to the
  // total.
  expect([sum(currentLevel, 'totalCount'), sum(summary.categoryDistribution, 'value')]).toEqual([summary.totalCount, summary.totalCount])
  // Event 57 has to be open and inside the asked period and area before this call. Otherwise
  // solvedCount would not rise by exactly one while the total stays the same.
  await EventAPI.flowArchive({ imagePathFileList: [], videoPathFileList: [], flowId: 57, suggest: '已修补' })
  expect(await ask('road-event/dashboard/getSummaryCards', lastDays))
    .toMatchObject({ totalCount: summary.totalCount, solvedCount: summary.solvedCount + 1 })
})

test('a month has the figures of the statistics\' event tab, town by town', async () => {
  await signIn('county-1')
  const month = countyMonth(1)
  const dashboard = (action: string) => ask(`road-event/dashboard/${action}`, { ...lastDays, timeType: 'M', timeKey: month })
  const eventTab = (totalTyple: number) => ask('city/event', { areaid: 990123, level: 2, yearmonth: month, totalTyple })

  const { cCount, sCount } = (await eventTab(3)).cityEventProportion
  // The product is above zero only if both counts are, so the comparison below really tests solved
  // and unsolved events.
  expect(cCount * sCount).toBeGreaterThan(0)
  expect(await dashboard('getSummaryCards')).toMatchObject({ totalCount: cCount + sCount, solvedCount: cCount, unsolvedCount: sCount })
  const towns = (await dashboard('getEventStats')).currentLevel.map((row: Row) => [row.regionName, row.totalCount, row.solvedCount])
  // The two paths may order towns differently, so both lists are sorted. The default sort compares
  // each row as text, beginning with the town's name.
  expect(towns.sort()).toEqual((await eventTab(1)).eventTotals.map((row: Row) => [row.townName, row.fiCount, row.cCount]).sort())
})

test('the days count only for a day range', async () => {
  await signIn('county-1')
  // No month is longer than 31 days, so going back 31 days from today lands in an earlier month,
  // one that is already complete.
  const month = dayText(Date.now() - 31 * DAY).slice(0, 7)
  const total = async (period: object) => (await ask('road-event/dashboard/getSummaryCards', { ...lastDays, ...period })).totalCount
  // Day 0 is the last day of the month before, and the one-based month number serves as a
  // zero-based index: '2026-02' gives Date.UTC(2026, 2, 0), which is 28 February.
  const wholeMonth = await total({ startTime: `${month}-01`, endTime: dayText(Date.UTC(Number(month.slice(0, 4)), Number(month.slice(5)), 0)) })
  expect(wholeMonth).toBeGreaterThan(0)
  // The days of lastDays are still in both queries. The month must give its full count in spite of
  // them, and 2020, which has no events, must give 0.
  expect([await total({ timeType: 'M', timeKey: month }), await total({ timeType: 'Y', timeKey: '2020' })]).toEqual([wholeMonth, 0])
})

test('every warning has figures, and the cards are the sums of their rankings', async () => {
  await signIn('county-1')
  const cards = await ask('road-event/flowstats/query/getDashboardCards', lastDays)
  const legacy = await ask('road-event/dashboard/getLegacyRanking', lastDays)
  const quick = await ask('road-event/dashboard/getQuickArchiveRanking', lastDays)
  const { subRegionAbnormalList: abnormal } = await ask('road-inspect/areaStat/getWeekendNightAbnormal', lastDays)
  const { routeRankList } = await ask('road-inspect/areaStat/getRouteOverspeedRank', lastDays)
  // This path is asked with staticRange and without a timeType, unlike the others here.
  const { summaryData, subAreaList } = await ask('road-way/static/dashboard/getDashboard', { ...lastDays, timeType: undefined, staticRange: 0 })

  // The order must match the list of sums below, as the two arrays are compared position by
  // position.
  const totals = [cards.legacyEvent.value, cards.weekendCount.value, summaryData.noInsuranceCount, summaryData.leaveCount]
  expect(totals).toEqual([
    sum(legacy.currentLevel, 'overdueCount'), sum(abnormal, 'weekendCurrentCount'), sum(subAreaList, 'noInsuranceCount'), sum(subAreaList, 'leaveCount'),
  ])
  // Guards the equality above against passing on zeros, and makes sure that the change and the
  // previous period have something to show too.
  expect([...totals, cards.legacyEvent.change, sum(quick.currentLevel, 'quickCount'), sum(abnormal, 'weekendPreCount')]).not.toContain(0)
  // The bounds differ in kind: 10 is already dark red, but 5 is still plain and 6 is red.
  const grades = routeRankList.map(({ overSpeedCount }: Row) => overSpeedCount >= 10 ? 'dark red' : overSpeedCount > 5 ? 'red' : 'plain')
  // A Set keeps the order in which values first appear, so this proves both that the three grades
  // occur and that the ranking runs from the highest count down.
  expect([...new Set(grades)]).toEqual(['dark red', 'red', 'plain'])
})

test('every structure is in one class and one town', async () => {
  await signIn('province-1')
  // The first row is the asked county itself and the rest are its towns, so the county must not be
  // added into the sums.
  const [county, ...towns]: Row[] = await ask('road-way/infrastructure/statistics/getList', { paramAreaid: 990123, statisticsYear: '2026', isExcel: 2 })
  // The patterns match the keys of single classes by their ending. The total keys end in
  // 'TotalCount' and are not matched, so they are not counted twice.
  const classes = { bridgeTotalCount: /BridgeCount$/, tunnelTotalCount: /TunnelCount$/, slopeTotalCount: /Slope$/ }
  for (const [total, pattern] of Object.entries(classes)) {
    // The classes are found on the county's row but summed over the towns, so one comparison
    // covers the split by class and the split by town.
    const classed = Object.keys(county).filter(key => pattern.test(key)).reduce((all, key) => all + sum(towns, key), 0)
    expect([classed, sum(towns, total)]).toEqual([county[total], county[total]])
  }
})

test('the lists of key structures hold the areas below alone, which add up to the cards', async () => {
  await signIn('county-1')
  const { totals, lists } = (await askKeyStructures(990123)).data
  // Each of the three lists carries its count under slopeNum, including those for bridges and
  // tunnels.
  expect(lists.map(rows => sum(rows as Row[], 'slopeNum'))).toEqual([totals.bridgeNum, totals.tunnelNum, totals.slopeNum])
  // A town in first place shows that the asked county has no row of its own.
  expect(lists[0][0].areaName).toBe('云溪镇')
})
