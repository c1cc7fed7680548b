/*
 * Drives the home page, its menu folders, the menu search and some neighbouring pages against menu
 * trees made up for each case. Helpers wrap entries into the nesting that the pages expect, and
 * stub feature pages record the menu node they receive from their opener. A prepared tree has to
 * be queued before `open`, because the pages ask for it while loading. Most checks wait for the
 * tiles first, since these show that the answer has arrived.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { MenuNode } from '@/core/menus'
import { httpPost, type Page } from '@/core/request'
import { goBack, openPages, topPage } from '@/platform/pages'
import { answerNext, lastBody, openClient } from '@/testing/client'
import { says } from '@/testing/screen'

/**
 * Shared by the stub pages and emptied before each test.
 */
const heard: unknown[] = []
/** A feature's page, which hears what opened it. */
const feature = (path: string) => ({ path, title: '', load: async () => ({ default: { mounted: () => { topPage()!.opener.on('menuItem', node => heard.push(node)) }, render: () => path } }) })
const home = '/pages/home/HomeApp/HomeApp'
const treeCall = 'admin/menu/getUserMenuTree'
const open = (url = home) => openClient('county-3', url, ['/packages/inspection/pages/DailyInspection', '/t/Feature'].map(feature))

/**
 * The page on top; those beneath it may still be in the document with tiles of their own.
 */
const shown = () => [...document.querySelectorAll('.page:not(.covered)')].at(-1)!
const tiles = () => [...shown().querySelectorAll('.menu-tile .name')].map(name => name.textContent)
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
/**
 * The groups hang below one root node with this name, in the shape of a successful answer.
 */
const menus = (...child: MenuNode[]) => ({ code: 200, data: [{ menuName: '系统基础菜单(app)', child }] })
/**
 * Entries sit three levels down: application group, then group, then section.
 */
const apps = (...entries: MenuNode[]): MenuNode => ({ menuName: '常用应用', child: [{ id: 'g', menuName: '组', child: [{ id: 's', menuName: '段', child: entries }] }] })

beforeEach(() => {
  // Keeps menus and search words stored by one test from reaching the next.
  localStorage.clear()
  heard.length = 0
})

test('shows what the backend has for the user, and opens it', async () => {
  await open()
  await expect.element(page.getByText('日常巡查').last()).toBeVisible()
  expect(tiles()).toEqual(['日常巡查', '事件上报', '桥梁巡查', '隧道档案', '边坡监测', '漫水点巡查', '在建项目', '设备管理', '公文签收', '查看更多'])
  await expect.element(button(/^待签公文\s*5\s*份$/)).toBeVisible()
  await expect.element(page.getByText('0990-12328')).toBeVisible()

  await button('日常巡查').click()
  // The entry's name travels as the title in the query, while the whole node goes through the
  // opener.
  await vi.waitFor(() => expect(openPages().at(-1)).toEqual({ route: 'packages/inspection/pages/DailyInspection', query: { title: '日常巡查' } }))
  await vi.waitFor(() => expect(heard).toMatchObject([{ menuName: '日常巡查', menuUrl: 108814 }]))
})

test('the count of waiting events is that of the list which it opens', async () => {
  await open()
  // The pattern demands a count above zero, so the comparison below can't pass on an empty list.
  const task = button(/^待处理事件\s*[1-9]\d*\s*件$/)
  await expect.element(task).toBeVisible()
  const count = Number(/\d+/.exec(task.element().textContent!))
  await task.click()
  await expect.element(page.getByRole('article').first()).toBeVisible()
  // The list shows one page of them: its own query tells how many there are.
  const { data } = await httpPost<Page<unknown>>('event', { ...(await lastBody('event')), pageSize: 1000 })
  expect(data.list).toHaveLength(count)
})

