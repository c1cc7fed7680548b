/*
 * Opens the daily patrol page and the page of a single record in a browser, with a test client
 * answering the requests. The tests go their way by clicks and check with `asked` what was
 * requested. An answer laid down with `answerNext` or `answerWith` serves a coming request, so it
 * has to stand before the click or opening that causes it; otherwise the client's own data
 * answers. Where a step must not load again, the calls are counted against a number noted
 * beforehand.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { goBack, openPages, usePage } from '@/platform/pages'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, openClient } from '@/testing/client'
import { drag } from '@/testing/drag'
import { longPress } from '@/testing/longPress'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { confirmWheel } from '@/testing/wheels'

const DAILY = '/packages/dailyPatrol/page/PatrolDaily'
const RECORD = '/packages/dailyPatrol/page/PatrolDailyRecordInfo'
const [COMPLETION, LIST, DETAIL] = ['road-inspect/patrol/dashboard/userCompleteInfo', 'road-inspect/patrol/list', 'road-inspect/patrol']
const EVENTS = 'road-event/oneWay/Feign/getInspectCommonFlowList'

const tab = (name: string) => page.getByRole('tab', { name })
const answerWith = (path: string, data: unknown) => answerNext({ path, body: { code: 200, data } })

/** In place of an event's detail: shows what it was told, and reports a change. */
const changingEvent = defineComponent(() => {
  const { opener } = usePage()
  const told = ref('')
  opener.on('uid', message => told.value = JSON.stringify(message))
  // Sent during setup, so the opener hears of the change while this page still covers it.
  opener.emit('refresh')
  return () => h('p', told.value)
})

test('from the completion of a grade to a section, its month, and the patrol that a passage belongs to', async () => {
  await openClient('county-3', DAILY)
  await expect.element(button('G371')).toBeVisible()
  await asked(COMPLETION).toEqual({ userId: 102, detailType: 101, inspectType: 1 })
  // The open bracket finds the button of the grade and not a road such as 省道218线.
  await button('省道(').click()
  await expect.element(page.getByLabelText('完成情况汇总')).toHaveTextContent('负责路线：1条')
  await asked(COMPLETION).toMatchObject({ sectionType: 2 })

  // No end is given: 08:00:00 and 5400 seconds, an hour and a half, make the 09:30:00 that is
  // clicked below. The patrol is opened by `masterId` 3, not by the passage's own 9001.
  await answerWith('road-inspect/patrol/sectionRecords', { recordList: [{ id: 9001, masterId: 3, startTime: '2025-03-01 08:00:00', duration: 5400 }] })
  await button('S218').click()
  await button('周期内').first().click()
  await page.getByText('至 2025-03-01 09:30:00').click()
  // The range is the whole current month. dayjs leaves digits in a format as they are, so `-01`
  // gives the first day, while the last day has to come from `endOf`.
  await asked('road-inspect/patrol/sectionRecords').toEqual({
    pageNo: 1, pageSize: 20, userId: 102, sectionCode: expect.stringMatching(/^S218/), detailType: 101,
    startTime: dayjs().format('YYYY-MM-01 00:00:00'), endTime: dayjs().endOf('month').format('YYYY-MM-DD 23:59:59'),
  })
  await shownPage('PatrolDailyRecordInfo')
  expect(openPages().at(-1)!.query).toEqual({ title: '巡查明细', id: '3' })
})

test('a long press tells a name and opens nothing; a section\'s patrols follow the month, and the same month asks nothing', async () => {
  const RECORDS = 'road-inspect/patrol/sectionRecords'
  // Laid down before the client opens, since the page asks for the completion as it opens.
  await answerWith(COMPLETION, { routes: [{ roadCode: 'X1', roadName: '甲线', sections: [{ sectionName: '头段', sectionCode: 'X1001' }] }] })
  await openClient('county-3', DAILY)
  await longPress(page.getByText('X1 甲线'))
  await says('X1 甲线')
  // A long press must not count as a click too, which would unfold the route.
  await expect.element(button('甲线')).toHaveAttribute('aria-expanded', 'false')
  await button('甲线').click()
  await longPress(page.getByText('头段'))
  await says('头段')
  await button('周期内').click()
  await asked(RECORDS).toMatchObject({ sectionCode: 'X1001' })

  const before = (await calls(RECORDS)).length
  const lastYear = dayjs().subtract(1, 'year')
  // The first round confirms the wheel as it stands, the second picks last year. Together they may
  // cause one request, hence `before + 1` below. The button shows the current month in both
  // rounds, as the first changes nothing.
  for (const year of [undefined, lastYear.format('YYYY年')]) {
    await button(dayjs().format('YYYY年MM月')).click()
    await confirmWheel(year)
  }
  await asked(RECORDS).toMatchObject({
    pageNo: 1, startTime: lastYear.format('YYYY-MM-01 00:00:00'), endTime: lastYear.endOf('month').format('YYYY-MM-DD 23:59:59'),
  })
  expect(await calls(RECORDS)).toHaveLength(before + 1)
})

