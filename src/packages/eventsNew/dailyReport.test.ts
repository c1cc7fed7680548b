/*
 * Drives the report form, the list of queued reports and the offline queue through a browser page,
 * with a played client and shell around them. A test signs in with openClient or inShell, which
 * also seeds the store, and then works the page by its visible labels. Answers other than the
 * usual one are set with answerNext or holdNext before the tap that sends. The checks compare what
 * the screen says, what the store holds and which requests went out. Module counters keep record
 * times and web view addresses distinct across the tests.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { stampPhoto } from '@/components/media/AssetsUtil'
import { locate } from '@/core/map/locate'
import { readAsBase64 } from '@/platform/files'
import { goBack, openPage, openPages, topPage } from '@/platform/pages'
import { doubleTap } from '@/platform/pages/secondTaps'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { answerChooser, pictureFile } from '@/testing/files'
import { box, button, chooseHandler, REPORT_FLOW, sentReports, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { isOnItsWay, queueReport, screenDrawn, type DailyReport, type OfflineEventRecord } from './offlineQueue'
import { emptyForm } from './reportForm'

// A fixed position makes the results predictable: these two numbers come back joined as the
// mapAxis '118.57696,24.82718' in the first test.
vi.mock('@/core/map/locate', () => ({ locate: vi.fn(async () => ({ longitude: 118.57696, latitude: 24.82718 })) }))
// With spy the real functions still run and their calls are recorded. addPhoto waits on that
// record, and the first test reads the stamped text from it.
vi.mock('@/components/media/AssetsUtil', { spy: true })

const TABS = '/packages/eventsNew/pages/EventTabs'
const ADD = '/packages/eventsNew/pages/EventAdd'
/**
 * Must stay equal to KEY in offlineQueue.ts, or the seeded records would lie where the queue does
 * not look.
 */
const QUEUE = 'event_offline_datas'
/**
 * An empty page to lie beneath the one under test, so that a form that closes itself has a page to
 * return to.
 */
const first = { path: '/test/first', title: '首页', load: async () => ({ default: { render: () => '' } }) }
const tab = (name: string) => page.getByRole('tab', { name })
const rows = () => page.getByRole('article').filter({ hasText: '未上报' })
const submit = () => button('提交事件').click()

/** Signs in inside the shell; `queue` is what its store holds. */
async function inShell(queue: unknown[] = []) {
  await openClient('county-3', first.path, [first])
  const shell = playShell()
  shell.store[QUEUE] = JSON.stringify(queue)
  // Reports sent before this point are counted here, and sent() cuts them off, so a test sees its
  // own requests alone.
  const before = (await sentReports()).length
  return {
    ...shell,
    // Parses the text anew at each call. Comparing values rather than text matters, because the
    // seed holds plain Chinese while the queue writes it as escapes.
    queued: () => JSON.parse(shell.store[QUEUE]) as OfflineEventRecord[],
    sent: async () => (await sentReports()).slice(before),
    /** Until the given function is called. */
    loseWrites() {
      const value = shell.store[QUEUE]
      // Writes vanish without an error, so only reading back reveals the loss. The property must
      // be configurable, or the returned function could not turn it into an ordinary one again.
      Object.defineProperty(shell.store, QUEUE, { get: () => value, set() {}, configurable: true })
      return () => void Object.defineProperty(shell.store, QUEUE, { value, writable: true })
    },
  }
}

/**
 * Module instances are cached by address. A number not used before gives a fresh instance with its
 * own variables; a repeated one would return the earlier instance.
 */
let views = 1
/** A web view shares the shell's store and the browser's own with this one, and none of its variables. */
const anotherWebView = (): Promise<typeof import('./offlineQueue')> => import(/* @vite-ignore */ `./offlineQueue.ts?view=${++views}`)

