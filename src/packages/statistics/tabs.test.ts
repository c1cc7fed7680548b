/*
 * Runs the statistics page in a browser against the test backend, tab by tab: which tabs an
 * account gets, what each asks for, and what stays on the screen when an answer fails or comes
 * late. A test opens the page as an account, acts on it, then compares the texts and the last
 * request of a path. Special answers are arranged just before the step that triggers the request;
 * without them the seeded figures are shown. Most expectations poll, so the order of the awaits is
 * the order in which the page must get there.
 */
import { describe, expect, test } from 'vitest'
import { useToken } from '@/core/session'
import { openPage, openPages } from '@/platform/pages'
import { walkAreas } from '@/testing/areas'
import { asked, calls, closePages, holdNext, openClient } from '@/testing/client'
import { button, cards, reads, says, shows, tab, top } from '@/testing/screen'
import { thisMonth } from './pieces/choices'
import {
  answerWith, chooseMonth, countyMonth, cutOff, heads, openStatistics, refuse, rows, selectedSubTab, shownAll, STATISTICS, tapFirst, texts,
} from './statistics.fixture'
import { tabsOfUser } from './tabs'

const [COUNTY, TOWN] = [990123, 990123102]
/**
 * Two characters are enough to tell the tabs apart and keep the table below readable.
 */
const titles = () => tabsOfUser().map(({ title }) => title.slice(0, 2)).join(' ')

describe('the frame', () => {
  test.each([
    ['county-1', {}, '路网 巡查 事件 农路 使用'],
    ['city-1', {}, '路网 巡查 事件 农路'],
    ['vl-county-1', {}, '路网 巡查 桥梁 事件 农路'],
    ['county-3', {}, '事件 巡查'],
    ['vl-county-3', {}, '事件 巡查 桥梁'],
    ['county-3', { userAuthType: '3', level: '2' }, '路网 巡查 事件 农路'],
  ])('the tabs of %s %o', async (account, record, told) => {
    await closePages()
    await openClient(account, '/t/Nothing')
    // The record is changed after signing in and before the tabs are worked out, so one account
    // can stand for another role and level.
    Object.assign(useToken().loginData, record)
    expect(titles()).toBe(told)
  })

  test('a patroller always passes through the card, and gets the tab of the tile whatever the address says', async () => {
    // 7300 seconds show as 2 whole hours and 8250 metres as 8.25 kilometres. The month's distance
    // is left out on purpose of the case and shows as 0.
    await answerWith('road/inspect/getStatistics', { monthInspectDuration: 7300, eventSize: 3, weekDistanceCount: 8250 })
    await openStatistics('county-3')
    await shows('统计报表')
    await texts('li').toEqual(['巡检总时长2 时', '上报数量3 次', '本周里程8.25 公里', '本月里程0 公里'])
    expect(button('桥梁统计').query()).toBeNull()
    await button('巡查统计').click()
    await texts('[role=tab][aria-selected=true]').toEqual(['巡查统计'])
    await reads('县道 (10条)')
    // The events come first in this account's tabs. No request for their counts means that the
    // page went straight to the tapped tile's tab.
    expect(await calls('statistics/event/count')).toEqual([])

    // Going back from the tab leads to the card, not out of the statistics; the card's own button
    // then closes the page and leaves the one below.
    history.back()
    await shows('统计报表')
    await button('返回').click()
    await expect.poll(() => openPages().length).toBe(1)
    // The address names a tab, yet the card comes first again.
    await openPage(`${STATISTICS}?active=1`)
    await shows('统计报表')
    expect(openPages()).toHaveLength(2)
  })

  test('a town\'s office and a village\'s road chief keep their area in every tab, the road-chief office in two of them', async () => {
    // The area's name is always in the header; an element after it is the sign that it can be
    // changed. Waiting for exactly one name makes sure that the tab has been switched before the
    // sign is read.
    const canPick = async (title: string) => {
      await tab(title).click()
      await expect.poll(() => shownAll('header .truncate:not(h1)').length).toBe(1)
      return !!shownAll('header .truncate:not(h1)')[0].nextElementSibling
    }
    const nowhere = [false, false, false, false, false]
    // The flags follow the order of `tabsOfUser`, so a change in that order needs a change here.
    // `as const` keeps account and flags as a pair with separate types.
    for (const [account, told] of [['vl-county-7', [false, true, true, true, false]], ['vl-town-4', nowhere], ['vl-village-11', nowhere]] as const) {
      await openStatistics(account)
      for (const [at, { title }] of tabsOfUser().entries()) expect(await canPick(title), `${account} ${title}`).toBe(told[at])
    }
  })
})

