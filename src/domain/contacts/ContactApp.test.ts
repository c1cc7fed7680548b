/*
 * Drives the address book in a browser against a test client whose answers can be replaced or held
 * back. The tests walk through areas, agencies, search and duty groups, and compare what the
 * screen shows with the calls that were made. Replaced and held answers are set up before the step
 * that asks for them. Calls are counted from a chosen moment, so that those of the opening don't
 * disturb the figures.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { openPages } from '@/platform/pages'
import { answerNext, calls, holdNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const book = '/pages/contact/ContactApp'
const load = () => import('./ContactApp.vue')
/**
 * The same component under two more routes: one with the duty groups folded, one that begins in a
 * town instead of the user's own area.
 */
const routes = [
  { path: '/t/Folded', title: '', load, props: { dutySideLayout: false } },
  { path: '/t/Town', title: '', load, props: { areaId: 990123102, areaName: '石塘镇' } },
]
const open = (account: string, url = book) => openClient(account, url, routes)
/**
 * A string has to match the whole name, a pattern just a part of it; among several matches the
 * last in the document is taken.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' }).last()
const tab = (name: string) => page.getByRole('tab', { name, exact: true })
const text = (content: string | RegExp) => page.getByText(content).last()
const search = () => page.getByPlaceholder('搜索人员')
const stats = 'road/agency/getAreaStats'
const searchUsers = 'road/agency/user/searchUsers'
/**
 * Area, word and duty group of each roster call; the group is undefined when everybody is asked
 * for.
 */
const rosterCalls = async () => (await calls('road-way/intell/getIntellRoster')).map(({ body }) => [body.paramAreaid, body.keyWord, body.intellDictIds])

/** How many calls to a path were made since. */
async function counting(path: string) {
  // The number of earlier calls is kept now, and each later look cuts them off, so the returned
  // function can be used repeatedly as calls are added.
  const before = (await calls(path)).length
  return async () => (await calls(path)).slice(before)
}

describe('areas', () => {
  test('from a city down to a county the people on duty come first; below it the user\'s tab stays; own area is the top', async () => {
    await open('city-1')
    await expect.element(text('下辖县区')).toBeVisible()
    // `elements()` looks once and doesn't wait. The awaited line before it has to prove that the
    // page is there, or the absence would mean nothing.
    expect(tab('责任人员').elements()).toHaveLength(0)
    expect(button(/^返回上级/).elements()).toHaveLength(0)
    await button(/^云溪县/).click()
    // The city has no duty tab, so the choice begins anew on the way to the county. From county to
    // town both areas have one, and the tab the user picked stays.
    await expect.element(tab('责任人员')).toHaveAttribute('aria-selected', 'true')
    await tab('机构人员').click()
    await button(/^石塘镇/).click()
    await expect.element(text('下辖村')).toBeVisible()
    await expect.element(tab('机构人员')).toHaveAttribute('aria-selected', 'true')
    await button('返回上级 云溪县').click()
    await button('返回上级 临澜市').click()
    await expect.element(text('下辖县区')).toBeVisible()
    // The city is the user's own area, so nothing leads further up.
    expect(button(/^返回上级/).elements()).toHaveLength(0)
  })

  test('the dialog begins with the shown area and leads to the chosen one; a town has none', async () => {
    await open('county-1', '/t/Town')
    await button('切换区域，当前石塘镇').click()
    const way = page.getByRole('navigation', { name: '区域路径' })
    // The path holds the county above the town, although the page was opened on the town directly.
    await expect.element(way).toHaveTextContent('云溪县石塘镇')
    await way.getByRole('button', { name: '云溪县' }).click()
    await button('青坪乡').click()
    await button('确定').click()
    await expect.element(button('切换区域，当前青坪乡')).toBeVisible()

    await open('town-3')
    await button(/^云溪镇/).click()
    // For a town account a click on the area's name opens no dialog.
    expect(page.getByRole('dialog').elements()).toHaveLength(0)
  })

  test('each section fails by itself and is asked for again', async () => {
    // Set before the page opens, because the statistics are asked for while it loads.
    await answerNext({ path: stats, body: { code: 500, desc: '统计服务忙' } })
    await open('city-1')
    await expect.element(text('统计服务忙')).toBeVisible()
    // The organisations come from another request, and must stand although the statistics failed.
    await expect.element(text('临澜市公路事业发展中心')).toBeVisible()
    await button('重试').click()
    await expect.element(button(/^云溪县/)).toBeVisible()
    expect(text('统计服务忙').elements()).toHaveLength(0)
  })

  test('the answer for an area that was left is not shown', async () => {
    await open('city-1')
    await expect.element(button(/^平澜县/)).toBeVisible()
    // Held only now that the city has loaded, so it catches the county's request and not the
    // city's own.
    const left = holdNext('road/agency/getAgencyPage')
    await button(/^平澜县/).click()
    await button('返回上级 临澜市').click()
    await expect.element(text('下辖县区')).toBeVisible()
    // The county's answer arrives after the return; the city's heading must still be there.
    await left.release()
    await expect.element(text('临澜市机构单位')).toBeVisible()
  })
})

