/*
 * Drives the list of waiting patrols in a browser against a played shell, whose store is a plain
 * object that each test reads and rewrites as the shell would. `start` fills that store before it
 * opens the page, and hands back readers for what is stored and what has been sent since.
 * `slowLine` holds submissions back, so that a test can change the store between a request and its
 * answer. A second copy of the module plays another web view where a test needs one.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { goBack, openPage, relaunch } from '@/platform/pages'
import { answerNext, calls, openClient } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { PatrolApi } from '../PatrolApi'
import { loadOfflinePatrols, submitOfflinePatrol } from './patrolOffline'

/**
 * Must be the same text as the key in patrolOffline.ts, which doesn't export it.
 */
const KEY = 'patrol_offline_datas'
const SUBMIT = 'road-inspect/patrol/submit'
const LIST = '/packages/dailyPatrol/page/PatrolNoSubmitPage'
const DAILY = '/packages/dailyPatrol/page/PatrolDaily'

/** Without id and times, only its position tells the key of one from that of another. */
const patrol = (kilometres: number) => ({ distance: kilometres * 1000, duration: 600, mapAxis: '118.57,24.82;118.58,24.83', own: { kind: 5 } })
/**
 * A card is told by its distance: 2 looks for 里程2.000. Elements that can't be read answer to 0.
 */
const card = (kilometres: number) => page.getByRole('article').filter({ hasText: `里程${kilometres.toFixed(3)}` })
const on = (kilometres: number, name: string) => card(kilometres).getByRole('button', { name })

/**
 * The client starts on another page, because the store has to be filled before the list opens and
 * reads it. `before` keeps earlier submissions out of `sent`.
 */
async function start(elements: unknown[], route = LIST) {
  await openClient('county-3', '/pages/other/Other')
  const shell = playShell()
  shell.store[KEY] = JSON.stringify(elements)
  const before = (await calls(SUBMIT)).length
  await relaunch(route)
  return {
    ...shell,
    stored: (): unknown[] => JSON.parse(shell.store[KEY]),
    // Nothing tells the page of this change; it finds out when it next reads the store.
    keep: (kept: unknown[]) => { shell.store[KEY] = JSON.stringify(kept) },
    sent: async () => (await calls(SUBMIT)).slice(before).map(({ body }) => body),
  }
}

async function confirm(action: { click(): Promise<void> }, question?: string) {
  await action.click()
  if (question) await expect.element(page.getByText(question)).toBeVisible()
  await button('确定').click()
}

/**
 * Raised at each import, because a browser keeps one module instance for each URL: the same number
 * again would give back the earlier copy with its variables.
 */
let views = 1
/** A web view shares the shell's store and the browser's own with this one, and none of its variables. */
const anotherWebView = (): Promise<typeof import('./patrolOffline')> => import(/* @vite-ignore */ `./patrolOffline.ts?view=${++views}`)

/** Submissions reach the server only when the test lets them. */
function slowLine() {
  // Taken before the spy replaces it. Read inside the mock, it would be the mock itself, calling
  // itself without end.
  const send = PatrolApi.submitPatrol
  let release!: () => void
  const released = new Promise<void>(done => release = done)
  const spy = vi.spyOn(PatrolApi, 'submitPatrol').mockImplementation(record => released.then(() => send(record)))
  onTestFinished(() => spy.mockRestore())
  return release
}

function uncover() {
  document.dispatchEvent(new Event('visibilitychange'))
}

test('while the second is on its way, the first is deleted and the shell adds a fourth: exactly the second goes, whole and once', async () => {
  // With 2000 points, a track that was cut short on its way would show in what was sent.
  const second = { ...patrol(2), mapAxis: Array.from({ length: 2000 }, (_, i) => `${118 + i / 1e4},24.8`).join(';') }
  // Elements may be objects or JSON text. A rewrite of the store turns readable text into objects,
  // which is why the third is expected as an object at the end.
  const { stored, keep, sent } = await start([patrol(1), JSON.stringify(second), JSON.stringify(patrol(3))])
  const release = slowLine()

  await confirm(on(2, '提交'), '确认提交该未上报巡查吗？')
  for (const name of ['提交', '删除']) await expect.element(on(2, name)).toBeDisabled()
  await confirm(on(1, '删除'), '确认删除该未上报巡查吗？')
  await says('删除成功')
  await expect.element(card(1)).not.toBeInTheDocument()
  // The second has moved from place 1 to place 0, and the third now stands at 1: a removal by the
  // old place would take the wrong one.
  keep([...stored(), patrol(4)])

  await card(2).getByText('开始时间').click()
  await shownPage('PatrolNoSubmitPage')
  // The page is gone before the answer comes. The removal must still happen, as it belongs to the
  // submission and not to the page.
  await relaunch('/pages/other/Other')
  release()

  await expect.poll(stored).toEqual([patrol(3), patrol(4)])
  expect(await sent()).toEqual([second])
})