describe('roads', () => {
  const NETWORK = 'home/getAccessMesg'

  test('a town is asked for without its id; a failure is told and leaves the figures', async () => {
    await openStatistics('county-1')
    await reads('全区县总里程371.741公里')
    // The id goes out as a text here, while the other tabs send it as a number.
    await asked(NETWORK).toEqual({ areaid: String(COUNTY) })
    expect(shownAll('table')).toEqual([])
    // The refusal is set before the area changes, so it meets the town's request. The title then
    // names the town while the total is still the county's, as a failed load does not touch the
    // figures.
    await refuse(NETWORK)
    await walkAreas('云溪县', '石塘镇')
    await says('加载失败:统计服务繁忙')
    await asked(NETWORK).toEqual({})
    await reads('全乡镇总里程371.741公里')
  })

  test('a city has a table of its counties, a road-chief office of its towns; a town has no total', async () => {
    await openStatistics('city-1')
    await heads().toEqual(['区县名称', '总计(公里)', '县道(公里)', '乡道(公里)', '村道(公里)'])
    // The total is the sum of the three grades: 122.462 + 71.270 + 178.009 = 371.741. Areas
    // without roads keep their row, with zeros.
    await rows().toEqual(['云溪县|371.741|122.462|71.270|178.009', '平澜县|0.000|0.000|0.000|0.000', '东渚区|0.000|0.000|0.000|0.000'])
    await openStatistics('county-7')
    await heads().toEqual(['乡镇名称', '总计(公里)', '县道(公里)', '乡道(公里)', '村道(公里)'])
    await openStatistics('town-1')
    // Waits for a figure that is there first; the missing heading would prove nothing on a page
    // that has not loaded yet.
    await reads(/巡查员总人数[1-9]/)
    expect(shownAll('h2')).toEqual([])
  })
})

describe('patrols', () => {
  const TOWNS = 'statis/town/inspect/getTownInspectMesg'
  const REPORT = 'road-inspect/road/user/inspect/doc/getStatisticalReport'
  const PERSONNEL = 'road/section/user/statis/getInspectDoc'
  const SUMMARY = 'road-inspect/userStatistical/getUserStatisticalPage'
  const REFRESH = 'road-inspect/userStatistical/userStatisticalRefresh'
  const month = thisMonth()

  test('the sub-tab keeps its place in a town\'s set, as far as that is long enough', async () => {
    await openStatistics('county-1', '巡查统计')
    // This path gets the month under both spellings, `yearMonth` and `yearmonth`, whereas the
    // personnel path below takes the second alone.
    await asked(TOWNS).toEqual({ areaid: COUNTY, level: 2, yearMonth: month, yearmonth: month })
    await tab('内部人员巡查统计').click()
    await asked(PERSONNEL).toEqual({ areaid: COUNTY, level: 2, yearmonth: month, userAuthType: 7 })
    await button('巡查次数比').click()
    await says('完成次数 / 巡查次数')

    // The selection is a place and not a title, so another sub-tab is shown in the town's set, and
    // it loads without a tap.
    await walkAreas('云溪县', '石塘镇')
    await selectedSubTab().toEqual(['巡查员巡查统计'])
    await asked(REPORT).toEqual({ areaid: TOWN, level: 3, yearMonth: month, yearmonth: month })
    await asked('statis/town/inspect/getXYCDistance').toEqual({ areaid: TOWN, level: 3, yearmonth: month })
    await tab('养护人员巡查统计').click()
    await asked(PERSONNEL).toMatchObject({ areaid: TOWN, userAuthType: 17 })
    await rows().toEqual([expect.stringMatching(/^程嘉澜\|4\.0\|/)])
    // The column with the explanation belongs to the county's table; the town's has none.
    expect(button('巡查次数比').query()).toBeNull()
  })

  test('a province has the table of coverage, whose loading ends also without an answer; a county brings the sub-tabs', async () => {
    const ONE_MAP = 'road/oneMap/991/getTownInspectMesg'
    // The connection is cut before the page opens, as the first request leaves on opening. The
    // empty text below the table shows that the loading state has ended.
    await cutOff(ONE_MAP)
    await openStatistics('vl-province-1', '巡查统计')
    await says('加载异常啦~')
    await texts('table + div').toEqual(['暂无内容'])

    // Figures that are left out become 0, so each cell still has its three parts in the order
    // county, township, village.
    await answerWith(ONE_MAP, [{ areaName: '临澜市', xDistance: 2500, yDuration: 3720, xCoverRate: 50, yCoverRate: 49.9 }])
    await chooseMonth('2024-03')
    await rows().toEqual(['临澜市|县乡村|2.5公里0.0公里0.0公里|0分 1时02分 0分|50%49.9%0%'])
    // Of 50 and 49.9 only the first reaches the limit and is marked.
    await texts('td .text-done').toEqual(['50%'])
    await asked(ONE_MAP).toEqual({ areaid: 990000, level: 0, yearmonth: '2024-03' })

    await walkAreas('澜江省', '临澜市', '云溪县')
    // The chosen month stays through the change of area. The name of its field does not:
    // `yearmonth` for the province, `yearMonth` for the county.
    await asked(ONE_MAP).toEqual({ areaid: COUNTY, level: 2, yearMonth: '2024-03' })
    await tab('道班巡查统计').click()
    await asked(SUMMARY).toEqual({ areaid: COUNTY, level: 2, yearMonth: '2024-03', authTypeDetail: 304, userAuthType: 3, isExcel: 2, pageNo: 1, pageSize: 1000000 })
    await rows().toContainEqual(expect.stringMatching(/^林澜望道班\|/))
  })

  test('a panel drops an overtaken answer, keeps rows and time over a failure, and is not reloaded by a refresh', async () => {
    const row = (displayName: string) => ({ list: [{ userId: 1, displayName, dayCompleteRate: '50', createTime: '2024-03-05 08:00:00' }] })
    await answerWith(SUMMARY, row('旧月'))
    // The first request is held until the new month's rows are on the screen, then let go. Its
    // late answer must not replace them, which the check after the next failure would show.
    const slow = holdNext(SUMMARY)
    await openStatistics('vl-town-1', '巡查统计')
    await slow.asked
    await answerWith(SUMMARY, row('新月'))
    await chooseMonth('2024-03')
    await rows().toEqual([expect.stringContaining('新月')])
    await slow.release()

    await refuse(SUMMARY)
    await chooseMonth('2024-04')
    await says('加载失败:统计服务繁忙')
    await rows().toEqual([expect.stringContaining('新月')])
    // An empty list is an answer and clears the rows, unlike a failure. It brings no `createTime`,
    // so the time shown before stays.
    await answerWith(SUMMARY, { list: [] })
    await tab('巡查员巡查统计').click()
    await texts('table + div').toEqual(['暂无内容'])
    await reads('最近更新时间: 2024-03-05 08:00:00')

    // The loads are counted before the three refreshes and compared after them: asking the server
    // to work the figures out again must not fetch the list.
    const loads = (await calls(SUMMARY)).length
    // The first case arranges nothing, so the backend itself accepts the refresh; the others show
    // a refusal and a lost connection, each with its own message.
    for (const [arrange, told] of [[() => {}, '已重新统计，请稍后查看'], [refuse, '统计服务繁忙'], [cutOff, '刷新异常']] as const) {
      await arrange(REFRESH)
      await button('刷新').click()
      await says(told)
    }
    await asked(REFRESH).toEqual({ areaid: '990123101', yearMonth: '2024-04' })
    expect(await calls(SUMMARY)).toHaveLength(loads)
  })
})

