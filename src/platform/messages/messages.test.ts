/*
 * Plays questions, sheets, toasts, loading masks and locked actions against real pages and the
 * browser's history. Each test starts on List and mostly opens Form over it, so two open pages
 * mean that Form has stayed and one that it has left. Form's setup puts its page and its action
 * into a shared variable, through which the tests act as the page itself would. Answers come as
 * promises, which is why a question is usually opened without awaiting it, then tapped, and only
 * then awaited.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { useAction } from '@/platform/lock'
import { goBack, openPage, openPages, relaunch, topPage, usePage, type Page } from '@/platform/pages'
import { doubleTap } from '@/platform/pages/secondTaps'
import { openClient } from '@/testing/client'
import { playShell } from '@/testing/shell'
import { ask, askText, chooseAction, toast } from '.'

/**
 * Filled by Form's setup, so it belongs to the Form that was set up last and is only of use after
 * openPage('/t/Form').
 */
let form: { page: Page } & ReturnType<typeof useAction>
const Form = defineComponent({
  setup() {
    form = { page: usePage(), ...useAction() }
    return () => h('p', '表单')
  },
})
const List = defineComponent({ setup: () => () => h('p', '列表') })
const load = (component: object) => async () => ({ default: component })

beforeEach(() => openClient('', '/t/List', [
  { path: '/t/List', title: '列表', load: load(List) },
  { path: '/t/Form', title: '表单', load: load(Form) },
]))

test('confirmed, refused and dismissed are told apart; the back key closes the question and not the page', async () => {
  await openPage('/t/Form')
  const answer = ref('')
  const put = () => void ask({ title: '提示', text: '确定删除?', confirm: '删除', cancel: '再想想' }).then(outcome => answer.value = outcome)
  put()
  await page.getByRole('button', { name: '删除' }).click()
  await vi.waitFor(() => expect(answer.value).toBe('confirm'))
  put()
  await page.getByRole('button', { name: '再想想' }).click()
  await vi.waitFor(() => expect(answer.value).toBe('cancel'))
  put()
  // The hook set by boundToPage() answers the press with true, which uses it up: the question
  // settles as "dismiss" and both pages remain.
  history.back()
  await vi.waitFor(() => expect(answer.value).toBe('dismiss'))
  expect(openPages()).toHaveLength(2)
  put()
  await goBack()
  await vi.waitFor(() => expect(answer.value).toBe('dismiss'))
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
})

