/*
 * Opens the statistics pages under several accounts, taps through them, and checks both the text
 * on screen and the parameters of the requests behind it. Single requests are answered with given
 * data, refused, cut off or held back, which shows what a page keeps when a load fails. Such a
 * setting has to stand before the tap or choice that sends the request.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { httpPost } from '@/core/request'
import { openPage, topPage } from '@/platform/pages'
import { asked, calls, closePages, holdNext, openClient } from '@/testing/client'
import { button, cards, reads, says, shows, tab, top } from '@/testing/screen'
import {
  answerWith, chooseMonth, countyMonth, cutOff, heads, openStatistics, refuse, rows, shownAll, tapFirst, tapRow, texts,
} from '../statistics.fixture'

const RUNS = 'road/inspect/getSectionInspectRecord'
const GROUPS = 'road-inspect/statistical/getInspectStaticcal'
const DONE = 'button:has([aria-label=已完成])'
const lastMonth = countyMonth(1)
/**
 * The first ten characters of such a label are the date. Polling is needed because the marks
 * appear only after the answer has come.
 */
const marked = () => expect.poll(() => shownAll('[aria-label$=有记录]').map(day => day.ariaLabel!.slice(0, 10)))

/**
 * Goes a patroller's own way to the patrol statistics, through the tile on the report page. It
 * waits for each page, so a test may tap as soon as this returns.
 */
async function openOwnPatrols(account: string) {
  await openStatistics(account)
  await shows('统计报表')
  await button('巡查统计').click()
  await shows('统计')
}

test('a patroller\'s grid shows eight routes until it is expanded, also after a change of month, and leads to a run that was just driven', async () => {
  await openOwnPatrols('county-3')
  await texts('section[aria-label^=县道] button.text-action').toEqual(['展开 (2)', '展开 (2)'])
  expect(shownAll('[role=row]')).toHaveLength(9)
  await button('展开 (2)').last().click()
  await button('中旬').click()
  await says('11号-20号')

  await cutOff('road/inspect/times/getWebInspectDoc')
  await chooseMonth(lastMonth)
  // The same words as the default `failed` text of useLoad, for a load that ended without an
  // answer.
  await says('加载异常啦~')
  // The run saved here for X210 is what the end of the test looks for after tapping that route.
  await httpPost('inspectInfo/saveInspect', { codeList: ['X210'] })
  // An answer whose only grade has no routes must leave the grid without a row; gradesIn drops
  // such a grade.
  await answerWith('road/inspect/times/getWebInspectDoc', { X: [] })
  await chooseMonth(lastMonth)
  await texts('[role=row]').toEqual([])
  await chooseMonth(countyMonth())
  // toEqual tells '102' from 102: the id goes out as text here, but as a number in the manager's
  // list of the next test.
  await asked('road/inspect/times/getWebInspectDoc').toEqual({ adminUserId: '102', yearMonth: countyMonth() })
  // Only the last button was tapped, yet both now read 收起. The expanded state is shared, and it
  // outlives the failed and the empty month in between.
  await texts('section[aria-label^=县道] button.text-action').toEqual(['收起', '收起'])
  await tapRow('X210')
  await shows('卢舟望 巡查完成情况')
  await heads().toEqual(['路段起终点', '路段编号', '上旬', '中旬', '下旬'])
  await reads(/未超过4天.* - .*X210990123001/)
  await button('已完成').last().click()
  await shows('路段巡查记录')
  await expect.element(cards().first()).toHaveTextContent(/巡检时长 ?0分00秒.*里程占比100.0%/)
})

test('a manager goes from the county\'s patrollers through a route to the runs of a period that is done', async () => {
  await openStatistics('county-1', '巡查统计')
  await chooseMonth(lastMonth)
  await tab('巡查员巡查统计').click()
  await tapRow('卢舟望')
  await shows('卢舟望 巡查完成情况')
  // The month goes out under two spellings, yearMonth and yearmonth, and the check fails if either
  // is dropped.
  await asked('road-inspect/road/user/inspect/doc/getInspectDocListForUser')
    .toEqual({ adminUserId: 102, areaid: 990123, level: 2, yearMonth: lastMonth, yearmonth: lastMonth })
  await tapFirst('[role=row]:has([aria-label=已完成])')
  await reads(/路段起终点.* - /)
  await tapFirst(DONE)
  await shows('路段巡查记录')
  await expect.element(cards().first()).toHaveTextContent(/有效里程\d+\.\d{3}公里.*截止时间/)
  await asked(RUNS).toEqual({ userId: '102', sectionId: expect.any(String), startTime: expect.stringContaining(lastMonth), endTime: expect.stringContaining(lastMonth) })
})

test('a period that was too fast leads nowhere, and without the archive the sections have no ends', async () => {
  // The first period has Statu.TooFast and the second Statu.Short, with all other figures equal,
  // so only the status can explain why the first cell is empty and the second is a button reading
  // 1/3.
  const docVoList = [3, 2].map(statu => ({ statu, inspectedCount: 1, inspectCount: 3, dateSec: '2024-03-16 00:00:00//2024-03-31 23:59:59' }))
  await closePages()
  await openClient('county-1', '/t/Nothing')
  await cutOff('road/section/getRoadSectionByPathCode')
  const opened = await openPage('/packages/statistics/pages/statistics/patrol/ZGYPatrolStatisticsDetailNotVL')
  // No row was tapped to get here, so the test itself sends the data that an opener hands over.
  // The one child section becomes the one row of the table.
  opened.emit('ZGYPatrolStatisticsDetailNotVL', {
    item: { rdPathCode: 'X201', childSectionDocVOList: [{ rdSectionId: 21, rdPathCode: 'X201', docVoList }] }, road: { adminUserId: 102 },
  })
  // The failed archive costs only the section's ends, which read "-"; the code and the periods
  // come from the opener's data.
  await says('加载异常啦~')
  await texts('[role=cell]').toEqual(['-', 'X201', '', '1/3'])
  await texts('[role=cell] button').toEqual(['1/3'])
  await button('1/3').click()
  await reads('无历史记录')
})

