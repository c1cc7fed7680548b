/*
 * Drives a form's save button in a browser and checks what is sent, what the user is told, which
 * pages remain and who hears "reload". `open` stacks the form on a list and a detail and returns a
 * spy on the form's channel, while `count` tallies the same event on the page bus. The mock `send`
 * plays the server, and each test decides when and how it answers. The variables `form`, `actions`
 * and `reloads` are shared, so `form` must be set before the form page is opened.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { h, reactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { useApplication } from '@/core/session'
import { pageBus } from '@/platform/bus'
import { openPages, relaunch, usePage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { said, says } from '@/testing/messages'
import NxAddView from './NxAddView.vue'
import type { AddModel, FormParams } from './types'

let form: AddModel
let actions: (FormParams | null)[]
const Form = {
  setup() {
    // The opener belongs to the opened page, so the channel can be filled in only here, during
    // setup.
    form.eventChannel = usePage().opener
    return () => h(NxAddView, { modelValue: form, onSubmitAction: (params: FormParams | null) => actions.push(params) })
  },
}
const page = (path: string, component: object) => ({ path, title: path, load: async () => ({ default: component }) }) as never
const routes = [page('/t/List', { render: () => '列表' }), page('/t/Detail', { render: () => '详情' }), page('/t/Form', Form)]

const answer = (code: unknown, more: object = {}) => ({ code, data: null, ...more }) as ApiResponse
const send = vi.fn<(params: FormParams) => Promise<ApiResponse>>()
const shown = () => openPages().map(({ route }) => route.slice(2))
let reloads: number
const count = () => { reloads++ }

/** Opens the form over a list and a detail, and gives the channel to it. */
async function open(given: Partial<AddModel> = {}) {
  // `given` is spread last, so a test can replace the field list or `submitFun` as well as add to
  // them.
  form = reactive<AddModel>({ adds: [{ type: 1, label: '名称', rkey: 'name', require: true, value: '石塘桥' }], submitFun: send, ...given })
  actions = []
  await openClient('county-1', '/t/List', routes)
  const { openPage } = await import('@/platform/pages')
  await openPage('/t/Detail')
  const channel = await openPage('/t/Form')
  // Returns the page on top at the moment "reload" arrives, which lets a test prove that the way
  // back came first.
  const told = vi.fn(() => shown().at(-1))
  channel.on('reload', told)
  return told
}
const save = () => screen.getByRole('button', { name: form.submitTitle ?? '保存' })

beforeEach(() => {
  send.mockReset().mockResolvedValue(answer(200))
  reloads = 0
  // The bus outlives a test. Without taking `count` off first, a reload could be counted more than
  // once.
  pageBus.off('reload', count)
  pageBus.on('reload', count)
})

test('a save is sent once, tells its success, goes back, and only then has the lists reload', async () => {
  let done = (_: ApiResponse) => {}
  // The request stays open until the test calls `done`, which leaves time for a second tap while
  // the save is under way.
  send.mockImplementation(() => new Promise(settle => done = settle))
  const told = await open()
  await save().click()
  await expect.poll(() => send.mock.calls).toEqual([[{ name: '石塘桥' }]])
  // A bare event goes out at once, whereas the locator's click would wait for the button to be
  // enabled.
  save().element().dispatchEvent(new MouseEvent('click'))
  done(answer(200))
  await says('保存成功')
  save().element().dispatchEvent(new MouseEvent('click'))
  // The success text is already showing, but the form is still on top and no list has been told to
  // reload.
  expect([reloads, shown()]).toEqual([0, ['List', 'Detail', 'Form']])
  await expect.poll(shown).toEqual(['List', 'Detail'])
  await expect.poll(() => told.mock.results.map(result => result.value)).toEqual(['Detail'])
  expect([reloads, send.mock.calls.length, actions]).toEqual([1, 1, [{ name: '石塘桥' }]])
})

test('an edited record keeps its other fields and goes back to the list', async () => {
  await open({ item: { id: 7, name: '旧名', code: 'X1' }, submitTitle: '确认下达' })
  await save().click()
  await says('确认下达成功')
  // The field's value lies over the record: `name` changes, while `id` and `code` go along as they
  // were.
  expect(send.mock.lastCall).toEqual([{ id: 7, name: '石塘桥', code: 'X1' }])
  await expect.poll(shown).toEqual(['List'])
})