test('a folder opens as a page of its own entries, under either of the names that the backend gives them, and again by the forward key', async () => {
  // The first round gives both spellings, and `children` and `meta.title` win over `child` and
  // `menuName`. The second round leaves just the latter two.
  for (const names of [{ children: [{ menuName: '甲' }], meta: { title: '文件夹' } }, {}]) {
    await answerNext({ path: treeCall, body: menus(apps({ id: 1, menuName: '夹', appSort: 1, child: [{ menuName: '乙' }], ...names })) })
    await open()
    await button('夹').click()
    await expect.element(page.getByRole('heading', { name: names.meta ? '文件夹' : '夹' })).toBeVisible()
    expect(tiles()).toEqual([names.children ? '甲' : '乙'])
    await goBack()
    // The forward key brings the folder back without a tap on its tile, so its entries must be
    // found again.
    history.forward()
    await expect.poll(tiles).toEqual([names.children ? '甲' : '乙'])
  }
})

test('a counter that the backend does not know stays a dash', async () => {
  const tasks: MenuNode = { menuName: '待办', child: [{ menuName: '数', completeUrl: 'a' }, { menuName: '无', completeUrl: 'b' }, { menuName: '错', completeUrl: 'c' }] }
  // The same tasks are put under both group names.
  await answerNext({ path: treeCall, body: menus(tasks, { ...tasks, menuName: '待办事项' }) })
  // 'a' has a text count and shows 7. 'b' is missing and 'c' is a number instead of text; both
  // show a dash.
  await answerNext({ path: 'road-way/kvo/getUserTaskInfo', body: { code: 200, data: { a: '7', c: 7 } } })
  await open()
  await expect.element(button(/^数\s*7\s*件$/)).toBeVisible()
  await expect.element(button(/^无\s*-\s*件$/)).toBeVisible()
  await expect.element(button(/^错\s*-\s*件$/)).toBeVisible()
})

test('without an answer the last menus stand in; after another code nothing does', async () => {
  await open()
  // Waits for the full set of ten, which the failing rounds below need as their fallback.
  await vi.waitFor(() => expect(tiles()).toHaveLength(10))
  // A lost connection, a gateway's HTML page and a JSON body without `code`: none of them is an
  // answer from the backend itself.
  for (const answer of [{ drop: true }, { status: 502, body: '<html>Bad Gateway</html>' }, { status: 503, body: { status: 503, error: 'Service Unavailable' } }]) {
    await answerNext({ path: treeCall, ...answer })
    await open()
    await vi.waitFor(() => expect(tiles()).toHaveLength(10))
  }
  // Here the backend does answer, with a code of its own, so the earlier menus must not be shown.
  await answerNext({ path: treeCall, body: { code: 500, data: null } })
  await open()
  await vi.waitFor(() => expect(tiles()).toEqual(['查看更多']))
})

test('"搜索" opens the one entry that the hint names', async () => {
  // Without `appSort` the entry gets no tile, but the search hint can still name it.
  await answerNext({ path: treeCall, body: menus(apps({ id: 1, menuName: '甲', path: 't/Feature' })) })
  await open()
  await vi.waitFor(() => expect(tiles()).toEqual(['查看更多']))
  await button('搜索').click()
  await vi.waitFor(() => expect(openPages().at(-1)).toEqual({ route: 't/Feature', query: { title: '甲' } }))
  await vi.waitFor(() => expect(heard).toMatchObject([{ menuName: '甲' }]))
})

// Two entries with one name leave it open which is meant, so the name is passed on as the search
// word; with no entry the word is empty.
test.each([
  ['two entries of one name', [apps({ id: 1, menuName: '同名', path: 't/Feature' }, { id: 2, menuName: '同名', path: 't/Feature' })], '同名'],
  ['no entry', [], ''],
])('"搜索" with %s goes to the search', async (_, groups, keyWord) => {
  await answerNext({ path: treeCall, body: menus(...groups) })
  await open()
  await vi.waitFor(() => expect(tiles()).toEqual(['查看更多']))
  await button('搜索').click()
  await vi.waitFor(() => expect(openPages().at(-1)).toEqual({ route: 'pages/home/HomeApp/HomeMenuSearch', query: { keyWord } }))
})

