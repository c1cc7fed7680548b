/*
 * Runs the list and the tab page in a browser, over a client that is opened anew before each test.
 * A test builds a model whose page function is a mock, puts it into the shared `shown` or `tabs`,
 * and then opens the route, whose component reads that ref when it renders. What a list asks is
 * read from the calls of the mock; what it sends to a page that it opens is read from
 * `opened.heard`. Loads and page changes end later than the tap that starts them, so the checks on
 * them poll.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { defineComponent, h, reactive, shallowRef } from 'vue'
import { pageBus } from '@/platform/bus'
import { goBack, openPage, openPages, usePage, type Channel, type PageRoute } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { drag } from '@/testing/drag'
import NxList from './NxList.vue'
import NxTabPage from './NxTabPage.vue'
import type { ListModel, TabPageModel } from './types'

interface Bridge { id: number; name: string }
const bridges: Bridge[] = [{ id: 1, name: '云溪大桥' }, { id: 2, name: '石塘桥' }]

const shown = shallowRef<ListModel<Bridge>>()
const tabs = shallowRef<TabPageModel>()
/**
 * Holds the mounted list itself, for the test that ends a load from outside through
 * `requestSucceed`.
 */
const list = shallowRef<any>()
const cell = ({ item }: { item: Bridge }) => h('p', { class: 'card', 'data-row': item.id }, item.name)
const List = defineComponent({ setup: () => () => h(NxList as any, { ref: list, modelValue: shown.value }, { cell }) })
const Tabs = defineComponent({ setup: () => () => h(NxTabPage as any, { modelValue: tabs.value }, { cell }) })

/** A page that the list opens: keeps what it was sent. */
let opened: { opener: Channel; heard: [string, any][] }
/**
 * Stands for whatever page the list opens. Each opening replaces `opened.opener` but goes on with
 * the same `heard`, so a second page of one test adds its message at index 1.
 */
const Other = defineComponent({
  setup() {
    const { opener } = usePage()
    const heard: [string, any][] = opened?.heard ?? []
    opened = { opener, heard }
    for (const name of ['senderModel', 'assembleAdd', 'assembleDetail']) opener.on(name, payload => heard.push([name, payload]))
    return () => h('p', '另一页')
  },
})
const load = (component: object) => async () => ({ default: component })
const route = (path: string, component: object): PageRoute => ({ path, title: path, load: load(component) })

/**
 * Answers two rows of a total of two. `more` is spread last, so a `pageFun` given there takes the
 * place of the mock in the model; the `pageFun` returned here is then never called, and the test
 * has to watch its own.
 */
function makeModel(more: Partial<ListModel<Bridge>> = {}) {
  const pageFun = vi.fn(async (_params: any): Promise<any> => ({ code: 200, data: { list: bridges, total: 2 } }))
  return { pageFun, model: reactive<ListModel<Bridge>>({ pageFun, confirmPageParams: ({ filterParams }) => filterParams, ...more }) as ListModel<Bridge> }
}
/**
 * The model has to be in `shown` before the route opens, since the first render already reads it.
 */
async function show(more: Partial<ListModel<Bridge>> = {}) {
  const made = makeModel(more)
  shown.value = made.model
  await openPage('/t/List')
  return made
}
const seen = (text: string) => expect.element(screen.getByText(text, { exact: true }).last()).toBeVisible()
/**
 * Gives what the last query asked beyond its page. It also insists on page 1 of 10 rows, so a
 * changed filter that went on from a later page would fail here.
 */
const lastParams = (pageFun: ReturnType<typeof vi.fn>) => {
  const { pageNo, pageSize, ...params } = pageFun.mock.lastCall![0] as Record<string, unknown>
  expect([pageNo, pageSize]).toEqual([1, 10])
  return params
}