test('a failed load of another grade shows none of the rows before; without grades only "全部" is offered', async () => {
  await openClient('county-3', DAILY)
  await expect.element(button('G371')).toBeVisible()
  await answerNext({ path: COMPLETION, body: { code: 500 } })
  await button('省道(').click()
  await expect.element(button('重试')).toBeVisible()
  // Rows of the grade before, left under the new one, would pass for its own.
  await expect.element(button('G371')).not.toBeInTheDocument()

  await answerNext({ path: 'road-inspect/patrol/dashboard/sectionTypeBreakdown', body: { code: 500 } })
  await openClient('', DAILY)
  await expect.element(button('G371')).toBeVisible()
  // The anchors rule out a count behind the word as well as another grade. The rows load although
  // the grades have failed.
  await expect.element(button('全部')).toHaveTextContent(/^全部$/)
})

test('the own records keep their search word over a change of tab, and load anew with it', async () => {
  await openClient('county-3', DAILY)
  await tab('巡查记录').click()
  await page.getByPlaceholder('请输入路线名称/路段编码').fill('省道')
  const query = { pageNo: 1, pageSize: 50, adminUserId: 102, keyword: '省道', detailType: 101, startTime: '', endTime: '', inspectType: 1 }
  await asked(LIST).toEqual({ ...query, intellDictIdList: ['5'], userAuthTypeList: [3] })
  await expect.element(page.getByRole('article').first()).toHaveTextContent('省道218线 S218')
  // A card among the own records leaves out the kind of patrol; those of an area, tested below,
  // show it.
  await expect.element(page.getByRole('article').first()).not.toHaveTextContent('日常巡查')

  await tab('待上报').click()
  // If the tab only showed its old rows again, this record would never appear.
  await answerWith(LIST, { rows: [{ roadName: '新的记录' }] })
  await tab('巡查记录').click()
  await expect.element(page.getByText('新的记录')).toBeVisible()
  await asked(LIST).toMatchObject(query)
})

test('the records of an area stand alone, and are filtered by kind', async () => {
  await openClient('county-1', `${DAILY}?isAll=1&title=全县记录`)
  await expect.element(page.getByRole('article').first()).toBeVisible()
  await expect.element(page.getByRole('heading', { name: '全县记录' })).toBeVisible()
  // Checked once a record is visible, since on a page not yet drawn the tabs and the button would
  // be missing anyway.
  expect([...page.getByRole('tab').elements(), ...button('开始巡查').elements()]).toEqual([])
  // Compared whole, so that a filter by user or kind left over from the own records would fail.
  await asked(LIST).toEqual({ pageNo: 1, pageSize: 50, keyword: '', detailType: 101, startTime: '', endTime: '', paramAreaid: 990123, inspectType: 1 })

  await button('筛选').click()
  // Sought inside the dialog, because the cards behind it can carry the same words.
  await page.getByRole('dialog').getByText('市场化巡查').click()
  await button('确定').click()
  await asked(LIST).toMatchObject({ intellDictIdList: [33] })
  await expect.element(page.getByRole('article').first()).toHaveTextContent(/市场化巡查.*周越望/)
})

test('the records of an area follow the town, the shift and the days, and keep each choice over the next', async () => {
  await openClient('county-1', `${DAILY}?isAll=1`)
  await expect.element(page.getByRole('article').first()).toBeVisible()
  await expect.element(await walkAreas('云溪县', '石塘镇')).not.toBeInTheDocument()
  await button('日间').click()
  await confirmWheel('夜间')

  const panel = page.getByRole('dialog', { name: '筛选' })
  await button('筛选').click()
  // Each wheel is confirmed as it stands, which is today. The start then counts from 00:00:00 and
  // the end to 23:59:59, so one day chosen twice covers that day in full.
  for (const name of ['开始时间', '结束时间']) {
    await panel.getByRole('button', { name }).click()
    await confirmWheel()
  }
  await panel.getByRole('button', { name: '确定' }).click()
  // The town, the shift and the days stand in one request: no later choice has thrown out an
  // earlier one.
  await asked(LIST).toMatchObject({
    paramAreaid: 990123102, detailType: 102, startTime: dayjs().format('YYYY-MM-DD 00:00:00'), endTime: dayjs().format('YYYY-MM-DD 23:59:59'),
  })
})

