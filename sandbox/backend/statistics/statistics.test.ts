/*
 * Checks the statistics by asking for the same figure in two ways, through the app's own API
 * modules, and comparing the answers instead of expecting fixed totals. Event counts are held
 * against the length of the lists behind them, period states against single runs, and sums of
 * towns against the county. Each test signs in first, since the answers depend on the account. The
 * test of the patroller's row also saves a new patrol, so it changes the data it reads.
 */
import { expect, test } from 'vitest'
import { httpPost } from '@/core/request'
import { asDetail } from '@/packages/statistics/bridges/bridgeFigures'
import type { EventListQuery } from '@/packages/statistics/drillDown'
import { handlingSlices, kindSlices, ownSlices, sliceText } from '@/packages/statistics/events/donut'
import { listParams } from '@/packages/statistics/events/eventList'
import { askProportions, askTotals } from '@/packages/statistics/events/eventTables'
import { EventStatisticsApi as Events } from '@/packages/statistics/EventStatisticsApi'
import { routeTotals } from '@/packages/statistics/patroller/routeTotals'
import { PatrolStatisticsApi as Patrols } from '@/packages/statistics/PatrolStatisticsApi'
import { eventFilterOf } from '@/packages/statistics/pieces/choices'
import { sumOf } from '@/packages/statistics/pieces/figures'
import { countyMonth } from '@/packages/statistics/statistics.fixture'
import { signIn } from '@/testing/signIn'

const area = { areaid: 990123, level: 2 }
/**
 * Last month is over, so all its periods have begun and state 0 cannot turn up in the comparisons
 * below.
 */
const date = countyMonth(1)
/**
 * One row per page is enough, because only `total` is compared and it counts the whole list.
 */
const listed = async (query: EventListQuery) => (await Events.getCityEvents({ ...listParams(query), pageNo: 1, pageSize: 1 })).data!.total

test.each([['county-1', 0], ['vl-county-1', 0], ['vl-county-1', 2]])('every figure of the events is the length of its list: %s, tag %i', async (account, selectedTag) => {
  await signIn(account)
  const filter = { ...area, yearMonth: date, ...eventFilterOf(selectedTag) }
  const counts = (await askProportions(filter)).data!.cityEventProportion!
  const [handling, kinds] = [handlingSlices(counts), kindSlices(counts, account.startsWith('vl'))]
  // The second argument chooses the rows: 1 gives towns, 2 gives patrollers.
  const [towns, patrollers] = [(await askTotals(filter, 1)).data!, (await askTotals(filter, 2)).data!]
  const total = sumOf(handling, ({ count }) => count)
  // Without this check, the equalities below would also hold for a month with no events at all.
  expect(total).toBeGreaterThan(0)
  expect([sumOf(kinds, ({ count }) => count), sumOf(towns, ({ fiCount }) => fiCount)]).toEqual([total, total])

  const chosen = { area, date, selectedTag }
  for (const slice of [...handling, ...kinds]) expect(await listed({ ...chosen, from: 0, type: sliceText(slice) }), slice.word).toBe(slice.count)
  // Every row costs a request of its own, so only the first ten patrollers are followed to their
  // lists.
  for (const info of [...towns, ...patrollers.slice(0, 10)]) expect(await listed({ ...chosen, from: 1, info })).toBe(info.fiCount)
})

test('the three months have events of every kind, and a patroller\'s slices list their own', async () => {
  await signIn('vl-county-1')
  const months = await Promise.all([0, 1, 2].map(async ago => (await askProportions({ ...area, yearMonth: countyMonth(ago) })).data!.cityEventProportion!))
  // The sum runs over the three months, so a kind may be missing from one of them.
  for (const at of [0, 1, 2, 3, 4, 5]) expect(sumOf(months, counts => kindSlices(counts, true)[at].count)).toBeGreaterThan(0)

  await signIn('county-3')
  // A time without an offset is read in the time zone of the machine that runs the test.
  const own = ownSlices((await Events.getEventCount(new Date(`${date}-01T00:00`).getTime())).data!.list!, false)
  expect(sumOf(own, ({ count }) => count)).toBeGreaterThan(0)
  for (const slice of own) expect(await listed({ area, date, selectedTag: 0, from: 0, type: sliceText(slice) })).toBe(slice.count)
})

