/*
 * Drives the archive lists of bridges, tunnels and culverts, and the pages of single structures,
 * in a browser against prepared answers. The page tests open a page as a certain account, act on
 * what is visible, and compare the rows, markers or facts on the top page and the requests sent
 * with what is expected. Screens settle late, so many checks poll until they hold; where a list
 * must not be requested again, the count of its requests is taken beforehand.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { monthBounds } from '@/components/date/useRecordCalendar'
import { useApplication } from '@/core/session'
import { formatNow } from '@/core/text/TimeUtil'
import { BridgeApi } from '@/packages/bridge/BridgeApi'
import { topPage } from '@/platform/pages'
import { mayChangeArea } from '@/testing/areas'
import { answerNext, asked, timesCalled } from '@/testing/client'
import { button, shownPage } from '@/testing/reports'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import {
  describeSite, exactly, inspects, onTop, openWith, pickPlace, search, submitForm, titled, topText,
} from '@/testing/structures'
import { isSignInMode } from './archive'

/**
 * The page of one structure is the list's page with Info added; path names the list request that
 * tests count, inspect or make fail.
 */
const bridges = { page: '/packages/bridge/pages/file/BridgeFile', path: 'road/bridge/getRoadBridgeList' }
const tunnels = { page: '/packages/tunnel/pages/file/TunnelFile', path: 'road/tunnel/getRoadTunnelList' }
const culverts = { page: '/packages/culvert/pages/file/CulvertFile', path: 'road/culver/getRoadCulvertList' }

const rows = () => onTop('.row').map(row => row.textContent)
const markers = () => onTop('img.map-picture[src*=_small]')
const facts = () => onTop('dl > div').map(({ children: [title, value] }) => `${title.textContent}=${value.textContent}`)

// Town and village accounts start at their county, level 2, not at their own area; the province
// and city accounts start at their own. A town account may change the area for bridges but not for
// culverts.
test.each([
  ['village-11', bridges, 990123, 2, false],
  ['town-1', bridges, 990123, 2, true],
  ['province-1', tunnels, 990000, 0, true],
  ['town-1', culverts, 990123, 2, false],
  ['county-1', culverts, 990123, 2, false],
  ['city-1', culverts, 990100, 1, true],
])('%s begins %j at %i, level %i, with the county roads; the area can be changed: %j', async (account, archive, areaid, level, editable) => {
  await openWith(account, archive.page)
  await expect.poll(() => rows()[0]).toMatch(/^X2.*米$/)
  await asked(archive.path).toEqual({ areaid, level, keyWord: '', typeList: [3] })
  expect(mayChangeArea()).toBe(editable)
})

test('grades go in the order chosen, and none without their list; only the bridges reload on the switch to the map', async () => {
  await openWith('county-1', bridges.page)
  await button('国道').click()
  await asked(bridges.path).toMatchObject({ typeList: [3, 1] })
  await expect.element(page.getByRole('img', { name: '危桥' }).first()).toBeVisible()
  let before = await timesCalled(bridges.path)
  await exactly('地图').click()
  await expect.poll(() => timesCalled(bridges.path)).toBe(before + 1)

  // Set before the page opens, so that the grades fail on their first load; the tunnels are then
  // still requested, with an empty typeList.
  await answerNext({ path: 'section/type/getSectionType', body: { code: 500 } })
  await openWith('county-1', tunnels.page)
  await expect.poll(rows).toHaveLength(6)
  await asked(tunnels.path).toMatchObject({ typeList: [] })
  before = await timesCalled(tunnels.path)
  await exactly('地图').click()
  // Markers show that the switch to the map is complete; only then does an unchanged count mean
  // that nothing was reloaded.
  await expect.poll(() => markers().length).toBeGreaterThan(0)
  expect(await timesCalled(tunnels.path)).toBe(before)
})

test('a tunnel without a position is listed but not marked; a marker shows its card, which leads to the archive', async () => {
  await openWith('county-1', tunnels.page)
  await expect.poll(rows).toHaveLength(3)
  await exactly('地图').click()
  // Three rows but two markers; sorting the names makes the check independent of the order in
  // which they are drawn.
  await expect.poll(() => markers().map(marker => marker.getAttribute('alt')).sort()).toEqual(['古溪隧道', '白鹭隧道'])
  await page.getByRole('img', { name: '白鹭隧道' }).click()
  await topText().toContain('白鹭隧道 X208990123U0005路线编码：X208长度：542管养单位：云溪县公路养护中心类型：中隧道')
  await button('详细信息').click()
  await expect.element(page.getByRole('img', { name: '二维码' })).toHaveAttribute('src', expect.stringMatching(/^data:image\/png;base64,[\w+/=]+$/))
  // The text "false" is one that isSignInMode reads as off, so the page must offer no patrol.
  expect(topPage()!.query).toEqual({ isSigin: 'false' })
  await topText().not.toMatch(/巡查|导航/)
})

test('a failed load empties the bridges; the culverts tell the reason and keep their rows', async () => {
  for (const [archive, keeps] of [[bridges, false], [culverts, true]] as const) {
    await openWith('county-1', archive.page)
    await expect.poll(() => rows().length).toBeGreaterThan(0)
    // Prepared before the search, whose request then fails; the rows already drawn are what the
    // failure removes or leaves.
    await answerNext({ path: archive.path, body: { code: 500, desc: '档案维护中' } })
    await search('X2')
    await topText().toContain('加载失败')
    expect(rows().length > 0).toBe(keeps)
  }
  await says('档案维护中')
})