async function chooseTypes(...names: string[]) {
  await button('事件类型').click()
  await button('路面病害').click()
  for (const name of names) await page.getByRole('checkbox', { name }).click()
  // The label counts all chosen types, so this helper fits only where none was chosen before.
  await button(`确定（已选${names.length}项）`).click()
}

async function addPhoto(name = 'a.jpg') {
  answerChooser([await pictureFile(name)])
  // Clearing comes before the tap. Otherwise a stamping from an earlier photo would already
  // satisfy the wait below, and the test would go on before this photo is ready.
  const stamping = vi.mocked(stampPhoto).mockClear()
  await button('添加图片').click()
  await expect.poll(() => stamping, { timeout: 20_000 }).toHaveResolvedTimes(1)
}

async function fill() {
  // The kilometre fills in by itself once the position is known. Waiting for it keeps the
  // following steps from racing that lookup.
  await expect.element(box('事发桩号公里')).toHaveValue('9')
  await addPhoto()
  await chooseTypes('坑槽')
  await chooseHandler()
}

let second = 0
function record(request: Partial<DailyReport> = {}): OfflineEventRecord {
  // The time is the key of a queued report, so each call takes the next second: 08:30:00, 08:30:01
  // and so on. There is room for sixty records in a run. A createTimeStr in the argument overrides
  // it.
  const createTimeStr = `2025-03-01 08:30:${String(second++).padStart(2, '0')}`
  return {
    request: {
      flowType: 3, positionStr: '旧址', mapAxis: '118.5,24.8', rdPathCode: 'X1', rdPathName: '旧线', stateTypeInt: 1, subCode: 'X1-1', subName: '甲-乙',
      eventTypes: [{ eventTypeId: 7, eventTypeName: '坑槽' }], voicePathFileList: [], videoPathFileList: [],
      imagePathFileList: [{ fileName: 'old.jpg', base64Code: btoa('photo') }], townName: '旧镇', describeStr: '旧描述', toUserId: 100,
      eventSign: 1, cleanTime: null, faultFile: 'K5+050', createTimeStr, ...request,
    },
    cache: {
      ...emptyForm(), address: '旧址', location_lon: 118.5, location_lat: 24.8, townName: '旧镇', pile_k: '5', pile_m: '050', urgent: 1, describe: '旧描述',
      eventTypeItems: [{ id: 7, code: '7', name: '坑槽', parentName: '路面病害' }], eventTypeName: '坑槽【路面病害】',
      userList: [{ treeId: 100, userAuthType: 1 }], eventHanldePeople: '丁静雨',
    },
  }
}

async function openQueue() {
  await openPage(TABS)
  await tab('未上报').click()
}

