/*
 * Drives the route picker in a real browser page and checks three things: the rows it shows, the
 * requests it makes, and what it hands to `selectedRoad`. Each test signs in with an account,
 * opens the picker over a plain form page and clicks through it. Rows are read afresh from the
 * document, so the tests wait for a list to settle before they compare. Tests that count requests
 * note the length of the call log in `before`, and `asked` looks only past that point.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import type { RoadPath, RoadSection } from '@/core/roads/RoadAPI'
import { getUserInfo } from '@/core/user'
import { goBack, openPage, openPages } from '@/platform/pages'
import { doubleTap } from '@/platform/pages/secondTaps'
import { answerNext, calls, openClient } from '@/testing/client'

const picker = '/packages/events/eventAdd/routeSelection/routeSelection'
const own = 'road-inspect/road/path/getPathsAndSections'
const ofArea = 'road/path/getRoadPathPage'
const assigned = 'road/path/getPathsWithSectionsByAssign'
const ofRoute = 'road/section/getRoadSectionByPathCode'

/**
 * A picked section arrives as `road` with `roadSection`, a picked route as `line` alone.
 */
const selectedRoad = vi.fn<(picked: { line?: RoadPath; road?: RoadPath; roadSection?: RoadSection }) => void>()
const open = (query = '') => openPage(picker + query, { selectedRoad })
const start = (account: string) => openClient(account, '/t/Form', [{ path: '/t/Form', title: '上报', load: async () => ({ default: { render: () => '上报' } }) }])

/**
 * Rows of covered pages and rows that are in the document but not displayed are left out, so a
 * hidden list can't be mistaken for the current one.
 */
const rows = () => [...document.querySelectorAll<HTMLElement>('.page:not(.covered) .van-cell--clickable')].filter(row => row.checkVisibility())
const texts = () => rows().map(row => row.textContent)
const shown = (count: (n: number) => boolean) => vi.waitFor(() => expect(count(rows().length)).toBe(true))
const search = (text: string) => screen.getByPlaceholder('输入搜索内容').fill(text)

/**
 * It isn't reset between tests: a test that uses `asked` must set it first, after signing in, or
 * earlier calls are counted too.
 */
let before = 0
/**
 * The request for sections has no '/path/' in its address, so it is let through by name.
 */
const asked = async () => (await calls()).slice(before).filter(({ path }) => path.includes('/path/') || path === ofRoute)
beforeEach(() => { selectedRoad.mockClear() })

test('a patroller searches among the own routes and picks a section', async () => {
  await start('county-3')
  before = (await calls()).length
  const channel = await open()
  const section = { code: 'X205990123002', rdPathName: '南渡至云溪公路', startPosition: null, endPosition: '云溪', townName: '云溪镇' }
  channel.emit('currentRoadSection', section)
  await expect.element(screen.getByText('当前所在路段')).toBeVisible()
  await expect.element(screen.getByText('南渡至云溪公路 -云溪')).toBeVisible()
  await shown(n => n > 5)
  // The full list serves as the reference for each search below and for the return from the
  // sections.
  const all = texts()

  await search('X20')
  await shown(n => n < all.length)
  expect(texts()).toEqual(all.filter(text => text.includes('X20')))
  // The first span with a colour of its own is the marked match.
  const marked = [...rows()[0].querySelectorAll<HTMLElement>('span[style]')].find(({ style }) => style.color)!
  expect([marked.textContent, getComputedStyle(marked).color]).toEqual(['X20', 'rgb(100, 164, 95)'])
  await search('石塘')
  await vi.waitFor(() => expect(texts()).toEqual(all.filter(text => text.includes('石塘'))))
  // As a regular expression this would be invalid, so it shows that the words are searched
  // literally and simply find nothing.
  await search('(.*')
  await expect.element(screen.getByText('暂无内容')).toBeVisible()
  // All the searches so far were answered from the one list that was loaded.
  expect((await asked()).map(({ path }) => path)).toEqual([own])

  await search('X201')
  await vi.waitFor(() => expect(rows()).toHaveLength(1))
  rows()[0].click()
  await vi.waitFor(() => expect(texts()[0]).toMatch(/^石塘至枫林公路 \S+-\S+X201990123/))
  // The words that found the route must not go on to filter its sections.
  expect(screen.getByPlaceholder('输入搜索内容').element()).toHaveValue('')
  // Back to the list, and in again.
  await screen.getByRole('button', { name: '石塘至枫林公路', exact: true }).click()
  await vi.waitFor(() => expect(texts()).toEqual(all))
  rows().find(row => row.textContent.startsWith('X201'))!.click()
  await vi.waitFor(() => expect(texts()[0]).toContain('X201990123'))
  expect((await asked()).some(({ path }) => path === ofRoute), 'its sections came with the route').toBe(false)

  // Two clicks without a pause must still pick only once.
  rows()[0].click()
  rows()[0].click()
  await vi.waitFor(() => expect(selectedRoad).toHaveBeenCalledOnce())
  const [{ road, roadSection }] = selectedRoad.mock.calls[0]
  // `includes` compares by identity, so the section has to be the very object held by the route,
  // not a copy.
  expect([road!.code, road!.childSection!.includes(roadSection!)]).toEqual(['X201', true])
  expect(openPages()).toHaveLength(1)
})