test('a refusal or a failure leaves the form open to be sent again', async () => {
  await open()
  // `msg` is the text that is told and `desc` is not read. The code "200" as a string counts as a
  // refusal, and a rejected request gets a wording of its own.
  const cases: [given: ApiResponse | Error, text: string][] = [
    [answer(500, { msg: '名称重复', desc: '不读' }), '名称重复'],
    [answer(500, { desc: '不读' }), '保存失败'],
    [answer('200'), '保存失败'],
    [new Error('no network'), '保存异常'],
  ]
  for (const [given, text] of cases) {
    if (given instanceof Error) send.mockRejectedValueOnce(given)
    else send.mockResolvedValueOnce(given)
    await save().click()
    await says(text)
    // The next round needs an unlocked button, and this is also the proof that the form can be
    // sent again.
    await expect.element(save()).toBeEnabled()
  }
  expect(send).toHaveBeenCalledTimes(4)

  await userEvent.clear(screen.getByRole('textbox', { name: '名称' }))
  await save().click()
  await says('请输入名称')
  // Fills the required field again, so that the save gets past the check and reaches
  // `handleParamsFun`.
  form.adds[0].value = '桥'
  form.handleParamsFun = () => { throw new Error('no such road') }
  await save().click()
  await says('保存异常')
  form.handleParamsFun = () => null
  await save().click()
  // With the handler gone, `isSimilar` alone is what keeps the next save from being sent.
  form.handleParamsFun = undefined
  form.isSimilar = true
  await save().click()
  await expect.element(save()).toBeEnabled()
  // Eight taps made eight actions but only the first four were sent. The fourth from the end
  // belongs to the missing name, and it is null.
  expect([send.mock.calls.length, actions.length, actions.at(-4)]).toEqual([4, 8, null])
})

test("a page's own handling keeps the form locked while its way back is under way", async () => {
  let page!: ReturnType<typeof usePage>
  const told = await open({
    submitFun: async (params) => {
      // Takes the loading state away before the request, so the lock checked below can't depend on
      // it.
      page.hideLoading()
      return send(params)
    },
    // Nothing is returned from here: it is the call of `backLater` that keeps the form locked, not
    // a promise handed back.
    requestB: () => { void page.backLater(300) },
  })
  page = (await import('@/platform/pages')).topPage()!
  await save().click()
  await expect.poll(() => send.mock.calls.length).toBe(1)
  await expect.element(save()).toBeDisabled()
  await expect.poll(shown).toEqual(['List', 'Detail'])
  // `requestB` replaces the usual handling, so neither the bus nor the channel hears of a reload.
  expect([reloads, told.mock.calls.length]).toEqual([0, 0])
})

test.each<[string, Partial<AddModel>, string[], string | undefined]>([
  ['an edit is given up, and the lists reload as after a success', { item: { id: 1 } }, ['List'], undefined],
  ['a new record goes on, and its failure says that it is lost', {}, ['List', 'Detail'], '名称重复，内容未能保存'],
])('who leaves during a save is asked; %s', async (_, given, left, told) => {
  let done = (_: ApiResponse) => {}
  send.mockImplementation(() => new Promise(settle => done = settle))
  const reload = await open(given)
  await save().click()
  await expect.poll(() => send.mock.calls.length).toBe(1)
  // Leaves while the answer is still outstanding, which brings up the question that `reply` then
  // answers.
  history.back()
  await reply('正在提交')
  await expect.poll(shown).toEqual(left)
  const reloaded = given.item ? 1 : 0
  expect([reloads, reload.mock.calls.length]).toEqual([reloaded, reloaded])
  done(answer(500, { msg: '名称重复' }))
  // For the edit no message may appear, and an absence can't be polled for, so a late one gets 50
  // ms to show itself.
  await new Promise(settled => setTimeout(settled, 50))
  expect([said(), shown()]).toEqual([told, left])
})

test('a form without fields sends nothing', async () => {
  await open({ adds: [] })
  await save().click()
  await expect.element(save()).toBeEnabled()
  expect(send).not.toHaveBeenCalled()
})

test('in the shell the only page closes its web view', async () => {
  // Sets `form` directly in place of `open`, because the form has to be the only page, with
  // nothing to go back to.
  form = reactive<AddModel>({ adds: [{ type: 1, label: '名称' }], submitFun: send })
  const sent: string[] = []
  const shell = await import('@/core/shell/bridge')
  // Notes the type of each message to the shell and closes nothing, so the page stays there to be
  // looked at.
  vi.spyOn(shell.getNativeBridge(), 'callFuncSync').mockImplementation((text: string) => (sent.push(JSON.parse(text).type), '') as never)
  await openClient('county-1', '/t/Form', routes)
  useApplication().mode = 'androidh5'
  await save().click()
  await expect.poll(() => sent).toContain('CLOSE_WEBVIEW')
  expect(reloads).toBe(0)
  // The form stays locked after asking to be closed, so the same record can't be saved twice.
  await expect.element(save()).toBeDisabled()
  await relaunch('/t/Form')
  // Empties the array that the mock keeps writing to. What is found below then comes from the
  // cancel button and not from the save.
  sent.length = 0
  await screen.getByRole('button', { name: '取消' }).click()
  expect(sent).toContain('CLOSE_WEBVIEW')
  useApplication().mode = 'manual'
})
