/*
 * Drives the notice list in a browser by taps, typing and the back key, and checks both the screen
 * and the requests that went out. A test arranges a reply with `answer`, `refuse` or `drop` before
 * the step that asks for it, then reads the requests with `sent` or `lastSent`. Page stacks are
 * compared by name from the bottom up, so 'List Review' is a review opened on a list.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { appBus } from '@/platform/bus'
import { goBack, openPage } from '@/platform/pages'
import { asked, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { routeOf } from '../pieces/messages'
import { answer, button, drop, lastSent, openList, refuse, row, sees, sent, showTab, standsOn, swipe, told } from './testing'

const list = routeOf('NoticeManagerList')

// A refusal shows the server's words, a lost connection a text of its own, and `null` instead of
// tabs shows no message, for which the empty text stands.
test.each([
  ['获取栏目失败:未授权', () => refuse('app_tab', '未授权')],
  ['获取栏目异常', () => drop('app_tab')],
  ['', () => answer('app_tab', null)],
])('without tabs the list says "%s" and is empty', async (text, arrange) => {
  await arrange()
  await openClient('county-7', list)
  if (text) await says(text)
  await sees('暂无内容')
})

test('an unknown tab fails, and an execution view without its notice asks for nothing', async () => {
  // `sources` knows 我的接收 only with type 2, so type 1 makes `askRows` return `false` and the list
  // shows a failure.
  await answer('app_tab', [{ text: '我的接收', type: 1 }])
  await openClient('county-7', `${list}?title=工作通知`)
  await sees('工作通知')
  await sees('加载失败')
  // Counted before the second list opens, to show that an execution view doesn't ask for the tabs.
  // The constant hides the imported `asked` within this test.
  const asked = (await sent('app_tab')).length
  await openPage(`${list}?execute=1`)
  await sees('暂无内容')
  expect([(await sent('app_tab')).length, await sent('implementation')]).toEqual([asked, []])
})

test('every tab, also hidden or covered, reloads with its own word and days', async () => {
  await openList('county-7')
  await page.getByRole('searchbox').fill('护栏')
  // The single row proves that the search has run before the tab changes.
  await vi.waitFor(() => expect(page.getByRole('article').elements()).toHaveLength(1))
  await showTab('进行中')
  expect(button('新增').query()).toBeNull()
  await button('筛选').click()
  await button('开始时间').click()
  await page.getByRole('dialog').filter({ hasText: '请选择时间' }).getByRole('button', { name: '确定' }).click()
  await expect.element(button('清除开始时间')).toBeVisible()
  await page.getByRole('searchbox').click()
  await row('寒潮').getByRole('button', { name: '执行情况' }).click()
  await standsOn('List List')
  await showTab('待审核')
  await expect.element(page.getByRole('article').first()).toHaveTextContent('待审核')

  // Counts from before the event, so that `slice` below leaves only the requests that the event
  // caused.
  const [lists, executions] = [(await sent('info_list')).length, (await sent('implementation')).length]
  appBus.emit('RefreshData', {})
  const first = { keyWord: '', pageNo: 1, pageSize: 10 }
  const id = expect.any(Number)
  await vi.waitFor(async () => {
    // The first tab keeps its word and the second its day, with neither leaking into the other.
    // `arrayContaining` leaves the order of the reloads open.
    expect((await sent('info_list')).slice(lists)).toEqual(expect.arrayContaining([
      { ...first, keyWord: '护栏' }, { ...first, state: 2, beginDate: expect.stringMatching(/^[\d-]{10} 00:00:00$/) },
    ]))
    // The execution list is on top with two tabs visited: 全部 sends no `publishState`, 待审核 sends 2.
    expect((await sent('implementation')).slice(executions)).toEqual(expect.arrayContaining([{ ...first, id }, { ...first, id, publishState: 2 }]))
  })

  await goBack()
  await button('筛选').click()
  await button('重置').click()
  // The reset drops `beginDate`, but `state: 2` stays, because it belongs to the tab and not to
  // the user's filter.
  await asked('road-pool/notice/info_list').toEqual({ ...first, state: 2 })
})

test('a received row opens the review unless it is known to have no report; no answer, or no button, opens nothing', async () => {
  await openList('town-4', '我的接收')
  // With `null` data `reporteFlag` is undefined, which is not 0, so `pageOfRow` chooses the
  // review.
  await answer('reporting_detail', null)
  await row('寒潮').click()
  await standsOn('List Review')
  await goBack()

  // This refusal is passed over; the report that is asked for next decides on the detail page.
  await refuse('my_notice_detail')
  await row('寒潮').click()
  await standsOn('List Detail')
  await goBack()

  // Taken before two taps of which only the second may ask: the first row offers no button. Hence
  // exactly one more at the end.
  const asked = (await sent('my_notice_detail')).length
  await row('爱路护路').click()
  await drop('reporting_detail')
  await row('寒潮').click()
  await says('网络异常')
  await standsOn('List')
  expect(await sent('my_notice_detail')).toHaveLength(asked + 1)
})

test('the assignment starts empty, stays after a failure and closes after a success', async () => {
  const text = page.getByPlaceholder('请输入其它说明')
  const assign = page.getByRole('dialog').getByRole('button', { name: '交办' })
  await openList('county-7', '我的接收')
  await swipe('路域环境', '交办')
  await text.fill('先不交')
  await button('取消').click()
  await swipe('路域环境', '交办')
  // Cancelling has thrown away the first text.
  await expect.element(text).toHaveValue('')
  await text.fill('请养护中心办理')
  await sees('7/500')
  // The refusal holds for one request, so the second tap in the still open dialog succeeds.
  await refuse('assigned', '系统繁忙')
  await assign.click()
  expect(await told('失败: 系统繁忙')).toEqual(['确定'])
  await assign.click()
  await told('交办成功')
  await expect.element(text).not.toBeVisible()
  await expect.element(row('路域环境')).toHaveTextContent('已交办')
  expect(await lastSent('assigned')).toEqual({ id: expect.any(Number), description: '请养护中心办理' })
})

test('a report begun on the list ends on it, also when the back key closes its success', async () => {
  await openList('town-4')
  // A second list on top of the first lets `stepsToList` find a list right below the form and go
  // back one step, which leaves 'List List'.
  await openPage(list)
  await showTab('我的接收')
  await swipe('巡查台账', '呈报')
  await standsOn('List List Report')
  await button('呈报').click()
  await told('确定呈报')
  await sees('呈报成功')
  // Closes the success message without its button; the form must still leave and the list reload.
  history.back()
  await expect.element(row('巡查台账')).toHaveTextContent('待审核')
  await standsOn('List List')
  // Exactly one request, and a report without text or files is sent with empty strings, not with
  // missing fields.
  expect(await sent('reporting')).toEqual([expect.objectContaining({ files: [], url: '', urlUpdated: '', reportIllustrate: '' })])
})

test('a double tap on "删除" asks once, and the row goes', async () => {
  await openList('county-7')
  // The second swipe comes before the question is answered and must not raise another one.
  await swipe('推进会', '删除')
  await swipe('推进会', '删除')
  await told('删除不可恢复，是否确认删除？', '删除')
  await told('删除成功')
  await expect.element(row('推进会')).not.toBeInTheDocument()
  // A row that stays shows that the list is loaded, so the missing one is really gone and not just
  // waiting.
  await expect.element(row('寒潮')).toBeVisible()
  expect(await sent('info_del')).toHaveLength(1)
})