test('a long archive is drawn as it is scrolled, from its one answer', async () => {
  const before = await timesCalled(culverts.path)
  // Ids run from 0 to 69, so H69 is the last of 70 rows; having no length, it ends in --米.
  await answerNext({ path: culverts.path, body: { code: 200, data: Array.from({ length: 70 }, (_, id) => ({ id, code: `H${id}` })) } })
  await openWith('county-1', culverts.page)
  await expect.poll(rows).toHaveLength(40)
  onTop('.row').at(-1)!.scrollIntoView()
  await expect.poll(() => rows().at(-1)).toBe('H69  --米')
  expect(await timesCalled(culverts.path)).toBe(before + 1)
})

test.each([
  [bridges.page, 'bridgeInfo', 68, ['中心桩号=K12+345', '桥梁全长（米）=0', '是否是危桥=否', '是否未列养=否', '是否是漫水桥=-', '坐标=118.5°E，24.8°N']],
  [tunnels.page, 'tunnelInfo', 47, ['隧道中心桩号=K12+345', '隧道入口桩号=-', '管养单位=-', '是否未列养=否']],
  [culverts.page, 'tunnelInfo', 42, ['涵洞中心桩号=K12+345', '涵洞长度（米）=0', '报部备注=-']],
])('%sInfo shows twelve facts, and all on demand', async (list, message, all, some) => {
  // A length of 0 is a value and shows as 0, while an empty or absent text shows as a dash. The
  // flags do not share a code: isDanger 1 and isNomaint 0 both read 否.
  const record = { id: 1, code: 'C1', name: '某处', centerPile: 12.345, length: 0, managName: '', isDanger: 1, isNomaint: 0, mapAxis: '118.5,24.8' }
  await openWith('county-1', `${list}Info`, { [message]: record })
  await expect.poll(facts).toHaveLength(12)
  await button('更多信息').click()
  await expect.poll(facts).toHaveLength(all)
  expect(facts()).toEqual(expect.arrayContaining(some))
  await button('收起信息').click()
  await expect.poll(facts).toHaveLength(12)
})

test('a culvert takes its title from a menu, and a new record folds the facts', async () => {
  const channel = await openWith('county-1', `${culverts.page}Info`, { tunnelInfo: { id: 1 }, menuItem: { menuName: '涵洞信息' } })
  await titled('涵洞信息')
  await button('更多信息').click()
  // Sent while the facts are unfolded, so the button can read 更多信息 again only if the new record
  // has folded them.
  channel.emit('tunnelInfo', { id: 1, name: '新涵洞' })
  await topText().toMatch(/新涵洞.*更多信息/)
})

test('a sign-in at a tunnel changes its state in the archive and in the list', async () => {
  await openWith('county-3', `${tunnels.page}?isSigin=1`)
  await asked(inspects('getBridgeOrTunnelByIsInspect')).toEqual({
    checkObjectType: '隧道', areaid: 990123, areaLevel: 2, keyWord: '', typeList: [3], yearMonth: formatNow('YYYY-MM'),
  })
  await button(/白鹭隧道\s*未巡查/).click()
  // The visits are looked up with the structure's code as key word, within the bounds of the
  // current month.
  await asked(inspects('getBridgeTunnelInspectPage')).toEqual({
    pageNo: 1, pageSize: 100, areaid: 990123, areaLevel: 2, checkObjectType: '隧道', ...monthBounds(), keyWord: 'X208990123U0005',
  })
  await topText().not.toContain('巡查记录')
  await exactly('巡查').click()
  await titled('添加隧道巡查')
  await pickPlace(118.7073, 24.822)
  await describeSite()
  await submitForm()
  await topText().toMatch(/已巡查.*巡查记录1手选的位置/)
  await button('手选的位置').click()
  await titled('隧道巡查详情')
  await button('返回').click()
  await titled('隧道信息')
  await button('返回').click()
  // Checked after the detail page is closed, so the row in the list must have followed the sign-in
  // made there.
  await expect.element(button(/白鹭隧道\s*已巡查/)).toBeVisible()
})

test('by its id a bridge is fetched, fetched again after a failure, and left when it is unknown', async () => {
  // Only the first call rejects; the retry passes through the spy to the real function. The bridge
  // then shown is that of codeId 1, not the record with id 2 from the message.
  const cut = vi.spyOn(BridgeApi, 'getBridgeInfoById').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await openWith('county-1', `${bridges.page}Info?codeId=1`, { bridgeInfo: { id: 2, name: '别的桥' } })
  await says('获取详情失败')
  await button('重试').click()
  await topText().toContain('G371990123L0001 北桥大桥')
  cut.mockRestore()

  await openWith('county-1', `${tunnels.page}Info?codeId=999`)
  await says('未找到隧道信息')
  await shownPage('first')
})

test('the shell navigates to a structure; the host has its own way back', async () => {
  const channel = await openWith('county-1', `${bridges.page}Info`)
  const shell = playShell()
  channel.emit('bridgeInfo', { id: 1, name: '北桥', mapAxis: '118.5,24.8' })
  await button('导航').click()
  // The text 118.5,24.8 reaches the shell as two numbers, longitude first.
  expect(shell.told('TO_NAVIGATION')).toEqual([{ lng: 118.5, lat: 24.8, title: '北桥' }])
  useApplication().mode = 'plv'
  await expect.element(button('返回')).not.toBeInTheDocument()
})

test('any text but an empty one, "false" and "0" turns the sign-in on', () => {
  // The comparison is exact: four of the seven inputs are off, and a text such as FALSE would turn
  // the sign-in on.
  expect([undefined, '', 'false', '0', 'true', '1', 'yes'].filter(isSignInMode)).toEqual(['true', '1', 'yes'])
})
