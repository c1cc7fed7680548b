/*
 * Drives the daily patrol page and its bridge picker in a browser against the test client,
 * checking both what is shown and what is asked of the backend. The cases cover the entry by menu,
 * failed loads, a new patrol through to the calendar, and the rights to edit and delete. Answers
 * queued with answerNext must be set just before the action that is to receive them. Expectations
 * on the screen are polled, as pages load on their own time.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { monthBounds } from '@/components/date/useRecordCalendar'
import { getUserInfo } from '@/core/user'
import { answerNext, asked, timesCalled } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import {
  describeSite, exactly, inspects, onTop, openWith, pickPlace, search, submitForm, titled, topText,
} from '@/testing/structures'
import { BridgeApi } from '../../BridgeApi'

const daily = '/packages/bridge/pages/daily'
const SUMMARY = 'road-inspect/assign/getUserBridgeInspect'
const MONTH = 'road-inspect/assign/getBridgeInspectDetail'
const PAGE = inspects('getBridgeTunnelInspectPage')

const toRecords = () => page.getByRole('tab', { name: '巡查记录' }).click()
/**
 * Read from the page on top at each call, and empty while the list has no row, so polling can wait
 * for one.
 */
const behindFirstRow = () => onTop('.van-swipe-cell')[0]?.querySelectorAll('button') ?? []
const offered = () => expect.poll(() => [...behindFirstRow()].map(action => action.textContent!.trim()))

// The menu entry sets the first kind and whether the user may switch: an unknown entry gets 101
// without a switch, no entry at all gets 101 with one.
test.each([
  ['?title=巡查&menuUrl=108824', 101, true], ['?title=夜间&menuUrl=108822', 102, false], ['?title=其他&menuUrl=1', 101, false], ['', 101, true],
])('opened with "%s" both tabs ask for %i; the switch shows: %j', async (query, detailType, switchable) => {
  await openWith('county-3', `${daily}/BridgeDailyPatrol${query}`)
  await topText().toContain('负责桥梁')
  const { userId } = getUserInfo()
  await asked(SUMMARY).toEqual({ detailType, userId, adminUserAccount: 'county-3', checkObjectType: '桥梁', yearMonth: null })
  expect(exactly('夜间').elements().length > 0).toBe(switchable)
  if (switchable) {
    await exactly('夜间').click()
    await asked(SUMMARY).toMatchObject({ detailType: 102 })
  }
  await toRecords()
  // This patroller may edit but not delete; the administrator further down gets both actions.
  await offered().toEqual(['编辑'])
  // The switch on the first tab has no hold on this one: after '夜间' was tapped there, the records
  // still ask for the kind the page was opened with.
  await asked(PAGE).toEqual({
    pageNo: 1, pageSize: 10, areaid: 990123, areaLevel: 2, checkObjectType: '桥梁', detailType, startTime: null, endTime: null, keyWord: '',
  })
})

test('the completion of the day never stands under "夜间" when that fails to load', async () => {
  await openWith('county-3', `${daily}/BridgeDailyPatrol`)
  await topText().toContain('北桥大桥')
  // Drops the one request that the tap below sends; the retry is then answered normally.
  await answerNext({ path: SUMMARY, drop: true })
  await exactly('夜间').click()
  await topText().toContain('加载失败')
  // Figures left from the day kind would pass for those of the night, so they have to be gone as
  // soon as the night fails.
  await topText().not.toMatch(/负责桥梁|北桥大桥/)
  await button('重试').click()
  await topText().toMatch(/负责桥梁.*北桥大桥/)
  await asked(SUMMARY).toMatchObject({ detailType: 102 })
})

