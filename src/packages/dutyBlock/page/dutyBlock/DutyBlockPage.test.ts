/*
 * Plays the block page in a browser as users from province down to town, and a patroller, and
 * checks what they see. Each test opens the page, acts through buttons, labels or taps on the map,
 * and then polls the labels, the filter sent with the map layer, the panel and the cards. The
 * helpers read the first live map, so they mean something only once the page is open. Answers that
 * are held back and released later show that a late one does not disturb what the user has chosen
 * since.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { TunnelApi } from '@/packages/tunnel/TunnelApi'
import { liveMaps, type Position } from '@/platform/map'
import { topPage } from '@/platform/pages'
import { answerNext, holdNext, lastBody, openClient } from '@/testing/client'
import { roadFilters } from '@/testing/maps'
import { playPosition } from '@/testing/position'
import { button, reads, root, says, shows, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const ROUTE = '/packages/dutyBlock/page/dutyBlock/DutyBlockPage'
const COUNTS = 'road-way/static/getStaticGridList'
const OWN = 'road-way/intell/getCurrentUserGridIds'
/**
 * The type condition with all layers on, in the order of the layer table.
 */
const ALL_TYPES = 'type in (100,101,102,103,104,105,106,107,108,\'小桥\',\'中桥\',\'大桥\',\'短隧道\',\'中隧道\',\'长隧道\',\'特长隧道\',\'边坡\')'
const bridge: Position = [118.544001, 24.817694]
const slope: Position = [118.358636, 24.762113]

const live = () => liveMaps()[0]
const labels = () => [...root().querySelectorAll('.block-count-label')].map(label => label.textContent)
/**
 * The count stands before the name on a label, so the pattern takes in the "个" and any space after
 * it.
 */
const label = (name: string) => top().getByRole('button', { name: new RegExp(`个\\s*${name}`) })
/**
 * Empty until the map is complete, so that a poll waits instead of failing on a missing map.
 */
const filters = () => live()?.complete ? roadFilters(live()) : []
const panel = () => top().getByRole('region', { name: '责任区块' })
const sheet = () => page.getByRole('dialog')
/**
 * Tests that tap the map wait for this first, since a fit that came later would move the place
 * from under the tap.
 */
const fitted = () => expect.poll(() => live()?.complete && live().map.getZoom()).toBeGreaterThan(8)

function tapMap(place: Position) {
  // The place is put in the middle without animation, so a click on the centre of the element hits
  // it.
  live().steer(map => map.setZoomAndCenter(16, place, true))
  const element = top().getByRole('region', { name: '地图', exact: true }).element()
  const { left, top: above, width, height } = element.getBoundingClientRect()
  element.dispatchEvent(new MouseEvent('click', { clientX: left + width / 2, clientY: above + height / 2, bubbles: true }))
}

/**
 * Opens the chooser by the button with the `shown` text, taps the names in turn and confirms. A
 * name with "^" in front is a tab, which leads back up; the others are areas in the list.
 */
async function choose(shown: string, ...names: string[]) {
  await button(shown).click()
  for (const name of names) await (name.startsWith('^') ? sheet().getByRole('tab', { name: name.slice(1) }) : button(name, sheet())).click()
  await button('确定', sheet()).click()
  await expect.element(sheet()).not.toBeInTheDocument()
}

let position: ReturnType<typeof playPosition>
beforeEach(() => { position = playPosition() })

test('from the province by its labels down to a county, a ticked block, a bridge and its archive', async () => {
  await openClient('province-1', ROUTE)
  await expect.poll(labels).toEqual(['48个临澜市', '0个北屏市'])
  await reads('全省责任区块总数48个')
  expect(await lastBody(COUNTS)).toEqual({ paramAreaid: '990000', isExcel: 2, staticRange: '2' })
  await label('临澜市').click()
  await expect.poll(labels).toEqual(['48个云溪县', '0个平澜县', '0个东渚区'])
  await reads('全市责任区块总数48个')
  // Above the county there are only counts: no block layer, no panel and no button for the list.
  expect([filters(), panel().query(), button('列表').query()]).toEqual([[], null, null])

  await label('云溪县').click()
  await expect.element(button('澜江省-临澜市-云溪县')).toBeVisible()
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990123`])
  await panel().getByRole('checkbox', { name: 'QK99012310101' }).click()
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990123 and grid_id in ('501')`])
  // In a county the blocks take the place of the labels, and the open panel leaves the map 55% of
  // the height.
  expect([labels(), live().size().height]).toEqual([[], Math.round(root().clientHeight * 0.55)])

  tapMap(bridge)
  await reads(/北桥大桥.*G371990123L0001.*K838\+906.*路线名称国道371线.*所属乡镇云溪县-云溪镇/)
  expect(panel().query()).toBeNull()
  const { y } = live().map.lngLatToContainer(live().map.getCenter())
  // The centre lies at half the map's height, so 0.4 of the page means that the map now takes 80%
  // of it beside the card.
  expect(Math.abs(y - root().clientHeight * 0.4), 'the map knows its new height').toBeLessThan(2)
  await button('查看详情').click()
  await expect.poll(() => topPage()!.url).toBe('/packages/bridge/pages/file/BridgeFileInfo?codeId=1')
  await reads('北桥大桥')
})

