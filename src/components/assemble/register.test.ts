/*
 * Drives a list, its detail page and its form in a browser, all from one reactive model, against
 * records held in memory. Before each test the records, both server mocks and the model are made
 * anew, and then the list page is opened. `pageFun` hands out copies of the records and
 * `submitFun` writes to the records themselves, so a saved change reaches the list only through
 * another request. The last test opens a form on a page of its own, without the list's model.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen, userEvent } from 'vitest/browser'
import { h, reactive } from 'vue'
import { pageBus } from '@/platform/bus'
import { openPage, openPages, usePage, type PageRoute } from '@/platform/pages'
import { openClient } from '@/testing/client'
import AssembleAdd from './AssembleAdd.vue'
import AssembleList from './AssembleList.vue'
import type { AssembleAddModel, AssembleListModel } from './types'

interface Work { id: number; name: string; kind?: string; money?: string; docs?: string; point?: string }
/** The server's records. */
let works: Work[]
/**
 * The model's hooks write to this variable and not to `this`, so it must hold the reactive object
 * before a page is opened.
 */
let register: AssembleListModel<Work>
const ok = (data: unknown = null) => ({ code: 200, data })
const pageFun = vi.fn<(params: any) => Promise<any>>()
const submitFun = vi.fn<(request: any) => Promise<any>>()

/** A register made with nothing but a model. */
const makeRegister = () => reactive<AssembleListModel<Work>>({
  filterModel: { placeholder: '搜索项目名称', keyWord: '', items: [{ type: 1, label: '类型', options: ['大修', '中修'] }, { type: 4, label: '所属项目', options: ['石塘桥'] }] },
  pageFun,
  isSwipe: true,
  isAdd: true,
  isAssembleAdd: true,
  isAssembleDetail: true,
  isBottom: true,
  isMap: true,
  // Puts a new array in place of the old one; `pageFun` reads the variable at each call and so
  // sees the shorter list.
  deleteFun: async ({ id }) => {
    works = works.filter(work => work.id !== id)
    return ok()
  },
  // Also sets the word for the button and the messages: with a record the form says "保存成功",
  // without one "提交成功".
  addTitle: (item) => {
    register.submitTitle = item ? '保存' : '提交'
    return item ? '编辑工程' : '添加工程'
  },
  submitFun,
  // For a new record `item` is empty, and each row starts with an undefined value.
  addContent: item => [
    { type: 2, label: '名称', key: 'name', value: item?.name, require: true, isWatch: 1 },
    { type: 10, label: '类型', key: 'kind', value: item?.kind, options: ['大修', '中修'], isConfirm: true },
    { type: 12, label: '附件', key: 'files', key2: 'docs', value: item?.docs },
  ],
  // Heard from the name row, the one with `isWatch`. It renames the row at index 1, so the order
  // of the rows in `addContent` matters here.
  valueWatchFun: () => { register.adds![1].label = '养护类型' },
  detailTitle: item => `${item.name}详情`,
  // The rows are not yet on the model while this runs. The address is therefore written by a
  // timer, once `details` holds them, as a page would do with a late answer.
  detailContent: (item) => {
    // The point has the longitude first: "118.571,24.821" gives longitude 118.571 and latitude
    // 24.821.
    const [longitude, latitude] = item.point!.split(',').map(Number)
    register.location = { longitude, latitude }
    setTimeout(() => { register.details![0].value = '云溪县石塘镇' })
    return [{ type: 2, label: '位置' }, { type: 2, label: '结算金额', value: item.money, unit: '万元' }, { type: 102, label: '资料', value: item.docs }]
  },
})

const List = { setup: () => () => h(AssembleList as any, {
  modelValue: register,
  // Must set `pageParams` before it returns, since the list asks with them next. The filters are
  // taken by position, kind first and project second, and one without a choice is sent as null.
  onConfirmPageParams: ({ pageNo, pageSize, filterModel }: any) => {
    const [kind, project] = filterModel.items
    register.pageParams = { pageNo, pageSize, keyWord: filterModel.keyWord, kind: kind.value ?? null, project: project.value ?? null }
  },
}, { cell: ({ item }: { item: Work }) => h('p', { class: 'card' }, item.name) }) }
const route = (path: string, component: object): PageRoute => ({ path, title: path, load: async () => ({ default: component }) })

/**
 * The open pages from the bottom to the top, each by the last part of its route: "/t/Register"
 * gives "Register".
 */
const shown = () => openPages().map(({ route }) => route.split('/').at(-1))
const press = (name: string) => screen.getByRole('button', { name, exact: true }).click()
/** The list may still be reloading. */
const swiped = (row: number, name: string) => vi.waitFor(() =>
  ([...document.querySelectorAll('.page:not(.covered) .van-swipe-cell')[row].querySelectorAll('button')].find(button => button.textContent?.trim() === name))!.click())
/**
 * A text may stand in the covered list as well as on the page above it, so the last match is
 * looked at.
 */
