/*
 * Checks which words a finished action shows, in which dialog, and when the page may leave. An
 * action's answer or error is turned into a text by its refused or failed setting, with prefixed()
 * and withReason() as ready-made forms. The cases run through act() on a real page, so that lock,
 * mask, dialog and step back are seen together.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { openClient } from '@/testing/client'
import { useAction, type Action, type Answer } from './lock'
import { prefixed, withReason } from './outcome'
import { openPage, openPages, topPage } from './pages'

let act: ReturnType<typeof useAction>['act']
const Form = defineComponent(() => {
  act = useAction().act
  return () => h('p', '表单')
})
const dialog = () => page.getByRole('alertdialog', { name: '提示' })

beforeEach(async () => {
  await openClient('', '/t/Form', [{ path: '/t/Form', title: '表单', load: async () => ({ default: Form }) }])
  // A second Form over the first: act now belongs to the upper one, and two open pages mean that
  // it has stayed.
  await openPage('/t/Form')
})

const refusal = (desc?: string) => async () => ({ code: 500, desc })
// Each row gives the expected text, the action and the buttons in their order. A refusal function
// overrides the server's words for code 500 but not for 413, where it is used only if the server
// gave none. An error's own message follows the prefix, except the browser's "Failed to fetch",
// which becomes the general network text.
test.each<[string, Action<Answer>, string[]]>([
  ['已结束', { send: refusal('已结束'), refused: '提交失败', failureIn: 'dialog' }, ['确定']],
  ['提交失败', { send: refusal(), refused: '提交失败', failureIn: 'dialogWithCancel' }, ['取消', '确定']],
  ['失败: 已结束', { send: refusal('已结束'), refused: prefixed('失败: '), failureIn: 'dialog' }, ['确定']],
  ['失败:', { send: refusal(), refused: prefixed('失败: '), failureIn: 'dialog' }, ['确定']],
  ['保存失败', { send: refusal('已结束'), refused: () => '保存失败', failureIn: 'dialog' }, ['确定']],
  ['内容过大', { send: async () => ({ code: 413, desc: '内容过大' }), refused: () => '保存失败', failureIn: 'dialog' }, ['确定']],
  ['保存失败', { send: async () => ({ code: 413 }), refused: () => '保存失败', failureIn: 'dialog' }, ['确定']],
  ['异常:请求超时', { send: () => Promise.reject(new Error('请求超时')), failed: withReason('异常:'), failureIn: 'dialog' }, ['确定']],
  ['异常:网络异常', { send: () => Promise.reject(new TypeError('Failed to fetch')), failed: withReason('异常:'), failureIn: 'dialog' }, ['确定']],
  ['删除异常', { send: () => Promise.reject(new Error('no answer')), failed: '删除异常', failureIn: 'dialogWithCancel' }, ['取消', '确定']],
])('a failure in a dialog says %s, and the page stays', async (text, action, buttons) => {
  const then = vi.fn()
  // After a failure act() resolves while the dialog is still open; if it waited for the dialog,
  // the test would hang here, since the tap comes later.
  await act({ ...action, back: 1, then })
  await expect.element(dialog().getByText(text, { exact: true })).toBeVisible()
  expect(dialog().getByRole('button').elements().map(button => button.textContent)).toEqual(buttons)
  await dialog().getByRole('button', { name: '确定' }).click()
  expect(then).not.toHaveBeenCalled()
  expect(openPages()).toHaveLength(2)
})

test.each([
  ['its button', () => dialog().getByRole('button').click()],
  ['the back key', () => history.back()],
])('what follows a success waits until its dialog is closed by %s, and nothing is sent meanwhile', async (_, close) => {
  const [send, then] = [vi.fn(async () => ({ code: 200 })), vi.fn()]
  const save = () => act({ send, done: '发布成功', doneIn: 'dialog', back: 1, then })
  // Not awaited, because after a success the action goes on only when its dialog has been closed.
  void save()
  await expect.element(dialog()).toHaveTextContent('发布成功')
  await save()
  // One request, nothing followed yet, and both pages still open.
  expect([send.mock.calls.length, then.mock.calls.length, openPages().length]).toEqual([1, 0, 2])
  await close()
  await vi.waitFor(() => expect([then.mock.calls.length, openPages().length]).toEqual([1, 1]))
})

test.each([
  [undefined, true, false],
  [false, false, false],
  ['stay', true, true],
] as const)('mask %s: shown while sending %s, beside the success message %s; locked all along', async (mask, whileSending, afterwards) => {
  const form = topPage()!
  // Keeps the request open until the test answers it, so the mask can be checked in between.
  let answer!: (given: Answer) => void
  const send = vi.fn(() => new Promise<Answer>(done => answer = done))
  const saving = act({ send, mask, back: 1 })
  expect(!!form.mask.value).toBe(whileSending)
  // Returns at once without sending, even with the mask off: the lock does not depend on the mask.
  await act({ send, mask })

  // The call of backLater marks the moment after the answer and before the page goes, the only
  // time at which "stay" differs from the default.
  const leaving = vi.spyOn(form, 'backLater')
  answer({ code: 200 })
  await vi.waitFor(() => expect(leaving).toHaveBeenCalled())
  expect(!!form.mask.value).toBe(afterwards)
  await saving
  expect(send).toHaveBeenCalledOnce()
  expect(form.gone).toBe(true)
})
