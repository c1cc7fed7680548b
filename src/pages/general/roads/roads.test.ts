/*
 * Drives the route and section pickers in the browser, from a small form page that they return to.
 * A spy on the app-wide emitter receives the choice, and the recorded calls show which pages,
 * words and areas were asked for. Requests can be dropped, answered by hand or held back, which
 * makes failures and overtaken answers repeatable. Each test starts with a fresh client and a
 * cleared spy.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { getUserInfo } from '@/core/user'
import { appBus } from '@/platform/bus'
import { openPage, openPages } from '@/platform/pages'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { placeOf } from './sections'

const Form = defineComponent({ setup: () => () => h('p', '照片上报') })
const picked = vi.fn()
const paths = 'road/path/getRoadPathPage'
const assigned = 'road-inspect/road/path/getPathsAndSections'
const sections = 'road/section/getRoadSectionByPathCode'
const bodies = async (path: string) => (await calls(path)).map(({ body }) => body)

/**
 * Pages below the current one can stay in the document, so row queries start from the last
 * uncovered page.
 */
const top = () => [...document.querySelectorAll('.page:not(.covered)')].at(-1)!
const rows = () => [...top().querySelectorAll<HTMLElement>('.scroller button.w-full')]
const texts = () => rows().map(row => row.textContent!)
function toEnd() {
  const area = top().querySelector('.scroller')!
  // Moves away from the end first: setting the position that the area already has would not scroll
  // it.
  area.scrollTop = 0
  area.scrollTop = area.scrollHeight
}

beforeEach(async () => {
  picked.mockClear()
  // Must come before `on`, or it would remove the spy along with the handlers left by earlier
  // tests.
  appBus.all.clear()
  appBus.on('SectionItem', picked)
  await openClient('county-3', '/t/Form', [{ path: '/t/Form', title: '上报', load: async () => ({ default: Form }) }])
})

test('finds a route page by page and by its code, and picks it with one tap', async () => {
  const before = (await bodies(paths)).length
  const sent = async () => (await bodies(paths)).slice(before)
  await openPage('/pages/general/ChooseRoad?areaid=990123&level=2&onlyChooseRoad=true')
  await expect.poll(rows).toHaveLength(20)
  // The 72 routes come as 20, 20, 20 and 12. One more scroll to the end brings the message but, as
  // the calls below show, no fifth request.
  for (const count of [40, 60, 72]) {
    toEnd()
    await expect.poll(rows).toHaveLength(count)
  }
  toEnd()
  await says('全部加载完成')

  const box = screen.getByPlaceholder('搜索路线编码')
  // The two words follow at once, and just the second may reach the backend.
  await box.fill('X')
  await box.fill('X20')
  await expect.poll(texts).toHaveLength(9)
  expect(texts().every(text => text.startsWith('X20'))).toBe(true)
  expect(await sent()).toEqual([
    ...[1, 2, 3, 4].map(pageNo => ({ areaid: '990123', level: 2, keyWord: '', pageNo, pageSize: 20 })),
    { areaid: '990123', level: 2, keyWord: 'X20', pageNo: 1, pageSize: 20 },
  ])

  const [first] = rows()
  first.click()
  // The second tap falls into the way back and must not tell the choice again.
  first.click()
  await expect.poll(() => openPages().at(-1)!.route).toBe('t/Form')
  expect(picked).toHaveBeenCalledOnce()
  expect(picked.mock.calls[0][0]).toMatchObject({ section: null, road: { code: expect.stringMatching(/^X20/) } })
})

test('a load that failed is asked again and skips no page; rows of an old word never come back', async () => {
  await openPage('/pages/general/ChooseRoad?areaid=990123&level=2')
  await expect.poll(rows).toHaveLength(20)
  // Loses the request for the second page; the retry has to ask for that same page.
  await answerNext({ path: paths, drop: true })
  toEnd()
  await says('获取路线异常')
  await screen.getByText('加载失败，点击重试').click()
  await expect.poll(rows).toHaveLength(40)
  // 40 different texts show that no page was added twice.
  expect(new Set(texts()).size).toBe(40)

  const box = screen.getByPlaceholder('搜索路线编码')
  // Holds back the answer for 'G'. Waiting for `asked` makes sure that its request is out before
  // the next word is typed.
  const overtaken = holdNext(paths)
  await box.fill('G')
  await overtaken.asked
  await box.fill('S218')
  await expect.poll(texts).toEqual(['S218省道218线'])
  // The old answer arrives after the newer rows are shown and must not replace them.
  await overtaken.release()
  expect(texts()).toEqual(['S218省道218线'])

  // An HTTP success whose body carries a failure code; the rows of the previous word must go here
  // too.
  await answerNext({ path: paths, status: 200, body: { code: 500, desc: '繁忙' } })
  await box.fill('Z')
  await expect.element(screen.getByText('暂无内容')).toBeVisible()
})

