/*
 * Browser tests for the list of visits, its detail page and the page that chooses a structure.
 * They check the query a page sends for a given account and address, then how filters, search
 * words and an opener's preset change that query. Others follow the way from a list to the detail
 * or the form and back, including the reload after a save. Expected bodies are built from a few
 * shared defaults, so a case spells out only what differs.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { formatNow } from '@/core/text/TimeUtil'
import { topPage } from '@/platform/pages'
import { mayChangeArea } from '@/testing/areas'
import { asked, timesCalled } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { chooseRow, exactly, inspects, onTop, openWith, search, titled, topText } from '@/testing/structures'

const signIns = '/packages/bridgeTunnelSignIn/pages/record'
const tunnels = '/packages/tunnel/pages/signIn'
const PAGE = inspects('getBridgeTunnelInspectPage')
const open = { pageNo: 1, pageSize: 10, startTime: null, endTime: null }
/**
 * An empty search word is sent as null by the sign-in list but as an empty string by the tunnel
 * list, hence two sets of defaults.
 */
const ofBoth = { ...open, checkObjectType: null, keyWord: null }
const ofTunnels = { ...open, checkObjectType: '隧道', keyWord: '' }

// The sign-in list starts town-1 at its county, 990123, while the tunnel list starts it at its own
// town, 990123101. The tunnel kind is 101 without a menu, 102 for menu 108872, and null for a menu
// code that has no kind. A county account may change the area in the tunnel list but not in the
// sign-in list.
test.each([
  ['town-1', `${signIns}/BTSiginRecord`, { ...ofBoth, areaid: 990123, areaLevel: 2 }, false],
  ['county-1', `${signIns}/BTSiginRecord?title=签到`, { ...ofBoth, areaid: 990123, areaLevel: 2 }, false],
  ['city-1', `${signIns}/BTSiginRecord`, { ...ofBoth, areaid: 990100, areaLevel: 1 }, true],
  ['town-3', `${tunnels}/TunnelSignInRecord`, { ...ofTunnels, areaid: 990123, detailType: 101 }, false],
  ['town-1', `${tunnels}/TunnelSignInRecord?title=夜间&menuUrl=108872`, { ...ofTunnels, areaid: 990123101, detailType: 102 }, false],
  ['county-1', `${tunnels}/TunnelSignInRecord?title=其他&menuUrl=108821`, { ...ofTunnels, areaid: 990123, detailType: null }, true],
])('%s on %s asks %j; the area can be changed: %j', async (account, url, body, editable) => {
  await openWith(account, url)
  await asked(PAGE).toEqual(body)
  expect(mayChangeArea()).toBe(editable)
})

test('category and word narrow the sign-ins; a row opens its detail; a saved form reloads', async () => {
  await openWith('county-3', `${signIns}/BTSiginRecord`)
  await button('筛选').click()
  await exactly('隧道').click()
  await exactly('确定').click()
  await search('南山')
  await asked(PAGE).toMatchObject({ checkObjectType: '隧道', keyWord: '南山' })
  // Its own button closes the filter too, and what was chosen counts.
  const toggle = page.getByRole('button', { name: '筛选', exact: true })
  // The list starts out on 隧道, so beginning with 桥梁 makes both rounds a real change. The search
  // word must survive each of them.
  for (const category of ['桥梁', '隧道']) {
    await toggle.click()
    await page.getByRole('dialog', { name: '筛选' }).getByText(category).click()
    await toggle.click()
    await asked(PAGE).toMatchObject({ checkObjectType: category, keyWord: '南山' })
  }
  await page.getByRole('heading', { name: '南山隧道' }).first().click()
  await titled('桥隧记录详情')
  await topText().toMatch(/类型隧道巡查员.+所属乡镇南渡镇/)
  expect(onTop('[aria-label^=图片]')).toHaveLength(2)
  await button('返回').click()

  await button('新增').click()
  await titled('添加桥隧记录')
  // Counted after the form has opened, so the one extra request can only come from the saved
  // result.
  const before = await timesCalled(PAGE)
  await topPage()!.answer('onResult', { status: true })
  await expect.poll(() => timesCalled(PAGE)).toBe(before + 1)
})

test('an opener presets category, month and code, and the add button goes', async () => {
  await openWith('county-3', `${signIns}/BTSiginRecord`, { BTSiginRecord: { dataType: '桥梁', date: '2024-02', detail: { code: 'L0001' } } })
  // February 2024 has 29 days, so the month "2024-02" must end on the 29th, and the two days are
  // widened to full times of day.
  await asked(PAGE).toMatchObject({ checkObjectType: '桥梁', startTime: '2024-02-01 00:00:00', endTime: '2024-02-29 23:59:59', keyWord: 'L0001' })
  // The preset code is shown as the placeholder of an empty box, though the query already searches
  // for it.
  await expect.element(page.getByPlaceholder('L0001')).toHaveValue('')
  await expect.element(button('新增')).not.toBeInTheDocument()
})

test('the tunnel list hands its menu to detail and form; a record without fields shows dashes', async () => {
  // The title and menu code in the address form the menu that the list passes on, which is why the
  // detail and the form carry 隧道夜间巡查 in their titles.
  await openWith('county-3', `${tunnels}/TunnelSignInRecord?title=隧道夜间巡查&menuUrl=108872`)
  await page.getByRole('article').first().click()
  await titled('隧道夜间巡查详情')
  await topText().not.toContain('类型')
  await button('返回').click()
  await button('新增').click()
  await titled('添加隧道夜间巡查')
  await topText().toContain('南山隧道')

  // Neither a position that cannot be parsed nor a time of 0 may show up as a value; both end as
  // dashes like the absent fields.
  await openWith('county-3', `${signIns}/BTSiginInfo`, { info: { gps: 'x', createTime: 0 } })
  await topText().toContain('---位置-类型-巡查员-所属乡镇-现场描述-现场图片')
})

// A tick counts only for the rows now listed, so confirming after a new search is refused even
// though the marker of the earlier choice is still on the map.
test('the chooser forgets its tick with a new word but keeps the marker, and answers the whole row', async () => {
  const onSelectResult = vi.fn()
  const STATE = inspects('getBridgeOrTunnelByIsInspect')
  const markers = () => expect.poll(() => onTop('img[src$="select_bridge.png"]').length)
  await openWith('county-3', `${signIns}/BTSiginSelect?checkObjectType=桥梁`, {}, { onSelectResult })
  await asked(STATE).toEqual({ checkObjectType: '桥梁', yearMonth: formatNow('YYYY-MM') })
  await page.getByRole('radio').first().click()
  await markers().toBe(1)
  await search('L0001')
  await expect.poll(() => onTop('[role=radio]').length).toBe(1)
  await exactly('确定').click()
  await says('请选择')
  await markers().toBe(1)
  await chooseRow('北桥大桥')
  await shownPage('first')
  // The road name and area id are not part of what the user tapped on by name; finding them shows
  // that the row is handed over whole.
  await expect.poll(() => onSelectResult.mock.calls[0]?.[0].selectData).toMatchObject({ name: '北桥大桥', rdPathName: '国道371线', areaid: 990123 })
})