const seen = (text: string) => expect.element(screen.getByText(text, { exact: true }).last()).toBeVisible()
const gone = (text: string) => expect.element(screen.getByText(text, { exact: true })).not.toBeInTheDocument()
const noButton = (name: string) => expect.element(screen.getByRole('button', { name, exact: true })).not.toBeInTheDocument()
const name = () => screen.getByRole('textbox', { name: '名称' })

/**
 * Counts the general reload events on the page bus. A save must leave it at 0, because only the
 * list that opened the form is to hear of it.
 */
let news = 0
beforeEach(async () => {
  // The first record has no kind and an empty amount, and its three documents are a picture with
  // an upper-case ending, a PDF and a path without an ending.
  works = [{ id: 1, name: '石塘桥加固', money: '', docs: '/a/现场.PNG;/a/方案.pdf;/a/清单', point: '118.571,24.821' }, { id: 2, name: 'X214 大修', kind: '大修', money: '12.5', point: '118.5,24.8' }]
  // The reset also drops one-time answers that a failed test has left over. The copies keep a
  // later save from changing rows that the list already shows.
  pageFun.mockReset().mockImplementation(async ({ keyWord }) => ok({ list: works.filter(work => work.name.includes(keyWord)).map(work => ({ ...work })), total: works.length }))
  // A request without an id matches no record and is added with id 3; one with a known id is
  // merged into the record in place.
  submitFun.mockReset().mockImplementation(async (request) => {
    const old = works.find(work => work.id === request.id)
    if (old) Object.assign(old, request)
    else works.push({ ...request, id: 3, point: '118.5,24.8' })
    return ok({ id: request.id ?? 3 })
  })
  register = makeRegister() as typeof register
  news = 0
  for (const event of ['reload', 'listReload', 'RefreshData']) pageBus.on(event, () => news++)
  await openClient('county-3', '/t/Register', [route('/t/Register', List)])
  await seen('石塘桥加固')
})

test('a record is read, changed and found changed in the list', async () => {
  await screen.getByText('石塘桥加固').click()
  await seen('石塘桥加固详情')
  // The empty amount is drawn as "-" and still gets its unit.
  await seen('-万元')
  await seen('云溪县石塘镇')
  await seen('方案.pdf')
  await seen('清单')
  await expect.element(screen.getByRole('button', { name: '查看图片' })).toBeVisible()
  // While the view is enlarged the buttons at the bottom are gone, so it has to be made small
  // again before "编辑" can be pressed.
  await press('放大')
  await noButton('编辑')
  await press('缩小')

  await press('编辑')
  await seen('编辑工程')
  await userEvent.fill(name(), '石塘桥拓宽')
  await seen('养护类型')
  // The button makes room while a sheet stands open.
  await screen.getByText('养护类型').click()
  await noButton('保存')
  await press('确定')
  await press('保存')
  await seen('保存成功')
  // The form lies above the detail page, so saving an edit goes back two pages and only the list
  // is left.
  await expect.poll(shown).toEqual(['Register'])
  await seen('石塘桥拓宽')
  // `works[0]` has been merged with the request by now. Equality thus shows that the request also
  // carried the fields without a row, such as `id` and `point`. The kind is "大修" because the
  // picker was confirmed on its first option.
  expect(submitFun.mock.calls).toEqual([[{ ...works[0], files: [], name: '石塘桥拓宽', kind: '大修' }]])
  // Two requests for the list: one when it opened and one after the save.
  expect([pageFun.mock.calls.length, news]).toEqual([2, 0])
})

test('a record is added, and the list, which alone hears of it, asks anew', async () => {
  await press('新增')
  await press('提交')
  // The name row has neither `requireTip` nor `placeholder`, so the message is made of "请输入" and
  // its label. Nothing is sent.
  await seen('请输入名称')
  await userEvent.fill(name(), '青坪涵洞')
  // The three one-time answers are used up in this order: a refusal shows its `desc`, one without
  // `desc` the general words, and a rejected call those for an exception. The form stays open
  // after each.
  submitFun.mockResolvedValueOnce({ code: 500, desc: '名称重复', msg: '不读' })
  submitFun.mockResolvedValueOnce({ code: 500, msg: '不读' })
  submitFun.mockRejectedValueOnce(new Error('no network'))
  for (const text of ['名称重复', '提交失败', '提交异常']) {
    await press('提交')
    await seen(text)
  }
  let answer = (_: unknown) => {}
  // Holds the answer back until `answer` is called, then runs the standing implementation, so the
  // record is really added.
  submitFun.mockImplementationOnce(request => new Promise(done => answer = done).then(() => submitFun.getMockImplementation()!(request)))
  const button = screen.getByRole('button', { name: '提交' })
  await button.click()
  await seen('正在提交中...')
  // A raw event reaches the button without the checks that the driver makes before a click. This
  // press while sending, and the one after the success, must not send again.
  button.element().dispatchEvent(new MouseEvent('click'))
  answer(null)
  await seen('提交成功')
  button.element().dispatchEvent(new MouseEvent('click'))
  await expect.poll(shown).toEqual(['Register'])
  await seen('青坪涵洞')
  // Four calls: three failures and one success. The two extra presses added none.
  expect([submitFun.mock.calls.length, works.length, news]).toEqual([4, 3, 0])
})

