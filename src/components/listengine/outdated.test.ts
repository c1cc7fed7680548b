/*
 * Plays a list, a detail and a form over one record that `stored` keeps in place of a server. The
 * form sends the record whole, so one opened from an old copy would write back a value that an
 * earlier save had changed; the tests find this by changing the phone first and the name after it.
 * `open` goes through all three pages to the form, and `hold` delays a single answer so that pages
 * can be left or used in between.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, reactive } from 'vue'
import NxDetailView from '@/components/detail/NxDetailView.vue'
import type { DetailModel } from '@/components/detail/types'
import NxAddView from '@/components/form/NxAddView.vue'
import type { AddModel } from '@/components/form/types'
import { openPages, usePage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { reply } from '@/testing/dialogs'
import { pull } from '@/testing/pull'
import { button, root, said, says, top } from '@/testing/screen'
import NxList from './NxList.vue'
import type { ListModel } from './types'

/** A register whose updates send the record whole, as most do: a form that starts from an old record undoes the last save. */
interface Office { id: number; name: string; phone: string }
let stored: Office
const accepted = () => ({ code: 200, data: null as unknown, msg: '提交成功' })
const pageFun = vi.fn<() => Promise<any>>()
const get = vi.fn<() => Promise<any>>()
const save = vi.fn<(office: any) => Promise<any>>()
/**
 * Read when a detail or form is set up, so `open` sets it before any page opens.
 */
let reloads: boolean

const List = { setup() {
  const list: ListModel<Office> = reactive<ListModel<Office>>({ pageFun, detailUrl: '/t/Detail', editUrl: '/t/Form', isSwipe: true })
  return () => h(NxList as any, { modelValue: list }, { cell: ({ item }: { item: Office }) => h('p', `${item.name} ${item.phone}`) })
} }
/**
 * With `reloads` the detail can read its record again: its function gives nothing on success and
 * `false` on a failure. Otherwise it knows only the record that its opener sent.
 */
const Detail = { setup() {
  const detail: DetailModel<Office> = reactive<DetailModel<Office>>({ details: [], isBottom: true, editUrl: '/t/Form' })
  const show = (item: Office) => Object.assign(detail, { item, details: [{ type: 1, label: '电话', value: item.phone }] })
  if (reloads) detail.updateDateailFun = () => get().then(({ data }) => void show(data), () => false)
  usePage().opener.on('senderModel', ({ item }: { item: Office }) => show(item))
  return () => h(NxDetailView as any, { modelValue: detail })
} }
/**
 * With `reloads` a sent form goes back one page, to the detail; without it the tests expect to
 * land on the list.
 */
const Form = { setup() {
  const form: AddModel = reactive<AddModel>({ adds: [], submitFun: save, eventChannel: usePage().opener, ...(reloads && { delta: 1 }) })
  usePage().opener.on('senderModel', ({ item }: { item: Office }) => Object.assign(form, { item, adds: [
    { type: 1, label: '名称', rkey: 'name', value: item.name }, { type: 1, label: '电话', rkey: 'phone', value: item.phone },
  ] }))
  return () => h(NxAddView, { modelValue: form })
} }
const route = (path: string, component: object) => ({ path, title: path, load: async () => ({ default: component }) })

/**
 * The open pages name their routes without a leading slash, so `t/List` becomes `List`.
 */
const shown = () => openPages().map(({ route }) => route.slice(2))
const onTop = (...pages: string[]) => expect.poll(shown).toEqual(pages)
const text = (words: string) => top().getByText(words, { exact: true })
/**
 * Exactly one match: a second copy of the text on the top page fails as well.
 */
const sees = (words: string) => expect.poll(() => text(words).elements().length).toBe(1)
const press = (name: string) => button(name).click()
/** A detail takes two taps within half a second for one. */
async function edit() {
  // Waits out the time in which a second tap would be ignored.
  await new Promise(done => setTimeout(done, 500))
  await press('编辑')
}
/** Changes one field in the form that is open, and sends it. */
async function send(field: string, value: string) {
  await top().getByLabelText(field).fill(value)
  await press('保存')
}
/** Holds the next call of a function until it is let go on. */
function hold(fn: typeof save | typeof get) {
  const usual = fn.getMockImplementation()! as (...given: any[]) => Promise<any>
  let go!: (answer?: any) => void
  const until = new Promise(done => go = done)
  // `await` binds closer than `??`: letting go without a value runs the usual function only then,
  // so a held save changes `stored` late. A rejected promise passed in makes the held call fail.
  fn.mockImplementationOnce(async (...given: any[]) => await until ?? usual(...given))
  return go
}

