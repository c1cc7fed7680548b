/*
 * Drives the warning dashboard through its tabs, periods and buttons, and checks both what is
 * drawn and which requests go out. Answers are prepared per service path before the step that
 * triggers the request, because a prepared answer serves a request that comes after it. Held
 * requests make the state during a fetch visible. The later cases cover rankings that stay empty,
 * and blocks that have titles but no source.
 */
import dayjs from 'dayjs'
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { pageBus } from '@/platform/bus'
import { answerNext, calls, holdNext } from '@/testing/client'
import { answers, barsOf, block, dimension, figureCard, loaded, openDashboard, refuses, rowsOf, watchCalls } from '@/testing/dashboards'
import { button, says, tab, top } from '@/testing/screen'
import { darkRed, overspeedColor, red } from './patrolEvent/rankings'

const CARDS = 'road-event/flowstats/query/getDashboardCards'
const LEGACY = 'road-event/dashboard/getLegacyRanking'
const QUICK = 'road-event/dashboard/getQuickArchiveRanking'
const ABNORMAL = 'road-inspect/areaStat/getWeekendNightAbnormal'
const SPEED = 'road-inspect/areaStat/getRouteOverspeedRank'
const STAFF = 'road-way/static/dashboard/getDashboard'

const open = (account = 'city-1') => openDashboard(account, 'warning/WarningOverview')
async function show(name: string) {
  await tab(name).click()
  await loaded()
}
/**
 * Counts at this instant without waiting, so a caller either awaits `loaded` first or polls.
 */
const empties = () => top().getByText('暂无数据').elements().length

test('only the shown tab asks, each service in its own words, and a tab opens at its top', async () => {
  // The watches start before the page opens, or the requests of the opening itself would be
  // missed.
  const sent = await Promise.all([CARDS, LEGACY, QUICK, ABNORMAL, SPEED, STAFF].map(watchCalls))
  await open()
  const body = top().getByRole('main').element()
  // Scrolled away first, since a tab that opens at 0 proves nothing if the page was there already.
  body.scrollTop = 200
  await show('人员变动')
  expect(body.scrollTop).toBe(0)
  await dimension('年').click()
  await loaded()
  await show('履职研判')

  const [today, month, year] = ['YYYY-MM-DD', 'YYYY-MM', 'YYYY'].map(pattern => dayjs().format(pattern))
  // The services share area and dates but name the period differently, so each variant is laid
  // over one common base.
  const bodies = (...periods: object[]) => periods.map(period => ({ paramAreaid: 990100, startTime: today, endTime: today, ...period }))
  const keys = bodies({ timeType: 'M', timeKey: month }, { timeType: 'Y', timeKey: year })
  const values = bodies({ timeType: 'month', timeValue: month }, { timeType: 'year', timeValue: year })
  const ranges = bodies({ staticRange: 1, timeKey: month }, { staticRange: 3, timeKey: year })
  // Exactly two bodies per service. The patrol services ask by month at the opening and by year on
  // the return to their tab; the staff service asks by month when its tab is shown and by year
  // after the change. A request from a hidden tab would add a third.
  expect(await Promise.all(sent.map(since => since()))).toEqual([keys, keys, keys, values, values, ranges])
})