test('the drawer follows swipes, gives way to a section and comes back as it was; navigation leads to the start', async () => {
  const section = { rdPathCode: 'X1', rdPathName: '甲线', sectionLength: 500, mapAxis: '118.6,24.9;118.7,24.9' }
  await answerWith(DETAIL, {
    userName: '林晓舟', mapAxis: '118.5,24.8;118.7,24.9',
    children: [{ ...section, sectionName: '头段', standard: 1 }, { ...section, sectionName: '尾段', standard: 3 }],
  })
  const before = (await calls(DETAIL)).length
  const opened = await openClient('county-3', `${RECORD}?id=5`)
  // The opener names the record that the address has named already. This must not load it twice,
  // as the count at the end shows.
  opened.emit('info', { id: 5 })
  const { told } = playShell()
  const name = page.getByRole('heading', { name: '林晓舟' })
  await expect.element(name).toBeVisible()

  // A swipe counts from 35 pixels up or down and with at most 80 across: 34 up does nothing, nor
  // does 90 up with 81 across, but 35 up with 80 across opens the drawer. 35 down closes it, and
  // the last swipe leaves it open for the steps that follow.
  for (const [across, down, tip] of [[0, -34, '上拉'], [81, -90, '上拉'], [80, -35, '下拉'], [0, 35, '上拉'], [0, -60, '下拉']] as const) {
    drag(name.element(), across, down)
    await expect.element(button(tip)).toBeVisible()
  }
  // Both sections share the code X1 and form one route. Only 头段 with standard 1 is met, which
  // makes 1/2.
  await expect.element(button('甲线')).toHaveTextContent('X1 · 2个路段1/2 ×')
  await button('尾段').click()
  // Standard 3 reads as too fast, and the length of 500 metres as 0.5 kilometres.
  await expect.element(page.getByLabelText('路段详情')).toHaveTextContent(/超速-未达标.*系统里程0\.5/)
  await expect.element(page.getByLabelText('图例')).toHaveTextContent('路段轨迹巡查轨迹')
  await button('导航').click()
  // The start of the patrol's track, although a section is open whose own line begins at
  // 118.6,24.9.
  expect(told('TO_NAVIGATION')).toMatchObject([{ lng: 118.5, lat: 24.8 }])

  await button('关闭').click()
  await expect.element(button('尾段')).toBeVisible()
  expect(await calls(DETAIL)).toHaveLength(before + 1)
})

test('an answer without data says that a patrol had no events', async () => {
  await answerNext({ path: EVENTS, body: { code: 200 } })
  await openClient('county-3', `${RECORD}?id=5&eventIds=1`)
  await tab('相关事件').click()
  await expect.element(page.getByText('暂无内容')).toBeVisible()
})

test('the events are those of the loaded record; a folded group stays folded when an event has changed', async () => {
  const event = (id: number, rdPathName: string, solve = 2) => ({ id, rdPathName, eventName: `事件${id}`, solve })
  // Spaces are dropped and `x` is no number, which leaves 12 and 15. The `eventIds=1` in the
  // address must not be asked for, so the test waits for the record before it opens the tab.
  await answerWith(DETAIL, { userName: '林晓舟', eventIds: '12, 15,x' })
  const EventDetail = { path: '/packages/slope/pages/event/EventDetail', title: '事件', load: async () => ({ default: changingEvent }) }
  await openClient('county-3', `${RECORD}?id=5&eventIds=1`, [EventDetail])
  await expect.element(page.getByText('林晓舟')).toBeVisible()
  await answerWith(EVENTS, { records: [event(12, '甲线'), event(15, '乙线')] })
  await tab('相关事件').click()
  await button('甲线').click()
  await asked(EVENTS).toEqual({ ids: [12, 15] })

  // A bare list this time, where the first answer had `records`: both forms have to work. It is
  // laid down before the click because the opened page reports its change at once.
  await answerWith(EVENTS, [event(12, '甲线'), event(15, '乙线', 1), event(16, '丙线')])
  await page.getByText('事件15').click()
  await expect.element(page.getByText('{"uid":15,"isRecord":false}')).toBeVisible()
  await goBack()
  await expect.element(page.getByText('事件16')).toBeVisible()
  // 事件16 proves that the list has loaded anew, so 事件12 is missing because its group is still
  // folded.
  await expect.element(page.getByText('事件12')).not.toBeInTheDocument()
  // With 甲线 folded the first card is event 15, whose `solve` has gone from 2 to 1. The lookahead
  // makes sure that its card no longer tells of a latest step.
  await expect.element(page.getByRole('article').first()).toHaveTextContent(/已归档(?!.*最近流转)/)
})
