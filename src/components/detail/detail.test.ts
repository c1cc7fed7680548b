/*
 * Drives NxDetailView in a real browser and checks what it draws, which pages stay open and which
 * reload news go out. Tests of rows alone mount the view directly; the others go through `open`,
 * which lays a detail over a list. The route component reads the shared `detail` and `slots` when
 * it draws, so a test fills them before it opens the page. What the bus and the opener hear
 * collects in `heard`, in order of arrival.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, reactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { pageBus } from '@/platform/bus'
import { dialogs } from '@/platform/messages/messages'
import { goBack, openPage, openPages } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { says } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { cardsOf } from './cards'
import NxDetailView from './NxDetailView.vue'
import type { DetailDescriptor, DetailModel } from './types'

/**
 * Assigning a new model here redraws nothing by itself, as the variable is not reactive; changes
 * inside the model do, because `open` wraps it in `reactive`.
 */
let detail: DetailModel | undefined
let slots: Record<string, any>
const Detail = { render: () => h(NxDetailView, { modelValue: detail }, slots) }
const page = (path: string, component: object) => ({ path, title: path, load: async () => ({ default: component }) }) as never
const routes = [page('/t/List', { render: () => '列表' }), page('/t/Detail', Detail), page('/t/Edit', { render: () => '编辑页' })]
/**
 * Cuts two characters, so a route held as "t/List" reads "List".
 */
const shown = () => openPages().map(({ route }) => route.slice(2))

let heard: string[]
/**
 * The pattern leaves out the first letter of "reload" so that "listReload" matches as well;
 * "Refresh" catches "RefreshData".
 */
const hear = (name: any) => { if (/eload|Refresh/.test(name)) heard.push(name) }

/** Opens the detail over a list; `heard` tells what both the bus and the opener hear. */
async function open(given: Partial<DetailModel> = {}) {
  // `given` comes last and can replace the default item and rows. There is no `updateDateailFun`
  // unless a test brings one, and that decides between loading anew and closing.
  detail = reactive<DetailModel>({ item: { id: 7 }, details: [{ type: 1, label: '桥长', value: 12 }], ...given })
  await openClient('county-1', '/t/List', routes)
  const channel = await openPage('/t/Detail')
  // The top page is read when the news arrives, not when the listener is set: "opener on List"
  // proves that the detail had already gone by then.
  channel.on('reload', () => heard.push(`opener on ${shown().at(-1)}`))
  // Emptied after the opening, so that a test counts just what it causes itself. The listeners
  // push to the variable and therefore find the new array.
  heard = []
  return channel
}
const button = (name: string) => screen.getByRole('button', { name })

beforeEach(() => {
  slots = {}
  // Taken off before it is put on, or a bus that outlives a test would call it twice from the
  // second test on.
  pageBus.off('*', hear)
  pageBus.on('*', hear)
})

test('each type of row shows its record; unknown and hidden ones nothing', async () => {
  // The value 0 is printed, while an empty text shows "-". The casts let type 99 past the
  // compiler, to stand for a type that `cellOf` has no cell for.
  const cases: [row: DetailDescriptor, text: string][] = [
    [{ type: 1, label: '桥长', value: 0 }, '桥长0'],
    [{ type: 1, label: '期限', value: '' }, '期限-'],
    [{ type: 2, label: '描述', value: '坑槽\n积水' }, '描述坑槽\n积水'],
    [{ type: 3, label: '图片', value: '-' }, '图片-'],
    [{ type: 5, label: '路面坑槽', status: { name: '处理中', colorType: 'gray' }, tags: [{ name: '紧急', color: '#ED4837', type: 'hole' }] }, '路面坑槽处理中紧急'],
    [{ type: 52, label: '[X214]云溪', status: null }, '[X214]云溪'],
    [{ type: 7, label: '位置', value: '石塘' }, '位置石塘'],
    [{ type: 19, label: '文件', value: '/a/图纸.pdf;/b.doc' }, '文件图纸.pdf'],
    [{ type: 20, label: '接收', children: [{ name: '石塘镇', received: true }, { name: '云溪镇', received: false }] }, '接收石塘镇已接收云溪镇未接收'],
    [{ type: -1, label: '不显示' }, ''],
    [{ type: 99 as 1, label: '不认识' }, ''],
    [{ type: 1, label: '藏', hidden: true }, ''],
  ]
  for (const [row, text] of cases) {
    const { root, unmount } = mountOnPage(NxDetailView, { modelValue: { details: [row] } })
    // Anchored at the start alone, since a cell may draw more after the expected text; an empty
    // expectation demands an empty page. Brackets are escaped, or "[X214]" would match a single
    // character.
    expect(root.textContent, row.label).toMatch(text ? new RegExp(`^${text.replace(/[[\]]/g, '\\$&')}`) : /^$/)
    unmount()
  }
})