test('a report is checked in order, sent once, and told to its opener', async () => {
  await openClient('county-3', TABS, [first])
  await expect.element(button('上报事件')).toBeVisible()
  await expect.element(tab('已办')).toHaveTextContent(/\d/)
  // Read only after the label shows a digit, since the number is the base for the count expected
  // after the send.
  const done = Number(/\d+/.exec(tab('已办').element().textContent)![0])
  const addSuccess = vi.fn()
  await openPage(ADD, { addSuccess })
  await expect.element(box('事发桩号公里')).toHaveValue('9')
  await submit()
  await says('请选择事件类型')
  await chooseTypes('裂缝', '坑槽')
  await expect.element(button('事件类型')).toHaveTextContent('裂缝【路面病害】，坑槽【...')
  await box('事发桩号公里').clear()
  await box('事发桩号米').clear()
  await submit()
  await says('请输入桩号')
  await box('事发桩号米').fill('050')
  await submit()
  await says('请选择事件处理人')
  await chooseHandler()
  await submit()
  await says('请选择图片')
  await addPhoto()
  await page.getByRole('radio', { name: '是' }).click()
  await box('现场描述').fill('路面坑槽')
  // The DOM element is clicked twice with no wait between, as a fast double tap would do. A
  // locator's click would wait for the button to be usable again.
  const send = button('提交事件').element() as HTMLElement
  send.click()
  send.click()

  await expect.element(tab(`已办(${done + 1})`)).toBeVisible()
  // The kilometre was cleared and the metres are 050, so the stamp reads K+050, while the request
  // below carries K0+050.
  expect(vi.mocked(stampPhoto).mock.lastCall![1].slice(1, 3)).toEqual(['拍摄桩号: K+050', '经 纬 度 : 118.57696,24.82718'])
  expect(addSuccess.mock.calls).toEqual([[{ id: expect.any(Number) }]])
  // toEqual ignores the order of object keys. Turning each report into its entries makes the order
  // count too, and the single element proves that the second click sent nothing.
  expect((await sentReports()).map(Object.entries)).toEqual([Object.entries({
    flowType: 3, positionStr: '澜江省临澜市云溪县云溪镇', mapAxis: '118.57696,24.82718', rdPathCode: 'X205', rdPathName: '南渡至云溪公路',
    stateTypeInt: 1, subCode: 'X205990123002', subName: '上厝-云溪',
    eventTypes: ['裂缝', '坑槽'].map(eventTypeName => ({ eventTypeId: expect.any(Number), eventTypeName })),
    voicePathFileList: [], videoPathFileList: [], imagePathFileList: [{ fileName: 'a.jpg', base64Code: expect.stringMatching(/^\/9j\//) }],
    townName: '云溪镇', describeStr: '路面坑槽', toUserId: 100, eventSign: 1, cleanTime: null, faultFile: 'K0+050',
    createTimeStr: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
  })])
})

test('without a position a place must be picked; who may not report gets no button', async () => {
  // Only the next call fails; later ones give the fixed position again. It has to be set before
  // the pages open.
  vi.mocked(locate).mockRejectedValueOnce({})
  await openClient('county-7', TABS)
  await expect.element(tab('待办')).toHaveTextContent(/\d/)
  await expect.element(button('上报事件')).not.toBeInTheDocument()
  await openPage(ADD)
  await submit()
  // No event type is chosen either, so this message also shows that the place is checked before
  // the types.
  await says('请选择当前位置')
})

test('types chosen before are shown again, can be taken back, and at least one is needed', async () => {
  await openClient('county-3', ADD)
  await chooseTypes('坑槽', '沉陷')
  await button('事件类型').click()
  await expect.element(button('路面病害')).toHaveTextContent('已选2项')
  await button('移除坑槽').click()
  await button('路面病害').click()
  await expect.element(page.getByRole('checkbox', { checked: true })).toHaveAccessibleName('沉陷')
  await button('清空').click()
  await button('确定（已选0项）').click()
  await says('请选择事件类型')
  await goBack()
  // Going back without a confirmed choice drops the removal and the clearing, so both types stand
  // in the form as before.
  await expect.element(button('事件类型')).toHaveTextContent('坑槽【路面病害】，沉陷【...')
  expect((await calls('road-event/stream/eventType/getStreamEventTypeList')).at(-1))
    .toMatchObject({ query: { eventTypeCode: '108836', stateTypeInt: '1' }, body: { stateType: 1, eventTypeCode: 108836 } })
})

test.each([
  [{ drop: true }, '网络异常'],
  [{ body: { code: 500 } }, '上报失败'],
])('a failed report is queued behind the others, as it was sent: %j', async (failure, text) => {
  // A record that is already waiting shows that the new one is added after it and leaves it
  // untouched.
  const older = record()
  const shell = await inShell([older])
  await openPage(TABS)
  await button('上报事件').click()
  await fill()
  answerChooser([new File(['film'], 'v.mp4', { type: 'video/mp4' })])
  await button('添加视频').click()
  await expect.element(button('视频1')).toBeInTheDocument()
  await answerNext({ path: REPORT_FLOW, ...failure })
  await submit()
  await says(text)
  await shownPage('EventTabs')

  const [kept, { request, cache }] = shell.queued()
  expect(kept).toEqual(older)
  // The queued request equals the one that went out, its createTimeStr included, so a later send
  // repeats the same report.
  expect([request]).toEqual(await shell.sent())
  expect(request.videoPathFileList).toEqual([{ fileName: 'v.mp4', base64Code: btoa('film') }])
  // Comparing the key lists catches a field that is missing, added or moved, which toMatchObject
  // below would let pass.
  expect(Object.keys(cache)).toEqual(Object.keys(emptyForm()))
  expect(cache).toMatchObject({
    pile: 'K9+936', pile_k: '9', pile_m: '936', roadSection: { code: request.subCode }, groupId: 1, images: ['a.jpg'], videoFiles: [{ name: 'v.mp4' }],
    imageFiles: [{ file: { name: 'a.jpg' }, base64: `data:image/jpeg;base64,${request.imagePathFileList[0].base64Code}` }],
  })
  await tab('未上报').click()
  await expect.element(rows()).toHaveLength(2)
})

test.each(['in a browser', 'with a full store'])('a report that can not be queued stays filled in: %s', async (where) => {
  // Both cases make queueReport return false: one has no shell to write to, the other a store that
  // drops what is written.
  if (where === 'in a browser') await openClient('county-3', first.path, [first])
  else (await inShell()).loseWrites()
  await openPage(ADD)
  await fill()
  await answerNext({ path: REPORT_FLOW, body: { code: 500, desc: '服务繁忙' } })
  await submit()
  await says('服务繁忙')
  // Only a form that stays is unlocked again.
  await submit()
  await says('上报成功')
  await shownPage('first')
})

test('a send that fails after the user has gone back is queued and listed', async () => {
  const shell = await inShell()
  await openPage(TABS)
  await button('上报事件').click()
  await fill()
  // The delay keeps the request open long enough for the step back, so the failure arrives when
  // the form is gone.
  await answerNext({ path: REPORT_FLOW, delay: 1500, drop: true })
  await submit()
  await goBack()
  await expect.element(tab('未上报')).toBeVisible()
  expect(shell.queued().map(({ request }) => request)).toEqual(await shell.sent())
  expect(openPages().at(-1)!.route).toContain('EventTabs')

  // Where it can't be queued the user must know.
  shell.loseWrites()
  await button('上报事件').click()
  await fill()
  await answerNext({ path: REPORT_FLOW, delay: 1500, body: { code: 500, desc: '服务繁忙' } })
  await submit()
  await goBack()
  // An open form shows the server's own 服务繁忙, as in the test above. After the user has left, the
  // message tells of the lost content instead.
  await says('上报失败，内容未能保存')
})

// With patrol '1' a successful send appends its id, so '12' becomes '12,' and a number. A dropped
// send has no id to add and is queued; with patrol '0' the list stays '12'.
test.each([
  { patrol: '1', drop: false, ids: /^12,\d+$/, queued: 0 },
  { patrol: '1', drop: true, ids: /^12$/, queued: 1 },
  { patrol: '0', drop: false, ids: /^12$/, queued: 0 },
])('as the only page it closes its web view and stays locked: %j', async ({ patrol, drop, ids, queued }) => {
  const shell = await inShell()
  Object.assign(shell.store, { patrol_status: patrol, patrol_event_ids_key: '12' })
  await openClient('', ADD)
  await fill()
  if (drop) await answerNext({ path: REPORT_FLOW, drop })
  await submit()
  await expect.poll(() => shell.told('CLOSE_WEBVIEW')).toHaveLength(1)
  expect(shell.store.patrol_event_ids_key).toMatch(ids)
  expect(shell.queued()).toHaveLength(queued)
  // The page is about to close, so the button stays locked after success and failure alike; a
  // further tap could send the report twice.
  await expect.element(button('提交事件')).toBeDisabled()
})

// Staying and being refused queues the report as usual. Leaving queues it at once: a refusal then
// changes nothing, while a success takes it out again, which gives 0.
test.each([
  { left: false, refused: true, queued: 1 },
  { left: true, refused: true, queued: 1 },
  { left: true, refused: false, queued: 0 },
])('the back key asks before it closes the web view in the middle of a send, and then keeps the report: %j', async ({ left, refused, queued }) => {
  const shell = await inShell()
  await openClient('', ADD)
  await fill()
  if (refused) await answerNext({ path: REPORT_FLOW, body: { code: 500 } })
  const sending = holdNext(REPORT_FLOW)
  await submit()
  // Resolves when the request has arrived, so the back key surely falls in the middle of the send.
  await sending.asked
  history.back()
  const question = page.getByText('正在提交，离开可能丢失本次填写的内容，是否离开？')
  await expect.element(question).toBeVisible()
  // While the question stands open nothing has been stored and the shell has not been told to go
  // back.
  expect([shell.queued(), shell.told('WEB_BACKWARD')]).toEqual([[], []])
  if (left) {
    await button('确定').click()
    await expect.poll(() => shell.told('WEB_BACKWARD')).toHaveLength(1)
    // The send is still held here, so the record was stored by the confirmation and not by the
    // server's answer.
    expect(shell.queued().map(({ request }) => request)).toEqual(await shell.sent())
    // A web view that needs several steps back to close doesn't ask at each.
    expect(topPage()!.staysToSend()).toBe(false)
  }

  await sending.release()
  await says(refused ? '上报失败' : '上报成功')
  await expect.element(question).not.toBeInTheDocument()
  expect(shell.queued()).toHaveLength(queued)
  // One message in all: a second would close the web view below.
  await new Promise(done => setTimeout(done, 1200))
  // Leaving ends in one WEB_BACKWARD, staying in one CLOSE_WEBVIEW. The answer to a send that was
  // left must not add the second kind.
  expect([shell.told('CLOSE_WEBVIEW').length, shell.told('WEB_BACKWARD').length]).toEqual(left ? [0, 1] : [1, 0])
})

test('the back key asks the same on the last page, when the form of the open send was left before', async () => {
  const shell = await inShell()
  await openClient('', '/packages/eventsNew/pages/EventTabs')
  await button('上报事件').click()
  await fill()
  const sending = holdNext(REPORT_FLOW)
  await submit()
  await sending.asked
  await goBack()
  // The step before led from the form to the tabs. This one would leave the web view, so it is the
  // one that asks.
  history.back()
  await expect.element(page.getByText('正在提交，离开可能丢失本次填写的内容，是否离开？')).toBeVisible()
  expect([shell.queued(), shell.told('WEB_BACKWARD')]).toEqual([[], []])
  await button('确定').click()
  await expect.poll(() => shell.told('WEB_BACKWARD')).toHaveLength(1)
  expect(shell.queued().map(({ request }) => request)).toEqual(await shell.sent())
  await sending.release()
  // The send succeeds after the release, and the copy stored on leaving must go, or the report
  // would be offered again.
  await expect.poll(() => shell.queued()).toEqual([])
})

test('a refilled report keeps its place and media; its record goes only when the server has it', async () => {
  // The names are deliberately out of alphabetical order, so any sorting on the way through the
  // form would show in the final comparison.
  const photos = await Promise.all(['b.jpg', 'a.jpg'].map(async fileName => ({ fileName, base64Code: await readAsBase64(await pictureFile()) })))
  const waiting = record({ imagePathFileList: photos, videoPathFileList: [{ fileName: 'v.mov', base64Code: btoa('film') }] })
  const other = record({ subName: '丙-丁' })
  const shell = await inShell([waiting, other])
  await openQueue()
  await rows().getByText('甲-乙').click()
  await expect.element(box('事发桩号米')).toHaveValue('050')
  await box('现场描述').fill('已更正')
  await addPhoto('c.jpg')
  await expect.element(button('图片3')).toBeInTheDocument()
  await answerNext({ path: REPORT_FLOW, drop: true })
  await submit()
  await says('网络异常')
  // A failed send of a refilled report leaves the old record as it was: the edits do not replace
  // it, and no second copy appears.
  expect(shell.queued()).toEqual([waiting, other])

  await answerNext({ path: REPORT_FLOW, delay: 3000 })
  await submit()
  await goBack()
  await expect.element(rows().first()).toHaveAttribute('aria-busy', 'true')
  await expect.element(rows()).toHaveLength(1)
  expect(shell.queued()).toEqual([other])
  // The time is made anew for the send, while the place and the old photos come from the record,
  // with the new photo after them.
  expect((await shell.sent()).at(-1)).toEqual({
    ...waiting.request, describeStr: '已更正', createTimeStr: expect.not.stringContaining('2025-03-01'),
    imagePathFileList: [...photos, { fileName: 'c.jpg', base64Code: expect.any(String) }],
  })
})

test('a refilled report on a bridge stays one, and takes another bridge from the chooser', async () => {
  const waiting = record({ stateTypeInt: 3 })
  await inShell([waiting])
  const report = await openPage(ADD)
  // Hands the record to the form by its event, without going through the list.
  report.emit('offlineItem', waiting)
  await expect.element(button('所在桥梁')).toHaveTextContent('甲-乙')
  await button('所在桥梁').click()
  await page.getByRole('radio', { name: 'G371990123L0001' }).click()
  await button('确定').click()
  await expect.element(button('所在桥梁')).toHaveTextContent('北桥大桥')
  // The record's pile 5 gives way when the data of the chosen bridge arrives. Submitting before
  // that could send the old place.
  await expect.element(box('事发桩号公里')).not.toHaveValue('5')
  await submit()
  await shownPage('first')
  // The town pattern refuses any name with 旧, so the record's 旧镇 would fail; the town must come
  // with the new bridge.
  expect((await sentReports()).at(-1)).toMatchObject({ stateTypeInt: 3, subCode: 'G371990123L0001', subName: '北桥大桥', rdPathCode: 'G371', townName: expect.stringMatching(/^[^旧]+[乡镇]$/) })
})

test('a report on a slope takes its slope, with route and town, from the slope chooser', async () => {
  const waiting = record({ stateTypeInt: 2 })
  await inShell([waiting])
  const report = await openPage(ADD)
  report.emit('offlineItem', waiting)
  await button('所在边坡').click()
  await page.getByRole('radio', { name: 'BP0002' }).click()
  await button('确定').click()
  await expect.element(button('所在边坡')).toHaveTextContent('望岭边坡')
  // As with the bridge, waits until the slope's data has replaced the record's pile 5 before
  // submitting.
  await expect.element(box('事发桩号公里')).not.toHaveValue('5')
  await submit()
  await shownPage('first')
  expect((await sentReports()).at(-1)).toMatchObject({ stateTypeInt: 2, subCode: 'BP0002', subName: '望岭边坡', rdPathCode: 'G371', townName: '望岭乡' })
})

test('the list sends a record unchanged and once; a refused one stays; the tab goes with the last', async () => {
  const [a, b] = [record(), record()]
  const shell = await inShell([a, b])
  await openQueue()
  await answerNext({ path: REPORT_FLOW, body: { code: 500, desc: '处理人已停用' } })
  await button('提交').first().click()
  await says('处理人已停用')
  expect(shell.queued()).toEqual([a, b])

  await answerNext({ path: REPORT_FLOW, delay: 1500 })
  const row = rows().first().element() as HTMLElement
  const [send, remove] = row.querySelectorAll('button')
  // All four clicks land on the same row before anything is awaited: the first starts the send,
  // and the second send, the delete and the opening must have no effect.
  for (const tapped of [send, send, remove, row]) tapped.click()
  expect(shell.queued()).toEqual([a, b])
  await expect.poll(shell.sent).toHaveLength(2)
  // Another web view queues a report meanwhile.
  const c = record()
  // Written straight into the store, behind the list's back. A removal based on remembered
  // contents would lose c; reading anew leaves [b, c].
  shell.store[QUEUE] = JSON.stringify([...shell.queued(), c])
  await expect.poll(shell.queued).toEqual([b, c])
  // Still the first page and the tabs, so the click on the busy row opened no form.
  expect(openPages()).toHaveLength(2)

  // And sends one.
  shell.store[QUEUE] = JSON.stringify([c])
  // The list still shows b, which has left the store. The tap finds no record, sends nothing and
  // makes the list catch up with c alone.
  await button('提交').first().click()
  await expect.element(rows()).toHaveLength(1)
  await button('删除').click()
  await expect.element(tab('未上报')).not.toBeInTheDocument()
  expect(shell.queued()).toEqual([])
  expect(await shell.sent()).toEqual([a.request, a.request])
})

// The first text has a bracket inside a string and a line break at its end, so the new record must
// go in before the last bracket. The empty list must not yield a leading comma. The cut-off text
// and the object count as an empty queue.
test.each([
  ['[{"request":{"subName":"甲]"}}]\n', [{ request: { subName: '甲]' } }]],
  ['[ ]', []],
  ['[{"request":{"videoPathFileList":[]', []],
  ['{"list":[1]}', []],
])('a report is added to whatever the store holds, and reads back sign by sign: %j', async (text, older) => {
  const shell = await inShell()
  shell.store[QUEUE] = text
  const added = record({ describeStr: '塌方 3×4 m 🚧 "急" \\u4e00\n' })
  expect(queueReport(added)).toBe(true)
  expect(shell.queued()).toEqual([...older, added])
})

test('a sent record that the store does not let go is offered in no web view, and goes as soon as the store keeps what is written', async () => {
  const [a, b] = [record(), record({ subName: '丙-丁' })]
  const shell = await inShell([a, b])
  const keepWrites = shell.loseWrites()
  await openQueue()
  await button('提交').first().click()
  await expect.element(rows()).toHaveLength(1)
  await button('删除').click()
  // A failed deletion is told and its row stays, unlike the sent record, which leaves the list
  // although the store still has it.
  await says('删除失败')
  await expect.element(rows()).toHaveTextContent('丙-丁')

  expect(shell.queued()).toEqual([a, b])
  const other = await anotherWebView()
  // The other instance shares no variables with this one, so it can know of the finished send only
  // through storage that both can reach.
  expect(other.findQueued(a.request.createTimeStr)).toBeUndefined()
  keepWrites()
  // Looking up b is enough: each read leaves out what was sent and tries to write the rest back,
  // which now succeeds and removes a.
  expect(other.findQueued(b.request.createTimeStr)).toEqual(b)
  expect(shell.queued()).toEqual([b])
})

test('what one web view sends can be neither sent, opened nor deleted in another, until its send has ended', async () => {
  const [a, b] = [record(), record()]
  const shell = await inShell([a, b])
  const other = await anotherWebView()
  let release!: () => void
  // The promise stays open until release is called, so the other view appears to be sending a for
  // as long as the test needs.
  const sending = other.whileOnItsWay(a.request.createTimeStr, () => new Promise<void>(done => release = done))
  await openQueue()
  await expect.element(rows().first()).toHaveAttribute('aria-busy', 'true')
  await expect.element(rows().last()).toHaveAttribute('aria-busy', 'false')
  const row = rows().first().element() as HTMLElement
  for (const tapped of [...row.querySelectorAll('button'), row]) tapped.click()
  // One that was opened before is not sent either.
  const report = await openPage(ADD)
  // Fills a form from a although it is on its way, as if it had been opened before that send
  // began.
  report.emit('offlineItem', a)
  await submit()
  await says('该事件正在上报')
  expect([shell.queued(), await shell.sent()]).toEqual([[a, b], []])

  // The arrival is noted before the send ends, so at no moment does the record look free to be
  // sent again.
  other.removeSent(a.request.createTimeStr)
  release()
  await sending
  // The page that was filled from it says so and leaves.
  await expect.poll(() => isOnItsWay(a.request.createTimeStr)).toBe(false)
  await submit()
  await says('该事件已上报或已删除')
  await shownPage('EventTabs')
  await expect.element(rows()).toHaveLength(1)
  expect([shell.queued(), await shell.sent()]).toEqual([[b], []])
})

test('a double tap deletes one report, not also the one that takes its place', async () => {
  const [a, b] = [record(), record()]
  const shell = await inShell([a, b])
  await openQueue()
  await expect.element(rows()).toHaveLength(2)
  // Widens the span in which a second tap counts as part of the first, so the wait for the shorter
  // list does not outlast it. It is set back even if the test fails.
  doubleTap.soon = 60_000
  onTestFinished(() => { doubleTap.soon = 0 })
  await button('删除').first().click()
  await expect.element(rows()).toHaveLength(1)
  // The button of b has moved up to where the deleted one was; this tap must be ignored.
  await button('删除').first().click()
  expect(shell.queued()).toEqual([b])
})

test('of reports from the same second one is deleted, and one is sent', async () => {
  // All three start at 08:59:59. The first keeps it, the second moves to 09:00:00 and the third,
  // finding both taken, to 09:00:01, so deleting or sending by time touches one record.
  const [a, b, c] = ['甲-乙', '丙-丁', '戊-己'].map(subName => record({ subName, createTimeStr: '2025-03-01 08:59:59' }))
  const shell = await inShell([a, b])
  expect(queueReport(c)).toBe(true)
  const names = () => shell.queued().map(({ request }) => request.subName)
  await openQueue()
  await expect.element(rows()).toHaveLength(3)
  await button('删除').nth(1).click()
  await expect.poll(names).toEqual(['甲-乙', '戊-己'])
  await button('提交').first().click()
  await expect.poll(names).toEqual(['戊-己'])
  await expect.element(rows()).toHaveTextContent(/戊-己.*2025-03-01 09:00:01/)
})

test('a tap that has waited while the queue was written deletes nothing more', async () => {
  const [a, b] = [record(), record({ subName: '丙-丁' })]
  const shell = await inShell([a, b])
  await openQueue()
  await expect.element(rows()).toHaveLength(2)
  let text = shell.store[QUEUE]
  Object.defineProperty(shell.store, QUEUE, {
    get: () => text,
    set(written) {
      text = written
      // The timer runs after the current work, like a tap that had to wait while the page was held
      // up. The button may be gone by then, hence the optional call.
      setTimeout(() => (button('删除').last().query() as HTMLElement | null)?.click())
    },
  })
  await button('删除').first().click()
  await expect.element(rows()).toHaveLength(1)
  // Two drawn frames give the late tap time to do its work, so a wrong deletion would have reached
  // the store before the check.
  await screenDrawn()
  await screenDrawn()
  expect(shell.queued()).toEqual([b])
})

test('the list pages route reports and finds them in any case of letters', async () => {
  const many = Array.from({ length: 11 }, () => record({ rdPathCode: 'Y2' }))
  // Of these fifteen entries two have no request and one is of state type 2, which is not listed.
  // That leaves twelve: eleven on Y2 and the last on X1.
  await inShell([null, { request: null }, record({ stateTypeInt: 2 }), ...many, record({ subName: '末段', townName: '' })])
  await openQueue()
  await expect.element(rows()).toHaveLength(10)
  // Bringing the tenth row into view makes the list add the remaining two.
  rows().last().element().scrollIntoView()
  await expect.element(rows()).toHaveLength(12)
  await page.getByPlaceholder('搜索名称或路线名称/编码').last().fill('x1')
  await expect.element(rows()).toHaveLength(1)
  // The record's townName is empty, and the row shows 云溪县 in its place.
  await expect.element(rows()).toHaveTextContent(/【路线】末段.*紧急.*行政区划.*云溪县/)
})
