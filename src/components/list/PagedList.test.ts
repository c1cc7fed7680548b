/*
 * Checks the paged list in a real browser, from reading a single answer to scrolling, pulling,
 * retrying and editing rows. Most cases mount it through `show` with a mock query, act on the
 * scroller or on the list's own methods, and poll the drawn row names, because loading and drawing
 * end later than the action. The page numbers the mock was called with then tell whether a page
 * was skipped or asked for twice.
 */
import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, nextTick, type Component } from 'vue'
import type { PageQuery } from '@/core/request'
import { mountOnPage } from '@/testing/mountOnPage'
import { pull } from '@/testing/pull'
import { readAnswer } from './answer'
import PagedList from './PagedList.vue'
import type { RowsLoad } from './usePagedRows'

interface Road { id: number; name: string }
const roads = (from: number, count: number, word = '路线') => Array.from({ length: count }, (_, i): Road => ({ id: from + i, name: `${word} ${from + i}` }))
/**
 * Slices at the time of the call, so rows taken out of `all` are missing from later answers. Of 25
 * roads, page 3 of 10 gives the last five.
 */
const server = (all: Road[]) => vi.fn(async ({ pageNo, pageSize }: PageQuery) => ({
  code: 200, data: { list: all.slice((pageNo - 1) * pageSize, pageNo * pageSize), total: all.length },
}))
const row = ({ row }: { row: Road }) => h('div', { class: 'row', style: 'height: 200px' }, row.name)

function show(given: Record<string, any>, slots: Record<string, any> = { row }) {
  let list!: any
  // Vue calls a ref function with null on unmount; the check keeps the last instance.
  const props: Record<string, any> = { ref: (made: any) => { if (made) list = made }, ...given }
  const host = mountOnPage(PagedList as Component, props, slots)
  const names = () => [...host.root.querySelectorAll('.row')].map(each => each.textContent)
  return { ...host, list, names, scroller: host.root.querySelector<HTMLElement>('.scroller')! }
}
const text = (words: string) => screen.getByText(words, { exact: true })

test('tells the rows and the end of the list from what the server answers', () => {
  const ten = roads(1, 10)
  // On page 2 of 10 the server has told 20 rows so far: a total of 20 ends the list and 21 goes
  // on. Forty rows at once count as 40 told, so a total of 40 ends it too. A total of 0 is not
  // believed, and the full page decides.
  const full = { pageNo: 2, pageSize: 10 }
  const cases: [string, any, { count: number; more: boolean } | undefined][] = [
    ['a full page of rows', ten, { count: 10, more: true }],
    ['a short page of rows', roads(1, 3), { count: 3, more: false }],
    ['no row', [], { count: 0, more: false }],
    ['a full page that is the last by the total', { list: ten, total: 20 }, { count: 10, more: false }],
    ['all rows at once from a server that knows no pages', { list: roads(1, 40), total: 40 }, { count: 40, more: false }],
    ['rows left out after the answer', { list: roads(1, 2), more: true }, { count: 2, more: true }],
    ['a total of nothing beside rows', { list: ten, total: 0 }, { count: 10, more: true }],
    ['an answer as it came', { code: 200, data: { list: ten, total: 21 } }, { count: 10, more: true }],
    ['a bare list as the data: all there is', { code: 200, data: roads(1, 40) }, { count: 40, more: false }],
    ['a refusal', { code: 500, data: { list: ten } }, undefined],
    ['no data', { code: 200, data: null }, { count: 0, more: false }],
    ['a list of null', { code: 200, data: { list: null, total: 0 } }, { count: 0, more: false }],
    ['a page of text', '<html>502</html>', undefined],
    ['no list in the data', { code: 200, data: { total: 3 } }, { count: 0, more: false }],
    ['a failure', false, undefined],
  ]
  for (const [name, answer, told] of cases) {
    const read = readAnswer(answer, full)
    // A failed load reads as undefined, which `&&` passes on, so it stays distinct from a count of
    // 0.
    expect(read && { count: read.rows.length, more: read.more }, name).toEqual(told)
  }
})

test('loads page after page as the user scrolls, and stops at the last', async () => {
  const query = server(roads(1, 25))
  const { names, scroller } = show({ query })
  await expect.element(text('路线 1')).toBeVisible()
  expect(query).toHaveBeenCalledTimes(1)
  // The first page gave 10 rows; each scroll to the end brings one more page, 10 rows and then the
  // last 5.
  for (const count of [20, 25]) {
    scroller.scrollTop = scroller.scrollHeight
    await expect.poll(names).toHaveLength(count)
  }
  await expect.element(text('没有更多了')).toBeVisible()
  scroller.scrollTop = scroller.scrollHeight
  expect(query.mock.calls.map(([page]) => page.pageNo)).toEqual([1, 2, 3])
})

test('goes on by itself when a page does not fill the screen', async () => {
  // Nothing scrolls here, so more than four rows mean that at least three pages of two were asked
  // for.
  const { names } = show({ query: server(roads(1, 12)), pageSize: 2 })
  await expect.poll(() => names().length).toBeGreaterThan(4)
})