test('a group opens the cards whose head calls for it, and a strip of tabs tells its taps', async () => {
  const tapped = vi.fn()
  // The head's value is held against `showCellName`: "桥面" has "异常" and opens its rows, "护栏" has
  // "正常" and keeps them shut.
  const card = (name: string, value: string) => ({ isDetail: true as const, head: { type: 1 as const, label: name, value }, showCellName: '异常', details: [{ type: 1 as const, label: '缺损', value: `${name}坑槽` }] })
  const rows = reactive<DetailDescriptor[]>([
    { type: 15, cardGroup: { title: '巡查内容', items: [card('桥面', '异常'), card('护栏', '正常')] } },
    { type: 17, tabs: [{ name: '边坡', busType: '1' }, { name: '桥梁', busType: '2' }], changeFun: (_, tab) => tapped(tab.name, tab.busType) },
    { type: 18, isReadOnly: true, typeData: [], inspectData: [{ inspectContent: '落石', resultData: '是' }] },
  ])
  const { root } = mountOnPage(NxDetailView, { modelValue: { details: rows } })
  await button('巡查内容').click()
  expect(root.textContent).toContain('桥面坑槽')
  expect(root.textContent).not.toContain('护栏坑槽')
  // `exact` is needed because "桥面" also begins "桥面坑槽". Tapping the head shuts the rows that its
  // value had opened.
  await screen.getByText('桥面', { exact: true }).click()
  await expect.element(screen.getByText('桥面坑槽')).not.toBeInTheDocument()
  await screen.getByRole('tab', { name: '桥梁' }).click()
  // The tap's `name` carries the tab's `busType`, not its label "桥梁", so both arguments are "2".
  expect(tapped).toHaveBeenCalledWith('2', '2')
  expect(root.textContent).toContain('巡查结果默认值 是')
})

test('a header begins a card; nothing that is not shown counts', () => {
  const rows = (...types: number[]) => types.map(type => ({ type })) as DetailDescriptor[]
  // The -1 gets no place and doesn't break the card around it: 5, 1, 1 stay together. Two headers
  // in a row share a card with the 3 below them, 15 stands by itself, and 17 begins a card that 18
  // joins.
  expect(cardsOf(rows(5, 1, -1, 1, 5, 5, 3, 15, 17, 18))).toEqual(['first', '', '', 'last', 'first', '', 'last', 'first last', 'first', 'last'])
})

test('deleting asks once, tells how it went, goes back and has the lists reload', async () => {
  // One answer for each round below: a request that throws, one that answers with code 500, and
  // one that succeeds.
  const deleteFun = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValueOnce({ code: 500, msg: '不读' }).mockResolvedValue({ code: 200 } as ApiResponse)
  await open({ isBottom: true, deleteFun })
  for (const text of ['删除异常', '删除失败', '删除成功']) {
    // Two clicks without a wait between them, as from a double tap; they must lead to one
    // question.
    button('删除').element().dispatchEvent(new MouseEvent('click'))
    button('删除').element().dispatchEvent(new MouseEvent('click'))
    expect(dialogs.value.map(({ question }) => [question.title, question.text])).toEqual([['提示', '确定删除?']])
    dialogs.value[0].settle('confirm', '')
    await says(text)
    await new Promise(done => setTimeout(done, 500))
  }
  expect(deleteFun.mock.lastCall).toEqual([{ id: 7 }])
  await expect.poll(shown).toEqual(['List'])
  // The bus hears it before the opener, in the order in which `tellReload` emits.
  await expect.poll(() => heard).toEqual(['reload', 'opener on List'])
})