test('an entry opens by its route, whatever its name holds; without a route it says so', async () => {
  // The name holds characters with a meaning in addresses and must come back unharmed, next to the
  // `kind` that the route brings along. The second entry has no route.
  await answerNext({ path: treeCall, body: menus(apps({ id: 1, menuName: '100%&路', reserve1: 't/Feature?kind=2', appSort: 1 }, { id: 2, menuName: '空', appSort: 2 })) })
  await open()
  await button('空').click()
  await says('路径为空')
  await button('100%&路').click()
  await vi.waitFor(() => expect(openPages().at(-1)).toEqual({ route: 't/Feature', query: { kind: '2', title: '100%&路' } }))
})

test('the search finds entries by name and keeps its words, newest first', async () => {
  await open(`/pages/home/HomeApp/HomeMenuSearch?keyWord=档案`)
  const rows = () => [...shown().querySelectorAll('li')].map(row => row.textContent)
  await vi.waitFor(() => expect(rows()).toEqual(['桥梁档案', '隧道档案', '涵洞档案', '边坡档案', '道路档案']))
  const field = page.getByRole('textbox').last()
  await field.fill('没有这个')
  // Typing alone leaves the old five rows; the search runs on the button.
  expect(rows()).toHaveLength(5)
  await button('搜索').click()
  await expect.element(page.getByText('无搜索内容')).toBeVisible()
  await field.fill('')
  // Buttons with an `aria-label` are controls; the others are the stored words.
  const words = () => [...shown().querySelectorAll(':scope section button:not([aria-label])')].map(word => word.textContent)
  await vi.waitFor(() => expect(words()).toEqual(['没有这个', '档案']))
  await button('档案').click()
  expect(rows()).toHaveLength(5)
  await button('清空').click()
  // Searching '档案' again moved it to the front instead of storing it twice.
  expect(words()).toEqual(['档案', '没有这个'])
  // The empty field proposes one entry after another: read and tapped in one go.
  const { placeholder } = field.element() as HTMLInputElement
  ;(button('搜索').element() as HTMLElement).click()
  await vi.waitFor(() => expect(rows()).toContain(placeholder))
  // A blank counts as an empty field, so the history comes back into view.
  await field.fill(' ')
  await button('删除历史').click()
  await button('确定').click()
  await expect.element(page.getByText('暂无历史搜索记录')).toBeVisible()
})

// Pairs each page with a text that it must still show when the tree has gaps.
test.each([
  [home, '甲'],
  ['/pages/workbench/WorkbenchApp', '甲'],
  ['/pages/workbench/WorkbenchEditApp', '甲'],
  ['/pages/home/HomeApp/HomeMenuSearch?keyWord=甲', '甲乙'],
  ['/pages/mine/MineApp', '乙'],
])('groups without entries and gaps in the menu leave the rest of %s standing', async (url, name) => {
  // Puts a null and a group without children before the real nodes, so that a page which stumbles
  // over them never reaches the rest.
  const odd = (...nodes: MenuNode[]) => [null as never, { id: 'none', menuName: '空', child: null }, ...nodes]
  const entry = (menuName: string) => ({ id: menuName, menuName, appSort: 1, path: '/t/Feature', child: null })
  const sections = odd({ id: 's', menuName: '段', child: [null as never, entry('甲乙')] })
  // The gaps occur among the top groups, inside the applications and inside '我的', as the pages
  // read different branches.
  const body = menus(...odd(
    { menuName: '常用应用', child: [{ id: 'g', menuName: '组', child: sections }, ...odd()] },
    { menuName: '待办事项', child: null },
    { menuName: '我的', child: odd({ menuName: '个人', child: [null as never, entry('乙')] }) },
  ))
  await answerNext({ path: treeCall, body })
  await open(url)
  await expect.poll(() => shown().textContent).toContain(name)
})