test('drops overtaken answers and never waits for one that does not come', async () => {
  const loads: RowsLoad<Road>[] = []
  // The query returns nothing and keeps its `load`, so the test decides when, and in which order,
  // the answers come.
  const { list, names } = show({ query: (_: PageQuery, load: RowsLoad<Road>) => { loads.push(load) } })
  await expect.element(text('加载中...')).toBeVisible()
  await expect.poll(() => loads.length).toBe(1)
  // Two reloads in the same tick lead to one further query, which makes `loads[1]` the newest.
  list.reload()
  list.reload()
  await expect.poll(() => loads.length).toBe(2)
  loads[0].complete(roads(1, 3, '旧'))
  await nextTick()
  expect(names()).toEqual([])
  loads[1].complete(roads(1, 2, '新'))
  await expect.poll(names).toEqual(['新 1', '新 2'])
  // Neither a late failure of the overtaken load nor a `complete` with no load under way may touch
  // the rows.
  loads[0].complete(false)
  list.complete(roads(5, 5))
  await nextTick()
  expect(names()).toEqual(['新 1', '新 2'])
})

test('keeps the rows when a reload or a further page fails, and loads again at a tap', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const query = server(roads(1, 14))
  const { list, names, scroller } = show({ query })
  await expect.poll(names).toHaveLength(10)

  // The rejection is used up by one call; after it the mock answers as the server again, so the
  // retry succeeds.
  query.mockRejectedValueOnce(new Error('no network'))
  list.reload()
  await expect.element(text('加载失败，点击重试')).toBeVisible()
  expect(names()).toHaveLength(10)
  await text('加载失败，点击重试').click()
  await expect.element(text('加载失败，点击重试')).not.toBeInTheDocument()
  await expect.poll(names).toHaveLength(10)

  // A refusal arrives as a resolved answer. Its empty list and total of 0 must not be taken for
  // the end of the list.
  query.mockResolvedValueOnce({ code: 500, data: { list: [], total: 0 } })
  scroller.scrollTop = scroller.scrollHeight
  await text('加载失败，点击重试').click()
  await expect.poll(names).toHaveLength(14)
  // The first load, the failed reload and its retry ask for page 1; the failed further page and
  // its retry ask for page 2.
  expect(query.mock.calls.map(([page]) => page.pageNo)).toEqual([1, 1, 1, 2, 2])
})

test('a failed pull leaves the rows as they are: its retry is a pull again, and the end of the list goes on', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const query = server(roads(1, 14))
  const tapped = vi.fn(), pulled = vi.fn()
  const { names, scroller, root } = show({ query, onPull: pulled }, { row: (scope: { row: Road }) => h('div', { onClick: tapped }, row(scope)) })
  await expect.poll(names).toHaveLength(10)
  const retries = () => text('加载失败，点击重试').elements().length
  const pages = () => query.mock.calls.map(([page]) => page.pageNo)

  // One rejection is for the pull, the other for the first tap on its retry.
  query.mockRejectedValueOnce(new Error('no network')).mockRejectedValueOnce(new Error('no network'))
  await pull(scroller, 200)
  // One retry stands for the pull and one for the end of the list, where 4 of the 14 rows are
  // still to come.
  await expect.poll(retries).toBe(2)
  await text('加载失败，点击重试').first().click()
  await expect.poll(pages).toEqual([1, 1, 1])
  await expect.poll(retries).toBe(2)
  expect(pulled).toHaveBeenCalledTimes(2)
  await expect.poll(() => root.querySelector('.van-pull-refresh__loading')).toBeNull()
  await text('路线 2').click()
  expect(tapped).toHaveBeenCalledTimes(1)

  // The end of the list goes on with page 2, as the failed pulls did not set the paging back.
  await text('加载失败，点击重试').last().click()
  await expect.poll(names).toHaveLength(14)
  expect(pages()).toEqual([1, 1, 1, 2])

  query.mockRejectedValueOnce(new Error('no network'))
  // A pull starts only from the top of the scroller.
  scroller.scrollTop = 0
  await pull(scroller, 200)
  // Nothing follows the last row.
  await expect.poll(retries).toBe(1)
  await text('加载失败，点击重试').click()
  // A pull that succeeds begins the list again, so the 14 rows shrink to the first page.
  await expect.poll(names).toHaveLength(10)
  expect(retries()).toBe(0)
})

test('shows that nothing is there, or that nothing could be loaded', async () => {
  // In turn: no rows, which shows the empty text; a failure, which offers the retry button; and
  // one row for that retry.
  const query = vi.fn().mockResolvedValueOnce([]).mockResolvedValueOnce(false).mockResolvedValue(roads(1, 1))
  const { list, names } = show({ query, emptyText: '暂无路线' })
  await expect.element(text('暂无路线')).toBeVisible()
  list.reload()
  await screen.getByRole('button', { name: '重试' }).click()
  await expect.poll(names).toEqual(['路线 1'])
})