test('an edited record is loaded anew in place, once, or the lists alone hear of it', async () => {
  const updateDateailFun = vi.fn()
  // With an updater the lists hear "listReload" and the page loads in place; without one a plain
  // "reload" goes out.
  for (const refresh of [updateDateailFun, undefined]) {
    const sent = vi.fn()
    await open({ isBottom: true, editUrl: '/t/Edit', updateDateailFun: refresh })
    await button('编辑').click()
    await expect.poll(shown).toEqual(['List', 'Detail', 'Edit'])
    const edit = (await import('@/platform/pages')).topPage()!
    // The expectation follows without a wait, so the record must reach a listener that joins only
    // now.
    edit.opener.on('senderModel', sent)
    expect(sent).toHaveBeenCalledWith({ item: detail!.item })
    edit.opener.emit('reload')
    await expect.poll(() => heard).toEqual([refresh ? 'listReload' : 'reload'])
  }
  // One call over both rounds: the second round had no updater to call.
  expect(updateDateailFun.mock.calls).toEqual([[{ id: 7 }]])

  await open({ updateDateailFun })
  // Both news arrive before the microtask that `refresh` queues, so they add one call to the one
  // above and make two. With an updater "RefreshData" doesn't close the page either.
  pageBus.emit('reload')
  pageBus.emit('RefreshData')
  await expect.poll(() => updateDateailFun.mock.calls.length).toBe(2)
  expect(shown()).toEqual(['List', 'Detail'])
})

test('a covered detail that cannot load anew closes itself once it is on top, never the page above it', async () => {
  // The page above may also take it along.
  for (const delta of [1, 2]) {
    await open()
    await openPage('/t/Edit')
    pageBus.emit('RefreshData')
    // The second news finds `closing` set and must not lead to a second round of "reload".
    pageBus.emit('RefreshData')
    // Leaves time for a wrong closing to happen before the pages are counted.
    await new Promise(done => setTimeout(done, 100))
    expect(shown()).toEqual(['List', 'Detail', 'Edit'])
    // Going back by 1 uncovers the detail, which then closes itself; by 2 it goes along with the
    // page above. Either way "unload" ends the wait in `useRefresh`.
    await goBack(delta)
    await expect.poll(shown).toEqual(['List'])
    // The first two entries are the two "RefreshData" themselves.
    await expect.poll(() => heard.slice(2)).toEqual(['reload', 'opener on List'])
  }
})

test('a tab builds its rows, or leaves the content to the page; a map exists only on top', async () => {
  slots = { map: () => '自己的地图', content: ({ currentTab }: { currentTab: string }) => `内容${currentTab}` }
  await open({
    isMap: true, mapSlot: true, isTabs: true, isTemplate: true, currentTab: 'a', tabs: [{ name: '信息', busType: 'a' }, { name: '记录', busType: 'b' }],
    // Gives a row for tab "a" and none for "b", where the slot "content" steps in. It reads
    // `currentTab` from the model because the hook is handed the item alone.
    detailContent: () => detail!.currentTab === 'a' ? [{ type: 1, label: '新行', value: 1 }] : [],
  })
  await screen.getByRole('tab', { name: '记录' }).click()
  await expect.element(screen.getByText('内容b')).toBeVisible()
  await screen.getByRole('tab', { name: '信息' }).click()
  await expect.element(screen.getByText('新行')).toBeVisible()
  expect(document.body.textContent).not.toContain('暂无内容')
  const map = () => document.body.textContent!.includes('自己的地图')
  expect(map()).toBe(true)
  await openPage('/t/Edit')
  expect(map()).toBe(false)

  detail!.isTemplate = false
  detail!.details = []
  // Leaves one tab, and a strip is drawn just where there is more than one.
  detail!.tabs!.pop()
  await expect.poll(() => document.body.textContent).toContain('暂无内容')
  expect(document.querySelector('[role=tab]')).toBeNull()
})