// The start page is an `Other` too and listens from the moment the client opens. The second, new
// `heard` below cuts it off: its listeners keep the earlier array, and pages opened later take the
// new one.
beforeEach(async () => {
  opened = { opener: undefined as any, heard: [] }
  await openClient('county-3', '/t/Start', [
    route('/t/Start', Other), route('/t/List', List), route('/t/Tabs', Tabs), route('/t/Other', Other),
    route('/packages/construct/components/AssembleAdd', Other), route('/packages/construct/components/AssembleDetail', Other),
  ])
  opened.heard = []
})

test('asks anew with the word, the area, the tags, the to-do switch and the cells as they are settled', async () => {
  const tags = [{ name: '一类', value: 1 }, { name: '三类', value: 3 }]
  const { pageFun, model } = await show({
    filterModel: { placeholder: '请输入桥梁名称', showCancel: true, items: [{ type: 1, label: '状态', rkey: 'state', optionKey: 'name', options: [{ name: '待处理', value: 0 }, { name: '已归档', value: 3 }] }] },
    filterTags: tags, filterTagsKey: 'grade', showTodo: true, toToRkey: 'todo',
  })
  await seen('云溪大桥')
  // A to-do switch that is shown but off still sends its key, with null.
  expect(lastParams(pageFun)).toEqual({ todo: null })
  await screen.getByPlaceholder('请输入桥梁名称').fill('石')
  await expect.poll(() => lastParams(pageFun)).toEqual({ keyword: '石', todo: null })
  for (const tag of tags) await screen.getByRole('button', { name: tag.name }).click()
  // Both tags stay chosen, and their values 1 and 3 go out joined in one text.
  await expect.poll(() => lastParams(pageFun)).toEqual({ keyword: '石', todo: null, grade: '1,3' })
  await screen.getByRole('button', { name: '我的待办' }).click()
  // Turning the to-do switch on takes the tags away along with their `grade`, while the typed word
  // stays.
  await expect.poll(() => lastParams(pageFun)).toEqual({ keyword: '石', todo: 1 })
  await expect.element(screen.getByRole('button', { name: '一类' })).not.toBeInTheDocument()

  const toggle = screen.getByRole('button', { name: '筛选', exact: true })
  await toggle.click()
  await screen.getByRole('button', { name: '待处理' }).click()
  await toggle.click()
  // Closing the panel with the button that opened it settles the tapped option. Its value is 0,
  // which must be sent and not be taken for no choice.
  await expect.poll(() => lastParams(pageFun)).toEqual({ keyword: '石', todo: 1, state: 0 })
  await screen.getByRole('button', { name: '筛选' }).click()
  await screen.getByRole('button', { name: '重置' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  // Resetting and confirming empties the cells only: the word and the to-do switch live outside
  // them and stay in the query.
  await expect.poll(() => lastParams(pageFun)).toEqual({ keyword: '石', todo: 1 })
  expect(model.filterModel!.keyWord).toBe('石')
  await screen.getByRole('button', { name: '取消' }).click()
  await expect.poll(() => lastParams(pageFun)).toEqual({ todo: 1 })
})

test('a further page is asked for without what was tapped in the filter and never confirmed', async () => {
  // Set once page 1 is asked for. Keeping that answer back leaves time to tap an option while the
  // load is still under way.
  let answer!: (rows: unknown) => void
  const pageFun = vi.fn(({ pageNo }: any): Promise<any> => pageNo === 1 ? new Promise(done => answer = done) : Promise.resolve({ code: 200, data: { list: [], total: 2 } }))
  await show({ pageFun, filterModel: { items: [{ type: 1, label: '状态', rkey: 'state', optionKey: 'name', options: [{ name: '待处理', value: 0 }] }] } })
  await screen.getByRole('button', { name: '筛选' }).click()
  await screen.getByRole('button', { name: '待处理' }).click()
  // Ten rows of twenty fill the first page and leave a second one to ask for when the last row
  // comes into view.
  answer({ code: 200, data: { list: Array.from({ length: 10 }, (_, id) => ({ id, name: `桥${id}` })), total: 20 } })
  await seen('桥0')
  screen.getByText('桥9').element().scrollIntoView()
  // The whole query is compared, so a `state: 0` from the unconfirmed tap would show up here.
  await expect.poll(() => pageFun.mock.lastCall![0]).toEqual({ pageNo: 2, pageSize: 10 })
})

test('hands its pages the record, or the live model itself, and reloads when they say so', async () => {
  // There is an `addUrl` but no `detailUrl`: adding opens the page's own route, while a tapped row
  // falls through to the assemble page.
  const { pageFun, model } = await show({ isAdd: true, addUrl: '/t/Other', isAssembleDetail: true, h5Options: { a: 1 }, datas: 'd' })
  await seen('石塘桥')
  await screen.getByText('石塘桥').click()
  await expect.poll(() => opened.heard).toHaveLength(1)
  const [name, payload] = opened.heard[0]
  expect(name).toBe('assembleDetail')
  // `toBe`, because the assemble page works on the live model: a copy would cut its changes off
  // from the list. The tapped row is found in `model.item`.
  expect(payload.listItem).toBe(model)
  expect(model.item).toEqual(bridges[1])

  // Three ways to reload follow: the opened page's channel, the bus and the model's own function.
  // Each one is awaited before the next, so that two reloads cannot merge into one query and hide
  // that one of them did nothing.
  const before = pageFun.mock.calls.length
  opened.opener.emit('reload')
  await expect.poll(() => pageFun.mock.calls.length).toBe(before + 1)
  pageBus.emit('listReload')
  await expect.poll(() => pageFun.mock.calls.length).toBe(before + 2)
  await goBack()
  model.reloadFunc!()
  await expect.poll(() => pageFun.mock.calls.length).toBe(before + 3)

  await screen.getByRole('button', { name: '新增' }).click()
  // Index 1, since the detail page's message is still at 0. A new record is sent as null, with
  // `h5Options` and `datas` beside it.
  await expect.poll(() => opened.heard[1]).toEqual(['senderModel', { item: null, options: { a: 1 }, datas: 'd' }])
})

test('an open list still hears its user after the clock was set back', async () => {
  const { pageFun } = await show({ isSwipe: true, detailUrl: '/t/Other' })
  await seen('石塘桥')
  // The real function is taken before the spy replaces it; calling `Date.now` inside the mock
  // would call the mock again without end.
  const { now } = Date
  // Time still runs, but an hour behind what the list has seen so far. A time kept from before the
  // change now lies in the future, and a waiting period measured from it would seem not to end.
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() - 3_600_000)
  // Restores the clock even if a check below fails, so that later tests don't run on the shifted
  // time.
  onTestFinished(() => { clock.mockRestore() })
  const row = screen.getByText('石塘桥')

  drag(row.element(), 0, 200)
  await expect.poll(() => pageFun.mock.calls.length).toBe(2)
  // The wrapper's shift tells whether the row is swiped open. It is compared with its own closed
  // value, so the test needs no pixel numbers.
  const place = () => row.element().closest<HTMLElement>('.van-swipe-cell__wrapper')!.style.transform
  const closed = place()
  drag(row.element(), -200)
  await expect.poll(place).not.toBe(closed)
  // The first tap on an open row only closes it; the next one opens the detail page.
  await row.click()
  await expect.poll(place).toBe(closed)
  await row.click()
  await expect.poll(() => opened.heard).toHaveLength(1)
})

test('a swiped row is edited or deleted, and says how that went', async () => {
  const deleteFun = vi.fn(async () => ({ code: 500, desc: '有关联数据' }))
  const { pageFun } = await show({ isSwipe: true, addUrl: '/t/Other', deleteFun })
  await seen('石塘桥')
  // Takes the second row, the one with id 2, on the page that is not covered; its first button
  // edits and its second deletes. The element is clicked directly, so no swipe is needed before
  // it.
  const press = (name: string) => (document.querySelectorAll('.page:not(.covered) .van-swipe-cell')[1].querySelectorAll('button')[name === '编辑' ? 0 : 1] as HTMLElement).click()
  const confirmed = async (text: string) => {
    press('删除')
    await seen('确定删除?')
    // The row's button has the same name, so the search is kept to the dialog.
    await screen.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()
    await seen(text)
  }
  await confirmed('删除失败')
  deleteFun.mockRejectedValueOnce(new Error('no network'))
  await confirmed('删除异常')
  // Neither a refused nor a broken deletion loads the list again: the only query is that of the
  // opening.
  expect(pageFun).toHaveBeenCalledTimes(1)
  deleteFun.mockResolvedValueOnce({ code: 200, desc: 'ok' })
  await confirmed('删除成功')
  await expect.poll(() => pageFun.mock.calls.length).toBe(2)
  expect(deleteFun).toHaveBeenLastCalledWith({ id: 2 })

  await seen('石塘桥')
  press('编辑')
  // Without an `editUrl` the edit goes to `addUrl`, and sends the row that was pressed.
  await expect.poll(() => opened.heard).toEqual([['senderModel', { item: bridges[1], options: undefined, datas: undefined }]])
})

test('waits for a page that answers by itself, keeps its rows on a failure, and drops them on a refusal', async () => {
  const { pageFun, model } = await show()
  await seen('石塘桥')
  // A page function that returns nothing keeps the load open, and the mask with it, until the rows
  // are handed to `requestSucceed`.
  pageFun.mockReturnValueOnce(undefined as any)
  model.reloadFunc!()
  await seen('加载中...')
  await expect.poll(() => pageFun.mock.calls.length).toBe(2)
  list.value.requestSucceed([{ id: 3, name: '古溪桥' }])
  await seen('古溪桥')

  pageFun.mockRejectedValueOnce(new Error('no network'))
  model.reloadFunc!()
  await seen('加载失败，点击重试')
  await seen('古溪桥')
  pageFun.mockResolvedValueOnce({ code: 502, unreadable: true })
  // The failure text is already on the page from the load before. Without waiting for the new
  // query, the next check would pass on the old text.
  const asked = pageFun.mock.calls.length
  model.reloadFunc!()
  await expect.poll(() => pageFun.mock.calls.length).toBe(asked + 1)
  await seen('加载失败，点击重试')
  await seen('古溪桥')
  // A refusal is an answer: its reason is told and the rows go, unlike the two failures above,
  // which left them in place.
  pageFun.mockResolvedValueOnce({ code: 403, msg: '无权限' })
  model.reloadFunc!()
  await seen('无权限')
  await seen('暂无内容')

  const pageError = vi.fn()
  // From here on the model has its own handler for failures, which must hear of this one once. The
  // list is still empty from the refusal.
  model.pageError = pageError
  pageFun.mockRejectedValueOnce(new Error('no network'))
  model.reloadFunc!()
  await expect.poll(() => pageError.mock.calls.length).toBe(1)
  await seen('暂无内容')
})

test('an overtaken answer is neither read nor told, whatever it says', async () => {
  const [pageSucceed, pageError] = [vi.fn(answer => answer.data.list), vi.fn()]
  const { pageFun, model } = await show({ pageSucceed, pageError })
  await seen('石塘桥')
  const late: { done: (answer: unknown) => void; fail: (fault: unknown) => void }[] = []
  // Leaves each query open and keeps its two ends, so that the test can settle them in an order of
  // its choice.
  pageFun.mockImplementation(() => new Promise((done, fail) => late.push({ done, fail })))
  for (const count of [1, 2, 3]) {
    model.reloadFunc!()
    await expect.poll(() => late.length).toBe(count)
  }
  late[0].fail(new Error('no network'))
  // Carries a readable list, so that reading it by mistake would be counted by `pageSucceed` and
  // not just throw.
  late[1].done({ code: 403, msg: '无权限', data: { list: [] } })
  late[2].done({ code: 200, data: { list: [{ id: 9, name: '古溪桥' }] } })
  await seen('古溪桥')
  // The two calls are the first load of the page and the third reload. The failure and the
  // refusal, both overtaken, reached neither function.
  expect([pageSucceed.mock.calls.length, pageError.mock.calls.length]).toEqual([2, 0])
})

test('the bottom bar acts on its record', async () => {
  const fun = vi.fn()
  const { model } = await show({
    isBottom: true, item: bridges[0], editUrl: '/t/Other',
    bottonBtnFun: item => item ? [{ label: '取消', border: true, type: 'cancel' }, { label: '修改', type: 'update' }, { label: '上报', fun }] : [],
  })
  await screen.getByRole('button', { name: '上报' }).click()
  expect(fun).toHaveBeenCalledWith(model.item)
  await screen.getByRole('button', { name: '修改' }).click()
  // The bar sends the model's own `item`; the absent options and data are undefined, which
  // `toEqual` overlooks.
  await expect.poll(() => opened.heard).toEqual([['senderModel', { item: bridges[0] }]])
  await goBack()
  await screen.getByRole('button', { name: '取消' }).click()
  // Cancelling closes the list, which leaves only the start page.
  await expect.poll(() => openPages().length).toBe(1)
})

test('a tab page has only the list that is shown, and loads it afresh', async () => {
  // The second model has no `confirmPageParams`, so its query is exactly the `pageParams` that the
  // tab's handler sets. That the first query already holds them shows that the handler runs before
  // the load.
  const [first, second] = [makeModel(), makeModel({ confirmPageParams: undefined })]
  const handler = vi.fn(() => { second.model.pageParams = { state: 2 } })
  tabs.value = reactive({ title: '桥梁巡查', tabs: [
    { name: '待巡查', busType: 'todo', count: 120, listItem: first.model }, { name: '已巡查', busType: 'done', listItem: second.model, confirmPageParams: handler },
  ] }) as TabPageModel
  await openPage('/t/Tabs')
  // A count of 120 is cut to this text.
  await seen('99+')
  await seen('云溪大桥')
  await screen.getByText('已巡查').click()
  await expect.poll(() => second.pageFun.mock.calls).toEqual([[{ state: 2 }]])
  pageBus.emit('reload')
  await expect.poll(() => second.pageFun.mock.calls.length).toBe(2)
  await screen.getByText('待巡查').click()
  // One query from the opening and one from the return: a list that was left doesn't keep its
  // rows.
  await expect.poll(() => first.pageFun.mock.calls.length).toBe(2)

  // With a single tab left the tab bar goes, but its count must stay visible.
  tabs.value.tabs.splice(1, 1)
  await expect.element(screen.getByRole('tab')).not.toBeInTheDocument()
  await seen('99+')
})

test('after a change of tab and back the header names the area that the query sends', async () => {
  const [first, second] = [makeModel({ filterModel: { defaultAreaid: 990123, defaultAreaName: '云溪县', miniLevel: 3 } }), makeModel()]
  tabs.value = reactive({ title: '桥梁巡查', tabs: [
    { name: '待巡查', busType: 'todo', listItem: first.model }, { name: '已巡查', busType: 'done', listItem: second.model },
  ] }) as TabPageModel
  await openPage('/t/Tabs')
  const header = () => document.querySelector('.page:not(.covered) .paged-list header')?.textContent
  const town = screen.getByText('石塘镇', { exact: true })
  // The picker takes the place of the plain name a moment after the page has opened.
  await vi.waitFor(async () => {
    // Tapping is repeated until the picker answers, but not once a popup is there, where another
    // tap could hit something else.
    if (!document.querySelector('.van-popup')) await screen.getByText('云溪县').first().click()
    expect(document.querySelector('.van-popup')).not.toBeNull()
  })
  await screen.getByText('云溪县', { exact: true }).last().click()
  await town.click()
  await expect.poll(header).toContain('石塘镇')
  // The id is read from the model after the choice, so the test depends on the name of the town
  // only.
  const { areaid } = first.model.filterModel!
  await screen.getByText('已巡查').click()
  await expect.poll(() => second.pageFun).toHaveBeenCalled()
  // Forgets the earlier queries, so that the last call below can only come from the return to this
  // tab.
  first.pageFun.mockClear()
  await screen.getByText('待巡查').click()
  await expect.poll(() => first.pageFun.mock.lastCall?.[0].areaid).toBe(areaid)
  expect(header()).toContain('石塘镇')
})