test.each([
  ['tunnel', '隧道信息', () => TunnelApi.getTunnelInfoById(1)],
  ['section', '道路档案', () => RoadAPI.getSectionInfoById(13)],
])('the card of a %s opens its archive', async (_, title, ask) => {
  await openClient('county-1', ROUTE)
  await fitted()
  // Asked inside the test, because the client must be open before the API can answer.
  const { code, mapAxis } = (await ask()).data!
  const points = mapAxis!.split(';')
  // A vertex of the object's own line, so that the tap falls on it: of 10 points it takes the one
  // at index 3.
  tapMap(points[Math.floor(points.length / 3)].split(',').map(Number) as Position)
  await reads(code!)
  await button('查看详情').click()
  await shows(title)
  await reads(code!)
})

test('the chooser reopens on the shown path, tells only on "确定", and a new area forgets the ticks', async () => {
  await openClient('city-1', ROUTE)
  // On the start area its first sub-area is ticked.
  await choose('临澜市')
  await panel().getByRole('checkbox').first().click()
  await expect.poll(() => filters()[0]).toContain('grid_id')

  // The choice of 平澜县 is cancelled here, so the chooser must open again with 云溪县 pressed.
  await button('澜江省-临澜市-云溪县').click()
  await button('平澜县', sheet()).click()
  await button('取消', sheet()).click()
  await expect.element(sheet()).not.toBeInTheDocument()
  await button('澜江省-临澜市-云溪县').click()
  await expect.element(button('云溪县', sheet())).toHaveAttribute('aria-pressed', 'true')
  // The tabs begin at the user's own city, although the button names the province too.
  expect(sheet().getByRole('tab').elements().map(tab => tab.textContent)).toEqual(['临澜市', '云溪县'])
  await button('平澜县', sheet()).click()
  await button('确定', sheet()).click()
  // The whole filter is compared, so a `grid_id` left over from the county before would show.
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990124`])
  await reads('暂无责任区块')
})

test('late outlines and counts of an earlier area are not drawn', async () => {
  await openClient('province-1', ROUTE)
  await expect.poll(labels).toHaveLength(2)
  // Held before the first choice, so that one answer of each sort is still on its way when the
  // user moves on.
  const counts = holdNext(COUNTS), outline = holdNext('v3/config/district')
  await choose('澜江省', '北屏市')
  await counts.asked
  await choose('北屏市', '临澜市')
  await outline.asked
  await choose('临澜市', '^澜江省', '澜江省')
  // The province is shown again by now. Labels or a total from the late answers would replace its
  // own.
  await counts.release()
  await outline.release()
  await expect.poll(labels).toEqual(['48个临澜市', '0个北屏市'])
  await reads('全省责任区块总数48个')
})

test('an area without sub-areas has no labels, and counts that come late leave the view alone', async () => {
  await openClient('city-1', ROUTE)
  await expect.poll(labels).toHaveLength(3)
  const counts = holdNext(COUNTS)
  await label('平澜县').click()
  await expect.poll(() => live().map.getCenter().lng).toBeLessThan(118.3)
  await button('定位').click()
  await expect.poll(() => live().map.getZoom()).toBe(15)
  // Labels are still there while the counts are held, so their going afterwards proves that the
  // late answer has been handled before the zoom is checked.
  await expect.poll(labels).not.toEqual([])
  await counts.release()
  await expect.poll(labels).toEqual([])
  expect(live().map.getZoom()).toBe(15)
})

test('the layers narrow the filter, and the blocks are still there on the satellite picture', async () => {
  await openClient('county-1', ROUTE)
  await expect.poll(filters).toHaveLength(1)
  await button('图层').click()
  await button('卫星地图').click()
  // The satellite picture lies first and the other layer after it.
  await expect.poll(() => (live().map as unknown as { getLayers(): object[] }).getLayers().map(layer => layer instanceof live().script.TileLayer.Satellite)).toEqual([true, false])
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990123`])
  // All layers are on at first, so this tap turns them all off, and only the area condition
  // remains.
  await sheet().getByRole('checkbox', { name: '全选' }).click()
  await expect.poll(filters).toEqual(['areaid = 990123'])
  await sheet().getByRole('switch', { name: '边坡' }).click()
  await expect.poll(filters).toEqual(['type in (\'边坡\') and areaid = 990123'])
  // With just one layer on, the same box turns all of them on.
  await sheet().getByRole('checkbox', { name: '全选' }).click()
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990123`])
})

test('list, figures and card take turns; only the last tap gets its card', async () => {
  await openClient('county-1', ROUTE)
  await fitted()
  await button('云溪县').click()
  expect(sheet().query(), 'a county user has no choice of area').toBeNull()
  await button('统计').click()
  await reads(/责任区块总数48个.*云溪镇5个/)

  // The answer for the bridge is held while the slope is tapped, so it arrives after the slope's
  // card is up.
  const first = holdNext('geoserver/wms')
  tapMap(bridge)
  await first.asked
  tapMap(slope)
  await reads('西墩边坡')
  await first.release()
  await button('查看详情').click()
  // The message is the slope's, so the late bridge has not taken over the card. A slope has no
  // archive page to open.
  await says('边坡详情暂未开放')

  await button('列表').click()
  await expect.element(panel().getByRole('checkbox').first()).toBeVisible()
  expect(button('查看详情').query()).toBeNull()
  await button('关闭', panel()).click()
  await expect.poll(() => live().size().height).toBe(root().clientHeight)
})

test('a patroller sees no block until their own have come, and never another\'s', async () => {
  const own = holdNext(OWN)
  await openClient('county-3', ROUTE)
  // Takes the list of block ids out of the filter; undefined where the filter names no blocks.
  const blocks = () => filters().map(filter => /grid_id in \((.*)\)$/.exec(filter)?.[1])
  // Until the patroller's own blocks are known, the filter asks for an id that stands for none,
  // rather than leaving the condition out and showing all.
  await expect.poll(blocks).toEqual(['\'-1\''])
  await own.release()
  await expect.poll(() => blocks()[0]).toMatch(/^'501','506',/)
  await fitted()
  await panel().getByRole('checkbox', { name: 'QK99012310102' }).click()
  // This block is not one of their own, so nothing remains of the ticks, and that must not widen
  // the filter to all their blocks.
  await expect.poll(blocks).toEqual(['\'-1\''])
  await panel().getByRole('checkbox', { name: 'QK99012310101' }).click()
  // Both boxes are ticked now, but only the block that is also their own gets into the filter.
  await expect.poll(blocks).toEqual(['\'501\''])
})

test('a town shows its villages, and a tap on one narrows the layer to it', async () => {
  await openClient('town-1', ROUTE)
  await expect.poll(filters).toEqual([`${ALL_TYPES} and areaid = 990123 and town_code = 990123101`])
  await expect.element(label('北湾村')).toBeVisible()
  ;(label('北湾村').element() as HTMLElement).click()
  // The village comes on top of the town's conditions, at the end of the filter.
  await expect.poll(() => filters()[0]).toMatch(/ and villageid = 990123101200$/)
  await expect.element(button('北湾村')).toBeVisible()
  expect(panel().query()).toBeNull()
})

test('without counts and position it says so, and still shows the area; in the shell the arrow asks for the way back', async () => {
  // Both must be set before the page opens, as it asks for position and counts by itself.
  position.longitude = undefined
  await answerNext({ path: COUNTS, drop: true })
  await openClient('city-1', ROUTE)
  await says('定位失败')
  await reads('全市责任区块总数0个')
  // The view has moved to the city although no counts came, so fitting does not depend on them.
  await expect.poll(() => live().map.getCenter().lat).toBeLessThan(25)
  position.longitude = 118.571
  // The first attempt failed, so the position is still unknown and the button asks for it again.
  await button('定位').click()
  await expect.element(top().getByAltText('我的位置')).toBeVisible()

  // The shell is put in place only now, so the page above ran without it and just the arrow meets
  // it.
  const { told } = playShell('iosh5')
  await button('返回').click()
  expect(told('WEB_BACKWARD')).toHaveLength(1)
})