test('a question with a text box stays open on an empty text', async () => {
  const text = askText({ title: '退回', placeholder: '请输入', required: '请输入退回原因', maxlength: 500 })
  await page.getByRole('button', { name: '确定' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('请输入退回原因')
  await page.getByPlaceholder('请输入').fill('照片不清')
  await page.getByRole('button', { name: '确定' }).click()
  expect(await text).toBe('照片不清')

  const chosen = chooseAction(['拨打电话', { name: '视频通话' }], { title: '联系' })
  await page.getByRole('button', { name: '视频通话' }).click()
  expect(await chosen).toBe(1)

  // The device's clock may be set back meanwhile.
  const steady = performance.now()
  // With the clock held still, the first tap beside the sheet comes 0 ms after it opened, within
  // the 350 ms in which tappedBeside() ignores taps, however slowly the test runs.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(steady)
  onTestFinished(() => {
    clock.mockRestore()
    vi.useRealTimers()
  })
  const again = chooseAction(['拍照'])
  // The element around the dialog is what takes a tap beside it.
  const beside = () => (document.querySelector('[role=dialog]')!.parentElement!).click()
  await expect.element(page.getByRole('button', { name: '拍照' })).toBeVisible()
  beside()
  await expect.element(page.getByRole('button', { name: '拍照' })).toBeVisible()
  // Only the date jumps back. The tap is measured with performance.now(), which then stands 60,000
  // ms after the opening, so the sheet closes with -1.
  vi.setSystemTime(0)
  clock.mockReturnValue(steady + 60_000)
  beside()
  expect(await again).toBe(-1)
})

test('a double tap never answers the question that it has opened', async () => {
  await openPage('/t/Form')
  const answer = vi.fn()
  // The question opens within the tap itself, as it would from a button on a page, so a quick
  // second tap could land on the button that has just appeared.
  form.page.root.value!.querySelector('p')!.addEventListener('click', () => void ask({ text: '确定删除?' }).then(answer))
  await page.getByText('表单').last().click()
  // Such wide limits make the next tap count as the second half of a double tap, wherever and
  // however late it comes.
  Object.assign(doubleTap, { soon: 60_000, near: Infinity })
  onTestFinished(() => void Object.assign(doubleTap, { soon: 0, near: 40 }))
  const confirm = page.getByRole('button', { name: '确定' })
  await confirm.click()
  await expect.element(confirm).toBeVisible()
  expect(answer).not.toHaveBeenCalled()
  // With no time allowed for a second half, the same button now answers.
  doubleTap.soon = 0
  await confirm.click()
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith('confirm'))
})

test('two questions at once are answered each for itself', async () => {
  await openPage('/t/Form')
  const answers = [ask({ text: '第一问', confirm: '甲' }), askText({ title: '第二问', value: '原因' })]
  // The later question is answered first. Each settle() removes just its own id from the list, so
  // the first question is still there for the next tap.
  await page.getByRole('alertdialog', { name: '第二问' }).getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '甲' }).click()
  expect(await Promise.all(answers)).toEqual(['confirm', '原因'])
  const left = [ask({ text: '第三问' }), ask({ text: '第四问' })]
  // One press closes one question: the later one goes, and the earlier one keeps waiting on the
  // same page.
  history.back()
  await expect.element(page.getByText('第四问')).not.toBeInTheDocument()
  await expect.element(page.getByText('第三问')).toBeVisible()
  // A held back press steps forward again.
  await expect.poll(() => history.state.page).toBe(topPage()!.id)
  history.back()
  expect(await Promise.all(left)).toEqual(['dismiss', 'dismiss'])
})