test('a refused patrol stays once, also after the list has shifted; one that the shell removed meanwhile comes back', async () => {
  // 10 metres, too short for the 20 that the refusal below asks for.
  const short = patrol(0.01)
  const { stored, keep } = await start([patrol(1), short])
  // In the first round the entry moves from place 1 to 0 and must not be added a second time; in
  // the second it is gone and is appended. Both rounds end with it in last place, so `at(-1)`
  // finds it each time.
  for (const [meanwhile, after] of [[[short], [short]], [[patrol(3)], [patrol(3), short]]]) {
    // Not awaited yet: the store has to change between the request and the handling of its answer.
    const sending = submitOfflinePatrol(loadOfflinePatrols().at(-1)!)
    keep(meanwhile)
    expect(await sending).toEqual({ success: false, message: '巡查里程不足20米，无法提交' })
    expect(stored()).toEqual(after)
  }
})

// No answer at all, a refusal without `msg`, and a code that is text: '200' fails the strict
// comparison with 200 and so counts as refused.
test.each([
  [undefined, '网络异常'], [{ body: { code: 500, desc: '不读' } }, '巡查提交失败'], [{ body: { code: '200' } }, '巡查提交失败'],
])('after the answer %j the patrol can be sent again', async (answer, message) => {
  const { stored } = await start([patrol(1)])
  if (!answer) vi.spyOn(PatrolApi, 'submitPatrol').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  else await answerNext({ path: SUBMIT, ...answer })
  await confirm(on(1, '提交'))
  await says(message)
  expect(stored()).toEqual([patrol(1)])

  // Had the first attempt left the entry marked as on its way, this click would not even bring up
  // the question.
  await answerNext({ path: SUBMIT, body: { code: 200 } })
  await confirm(on(1, '提交'))
  await says('提交成功')
  await expect.element(page.getByText('暂无未上报巡查')).toBeVisible()
  vi.restoreAllMocks()
})

test('a patrol that has left the store is not sent, and the list reloads', async () => {
  const { keep, sent } = await start([patrol(1), patrol(2)])
  await on(1, '提交').click()
  // Changed while the question is open. The check after the answer no longer finds the entry, so
  // `left` runs in place of the submission.
  keep([patrol(2)])
  await button('确定').click()
  await expect.element(card(1)).not.toBeInTheDocument()
  expect(await sent()).toEqual([])
})

test('unreadable elements are kept as they are, never sent, and deleted one by one', async () => {
  const { stored, sent } = await start(['{"cut', null, JSON.stringify(patrol(1)), patrol(2)])
  await confirm(on(2, '删除'))
  await expect.poll(stored).toEqual(['{"cut', null, patrol(1)])
  await expect.element(card(2)).not.toBeInTheDocument()

  // The first card without a distance is the cut text, the last is null. Both give a record
  // without keys, which is refused before any request; their contents still differ, so the
  // deletion below takes only null.
  await confirm(on(0, '提交').first())
  await says('提交失败')
  await confirm(on(0, '删除').last())
  await expect.poll(stored).toEqual(['{"cut', patrol(1)])
  expect(await sent()).toEqual([])
})

test('a store that keeps nothing: a deletion says that it failed, and an accepted patrol is offered in no web view', async () => {
  const { store, stored } = await start([patrol(7), patrol(8)])
  const value = store[KEY]
  // Writes vanish without an error, so only reading back can show that nothing was kept.
  Object.defineProperty(store, KEY, { get: () => value, set() {}, configurable: true })
  await confirm(on(8, '删除'))
  await says('删除失败')
  await confirm(on(7, '提交'))
  await expect.element(card(7)).not.toBeInTheDocument()
  await expect.element(card(8)).toBeVisible()

  const other = await anotherWebView()
  expect(other.loadOfflinePatrols()).toMatchObject([patrol(8)])
  // Once the store takes writes again, merely counting clears out the sent patrol, because `read`
  // passes `keep` along.
  Object.defineProperty(store, KEY, { value, writable: true })
  expect(other.countOfflinePatrols()).toBe(1)
  expect(stored()).toEqual([patrol(8)])
})

test('a deletion that the store has lost is not told as done because the shell has added a patrol', async () => {
  const { store, stored } = await start([patrol(1)])
  let value = store[KEY]
  // Whatever is written, the store then holds both patrols. Its text has changed, so looking for a
  // change would not be enough: it has to be compared with what was written.
  Object.defineProperty(store, KEY, { get: () => value, set() { value = JSON.stringify([patrol(1), patrol(2)]) }, configurable: true })
  await confirm(on(1, '删除'))
  await says('删除失败')
  await expect.element(card(2)).toBeVisible()
  expect(stored()).toEqual([patrol(1), patrol(2)])
})