test('in the VL edition the road inspection\'s routes lead to the runs of a period too', async () => {
  await closePages()
  await openClient('vl-county-3', '/packages/inspection/simple/InspectionPage?title=巡查&menuUrl=108103')
  // Held before the tap that asks for it, so that the mask is still up when it is checked, and
  // gone only after the release.
  const archive = holdNext('road/section/getRoadSectionByPathCode')
  await tapFirst('button', 'G371')
  await shows('路段完成情况')
  await reads(/未达标.*国道卢舟望国道371线G371.*一周.*四周/)
  // The periods are never tapped while the mask is still to come: it would take the tap's end.
  expect(topPage()!.mask.value).toBeTruthy()
  await archive.release()
  await tapFirst('[role=cell] button')
  await shows('路段巡查记录')
  await asked(RUNS).toEqual({ userId: '102', sectionId: expect.any(String), startTime: expect.any(String), endTime: expect.any(String) })
  await reads(/实际里程|无历史记录/)
})

test('road types narrow summary and list without a request, and stay selected over a reload', async () => {
  await openOwnPatrols('vl-county-3')
  await reads('负责路线:12条')
  // Counted before a type is chosen. The same count afterwards proves that the selection works on
  // the groups already loaded.
  const loads = (await calls(GROUPS)).length
  await button('国道 (1)').click()
  await rows().toEqual([expect.stringMatching(/^国道371线\|G371\|\d\/6$/)])
  await reads(/负责路线:1条.*负责路段:6段/)
  expect(await calls(GROUPS)).toHaveLength(loads)

  await refuse(GROUPS)
  await button('夜间').click()
  await says('加载失败:统计服务繁忙')
  // A refused load keeps both the earlier groups and the selected type, so the single 国道 route
  // stays.
  await rows().toHaveLength(1)
  // 国道 is still selected while this answer holds only 村道. The new type gets its button, but the
  // list has nothing to show.
  await answerWith(GROUPS, [{ roadTypeName: '村道', list: [{ name: '村路' }] }])
  await button('经常').click()
  await expect.element(button('村道 (1)')).toBeVisible()
  await reads('暂无内容')
  await asked(GROUPS).toMatchObject({ userId: 102, detailType: 201 })
})

test('a town\'s patroller leads to the calendar of a section and the runs of a day, also in the general edition', async () => {
  await openStatistics('town-1', '巡查统计')
  await chooseMonth('2024-03')
  await tapRow('许朗')
  await shows('许朗 巡查完成情况')
  // This path takes the month without its hyphen and the id as a number, whereas the runs below
  // are asked for with the id as text.
  await asked(GROUPS).toEqual({ userId: 1002, yearMonth: '202403', detailType: 101 })
  await reads('2024-03')
  await tapRow('G371')
  await shows('路段完成情况')

  // The later day comes first in the answer. The heading must name the 9th as the latest, while
  // the marks follow the calendar. Month 2 is March, as Date counts from 0.
  await answerWith(RUNS, [9, 5].map(day => ({ startTime: new Date(2024, 2, day, 8, 30).getTime() })))
  await tapRow('G371')
  await reads('最近巡检时间: 2024-03-09 08:30')
  await marked().toEqual(['2024-03-05', '2024-03-09'])
  await asked(RUNS).toMatchObject({ userId: '1002', startTime: '2024-3-01 00:00:00', endTime: '2024-3-31 23:59:59', detailType: '101' })
  await button('确定').click()
  await reads('无历史记录')
  // No day was tapped before 确定, so today is asked for, although the calendar stands at March
  // 2024.
  await asked(RUNS).toMatchObject({ startTime: `${dayjs().format('YYYY-M-DD')} 00:00:00` })
  history.back()
  await shows('路段完成情况')

  // A refused month leaves no marks and no latest time, but the calendar stays usable: a day can
  // still be tapped and its runs opened.
  await refuse(RUNS)
  await tapRow('G371')
  await says('统计服务繁忙')
  await reads('最近巡检时间: -')
  await marked().toEqual([])
  await top().getByRole('button', { name: '2024-03-05' }).click()
  await answerWith(RUNS, [{ distance: 1500 }])
  await button('确定').click()
  await shows('路段巡查记录')
  await expect.element(cards()).toHaveTextContent('实际里程1.500公里')
  await asked(RUNS).toMatchObject({ startTime: '2024-3-05 00:00:00', endTime: '2024-3-05 23:59:59', detailType: '101' })
  history.back()
  await shows('路段完成情况')

  // One press closes the calendar and the page.
  await tapRow('G371')
  await expect.element(button('确定')).toBeVisible()
  history.back()
  await shows('许朗 巡查完成情况')
})