test('an agency opens to its people, one at a time, and asks for them once', async () => {
  await open('county-1')
  await tab('机构人员').click()
  const asked = await counting('road/agency/user/getUsersByAgencyId')
  await answerNext({ path: 'road/agency/user/getUsersByAgencyId', body: { code: 500, data: null } })
  await button(/^云溪县路长办公室/).click()
  await says('机构人员获取失败')
  await button(/^云溪县公路养护中心/).click()
  await expect.element(button(/^程亭/)).toBeVisible()
  await button(/^云溪县路长办公室/).click()
  await expect.element(button(/^丁静雨/)).toBeVisible()
  // Opening the second agency has closed the first, so its people are gone.
  expect(button(/^程亭/).elements()).toHaveLength(0)
  await button(/^云溪县公路养护中心/).click()
  await button('巡查养护组').click()
  await expect.element(button(/^罗朗亭/)).toBeVisible()
  // Agency 1 failed and is asked for again, 2 is opened twice but asked for once, and 2001 is the
  // unit inside it. A failure isn't kept, an answer is.
  expect((await asked()).map(({ query }) => query.agencyId)).toEqual(['1', '2', '1', '2001'])
})

describe('search', () => {
  beforeEach(async () => {
    // The agency tab is chosen first, since a county opens on the duty tab, where a word goes to
    // the roster instead of the user search.
    await open('county-1')
    await tab('机构人员').click()
    await expect.element(text('下辖乡镇')).toBeVisible()
  })
  const found = () => page.getByText(/^搜索结果/)

  test('one search for what is typed without a pause; only the latest answer shows, and a cleared box drops it', async () => {
    const asked = await counting(searchUsers)
    // The first search is held back and gets a made-up person as its answer; that name must not
    // appear once the newer search has answered.
    const first = holdNext(searchUsers)
    await answerNext({ path: searchUsers, body: { code: 200, data: [{ userId: 1, displayName: '来迟了', enabled: 1 }] } })
    const box = search().element() as HTMLInputElement
    // Both inputs are sent by hand with just a tick between them, so they fall into one pause and
    // make a single call, with the word "丁静".
    for (const typed of ['丁', '丁静']) {
      box.value = typed
      box.dispatchEvent(new Event('input'))
      await nextTick()
    }
    await vi.waitFor(async () => expect(await asked()).toHaveLength(1))
    await search().fill('丁静雨')
    await expect.element(button(/^丁静雨/)).toBeVisible()
    await first.release()
    expect(text('来迟了').elements()).toHaveLength(0)
    expect((await asked()).map(({ query }) => [query.paramAreaid, query.keyWord])).toEqual([['990123', '丁静'], ['990123', '丁静雨']])

    // Here the box is emptied while the search is still under way; its late answer must not even
    // bring the results heading back.
    const cleared = holdNext(searchUsers)
    await search().fill('程')
    await vi.waitFor(async () => expect(await asked()).toHaveLength(3))
    await search().fill('')
    await cleared.release()
    expect(found().elements()).toHaveLength(0)
  })

  test('tells a refusal, and searches again on request', async () => {
    await answerNext({ path: searchUsers, body: { code: 500, desc: '查询太频繁' } })
    await search().fill('丁静雨')
    await expect.element(text('查询太频繁')).toBeVisible()
    await button('重试').click()
    await expect.element(button(/^丁静雨/)).toBeVisible()
  })

  test('the directory keeps what holds the word', async () => {
    await search().fill('石塘')
    // No person matches this word, but the directory is filtered as well: the town whose name
    // holds it stays, and the other town and the county's organisations go.
    await expect.element(text('没有找到相关人员')).toBeVisible()
    await expect.element(button(/^石塘镇/)).toBeVisible()
    expect(button(/^青坪乡/).elements()).toHaveLength(0)
    expect(text('云溪县机构单位').elements()).toHaveLength(0)
  })

  test('among the people on duty the word goes to their list', async () => {
    const asked = await counting(searchUsers)
    await tab('责任人员').click()
    await search().fill('卢舟望')
    // The word is sent for the county with no duty group, so the whole roster is searched.
    await vi.waitFor(async () => expect((await rosterCalls()).at(-1)).toEqual([990123, '卢舟望', undefined]))
    await expect.element(button(/^卢舟望/)).toBeVisible()
    expect(await asked()).toEqual([])
    // Changing the tab keeps the word, and among the agencies it brings the people search.
    await tab('机构人员').click()
    await expect.element(found()).toBeVisible()
  })
})