test('an accepted patrol is not offered again when the browser\'s own storage is full as well', async () => {
  const { store, stored } = await start([patrol(1), patrol(2), patrol(3)])
  const value = store[KEY]
  Object.defineProperty(store, KEY, { get: () => value, set() {}, configurable: true })
  await confirm(on(1, '提交'))
  await expect.element(card(1)).not.toBeInTheDocument()
  // Patched on the prototype, where both storages of the browser find the method. Patrol 2 can
  // then be noted neither there nor in the shell's store, unlike patrol 1 before it.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => { throw new DOMException('', 'QuotaExceededError') })
  onTestFinished(() => full.mockRestore())
  await confirm(on(2, '提交'))
  await expect.element(card(2)).not.toBeInTheDocument()
  expect(loadOfflinePatrols()).toMatchObject([patrol(3)])
  Object.defineProperty(store, KEY, { value, writable: true })
  expect(loadOfflinePatrols()).toMatchObject([patrol(3)])
  expect(stored()).toEqual([patrol(3)])
})

test('another web view neither sends, opens nor deletes what is on its way; its list follows the end', async () => {
  const { stored, sent } = await start([patrol(1), patrol(2)])
  const other = await anotherWebView()
  const release = slowLine()
  const [first] = other.loadOfflinePatrols()
  const sending = other.whileOnItsWay(first, () => other.submitOfflinePatrol(first))
  // Makes this page look again, so that it learns of the mark set by the other view.
  uncover()
  for (const name of ['提交', '删除']) await expect.element(on(1, name)).toBeDisabled()
  await card(1).getByText('开始时间').click()
  await expect.element(on(2, '提交')).toBeEnabled()
  await shownPage('PatrolNoSubmitPage')

  release()
  await sending
  await expect.element(card(1)).not.toBeInTheDocument()
  expect([stored(), await sent()]).toEqual([[patrol(2)], [patrol(1)]])
})

test('an accepted patrol leaves the store also when the shell has written its keys in another order', async () => {
  const { keep, stored } = await start([patrol(1), patrol(2)])
  const release = slowLine()
  await confirm(on(1, '提交'))
  const { own, ...rest } = patrol(1)
  // The keys now run own, mapAxis, duration, distance, and the entry is JSON text in another
  // place. Only the text with sorted keys still equals that of the entry sent.
  keep([patrol(2), JSON.stringify({ own, ...Object.fromEntries(Object.entries(rest).reverse()) })])
  release()
  await expect.poll(stored).toEqual([patrol(2)])
})

test('a text that is no JSON is an empty list, and is not written over', async () => {
  const { store, told } = await start([])
  store[KEY] = '[{"cut'
  await relaunch(LIST)
  await expect.element(page.getByText('暂无未上报巡查')).toBeVisible()
  // Writing the empty list back would destroy the text that couldn't be read.
  expect(told('WRITE_OBJECT')).toEqual([])
})

test('the detail submits a patrol without a track and ends on the list; a key that finds nothing offers nothing', async () => {
  const { stored } = await start([patrol(1), { id: 15, saveTime: 20, distance: 2000 }])
  // Missing parts join as nothing: id, saveTime and startTime leave three underscores before
  // position 0, and 15, 20, no startTime and position 1 give 15_20__1.
  expect(loadOfflinePatrols().map(({ offlineKey }) => offlineKey)).toEqual(['___0', '15_20__1'])
  const submit = button('提交')
  await card(2).getByText('开始时间').click()
  await expect.element(page.getByText('暂无轨迹数据')).toBeVisible()
  await confirm(submit, '确认提交该未提交巡查吗？')
  await expect.element(card(1)).toBeVisible()
  await expect.element(card(2)).not.toBeInTheDocument()
  expect(stored()).toEqual([patrol(1)])

  // Only one patrol is left, at position 0, so this key from before finds nothing.
  await openPage('/packages/dailyPatrol/page/PatrolNoSubmitInfoPage?offlineKey=15_20__1')
  await expect.element(page.getByText('00:00:00')).toBeVisible()
  await expect.element(submit).toBeDisabled()
  await goBack()
})

test('button, badge and list follow what the shell did while it covered the page', async () => {
  const { store, keep, told } = await start([], `${DAILY}?patrolMenu=%20ZYXC%20`)
  const tab = page.getByRole('tab', { name: '待上报' })
  await expect.element(page.getByRole('tab', { name: '巡查记录' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(page.getByRole('tab', { name: '完成情况' })).not.toBeInTheDocument()
  // Two quick clicks may open the shell's page only once, and the spaces around the menu's value
  // must reach it unchanged.
  await button('开始巡查').dblClick()
  expect(told('OPEN_APP_PAGE')).toEqual([{ path: '/patrol/patrol/PatrolMapActivity', data: { patrolMenu: ' ZYXC ' } }])

  store.patrol_status = '2'
  keep([patrol(1)])
  uncover()
  await expect.element(button('继续巡查')).toBeVisible()
  await expect.element(tab).toHaveTextContent(/^待上报1$/)

  await tab.click()
  await expect.element(card(1)).toBeVisible()
  store.patrol_status = '0'
  keep([patrol(2)])
  uncover()
  await expect.element(button('开始巡查')).toBeVisible()
  await confirm(on(2, '删除'))
  // Anchored at both ends, so that a badge showing 0 would fail.
  await expect.element(tab).toHaveTextContent(/^待上报$/)
})