test('the assigned routes are fetched once and carry their sections', async () => {
  const before = (await calls()).length
  // A word typed before they are there counts when they come.
  const own = holdNext(assigned)
  await openPage('/pages/general/ChooseRoad?inspect=1&useRoadChildren=true')
  await screen.getByPlaceholder('搜索路线编码').fill('0')
  await own.release()
  await expect.poll(() => rows().length).toBeGreaterThan(1)
  expect(texts().every(text => text.includes('0'))).toBe(true)
  await screen.getByPlaceholder('搜索路线编码').fill('')
  const all = texts()
  // Each row's text begins with the code, so its first four characters serve as a word that
  // narrows the list.
  await screen.getByPlaceholder('搜索路线编码').fill(all[1].slice(0, 4))
  await expect.poll(() => rows().length).toBeLessThan(all.length)
  await screen.getByPlaceholder('搜索路线编码').fill('')
  await expect.poll(texts).toEqual(all)
  toEnd()

  rows()[0].click()
  await expect.poll(() => openPages().at(-1)!.route).toBe('pages/general/ChooseRoadSection')
  await expect.poll(() => rows().length).toBeGreaterThan(0)
  // One call covers the list, every search in it, the scroll to its end and the sections page.
  expect((await calls()).slice(before).map(({ path }) => path)).toEqual([assigned])

  rows()[0].click()
  // One choice closes both pickers and leaves the form.
  await expect.poll(() => openPages().map(({ route }) => route)).toEqual(['t/Form'])
  const [{ section, road }] = picked.mock.calls[0]
  // `toContain` compares by identity, so the section is the very object held by the route.
  expect(road.childSection).toContain(section)
  expect(all[0]).toBe(road.code + road.name)
})

test('sections come from the area of the route, or else from that of the user', async () => {
  // The flag counts only when it reads 'true'; with '1' the user's area is asked for.
  for (const [flag, area] of [['useChooseRoadAreaid=true', 990123], ['useChooseRoadAreaid=1', 990123101]] as const) {
    getUserInfo().areaid = 990123101
    const before = (await bodies(sections)).length
    await openPage(`/pages/general/ChooseRoad?areaid=990123&level=2&inspect=0&${flag}`)
    await expect.poll(rows).toHaveLength(20)
    const road = rows()[1]
    const code = road.firstElementChild!.textContent
    road.click()
    await expect.poll(async () => (await bodies(sections)).slice(before)).toEqual([{ areaid: area, roadPathCode: code }])
    await openClient('county-3', '/t/Form')
  }
})

test('the report list asks ten routes at a time and has no search', async () => {
  const path = 'road/path/getRoadPathPageFree'
  await openPage('/pages/general/ChooseRoadRepot?areaid=990123&onlyChooseRoad=true')
  // Ten rows don't fill the screen, so the next ten follow at once.
  await expect.poll(rows).toHaveLength(20)
  // Two pages of ten, and the query has no `keyWord` at all.
  expect(await bodies(path)).toEqual([1, 2].map(pageNo => ({ areaid: '990123', pageNo, pageSize: 10 })))
  expect(top().querySelector('input')).toBeNull()
  rows()[0].click()
  // This list leads on to the sections even though `onlyChooseRoad` is set.
  await expect.poll(() => openPages().at(-1)!.route).toBe('pages/general/ChooseRoadSection')
})

// With positions first, one known end is enough to prefer them, which gives '石塘-'. Otherwise the
// name leads, and an empty name falls back to the positions.
test.each([
  [{ startPosition: '石塘', endPosition: '枫林', rdPathName: '石枫线' }, true, '石塘-枫林'],
  [{ startPosition: '石塘', rdPathName: '石枫线' }, true, '石塘-'],
  [{ rdPathName: '石枫线' }, true, '石枫线'],
  [{ startPosition: '石塘', endPosition: '枫林', rdPathName: '石枫线' }, false, '石枫线'],
  [{ startPosition: '石塘', endPosition: '枫林', rdPathName: '' }, false, '石塘-枫林'],
])('the second line of section %o', (section, positionsFirst, line) => {
  expect(placeOf(section, positionsFirst)).toBe(line)
})

test('an assigned route without a code hides no other', async () => {
  // The filter has to cope with a null code: the first route shows its name alone and simply
  // doesn't match 'X2'.
  await answerNext({ path: assigned, body: { code: 200, data: [{ id: 1, code: null, name: '新路' }, { id: 2, code: 'X201', name: '云石线' }] } })
  await openPage('/pages/general/ChooseRoad?inspect=1')
  await expect.poll(texts).toEqual(['新路', 'X201云石线'])
  await screen.getByPlaceholder('搜索路线编码').fill('X2')
  await expect.poll(texts).toEqual(['X201云石线'])
})
