/*
 * Tests the pages behind the list and the actions of `useNoticeManager`, without the list itself.
 * A small page opened by `start` takes the list's place: it creates the manager and is what
 * 'Opener' names in the page stack. `open` then sends a page its record in a message, just as the
 * list does. Replies are arranged before the step that asks for them.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { getUserInfo } from '@/core/user'
import { appBus } from '@/platform/bus'
import { topPage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { openNoticePage, type NoticeMessages } from './messages'
import type { NoticeRecord } from './records'
import { answer, button, drop, garble, lastSent, refuse, sees, showTab, standsOn, told } from './testing'
import { useNoticeManager } from './useNoticeManager'

let manager: ReturnType<typeof useNoticeManager>
/**
 * The composable is called in a component's setup, and the result is kept outside for the tests.
 * `manager` is therefore unset until `start` has run.
 */
const Opener = defineComponent(() => {
  manager = useNoticeManager()
  return () => h('p', '列表')
})
const start = () => openClient('town-4', '/t/NoticeManagerOpener', [{ path: '/t/NoticeManagerOpener', title: '', load: async () => ({ default: Opener }) }])

/**
 * Has no `id`, so it is spread together with `record()`, which brings 71. An `id` written after
 * both wins, as 70 does further down.
 */
const notice = { title: '通知', priority: 3, origin: '县路长办', startTime: '2026-03-01 09:00:00', endTime: '2026-03-09 18:00:00', content: '内容' }
const record = (...texts: string[]) => ({ id: 71, noticeType: 9, mobileBtn: texts.map(text => ({ text })) })

/**
 * `start` must come first, since `topPage()` is the page that opens the next one.
 */
async function open(name: keyof NoticeMessages, more = {}, detail: NoticeRecord = record()) {
  await start()
  await openNoticePage(topPage()!, name, { detail, ...more })
}

// Each row gives the page, the request that loads it and the rest of its message. The detail asks
// `notice_detail` on the publishing side and `my_notice_detail` otherwise.
test.each<[keyof NoticeMessages, string, object]>([
  ['NoticeManagerDetail', 'notice_detail', { release: true }],
  ['NoticeManagerDetail', 'my_notice_detail', {}],
  ['NoticeManagerAddEdit', 'notice_detail', { editMode: true }],
  ['NoticeManagerForward', 'my_notice_detail', {}],
  ['NoticeManagerReport', 'my_notice_detail', {}],
  ['NoticeManagerReview', 'reporting_detail', {}],
])('%s leads back when %s fails', async (name, action, more) => {
  await refuse(action, '已删除')
  await open(name, more)
  // After a refusal the way back is the only button. A lost connection, tried next, has a 取消 that
  // leads back too.
  expect(await told('失败: 已删除', '返回')).toEqual(['返回'])
  await standsOn('Opener')
  await drop(action)
  await open(name, more)
  await told('获取异常', '取消')
  await standsOn('Opener')
})

/**
 * The buttons of a failure message: one that can only be confirmed, or one that can also be
 * cancelled.
 */
const [one, two] = [['确定'], ['取消', '确定']]
// The calls are wrapped in functions because `manager` doesn't exist yet when this table is built.
// The columns are the verb in the messages, the request, the call, the words of a refusal and the
// buttons of a failure.
test.each<[string, string, () => unknown, string, string[]]>([
  ['删除', 'info_del', () => manager.noticeToDelete(5), '失败:', one],
  ['结束任务', 'task', () => manager.noticeToEnd(5), '失败:', one],
  ['交办', 'assigned', () => manager.noticeToAssigned(5, ''), '失败:', one],
  ['撤回', 'withdraw', () => manager.noticeToRecall(5, 2), '失败:', two],
  ['发布', 'start', () => manager.noticeToRelease(5), '失败:', two],
  ['退回', 'review', () => manager.noticeToReview(5, 0, ''), '退回失败', two],
  ['转发', 'forward', () => manager.noticeToForward(5, ''), '转发失败', two],
  ['提交', 'review', () => manager.noticeToPass(5, 1, ''), '提交失败', two],
])('%s tells its three outcomes; only a success that was read reloads the lists', async (verb, action, run, refusal, buttons) => {
  await start()
  const reloaded = vi.fn()
  appBus.on('RefreshData', reloaded)
  await refuse(action)
  await run()
  expect(await told(refusal)).toEqual(buttons)
  await drop(action)
  await run()
  expect(await told(`${verb}异常`)).toEqual(buttons)
  await answer(action, null)
  // Not awaited: the mask has to be seen while the request runs, and the lists must not reload
  // until the success message is confirmed.
  const running = run()
  expect(topPage()!.mask.value).toMatchObject({ text: `正在${verb}中...`, mask: true })
  await sees(`${verb}成功`)
  expect(reloaded).not.toHaveBeenCalled()
  expect(await told(`${verb}成功`)).toEqual(one)
  await running
  // One call with `{}` over all three runs, so neither the refusal nor the lost connection has
  // reloaded anything.
  expect([reloaded.mock.calls, (await lastSent(action)).id]).toEqual([[[{}]], 5])
  // The bus outlives the test, so the listener is taken off again.
  appBus.off('RefreshData', reloaded)
})