test('a double tap on a route picks none of its sections', async () => {
  await start('county-3')
  await open()
  await screen.getByText('石塘至枫林公路').click()
  // With these limits a second click counts as part of a double tap however late or far away it
  // comes, so the test doesn't depend on speed. The values are put back even if the test fails.
  Object.assign(doubleTap, { soon: 60_000, near: Infinity })
  onTestFinished(() => void Object.assign(doubleTap, { soon: 0, near: 40 }))
  const section = screen.getByText(/^X201990123/).first()
  await section.click()
  // With the limit at 0 the same click is an ordinary one and picks, which shows that the section
  // itself could be picked all along.
  doubleTap.soon = 0
  expect(selectedRoad).not.toHaveBeenCalled()
  await section.click()
  await vi.waitFor(() => expect(selectedRoad).toHaveBeenCalledOnce())
})

test('words typed before the own routes are there still count', async () => {
  await start('county-3')
  // The delay must be set up before the picker opens, so that the words are typed while the routes
  // are still on their way.
  await answerNext({ path: own, delay: 300, times: 2 })
  await open()
  await search('X20')
  // `every` is true for an empty list, so at least one row has to be there first.
  await shown(n => n > 0)
  expect(texts().every(text => text.includes('X20'))).toBe(true)
})

test('"false" picks the route itself, here from the area for everybody', async () => {
  await start('county-3')
  before = (await calls()).length
  await open('?pageType=area&title=选择路线&isSelectRoad=false')
  await expect.element(screen.getByRole('heading', { name: '选择路线' })).toBeVisible()
  await shown(n => n >= 20)
  // Only the first request is compared, as further pages may have been asked for by then.
  expect((await asked())[0]).toMatchObject({ path: ofArea, body: { pageNo: 1, pageSize: 20, keyWord: '', areaid: 990123, hadAll: 0 } })
  rows()[1].click()
  await vi.waitFor(() => expect(selectedRoad).toHaveBeenCalledOnce())
  expect(selectedRoad.mock.calls[0][0]).toEqual({ line: expect.objectContaining({ code: 'S218' }) })
})

test('"my" asks for what is assigned to the user, in the county', async () => {
  await start('town-3')
  const { userId, countyId } = getUserInfo()
  before = (await calls()).length
  await open('?pageType=my')
  await shown(n => n > 0)
  // The area sent is the county's id, though the account is a town's.
  expect((await asked())[0]).toMatchObject({ path: assigned, body: { pageNo: 1, pageSize: 20, keyWord: '', areaid: countyId, adminUserId: userId } })
  await goBack()
  // Leaving without a choice must not call back.
  expect(selectedRoad).not.toHaveBeenCalled()
})

test('sections that are missing are asked for once, and again when they did not come', async () => {
  await start('county-1')
  await open()
  await shown(n => n >= 20)
  before = (await calls()).length
  // Set up before the click, so that the first request for sections fails and the retry button
  // appears.
  await answerNext({ path: ofRoute, drop: true })
  rows()[1].click()
  await screen.getByRole('button', { name: '重试' }).click()
  await vi.waitFor(() => expect(texts()[0]).toContain('S218990123'))
  await screen.getByRole('button', { name: '省道218线', exact: true }).click()
  await shown(n => n >= 20)
  rows()[1].click()
  await vi.waitFor(() => expect(texts()[0]).toContain('S218990123'))
  // Two requests in all: the dropped one and the retry. The second visit to the route adds none,
  // since its sections were kept.
  expect((await asked()).map(({ path, body }) => [path, body])).toEqual([1, 2].map(() => [ofRoute, { roadPathCode: 'S218' }]))
})