test('sends its first query once the messages to its page have arrived, or when asked to', async () => {
  let area = 0
  const query = vi.fn(async () => roads(area, 1))
  const early = show({ query })
  // Runs in a microtask after mounting, as a message to the page would. A query sent during setup
  // would still read 0 and give another name.
  void Promise.resolve().then(() => { area = 7 })
  await expect.poll(early.names).toEqual(['路线 7'])
  early.unmount()

  const waiting = show({ query, manual: true })
  await new Promise(done => setTimeout(done, 50))
  // The one call is that of the list before; the manual one has asked for nothing and draws
  // nothing, not even the empty text.
  expect(query).toHaveBeenCalledTimes(1)
  expect(waiting.root.textContent).toBe('')
  waiting.list.reload()
  await expect.poll(waiting.names).toEqual(['路线 7'])
})

test('changes, removes and adds single rows, and skips no row of the next page after that', async () => {
  const all = roads(1, 25)
  const query = server(all)
  const { list, names, scroller } = show({ query })
  await expect.poll(names).toHaveLength(10)
  Object.assign(list.rows[1], { name: '改名' })
  await expect.poll(() => names()[1]).toBe('改名')
  list.add({ id: 99, name: '新路线' })
  await expect.poll(() => names()[0]).toBe('新路线')
  // Takes the added row out again, so that the list matches the server before the next step.
  list.remove(list.rows[0])

  // Both sides lose roads 3 and 4. The list then holds 8 rows up to road 10, while page 2 of the
  // server now begins at road 13: asking for that page alone would skip 11 and 12.
  for (const gone of [3, 4]) {
    list.remove(list.rows.find((road: Road) => road.id === gone))
    all.splice(all.findIndex(road => road.id === gone), 1)
  }
  await expect.poll(names).toHaveLength(8)
  // Each try scrolls again, since a loaded page moves the end further down.
  await vi.waitFor(() => {
    scroller.scrollTop = scroller.scrollHeight
    expect(list.rows.map((road: Road) => road.id)).toEqual(all.map(road => road.id))
  })
})

test('shows rows that the page has itself, and all rows of one answer', async () => {
  const own = show({ rows: roads(1, 2) })
  expect(own.names()).toEqual(['路线 1', '路线 2'])
  own.props.rows = []
  await expect.element(text('暂无内容')).toBeVisible()
  own.unmount()

  const query = vi.fn(async () => roads(1, 10))
  // Ten rows would pass for a full page with more to follow; `whole` keeps the scroll from asking
  // for it.
  const { names, scroller } = show({ query, whole: true })
  await expect.poll(names).toHaveLength(10)
  scroller.scrollTop = scroller.scrollHeight
  await new Promise(done => setTimeout(done, 100))
  expect(query).toHaveBeenCalledTimes(1)
})

test('is a plain scroll area without rows, which may still be pulled to refresh', async () => {
  let asked = 0
  const { scroller, root } = show({ height: 300, query: async () => { asked++ } }, {
    top: () => '标题', default: () => h('p', { style: 'height: 900px' }, `第 ${asked} 次`),
  })
  await expect.poll(() => asked).toBe(1)
  expect(root.querySelector('.paged-list')!.clientHeight).toBe(300)
  // Just the paragraph's height, so the title in the `top` slot takes no room in the scrolling
  // part.
  expect(scroller.scrollHeight).toBe(900)
  expect(root.textContent).not.toContain('暂无内容')

  await pull(scroller, 200)
  await expect.poll(() => asked).toBe(2)
  await expect.poll(() => root.querySelector('.van-pull-refresh__loading')).toBeNull()
})

test('a pull that is answered at once ends', async () => {
  // The mock returns plain arrays instead of promises, so the pull's loading state has to end even
  // without a wait.
  const { scroller, root, names } = show({ query: vi.fn().mockReturnValueOnce(roads(1, 1)).mockReturnValue(roads(2, 1)) })
  await expect.poll(names).toEqual(['路线 1'])
  await pull(scroller, 200)
  await expect.poll(names).toEqual(['路线 2'])
  await expect.poll(() => root.querySelector('.van-pull-refresh__loading')).toBeNull()
})

test('reloads while its page is covered or its tab hidden', async () => {
  const query = server(roads(1, 30))
  const { list, names, root, scroller } = show({ query, pageSize: 4 })
  await expect.poll(() => names().length).toBeGreaterThan(4)
  // A hidden list has no height to fill. The reload still brings its first page of four, and the
  // list goes on filling once it is shown again.
  root.style.display = 'none'
  scroller.scrollTop = 0
  // Forgets the earlier pages, so that the first recorded call is the reload's.
  query.mockClear()
  list.reload()
  await expect.poll(names).toHaveLength(4)
  root.style.display = ''
  await expect.poll(() => names().length).toBeGreaterThan(4)
  expect(query.mock.calls[0][0].pageNo).toBe(1)
})