test('the detail follows the loaded buttons, keeps a typed assignment, and gives way to the review', async () => {
  // The loaded buttons replace the 删除 that the row came with. 编辑 is loaded too but isn't among the
  // detail's actions, so both are missing below.
  await answer('my_notice_detail', { ...notice, ...record('修改审核', '交办', '编辑'), receiveState: 8 })
  await open('NoticeManagerDetail', { release: false }, record('删除'))
  await sees('已呈报')
  await sees('暂无附件')
  expect([button('删除').query(), button('编辑').query()]).toEqual([null, null])
  await button('交办').click()
  await page.getByPlaceholder('请输入其它说明').fill('请办理')
  await button('取消').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await button('交办').click()
  // Unlike on the list, a cancelled text is kept here.
  await expect.element(page.getByPlaceholder('请输入其它说明')).toHaveValue('请办理')
  await button('取消').click()

  await answer('reporting_detail', { reportIllustrate: '已办理' })
  await button('修改审核').click()
  // The review has replaced the detail and doesn't lie on top of it, so going back leads to the
  // opener.
  await standsOn('Opener Review')
  await sees('已办理')
})

// An empty `reporte` gives way to the one in `handingInfo`, and '-' shows when both are missing.
// The area '-' belongs to a code without a known area; a report without a code still names one.
test.each([
  [{ reportAreaCode: '990123102', reporte: '石塘路长办' }, '报送人: 石塘路长办', '石塘镇'],
  [{ reportAreaCode: 1, reporte: '', handingInfo: { reporte: '青坪路长办' } }, '报送人: 青坪路长办', '-'],
  [{}, '报送人: -', '云溪镇'],
])('the review names who reported: %j', async (report, reporter, area) => {
  await answer('reporting_detail', { ...report, reportIllustrate: '已办理' })
  await open('NoticeManagerReview')
  await sees('已办理')
  await sees(reporter)
  expect(page.getByText('行政区划').element().nextElementSibling).toHaveTextContent(area)
})

test('the review words its own refusals, and each tab acts on its own record', async () => {
  await answer('reporting_detail', {})
  // The empty `sourceId` has to be passed over in favour of `noticeId`: the review acts on 71 and
  // the notice's tab on 70.
  await open('NoticeManagerReview', { execute: true }, { ...record('撤回', '修改审核'), sourceId: '', noticeId: 70 })
  await refuse('withdraw', '已审核')
  await button('撤回').click()
  await told('确定撤回')
  // The manager's own wording for this refusal is just '失败:'; the review puts the verb before it.
  await told('撤回失败:已审核')
  expect(await lastSent('withdraw')).toEqual({ id: 71, description: 9 })
  await refuse('review', '已结束')
  await button('退回').click()
  await page.getByRole('dialog').getByRole('button', { name: '退回' }).click()
  await told('退回失败:已结束')
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()

  await answer('notice_detail', { ...notice, ...record('删除'), id: 70, state: 3 })
  await showTab('通知详情')
  await sees('已结束')
  // The notice is asked for by its own id but with the `noticeType` of the row.
  expect(await lastSent('notice_detail')).toEqual({ id: 70, noticeType: 9 })
  await answer('info_del', null)
  await button('删除').click()
  await told('确定删除')
  await told('删除成功')
  // Deleting the notice closes the whole review, not just its tab.
  await standsOn('Opener')
  expect(await lastSent('info_del')).toEqual({ id: 70 })
})

test('a report whose earlier one is refused is the user\'s own, and waits for a complete notice', async () => {
  // Without content `isComplete` is false, which keeps 呈报 disabled although the form has loaded.
  await answer('my_notice_detail', { ...notice, content: '' })
  await open('NoticeManagerReport')
  await sees('紧急')
  await sees(getUserInfo().displayName!)
  await expect.element(button('呈报')).toBeDisabled()
})

test('a report whose earlier one is hidden by a gateway\'s page leads back: sent empty, it would take the place of that', async () => {
  // An unreadable reply makes `earlierReport` throw, whereas a refusal would give an empty form.
  await garble('reporting_detail')
  await open('NoticeManagerReport')
  await told('获取异常', '取消')
  await standsOn('Opener')
})

test('`noticeGoEdit` opens the supplement form', async () => {
  await start()
  // The row has neither title nor content; the form can be saved only because it loads the notice.
  await answer('notice_detail', { ...notice, id: 71 })
  await manager.noticeGoEdit(record())
  await expect.element(page.getByPlaceholder('输入说明内容')).toBeVisible()
  await expect.element(button('保存')).toBeEnabled()
})