test('a period is done, short or too fast as its runs were, and the towns add up to the county', async () => {
  await signIn('county-1')
  const seen = new Set<number | undefined>()
  for (const month of [date, countyMonth(2)]) {
    // The child entries cover one section each, so their state can be worked out from the runs of
    // that section alone.
    for (const { rdSectionId, docVoList } of (await Patrols.getWebInspectDoc(102, month)).data!.X!.flatMap(route => route.childSectionDocVOList!)) {
      for (const { statu, dateSec } of docVoList!) {
        const [from, to] = dateSec!.split('//')
        const standards = (await Patrols.getSectionInspectRecord(102, rdSectionId, from, to)).data!.map(run => run.standard)
        // The order matters: one run up to standard makes the period done even if another was too
        // fast. A period without runs ends at 2, as in `periodDoc`.
        expect(statu).toBe(standards.includes(1) ? 1 : standards.includes(3) ? 3 : 2)
        seen.add(statu)
      }
    }
  }
  // Makes sure the loop met all three states; otherwise the comparison could pass without ever
  // trying one of them.
  expect([...seen].sort()).toEqual([1, 2, 3])
  const towns = (await Patrols.getTownInspectMesg(area.areaid, date, 2)).data!
  expect((await Patrols.getXYCDistance(area.areaid, date, 2)).data!.yDistance).toBe(sumOf(towns, town => town.yDistance))
  // These are the three categories that `categoryOf` can return.
  for (const category of [4, 7, 17]) {
    expect(sumOf((await Patrols.getInspectDoc(area.areaid, date, 2, category)).data!, row => row.inspectedCount)).toBeGreaterThan(0)
  }
})

test('a patroller\'s row has the rate of their page, and a run counts as soon as it is driven', async () => {
  await signIn('vl-county-3')
  // 303 is not the code for squads, so the page holds those who lead none; 102 is among them
  // because 102 % 100 is not 3.
  const row = (await Patrols.getUserStatisticalPage(area.areaid, 2, date, 303)).data!.list.find(({ userId }) => userId === 102)!
  // The month goes out as "202603" instead of "2026-03", which `monthSpan` reads alike. Kind 101
  // is the day patrol, the one `dayCompleteRate` is built from.
  expect(routeTotals((await Patrols.getInspectStaticcal(102, date.replace('-', ''), 101)).data!).rate).toBe(`${row.dayCompleteRate}%`)

  // Has to be read before the patrol is saved, as the growth is measured from it.
  const before = (await Patrols.getStatistics()).data!
  const [section] = (await Patrols.getPathSections('X210')).data
  await httpPost('inspectInfo/saveInspect', { codeList: ['X210'] })
  expect((await Patrols.getStatistics()).data).toMatchObject({
    weekDistanceCount: before.weekDistanceCount! + section.distance!, monthDistanceCount: before.monthDistanceCount! + section.distance!,
  })
  const route = (await Patrols.getWebInspectDoc(102, countyMonth())).data!.X!.find(({ rdPathCode }) => rdPathCode === 'X210')!
  // Dropping the zeros removes the periods to come, so the last one left is the present period.
  expect(route.docVoList!.filter(({ statu }) => statu).at(-1)!.statu).toBe(1)
})

test.each([101, 102, 201])('the bridges of kind %i: towns add up, and a patroller\'s row counts the bridges that have records', async (kind) => {
  await signIn('vl-county-1')
  const county = (await Patrols.getAreaBridgeInspect(area.areaid, date, kind)).data!
  expect(county).toMatchObject({ alreadyInspect: sumOf(county.bridgeInspectAreaInfoVOList!, town => town.alreadyInspect), bridgeInspectInfoVOList: null })
  expect(county.alreadyInspect).toBeGreaterThan(0)

  const [row] = (await Patrols.getAreaBridgeInspect(990123101, date, kind)).data!.bridgeInspectAreaInfoVOList!
  const own = (await Patrols.getUserBridgeInspect(row.adminUserAccount, row.userId, date, kind)).data!
  expect(own).toMatchObject({ assignBridgeCount: row.bridgeCount, completeRate: row.completeRate, bridgeInspectAreaInfoVOList: null })
  // One millisecond before the present month begins is the last day of the month before. A date
  // without a time is parsed as UTC and printed as UTC, so the machine's time zone does not shift
  // it.
  const lastDay = new Date(Date.parse(`${countyMonth()}-01`) - 1).toISOString().slice(0, 10)
  const months = await Promise.all(own.bridgeInspectInfoVOList!.map(({ code }) => Patrols.getBridgeInspectDetail(row.userId, code, kind, `${date}-01`, `${lastDay} 23:59:59`)))
  // Counts bridges with at least one record in the month, not the records.
  expect(months.filter(({ data }) => asDetail(data).bridgeRecordDetailVOList!.length)).toHaveLength(row.alreadyInspect!)
})