describe('patrols and events', () => {
  test('cards and legend tell the change against the period before', async () => {
    await answers(CARDS, { legacyEvent: { value: 12, change: 0 }, weekendCount: { value: 4, change: -3.5 } })
    await answers(ABNORMAL, { subRegionAbnormalList: [{ areaName: '甲县', weekendCurrentCount: 4, weekendPreCount: 9 }] })
    await open()
    const [legacy, abnormal] = [figureCard('待归档事件存量'), figureCard('巡查时间异常')]
    await expect.element(legacy).toHaveTextContent('12件较上月 0%')
    // A change of 0 still has the danger colour, but no arrow picture.
    await expect.element(legacy.getByText('0%')).toHaveClass('text-danger')
    await expect.element(legacy.getByRole('img')).not.toBeInTheDocument()
    await expect.element(abnormal).toHaveTextContent('4次较上月 -3.5%')
    await expect.element(abnormal.getByRole('img', { name: '下降' })).toBeVisible()
    // The area column has no head, hence the empty first part. The label of the urge button is
    // part of the cell's text, so 甲县 reads as 甲县催办.
    expect(rowsOf(block('巡查时间异常'))).toEqual(['|本月|上月', '甲县催办|4|9'])

    // With an empty record the figure falls back to 0. The words follow the period as well: for a
    // day both column heads read 当前.
    await answers(CARDS, {})
    await dimension('日').click()
    await loaded()
    await expect.element(legacy).toHaveTextContent('0件较上期')
    expect(rowsOf(block('巡查时间异常'))[0]).toBe('|当前|当前')
  })

  test('without rows only the overspeed ranking is empty; urging sends nothing and says so', async () => {
    // Ranks start at 7 to show that the table prints the server's rank and not the row's position.
    await answers(LEGACY, { currentLevel: [12, 6, 5].map((overdueCount, i) => ({ rank: 7 + i, regionName: '甲县', overdueCount })) })
    await answers(QUICK, { currentLevel: [] })
    await answers(SPEED, { routeRankList: [] })
    await open()
    const legacy = block('待归档事件存量(超30天)')
    expect([rowsOf(legacy)[1], barsOf(legacy)]).toEqual(['7|甲县催办|12', [100, 50, 42]])
    // An empty event ranking keeps its head row and shows no empty text, so the single one counted
    // below belongs to the overspeed block.
    expect(rowsOf(block('办结时间异常(10分钟内)'))).toEqual(['排名|地区|未解决数量(件)'])
    await expect.element(block('巡查车速异常')).toHaveTextContent('暂无数据')
    expect(empties()).toBe(1)

    // The requests are counted before the tap and again once the message is up, when the tap has
    // been handled.
    const before = (await calls()).length
    await button('催办', legacy).first().click()
    expect((await says('催办暂未开放')).icon).toBeUndefined()
    expect(await calls()).toHaveLength(before)
  })

  test('overspeed is red above 5 and dark red from 10', () => {
    expect([null, 5, 6, '9', 10].map(overspeedColor)).toEqual([undefined, undefined, red, red, darkRed])
  })
})