test('the roads\' events are asked for without a month, and anew for another area', async () => {
  const ROADS = 'city/event/getCityPathEvents'
  await openStatistics('county-1', '农路事件')
  await expect.element(cards().first()).toHaveTextContent(/公路水毁数\d+公路阻断数\d+路面病害数\d+事件上报数\d+已处理\d+未处理\d+/)
  // Six different numbers, so that two figures in each other's place would be noticed.
  const counts = { eventFacilities: 1, eventEpi: 2, eventProperty: 3, eventCount: 4, cCount: 5, sCount: 6 }
  await answerWith(ROADS, { list: [{ roadPathName: '云石线', ...counts }, { roadPathName: '石塘村道', eventCount: 0 }] })
  await walkAreas('云溪县', '石塘镇')
  // A count of 0 is shown as 0, and one that is not told as "-".
  await texts('article').toEqual([
    '云石线公路水毁数1公路阻断数2路面病害数3事件上报数4已处理5未处理6', '石塘村道公路水毁数-公路阻断数-路面病害数-事件上报数0已处理-未处理-',
  ])
  // The month is sent as an empty text, not left out.
  await asked(ROADS).toEqual({ areaid: TOWN, level: 3, yearmonth: '', pageNo: 1, pageSize: 10 })
})

test('the usage report opens one section at a time, and keeps its sections over a failure', async () => {
  const USAGE = 'app/activity/getUsageReport'
  const opened = () => texts('.van-collapse-item__title--expanded')
  // A section with no items does not open when tapped, and its count of 0 is not shown beside the
  // title.
  await answerWith(USAGE, [{ title: '签到', usageCount: 0, childUsageReportList: [] }])
  await openStatistics('county-1', '使用报告')
  await tapFirst('.van-cell', '签到')
  await texts('.van-cell').toEqual(['签到'])
  await opened().toEqual([])

  await chooseMonth(countyMonth(2))
  await tapFirst('.van-cell', '道路巡查')
  await expect.element(top().getByText('路网覆盖率')).toBeVisible()
  await tapFirst('.van-cell', '事件上报')
  // Opening the second section has closed the first, so one title alone is expanded.
  await opened().toEqual([expect.stringMatching(/^事件上报\d+次$/)])
  await cutOff(USAGE)
  await chooseMonth('2024-03')
  await says('加载异常')
  await asked(USAGE).toEqual({ yearMonth: '2024-03' })
  // The sections of the month before are still there after the lost answer, although the request
  // was for the new month.
  expect(shownAll('.van-cell')).toHaveLength(4)
})