test('a swipe edits or deletes; so does the detail, and the list follows', async () => {
  await swiped(1, '编辑')
  await expect.element(name()).toHaveValue('X214 大修')
  expect(register.item).toMatchObject({ id: 2 })
  // From a swipe the form lies directly above the list. An edit would go back two pages, so
  // `delta` limits it to one.
  register.delta = 1
  await press('保存')
  await expect.poll(shown).toEqual(['Register'])
  await swiped(1, '删除')
  await seen('确定删除?')
  // Looks inside the dialog, because the buttons behind it are called "删除" too.
  await screen.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()
  await gone('X214 大修')

  await screen.getByText('石塘桥加固').click()
  // Replaced on the live model before "删除" is pressed on the open detail page. The first answer
  // refuses and its `desc` is not shown; the next ones empty the records.
  register.deleteFun = vi.fn().mockResolvedValueOnce({ code: 500, desc: '不读' }).mockImplementation(async () => ok(works = []))
  for (const text of ['删除失败', '删除成功']) {
    await press('删除')
    await screen.getByRole('alertdialog').getByRole('button', { name: '删除' }).click()
    await seen(text)
  }
  await expect.poll(shown).toEqual(['Register'])
  await gone('石塘桥加固')
})

test('each settled filter asks anew; "重置" keeps what was picked; a refusal empties the list, a failure does not', async () => {
  const last = () => pageFun.mock.lastCall![0]
  await screen.getByPlaceholder('搜索项目名称').fill('X214')
  await gone('石塘桥加固')
  await expect.poll(last).toEqual({ pageNo: 1, pageSize: 10, keyWord: 'X214', kind: null, project: null })
  await press('筛选')
  await press('大修')
  await press('请选择')
  // Two sheets are open, each with a "确定"; the last one belongs to the picker that was opened on
  // top of the filter.
  await screen.getByText('确定').last().click()
  const settle = () => screen.getByRole('dialog', { name: '筛选' }).getByRole('button', { name: '确定' }).click()
  await settle()
  await expect.poll(last).toMatchObject({ kind: '大修', project: '石塘桥' })
  await press('筛选')
  await press('重置')
  await settle()
  // "重置" clears the kind, a choice among buttons, but not the project, which came from a picker.
  await expect.poll(last).toMatchObject({ kind: null, project: '石塘桥' })

  pageFun.mockRejectedValueOnce(new Error('no network'))
  await screen.getByPlaceholder('搜索项目名称').fill('')
  await seen('加载失败，点击重试')
  // After a rejected request the rows loaded before stay; after the refusal with code 403 below
  // they go.
  await seen('X214 大修')
  pageFun.mockResolvedValueOnce({ code: 403, msg: '无权限' })
  await press('加载失败，点击重试')
  await seen('无权限')
  await gone('X214 大修')

  let late = (_: unknown) => {}
  pageFun.mockReturnValueOnce(new Promise(done => late = done))
  await screen.getByPlaceholder('搜索项目名称').fill('石')
  // Waits until the request for "石" is out. Otherwise the next text could replace it before it was
  // sent, and would then get the held answer itself.
  await expect.poll(last).toMatchObject({ keyWord: '石' })
  await screen.getByPlaceholder('搜索项目名称').fill('X')
  await seen('X214 大修')
  late({ code: 500, desc: '来得太晚' })
  // The absence of a text would be true at once, so the late answer gets 100 ms in which it could
  // do harm.
  await new Promise(done => setTimeout(done, 100))
  await gone('来得太晚')
  await seen('X214 大修')
})

test('inside another page a form reports to the channel that it was given: the answer first, and "reload" once the page has gone', async () => {
  const told: [string, string | undefined][] = []
  const form = reactive<AssembleAddModel>({ adds: [{ type: 2, label: '名称', key: 'name', value: '新项目' }], submitTitle: '提交', submitFun }) as AssembleAddModel
  await openClient('', '/t/Register', [route('/t/Own', { setup: () => {
    // The opener's channel is known only inside the page's setup, so it is put on the form there,
    // before the form is drawn.
    form.eventChannel = usePage().opener
    return () => h(AssembleAdd, { modelValue: form })
  } })])
  // Notes which page is on top when the event arrives; this is what tells "before leaving" from
  // "after leaving".
  const hear = (name: string) => () => told.push([name, shown().at(-1)])
  await openPage('/t/Own', { response: hear('response'), reload: hear('reload') })
  await press('提交')
  await expect.poll(() => told).toEqual([['response', 'Own'], ['reload', 'Register']])
})