describe('staff', () => {
  // The rate is five times the leave count, so a cell that printed the sorting figure would be
  // noticed.
  const area = (areaName: string, avgAssignDistance: number, noInsuranceCount: number, leaveCount: number) =>
    ({ areaName, avgAssignDistance, avgAssignDistanceFormat: avgAssignDistance.toFixed(1), noInsuranceCount, leaveCount, turnoverRate: leaveCount * 5 })
  // 10 against 9 tells a sort by number from one by text. 甲 and 乙 tie with one leaver each, which
  // shows that equal areas keep their order.
  const subAreaList = [area('甲', 9, 0, 1), area('乙', 10, 3, 1), area('丙', 2, 1, 2)]
  // The leading counties are deliberately not in descending order, 1 before 4, and the turnover
  // list is empty.
  const record = { summaryData: { patrolCount: 30 }, subAreaList, topInsuranceCounties: [area('丁', 0, 1, 0), area('戊', 0, 4, 0)], topTurnoverCounties: [] }
  const [MILEAGE, UNINSURED, TURNOVER] = ['平均责任里程', '未购买保险', '离职率'].map(name => `乡村道专管员${name}`)

  test('each ranking sorts by its own figure; the leading counties follow for a city, not for a county', async () => {
    // Answered twice, once for the city and once for the county that is opened later.
    await answers(STAFF, record, 2)
    await open()
    await show('人员变动')
    // The summary holds the patrol count alone; the figures it lacks read 0.
    expect(top().getByRole('article').elements().map(card => card.textContent!.trim())).toEqual(['专管员总数30人', '平均责任里程0公里/人', '未购买保险0人'])
    expect(rowsOf(block(MILEAGE))).toEqual(['排名|所属地区|平均责任里程(公里/人)', '1|乙|10.0', '2|甲|9.0', '3|丙|2.0'])
    // The second head row begins the leading counties, which are shown in the order received,
    // unlike the sorted areas above them.
    expect(rowsOf(block(UNINSURED))).toEqual(['排名|地区|人数', '1|乙|3', '2|丙|1', '3|甲|0', '排名|地区|人数', '1|丁|1', '2|戊|4'])
    // Each list has its own total: 3 and 1 of 4 give 75 and 25, then 1 and 4 of 5 give 20 and 80.
    expect(barsOf(block(UNINSURED))).toEqual([75, 25, 0, 20, 80])
    // Bars follow the leavers, 2, 1 and 1 of 4, while the cells show the rate. The caption for the
    // leading counties appears even though their list is empty.
    expect([rowsOf(block(TURNOVER)), barsOf(block(TURNOVER))]).toEqual([['排名|地区|离职率', '1|丙|10', '2|甲|5', '3|乙|5'], [50, 25, 25]])
    await expect.element(block(TURNOVER)).toHaveTextContent(`${TURNOVER}(前5)`)

    await open('county-1')
    await show('人员变动')
    // One head and three areas; a county gets no second list, although the record contains one.
    expect(rowsOf(block(UNINSURED))).toHaveLength(4)
    expect(top().getByText('(前5)').elements()).toEqual([])
  })

  test('the rankings keep their rows during a new fetch, and are empty after a failed one', async () => {
    await open()
    await show('人员变动')
    await refuses(STAFF, 500)
    // The refusal is held back, so that the old rows can be seen while the request is under way.
    const fetching = holdNext(STAFF)
    await dimension('年').click()
    await fetching.asked
    await expect.element(block(MILEAGE)).toHaveTextContent('云溪县')
    await fetching.release()
    await expect.element(top().getByText('发生了点问题 500')).toBeVisible()
    await expect.poll(empties).toBe(3)

    // A second failure ends the ranking's wait too.
    await answerNext({ path: STAFF, drop: true })
    await button('重新加载', block(MILEAGE)).click()
    await expect.element(top().getByText('发生了点问题 !')).toBeVisible()
    await expect.poll(empties).toBe(3)
    // The button of one ranking brings back the others and the cards too, as they share one
    // record.
    await button('重新加载', block(TURNOVER)).click()
    await expect.element(block(MILEAGE)).toHaveTextContent('云溪县')
    await expect.element(figureCard('专管员总数')).toBeVisible()
  })

  test('an empty ranking asks by "reload", which every listener hears and the tab only while it is shown', async () => {
    const listBelow = vi.fn()
    pageBus.on('reload', listBelow)
    // The bus is shared beyond this case, so the listener is removed even if an expectation fails.
    onTestFinished(() => pageBus.off('reload', listBelow))
    const sent = await watchCalls(STAFF)
    await answers(STAFF, { summaryData: { patrolCount: 30 }, subAreaList: [] }, 6)
    await open()
    await show('人员变动')
    // Each of the three empty rankings has emitted "reload", yet only the tab's own request has
    // gone out so far.
    expect([empties(), (await sent()).length, listBelow.mock.calls.length]).toEqual([3, 1, 3])
    await dimension('年').click()
    // Five is the first request, the one for the year, and one for each of the three reloads that
    // the empty rankings emit again.
    await expect.poll(async () => (await sent()).length).toBe(5)
    await loaded()

    const fetching = holdNext(STAFF)
    pageBus.emit('reload', {})
    await fetching.asked
    // The cards keep their figures during a reload.
    await expect.element(figureCard('专管员总数')).toHaveTextContent('30人')
    await fetching.release()

    await show('技术状况')
    pageBus.emit('reload', {})
    // Three at the opening, three after the change of period and the two emitted here. The last
    // one reaches the listener but not the hidden tab, so the requests stop at 6.
    expect(listBelow).toHaveBeenCalledTimes(8)
    expect(await sent()).toHaveLength(6)
  })
})

test.each([
  ['warning/WarningOverview', '技术状况', ['按路线排名后10条路线排名', '优良率排名后5区县数据排名', 'MQI和PQI历史趋势对比', '示范路', '示范县监测']],
  ['road/RoadState', undefined, ['优良路率排名', '按路线排名', '按行政等级排名', 'MQI和PQI数据']],
])('%s has titles over empty states where there is no source, and asks nothing for them', async (route, tabName, titles) => {
  await openDashboard('county-1', route)
  if (tabName) await show(tabName)
  // Requests under `district/` are left out of the count.
  const asked = async () => (await calls()).filter(({ path }) => !path.startsWith('district/')).length
  const before = await asked()
  for (const again of [dimension('季度'), button('重新加载').first()]) {
    await again.click()
    // One empty text more than there are titles. Polling is needed because nothing is requested
    // that could be awaited.
    await expect.poll(empties).toBe(titles.length + 1)
  }
  expect(top().getByRole('main').getByRole('heading').elements().map(heading => heading.textContent)).toEqual(titles)
  expect(await asked()).toBe(before)
})