test('a new patrol is found in the calendar; a failed month never shows the patrols of the bridge before', async () => {
  await openWith('county-3', `${daily}/BridgeDailyPatrol`)
  await button('开始巡查').click()
  await pickPlace(118.544, 24.8177)
  await topText().toContain('北桥大桥')
  await describeSite()
  // Counted before sending, so that the expectation proves exactly one reload after the save.
  const before = await timesCalled(SUMMARY)
  await submitForm()
  await expect.poll(() => timesCalled(SUMMARY)).toBe(before + 1)
  // The backend has decided by its clock which kind it is.
  const [{ detailType }] = (await BridgeApi.getBridgeInspectPage(1, 1, 990123, 2, '桥梁', null, null, null, '北桥大桥')).data.list
  // The summary shows one kind at a time, so the test turns to the kind that the new patrol was
  // given, whatever the hour it runs at.
  await exactly(detailType === 101 ? '日间' : '夜间').click()

  await button('北桥大桥').click()
  await asked(MONTH).toMatchObject({ detailType, objectCode: 'G371990123L0001', ...monthBounds() })
  // The closing [^:] makes sure that the time ends at the minutes.
  await topText().toMatch(/最近巡查时间: \d{4}-\d\d-\d\d \d\d:\d\d[^:]/)
  await exactly('确定').click()
  await topText().toMatch(/北桥大桥（K838\+906）.*巡查位置手选的位置现场描述未见异常/)
  await button('返回').click()
  await shownPage('BridgeDailyPatrol')
  // The calendar's overlay is still up after the return and must go before another bridge can be
  // tapped.
  onTop('.van-overlay')[0].click()

  // The bridge before had a patrol this month, so anything shown for the next one after this
  // failure could only be left over from it.
  await answerNext({ path: MONTH, body: { code: 500, desc: '查询失败' } })
  await button('西墩一号桥').click()
  await topText().toContain('最近巡查时间: -')
  expect(onTop('[aria-label$=有记录]')).toEqual([])
  await exactly('确定').click()
  await topText().toMatch(/西墩一号桥.*无历史记录/)
})

test('an administrator reads, edits and deletes a record', async () => {
  const DELETE = inspects('delete')
  await openWith('county-1', `${daily}/BridgeDailyPatrol?title=桥梁日间巡查&menuUrl=108821`)
  await toRecords()
  await offered().toEqual(['编辑', '删除'])
  await page.getByRole('article').first().click()
  await titled('桥梁日间巡查详情')
  await button('返回').click()
  await shownPage('BridgeDailyPatrol')
  await offered().toHaveLength(2)
  behindFirstRow()[0].click()
  await titled('编辑桥梁日间巡查')
  // Sent without a change: an edit has to go through on the stored values alone.
  await submitForm()
  await says('提交成功')
  await titled('桥梁日间巡查')

  await search('西墩一号桥')
  await asked(PAGE).toMatchObject({ keyWord: '西墩一号桥' })
  await offered().toHaveLength(2)
  // Remembered to recognise later that the first record has gone.
  const first = onTop('article')[0].textContent
  await answerNext({ path: DELETE, body: { code: 400, desc: '记录已归档' } })
  // The queued refusal meets the first attempt only, so the same row is deleted again and the
  // second attempt succeeds.
  for (const outcome of ['记录已归档', '删除成功']) {
    behindFirstRow()[1].click()
    await page.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()
    await says(outcome)
  }
  // While the list reloads there may be no row; falling back to the old text keeps that moment
  // from counting as a change.
  await expect.poll(() => onTop('article')[0]?.textContent ?? first).not.toBe(first)
})

test('a patroller is refused the change of a record of somebody else', async () => {
  await openWith('county-3', '/first')
  const { list } = (await BridgeApi.getBridgeInspectPage(1, 50, 990123, 2, '桥梁', null, null, null, '')).data
  // The test data must hold a record by another user among these fifty, or the test breaks here.
  const record = list.find(({ adminUserName }) => adminUserName !== getUserInfo().displayName)!
  // Calls the API directly, so it is the backend's refusal that is checked and not a hidden
  // button.
  expect((await BridgeApi.saveBridgeTunnelInspect({ ...record, imgurls: [], updateImageUrls: '' })).desc).toBe('只能修改本人的巡查记录')
})

test('the picker asks for the kind that it is sent, filters on the server, and colours the deadlines', async () => {
  const lastQuery = () => asked('road-inspect/road/assign/bridge/getBaseList')
  await openWith('county-3', `${daily}/BridgeDailySelect`, { detailType: 201 })
  // The figures are texts here because this request is a GET and carries them in its query.
  await lastQuery().toMatchObject({ detailType: '201', keyWord: '' })
  await openWith('county-3', `${daily}/BridgeDailySelect`)
  await page.getByRole('radio').first().click()
  // Compared as sets: each of the three colours must occur and no other may, however many rows
  // there are.
  expect(new Set(onTop('[role=radio] time').map(({ style }) => style.color))).toEqual(new Set(['rgb(237, 72, 55)', 'rgb(243, 143, 13)', 'rgb(0, 162, 91)']))
  await exactly('未巡查').click()
  await lastQuery().toMatchObject({ detailType: '101', hadInspect: '2' })
  // The lookahead rejects the list if even one row still reads '已巡查'.
  await expect.poll(() => onTop('[role=radio]').map(row => row.textContent).join()).toMatch(/^(?!.*已巡查).*未巡查/)
  await exactly('确定').click()
  // A row was chosen before the filter was set, yet a bridge is asked for: that choice does not
  // outlast the filtering.
  await says('请选择桥梁')
})