test('the people on duty stand where they were after a look at the agencies', async () => {
  await open('county-1')
  await expect.element(button(/^丁静雨/)).toBeVisible()
  // The element itself is kept, not a locator, so the last check reads the very list that was
  // scrolled.
  const area = button(/^丁静雨/).element().closest('.scroller')!
  area.scrollTop = 300
  // The scroll event comes with a later frame, so a listener added after the assignment still
  // hears it. Waiting for it lets the page note the position before the tab changes.
  await new Promise(done => area.addEventListener('scroll', done, { once: true }))
  await tab('机构人员').click()
  await expect.element(text('下辖乡镇')).toBeVisible()
  await tab('责任人员').click()
  expect(area.scrollTop).toBe(300)
})

test('folded duty groups open to their people; a failed one is asked for again', async () => {
  await open('county-1', '/t/Folded')
  const asked = await counting('road-way/intell/getIntellRoster')
  // The opening has asked for no roster that counts here; the replaced answer meets the first
  // group that is unfolded.
  await answerNext({ path: 'road-way/intell/getIntellRoster', body: { code: 500 } })
  await button('县路长').click()
  await button('加载失败，点击重试').click()
  await expect.element(button(/^丁静雨/)).toBeVisible()
  await button('县路长').click()
  await button('县路长').click()
  await button('全部').click()
  await expect.element(button(/^陆青越/)).toBeVisible()
  // Group 2 is asked for twice because the first answer failed. Folding and unfolding it
  // afterwards asks for nothing, and "全部" asks without a group.
  expect((await asked()).map(({ body }) => body.intellDictIds)).toEqual(['2', '2', undefined])
})

test('a person opens on top of the page, or in a web view of the shell\'s own; who was called heads the recent contacts', async () => {
  await open('county-1')
  await button(/^丁静雨/).click()
  await vi.waitFor(() => expect(openPages().at(-1)).toEqual({ route: 'pages/contact/ContactPeopleInfoPage', query: { userId: '100' } }))

  await open('county-1')
  // The shell comes into play after the page is open again; from here the same click must send a
  // message to it instead of opening a page in the app.
  const { told } = playShell()
  await button(/^丁静雨/).click()
  await vi.waitFor(() => expect(told('OPEN_WEB')).toEqual([{ url: '/pages/contact/ContactPeopleInfoPage?userId=100', backNavType: 1, isHiddenStatusBarH: false }]))
  // This button reaches the person without opening the details; the number stays hidden, and the
  // call is handed to the shell.
  await button('联系丁静雨').click()
  await expect.element(text('丁静雨 · 联系方式已隐藏')).toBeVisible()
  await button('拨打电话').click()
  expect(told('TO_CALLPHONE')).toMatchObject([{ name: '丁静雨' }])
  await button('常用联系人').click()
  await expect.element(tab('最近联系')).toHaveAttribute('aria-selected', 'true')
  // The person called just now must appear under the recent contacts, which are the tab chosen at
  // first.
  await expect.element(button(/^丁静雨/)).toBeVisible()
})