/**
 * Ends with the form on top of the detail and the list, whichever way the detail gets its record.
 */
async function open(detailReloads = false) {
  reloads = detailReloads
  await openClient('county-1', '/t/List', [route('/t/List', List), route('/t/Detail', Detail), route('/t/Form', Form)])
  await text('石塘 1').click()
  await edit()
}

beforeEach(() => {
  stored = { id: 1, name: '石塘', phone: '1' }
  // `mockReset` also drops single answers that a failed test has left unused. Rows and records are
  // handed out as copies of `stored`.
  pageFun.mockReset().mockImplementation(async () => ({ code: 200, data: [{ ...stored }] }))
  get.mockReset().mockImplementation(async () => ({ code: 200, data: { ...stored } }))
  save.mockReset().mockImplementation(async (office) => {
    stored = { ...office }
    return accepted()
  })
})

test('a form that is left during its send, or in the pause after it, leaves no old record to be edited', async () => {
  await open()
  // Has to come before the form is sent, as only the next call is held.
  const taken = hold(save)
  await send('电话', '2')
  await expect.poll(() => save.mock.calls.length).toBe(1)
  history.back()
  await reply('正在提交')
  await onTop('List')
  // This reload still reads phone 1, because the held save has not reached `stored` yet.
  await expect.poll(() => pageFun.mock.calls.length).toBe(2)
  // The server has taken it all the same, and nobody tells so.
  taken()
  // Only now can the list learn of phone 2, by being pulled.
  await pull(root(), 200)
  await sees('石塘 2')

  await text('石塘 2').click()
  await edit()
  await send('名称', '云溪')
  await says('提交成功')
  history.back()
  await onTop('List')
  await sees('云溪 2')
  // Had the second form started from the old row, its phone 1 would have undone the first save.
  expect(stored).toEqual({ id: 1, name: '云溪', phone: '2' })
  expect(said()).toBeUndefined()
})

test('a detail that reads its record anew offers no edit before it has, and tries again', async () => {
  await open(true)
  // The save goes through; what is held is the detail's reading after it, so the detail still
  // shows phone 1.
  const answer = hold(get)
  await send('电话', '2')
  await onTop('List', 'Detail')
  await edit()
  await says('记录已修改，请刷新后再操作')
  answer(Promise.reject(new Error('no network')))
  await sees('加载失败，点击重试')
  await edit()
  expect(shown()).toEqual(['List', 'Detail'])
  // Only one reading was held, so this one gets the usual answer and the edit is open again.
  await press('加载失败，点击重试')
  await sees('2')
  await edit()
  await send('名称', '云溪')
  await onTop('List', 'Detail')
  expect(stored).toEqual({ id: 1, name: '云溪', phone: '2' })
})

test('rows whose reload has failed stay, can neither be swiped nor opened, and load again at a tap; a failed pull changes nothing', async () => {
  await open()
  // Meant for the reload that follows the save, which is the second query; the first has filled
  // the list.
  pageFun.mockRejectedValueOnce(new Error('no network'))
  await send('电话', '2')
  await onTop('List')
  await sees('加载失败，点击重试')
  const row = () => text('石塘 1').element()
  expect(getComputedStyle(row().closest('.van-swipe-cell')!).opacity).toBe('0.5')
  pageFun.mockRejectedValueOnce(new Error('no network'))
  await pull(root(), 200)
  await expect.poll(() => pageFun.mock.calls.length).toBe(3)
  await expect.poll(() => root().querySelector('.scroller[aria-busy=true]')).toBeNull()
  // The failed pull has not made the rows current, so this tap asks for the fourth time and opens
  // no page.
  await text('石塘 1').click()
  await sees('石塘 2')
  expect(shown()).toEqual(['List'])

  // The rows are current now. A pull that fails tells so but does not mark them as old, so the tap
  // below opens the detail.
  pageFun.mockRejectedValueOnce(new Error('no network'))
  await pull(root(), 200)
  await sees('加载失败，点击重试')
  await text('石塘 2').click()
  await onTop('List', 'Detail')
})