test('a question and a sheet are covered with their page, and are there again when it is', async () => {
  const [text, chosen] = [askText({ title: '退回', placeholder: '请输入' }), chooseAction(['拍照'])]
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await page.getByPlaceholder('请输入').fill('照片不清')
  // Neither is settled by this. isShown() compares their page with the top page, so they vanish
  // from view while their promises stay open.
  await openPage('/t/Form')
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  history.back()
  await page.getByRole('button', { name: '拍照' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  // The text typed before the page was covered is still in the box, and 0 is the index of the only
  // choice.
  expect([await text, await chosen]).toEqual(['照片不清', 0])
})

test('a mask belongs to its page, and hiding it leaves the message', async () => {
  const below = topPage()!
  below.showLoading('刷新中...')
  await expect.element(page.getByText('刷新中...')).toBeVisible()
  await openPage('/t/Form')
  await expect.element(page.getByText('刷新中...')).not.toBeVisible()
  form.page.showLoading('提交中')
  // The toast is kept outside the pages, so neither the two hideLoading() calls nor going back
  // takes it away.
  toast('保存成功')
  // Hides the mask of the page underneath; the one on Form has to stay.
  below.hideLoading()
  await expect.element(page.getByText('提交中')).toBeVisible()
  form.page.hideLoading()
  // A second call with nothing left to hide must do no harm, least of all to the toast.
  form.page.hideLoading()
  await goBack()
  await expect.element(page.getByRole('alert')).toHaveTextContent('保存成功')
})

test('a request that is never answered leaves the way back open, wherever the page has its arrow', async () => {
  const tapped = vi.fn()
  const OwnBar = defineComponent({ setup: () => () => [h('button', { 'aria-label': '返回', onClick: () => topPage()!.back() }, h('i', '‹')), h('button', { onClick: tapped }, '查询')] })
  // The mask lies over the buttons: what counts is where the finger comes down.
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click({ force: true })
  await openClient('', '/t/List', [{ path: '/t/OwnBar', title: '', bar: 'own', load: load(OwnBar) }])
  await openPage('/t/OwnBar')
  await openPage('/t/Form')
  // Three pages are open at first. Going back from Form, with the usual bar, leaves 2; going back
  // from OwnBar, with its own arrow, leaves 1.
  for (const left of [2, 1]) {
    topPage()!.showLoading('加载中')
    // The mask must swallow this tap, although the arrow beside it gets through.
    if (left === 1) await tap('查询')
    await tap('返回')
    await expect.poll(openPages).toHaveLength(left)
  }
  expect(tapped).not.toHaveBeenCalled()
})

test('an action is sent once, locked until its page has gone, and tells its opener also when the user left first', async () => {
  const reload = vi.fn()
  await openPage('/t/Form', { reload })
  const send = vi.fn(async () => ({ code: 200, desc: '已保存' }))
  // The wait of 150 ms leaves time for the user to go back before the action does so itself.
  const submit = () => form.act({ send, loading: '提交中', back: 1, wait: 150, then: () => form.page.opener.emit('reload') })
  const first = submit()
  void submit()
  await expect.element(page.getByText('已保存')).toBeVisible()
  // The answer has come, but the page is still there, so the lock holds and this call sends
  // nothing.
  void submit()
  expect(form.sending.value).toBe(true)
  await goBack()
  // Opened before the action ends: if it still took its own step back, this page would be closed
  // and one would remain instead of two.
  await openPage('/t/List')
  await first
  expect(send).toHaveBeenCalledTimes(1)
  expect(reload).toHaveBeenCalledTimes(1)
  expect(openPages()).toHaveLength(2)
})

test('an action stays locked under a page that opens over it, and leaves when that has gone', async () => {
  await openPage('/t/Form')
  const [send, then] = [vi.fn(async () => ({ code: 200 })), vi.fn()]
  const submit = () => form.act({ send, back: 1, wait: 0, then })
  const first = submit()
  await openPage('/t/List')
  // Far longer than the wait of 0, so the action would have left by now if a covered page could
  // leave.
  await new Promise(done => setTimeout(done, 50))
  await submit()
  // List, Form and List are open, one request was sent in spite of two submits, and what follows
  // has not run yet.
  expect([openPages().length, send.mock.calls.length, then.mock.calls.length]).toEqual([3, 1, 0])
  // Closes the upper List only; the waiting action then takes Form away too, which leaves 1 page.
  await goBack()
  await first
  expect([openPages().length, then.mock.calls.length]).toEqual([1, 1])
})

test("an action on the only page of the shell's web view closes that, and is never sent again", async () => {
  // Leaves Form without a page beneath it, so a step back has nowhere to go but out of the web
  // view.
  await relaunch('/t/Form')
  const shell = playShell()
  const send = vi.fn(async () => ({ code: 200 }))
  await form.act({ send, back: 1, wait: 0 })
  await form.act({ send, back: 1, wait: 0 })
  expect([send.mock.calls.length, shell.told('CLOSE_WEBVIEW').length]).toEqual([1, 1])
})

// The server's own words come first, then the action's text for a refusal; a request that throws
// is reported as a network fault.
test.each([
  [async () => ({ code: 500, desc: '桩号有误' }), '桩号有误'],
  [async () => ({ code: 500 }), '提交失败'],
  [async () => { throw new Error('offline') }, '网络异常'],
])('a refused or unanswered action says why and can be sent again', async (send, text) => {
  await openPage('/t/Form')
  const then = vi.fn()
  await form.act({ send, refused: '提交失败', back: 1, then })
  await expect.element(page.getByRole('alert')).toHaveTextContent(text)
  expect(then).not.toHaveBeenCalled()
  // A failure must release the lock, or the user could not try again.
  expect(form.sending.value).toBe(false)
  expect(openPages()).toHaveLength(2)
})