test('a swipe over the content leads to the next tab, unless it is meant for something else', async () => {
  // Three places to swipe on: plain content, a table that scrolls sideways, and an element that
  // handles touches itself.
  slots = { content: () => [h('p', '内容'), h('div', { style: 'overflow-x: auto' }, h('p', { style: 'width: 900px' }, '宽表')), h('p', { style: 'touch-action: none' }, '地图')] }
  const detailContent = vi.fn(() => [])
  await open({ details: [], isTabs: true, isTemplate: true, tabs: ['a', 'b', 'c'].map(name => ({ name, busType: name })), detailContent })
  await expect.element(screen.getByText('宽表')).toBeVisible()
  function swipe(text: string, across: number, down = 0) {
    const target = screen.getByText(text, { exact: true }).element()
    const at = (clientX: number, clientY: number) => [new Touch({ identifier: 1, target, clientX, clientY })]
    target.dispatchEvent(new TouchEvent('touchstart', { bubbles: true, touches: at(200, 300) }))
    // A lifted finger is no longer in `touches`, so the end of the swipe is told in
    // `changedTouches`.
    target.dispatchEvent(new TouchEvent('touchend', { bubbles: true, changedTouches: at(200 + across, 300 + down) }))
    return detail!.currentTab
  }
  // Leftwards leads from "a" to "b" to "c" and stops there; rightwards leads back to "b".
  expect([swipe('内容', -90), swipe('内容', -90), swipe('内容', -90), swipe('内容', 90)]).toEqual(['b', 'c', 'c', 'b'])
  // Too short, mostly downwards, over the scrolling table, over the map: none of them leaves "b",
  // though a swipe to the right could lead to "a".
  expect([swipe('内容', 30), swipe('内容', 90, 200), swipe('宽表', 90), swipe('地图', 90)]).toEqual(['b', 'b', 'b', 'b'])
  // Three calls for three changes of tab; the swipe at the last tab and the four refused ones ask
  // for nothing.
  expect(detailContent).toHaveBeenCalledTimes(3)
})

test("the page's own rows are asked for page by page, and anew when it says so", async () => {
  slots = { content: () => h('div', { style: 'height: 300px' }, '记录') }
  const asked: number[] = []
  // No page has the number 0, so at first every page comes back full.
  let short = 0
  await open({
    details: [], isTemplate: true, refresher: true,
    requestDataFun(model, { pageNo, pageSize }) {
      asked.push(pageNo)
      expect(pageSize).toBe(10)
      const rows = Array.from({ length: pageNo === short ? 9 : 10 })
      if (pageNo < 3) model.completeDataFun!(rows)
      else model.completeByNoMoreFun!(rows)
    },
  })
  // Nobody scrolls here: pages 2 and 3 are asked for without a touch.
  await expect.poll(() => asked).toEqual([1, 2, 3])
  detail!.reloadFun!()
  await expect.poll(() => asked.slice(3)).toEqual([1, 2, 3])
  // A page shorter than its size is the last.
  short = 2
  detail!.reloadFun!()
  // Page 2 brings 9 rows of 10 and ends the list, although it was ended with `completeDataFun`.
  await expect.poll(() => asked.slice(6)).toEqual([1, 2])
  // Gives a wrongly asked page 3 the time to show up.
  await new Promise(done => setTimeout(done, 300))
  expect(asked.slice(6)).toEqual([1, 2])
  expect(document.body.textContent).not.toContain('没有更多了')
})

test('a list may hand its whole model over', async () => {
  await openClient('county-1', '/t/List', routes)
  // The page opens without a model and gets it afterwards, through the channel.
  detail = undefined
  const channel = await openPage('/t/Detail')
  channel.emit('assembleDetail', { listItem: { item: { name: '石塘桥' }, detailTitle: '桥梁详情', detailContent: (item: any) => [{ type: 1, label: '名称', value: item.name }] } })
  await expect.element(screen.getByText('石塘桥')).toBeVisible()
  expect(document.title).toBe('桥梁详情')
})
