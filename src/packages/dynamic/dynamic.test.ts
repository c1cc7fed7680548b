/*
 * Drives the situation maps DynamicMap, DynamicMap-gis and DynamicMap-tdt in a browser. A test
 * opens a map with an account, works the layer filter, and then looks at the requests, the
 * markers, the lines and filters of the live map, or the cards. Answers that a test depends on are
 * queued or held before the step that asks for them. Most steps build on openMap, which waits
 * until the map has settled, and on flip and choose, of which choose also confirms the drawer.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { lngLatToDrawPosition } from '@/core/map/MapUtils'
import { formatNow } from '@/core/text/TimeUtil'
import { PointApi } from '@/packages/points/PointApi'
import { liveMaps, type Position } from '@/platform/map'
import { goBack, openPage, topPage } from '@/platform/pages'
import { settings } from '@/settings'
import { walkAreas } from '@/testing/areas'
import { answerNext, asked, calls, closePages, holdNext, lastBody, openClient } from '@/testing/client'
import { linesOn, roadFilters, tapAt } from '@/testing/maps'
import { playPosition } from '@/testing/position'
import { button, cards, reads, root, says, shows, top } from '@/testing/screen'
import { playShell } from '@/testing/shell'
import { confirmWheel } from '@/testing/wheels'
import county from '../../../sandbox/county.json'

const ONLINE = 'inspector/axis/getAxisSet', EVENTS = 'statistics/event/totalAllEvent', SECTIONS = 'road/section/getAppRdSecsByUserType'
const STRUCTURES = 'RoadBridgeTunnelInspectController/getBridgeOrTunnelByIsInspectNew'
const POINTS = 'road/point/getRoadPoints', LIDS = 'RoadPointWellLidController/getRoadPointWellLidList'
const section = county.sections[4], onRoad = section.line[8] as Position

beforeEach(() => {
  Object.assign(settings, { tileKey: 'a'.repeat(32), annualReportAreaCode: '990123101' })
  // Tests begin without a position of their own; the one of the trial page at the end sets it up
  // anew.
  playPosition().longitude = undefined
})

const live = () => liveMaps()[0]
/**
 * The lines of roads carry data, which keeps the dashed outline out of the count.
 */
const roadLines = () => linesOn(live()).filter(({ data }) => data)
/**
 * Finds markers by a part of their picture's file name, such as icon_ql_qd for a patrolled bridge.
 */
const markers = (file = '.png') => [...root().querySelectorAll<HTMLElement>(`.map-picture[src*="${file}"]`)]
const row = (name: string) => page.getByRole('checkbox', { name, exact: true })
const drawer = () => page.getByRole('dialog', { name: '图层筛选' })

/** Waits for the outline, which is the last to move a map without markers. */
async function openMap(kind: string, account = 'county-3') {
  await openClient(account, `/packages/dynamic/pages/DynamicMap${kind}`)
  await expect.poll(() => live()?.complete && linesOn(live()).some(({ strokeStyle }) => strokeStyle === 'dashed')).toBe(true)
  // The first question of who is online must be answered by now, or it could take an answer that
  // the test queues for a later one.
  await reads(/在线 [1-9]/)
}
/**
 * Clicks each row once and leaves the drawer open, with nothing confirmed yet.
 */
async function flip(...names: string[]) {
  await button('图层筛选').click()
  for (const name of names) await row(name).click()
}
/**
 * Names are toggled, so the same name a second time switches its layer off. Without names it
 * confirms the filter as it stands, which makes the map load again.
 */
async function choose(...names: string[]) {
  await flip(...names)
  await button('确定', drawer()).click()
  await expect.poll(() => drawer().query()).toBeNull()
}
/**
 * The sheet is closed rather than confirmed, and the area walked to counts all the same.
 */
async function chooseArea(...names: string[]) {
  const sheet = await walkAreas(...names)
  await button('关闭', sheet).click()
  await expect.poll(() => sheet.query()).toBeNull()
}
/**
 * Without any data the answer is an empty list, not null.
 */
const answer = (path: string, ...data: object[]) => answerNext({ path, body: { code: 200, data } })

describe('the layer filter', () => {
  // The annual report is titled with the year before the current one, so its name has to be worked
  // out: in 2030 it is 2029年报.
  it.each([
    ['county-3', '', ['路线', '桥梁', '隧道', '已完成事件', '未完成事件'], []],
    ['county-1', '-gis', ['路线', '桥梁', '隧道', '责任区块', '已完成事件', '未完成事件', '巡查员'], ['巡查员']],
    ['town-1', '-tdt', ['路线', `${new Date().getFullYear() - 1}年报`, '年报外路网', '桥梁', '隧道', '已完成事件', '未完成事件', '巡查员'], ['路线', '桥梁', '巡查员']],
  ])('offers %s on DynamicMap%s their rows', async (account, kind, offered, ticked) => {
    await openMap(kind, account)
    await flip()
    await expect.element(row('信息点')).toBeVisible()
    const titles = (checked?: boolean) => drawer().getByRole('checkbox', { checked }).elements().map(one => one.textContent)
    // The rows from 信息点 on are the point types, which the service supplies, so the comparison
    // stops before them.
    expect(titles().slice(0, titles().indexOf('信息点'))).toEqual(offered)
    expect(titles(true)).toEqual(ticked)
  })

  it('asks well lids apart from the other points, and keeps "信息点" in step with the types', async () => {
    await openMap('')
    await choose((await PointApi.getPointTypes()).data!.find(({ code }) => code === '1108')!.name)
    await expect.poll(() => markers('xinxidian').length).toBeGreaterThan(0)
    expect(await lastBody(LIDS)).toEqual({ areaid: 990123, level: 2 })
    // With nothing but well lids ticked, the other points are still asked for, with an empty list
    // of types.
    await asked(POINTS).toEqual({ areaid: 990123, level: 2, pointTypeCodeList: [] })

    // 信息点 ticks all types and 加油站 then takes one out, so 信息点 goes off until that one is back.
    await flip('信息点', '加油站')
    await expect.element(row('信息点')).not.toBeChecked()
    await row('加油站').click()
    await expect.element(row('信息点')).toBeChecked()
    await button('确定', drawer()).click()
    // The type ticked last stands last in the list. 1108 stays out of it, as well lids have their
    // own request.
    await asked(POINTS).toMatchObject({ pointTypeCodeList: expect.toSatisfy(types => types.at(-1) === '1103' && !types.includes('1108')) })
  })

  it('sends the events\' period, and refuses an end before its start', async () => {
    await openMap('')
    const year = new Date().getFullYear()
    // Open events are ticked first, yet the list goes out as [2, 1]: it follows the order of the
    // rows, not of the ticks.
    await flip('未完成事件', '已完成事件')
    await button('开始时间').click()
    await confirmWheel()
    await button('结束时间').click()
    await confirmWheel(`${year - 1}年`)
    await says('结束时间不能小于开始时间')
    await button('结束时间').click()
    await confirmWheel()
    // The days are read off the buttons instead of being worked out, so a change of day during the
    // test does no harm.
    const [start, end] = ['开始时间', '结束时间'].map(name => button(name).element().textContent!.trim())
    await button('确定', drawer()).click()
    await asked(EVENTS).toEqual({
      eventIsHandleList: [2, 1], areaid: 990123, level: 2, searchStartTime: `${start} 00:00:00`, searchEndTime: `${end} 23:59:59`, pageSize: 100, pageNo: 1,
    })
  })

  it('takes the back key for itself', async () => {
    // A page beneath the map gives the back key somewhere to go, so the test can tell that the map
    // stays.
    await openClient('county-3', '/t/Nothing')
    await openPage('/packages/dynamic/pages/DynamicMap')
    await flip('桥梁')
    await topPage()!.back(1, 'user')
    await expect.poll(() => drawer().query()).toBeNull()
    await expect.element(button('图层筛选')).toBeVisible()
    // The bridges were ticked but not confirmed, so no legend may appear.
    expect(top().getByRole('list', { name: '图例' }).query()).toBeNull()
  })

  it('counts for nothing until it is confirmed, also when the area changes', async () => {
    await openMap('')
    await choose('桥梁')
    // The draft now says tunnels instead of bridges. The tap on the overlay leaves the drawer
    // without confirming it, so the request for the new area must still name the bridges.
    await flip('桥梁', '隧道')
    await page.elementLocator([...root().querySelectorAll('.van-overlay')].at(-1)!).click({ position: { x: 20, y: 400 } })
    await expect.poll(() => drawer().query()).toBeNull()
    await chooseArea('云溪县', '石塘镇')
    await asked(STRUCTURES).toEqual({ areaid: 990123102, level: 3, checkObjectType: '桥梁', yearMonth: formatNow('YYYY-MM') })
    await expect.element(top().getByRole('list', { name: '图例' })).toHaveTextContent(/^本月已巡查桥梁\s*本月未巡查桥梁$/)
  })
})

describe('markers and cards', () => {
  const bridge = { ...county.bridges[0], id: 3, mapAxis: '118.4,24.8', isInspect: 1 }

  it('opens a bridge\'s card, the way there and its archive', async () => {
    await openMap('-gis')
    await answer(STRUCTURES, bridge)
    await choose('桥梁')
    await expect.poll(() => markers('icon_ql_qd')).toHaveLength(1)
    markers('icon_ql_qd')[0].click()
    await expect.element(cards()).toHaveTextContent(`${bridge.name}本月已巡查`)

    const shell = playShell()
    await button('导航').click()
    // The two halves of mapAxis reach the shell as numbers, under the title of the card's goal.
    expect(shell.told('TO_NAVIGATION')).toEqual([{ lng: 118.4, lat: 24.8, title: bridge.name }])
    await button('详情').click()
    await shows('桥梁信息')
    await reads(bridge.code)
    await goBack()
    // dituxianshi is the picture that stands on the map while a record is chosen, so it has to go
    // with the card.
    expect([cards().elements(), markers('dituxianshi')]).toEqual([[], []])
  })

  it('closes every card but the event\'s on a move', async () => {
    await openMap('')
    // Held back, the events come in after the choice is made. Their markers must join those of the
    // bridges and not replace them.
    const events = holdNext(EVENTS)
    await answer(STRUCTURES, bridge)
    await answer(EVENTS, { eventId: 30_001, eventLevel: 1, eventName: '路面坑槽', mapAxis: '118.6,24.8' })
    await choose('桥梁', '未完成事件')
    await events.release()
    await expect.poll(() => markers()).toHaveLength(2)
    const move = () => live().map.setZoom(live().map.getZoom() - 0.1, true)

    markers('icon_ql_qd')[0].click()
    await expect.element(cards()).toBeVisible()
    move()
    await expect.element(cards()).not.toBeInTheDocument()
    markers('shijian')[0].click()
    move()
    await expect.element(cards()).toHaveTextContent('路面坑槽')
    // The event is still the chosen one, and the move has closed the bridge's card without taking
    // its marker away.
    expect([markers('dituxianshi').length, markers('icon_ql_qd').length]).toEqual([1, 1])
    await button('详情').click()
    await shows('事件详情')
  })

  it.each(['', '-gis', '-tdt'])('shows on DynamicMap%s what an edit of a point has changed, so that the next edit begins there', async (kind) => {
    const stored = { id: 41_000, name: '旧厕', typeCode: '1104', pointTypeId: 4, pointTypeName: '公厕', status: 0, mapAxis: '118.4,24.8', picUrl: '/a.jpg', rdPathId: 1, rdPathCode: 'X1' }
    const edited = { ...stored, name: '新厕', picUrl: '/a.jpg;/b.jpg' }
    await openMap(kind)
    const { title } = topPage()!
    await answer(POINTS, stored)
    await choose('公厕')
    // Goes from the marker over card and details to the form. The second round shows whether the
    // map has taken over the edited record.
    const openForm = async () => {
      await expect.poll(() => markers()).toHaveLength(1)
      markers()[0].click()
      await button('详情').click()
      await shows('公厕详情')
      await button('编辑').click()
      await shows('编辑信息点')
    }
    await openForm()
    const form = topPage()!
    // The map asks for its points again on 'success', so the edited record has to be queued before
    // that is sent.
    await answer(POINTS, edited)
    form.opener.emit('success')
    await form.back()
    await shows(title.value)
    await openForm()
    await expect.element(top().getByRole('textbox', { name: '名称' })).toHaveValue('新厕')
  })

  it('drops the late answer of a layer that was switched off, and empties one that fails; who is online is then asked by a tap', async () => {
    await openMap('', 'county-1')
    const late = holdNext(STRUCTURES)
    await choose('桥梁')
    await answerNext({ path: ONLINE, drop: true })
    // Switches the layer off while its request is under way. The answer released afterwards must
    // not bring markers back.
    await choose('桥梁')
    await late.release()
    await reads('在线 - 人')
    expect(markers()).toEqual([])
    // An empty list is an answer and reads 0, while '-' stands for a count that isn't known.
    await answer(ONLINE)
    await button('在线 - 人').click()
    await reads('在线 0 人')
  })

  it('counts the patrollers who are online also where it doesn\'t draw them, and lists them', async () => {
    await openMap('')
    // The second patroller has no position and counts all the same.
    await answer(ONLINE, { id: 2, axis: '118.5,24.8', displayName: '赵望', areaName: '石塘镇' }, { id: 1, axis: '', displayName: '林晓舟', mobile: '000123' })
    await choose()
    await top().getByRole('button', { name: '在线 2 人' }).click()
    expect(markers('zhuanguanyuan')).toEqual([])
    await shows('在线巡查员')
    await expect.poll(() => cards().elements().map(card => card.textContent)).toEqual(['赵望石塘镇-', '林晓舟-000123'])
  })
})

describe('the roads', () => {
  it('are asked for once an area, go with their layer, and leave no lines of the area before', async () => {
    await openMap('', 'county-1')
    const before = (await calls(SECTIONS)).length
    await choose('路线')
    await expect.poll(roadLines).toHaveLength(county.sections.length)
    await choose()
    await choose('路线')
    // Read without polling: the lines must be gone as soon as the drawer is.
    expect(roadLines()).toEqual([])
    await choose('路线')
    await expect.poll(roadLines).toHaveLength(county.sections.length)
    // The layer was confirmed as switched on three times, once by the bare choose, but two
    // requests are all that may go out.
    expect((await calls(SECTIONS)).length - before).toBe(2)

    // Without an answer for the new area the old lines must still go. The next confirmation asks
    // again and gets the sections of the town.
    await answerNext({ path: SECTIONS, body: { code: 200, data: null } })
    await chooseArea('云溪县', '石塘镇')
    await expect.poll(roadLines).toEqual([])
    await choose()
    await expect.poll(roadLines).toHaveLength(county.sections.filter(({ townId }) => townId === 990123102).length)
  })

  it.each([['', false], ['-gis', true]])('of a patroller on DynamicMap%s are their own, and lead to pile and archive', async (kind, named) => {
    await openMap(kind)
    await choose('路线')
    await expect.poll(() => roadLines().length).toBeGreaterThan(0)
    // A patroller's own roads are asked for without an area, so both fields are null.
    expect(await lastBody(SECTIONS)).toEqual({ level: null, areaid: null })
    const { data, path } = roadLines()[0] as { data: { code: string; rdPathCode: string }; path: Position[] }
    live().map.setZoomAndCenter(16, path[8], true)
    await expect.poll(() => {
      // Taps again until a card is there, since the map may not be ready right after the jump. An
      // open card stops the tapping.
      if (!cards().query()) tapAt(live(), root(), path[8])
      return cards().query()?.textContent
    }).toContain(data.code)
    await expect.poll(() => root().querySelector('.map-window')?.textContent).toMatch(/^K\d/)
    await button('详情').click()
    await shows('道路档案')
    await reads(data.code)
    // Where named is true, roadCard writes route and code into the address; elsewhere the archive
    // has to do with the message.
    expect(topPage()!.query).toEqual(named ? { rdPathCode: data.rdPathCode, code: data.code } : {})
  })

  it('open a card for the map server\'s section, and none for its bridge', async () => {
    await openMap('-gis')
    // Holding the answer makes sure that it has come before the test looks for the absence of a
    // card.
    const found = holdNext('road-way/geoMap/getGeoData'), bridge = county.bridges[0].point as Position
    live().map.setZoomAndCenter(16, bridge, true)
    tapAt(live(), root(), bridge)
    await found.release()
    expect(cards().elements()).toEqual([])
    live().map.setZoomAndCenter(16, onRoad, true)
    tapAt(live(), root(), onRoad)
    await expect.element(cards()).toHaveTextContent(section.code)
    await expect.poll(() => root().querySelector<HTMLElement>('.map-pile')?.style.color).toBe('rgb(41, 128, 255)')
    await button('关闭').click()
    expect(root().querySelector('.map-window')).toBeNull()
  })

  it('change their types with the zoom where the query says so', async () => {
    // openMap appends its argument to the path, so a query can ride along.
    await openMap('-gis?enableZoomUpdate=true')
    await choose('路线')
    await expect.poll(() => roadFilters(live())).toEqual(['type in (100,101,105) and areaid = 990123'])
    live().map.setZoom(12, true)
    // Here the zoom swaps one set of types for another, whereas DynamicMap-tdt adds types to those
    // it has.
    await expect.poll(() => roadFilters(live())).toEqual(['type in (102,103,104,106,107,108) and areaid = 990123'])
  })

  it('are those of the ticked blocks until the area changes or block mode ends', async () => {
    await openMap('-gis', 'county-1')
    await choose('责任区块')
    const panel = top().getByRole('region', { name: '责任区块' })
    // What the map is set to doesn't lie behind the panel.
    const bottomOfMap = () => top().getByRole('region', { name: '地图' }).element().getBoundingClientRect().bottom
    await expect.poll(() => bottomOfMap() - panel.element().getBoundingClientRect().top).toBeLessThan(20)
    const tick = async () => {
      await panel.getByRole('checkbox').first().click()
      // The pattern admits a single block id, so a block ticked in the area before would make it
      // fail.
      await expect.poll(() => roadFilters(live())).toEqual([expect.stringMatching(/^(areaid|town_code) = \d+ and grid_id in \('\d+'\)$/)])
    }
    await tick()
    await button('统计').click()
    await expect.element(panel).toHaveTextContent('区块统计')
    await button('关闭', panel).click()
    await button('列表').click()
    // Neither the statistics nor closing the panel may lose the tick.
    await expect.element(panel.getByRole('checkbox').first()).toBeChecked()

    await chooseArea('云溪县', '石塘镇')
    expect(roadFilters(live())).toEqual([])
    await expect.element(panel.getByRole('checkbox').first()).toHaveTextContent('990123102')
    await tick()
    await choose('责任区块')
    expect([roadFilters(live()), panel.query(), button('列表').query()]).toEqual([[], null, null])
  })
})

describe('the map on the tile service', () => {
  it('draws its roads as an image that follows the zoom, and no lines', async () => {
    await openMap('-tdt')
    await choose('路线')
    await expect.poll(() => roadFilters(live())).toEqual([expect.stringContaining(`type in (100,101,105) and areaid = '990123'`)])
    // This map draws in other coordinates than the county's data has, so the point is converted
    // before the map is moved to it or tapped there.
    const drawn = lngLatToDrawPosition(...onRoad)
    live().map.setZoomAndCenter(16, drawn, true)
    await expect.poll(() => roadFilters(live())).toEqual([expect.stringContaining('type in (100,101,105,102,103,104,106,107)')])
    expect(roadLines()).toEqual([])
    tapAt(live(), root(), drawn)
    await expect.element(cards()).toHaveTextContent(section.code)
  })

  it('finds a route by its code, and bridges by name until the next load', async () => {
    await openMap('-tdt')
    const search = async (text: string) => {
      await top().getByRole('textbox').fill(text)
      await userEvent.keyboard('{Enter}')
    }
    const yellow = () => linesOn(live()).filter(({ strokeColor }) => strokeColor === '#FFFF00').length
    const bridge = county.bridges[10]
    // The blanks around the code must not keep the route from being found, and a search of blanks
    // alone clears the result.
    await search(' X201 ')
    await expect.poll(yellow).toBeGreaterThan(0)
    await search(' ')
    expect(yellow()).toBe(0)

    await button('路线').click()
    await top().getByRole('menuitemradio', { name: '桥梁' }).click()
    await search(bridge.name)
    await asked(STRUCTURES).toMatchObject({ keyWord: bridge.name, checkObjectType: '桥梁' })
    live().map.setZoomAndCenter(13, bridge.point, true)
    await expect.poll(() => markers('icon_ql_').length).toBeGreaterThan(0)
    // Confirming loads the layers anew, which takes away the bridges that the search had put
    // there.
    await choose()
    expect(markers('icon_ql_')).toEqual([])
  })

  it('asks for the position also while covered, and no more once it is closed', async () => {
    // In this test the name hides the imported helper. vi.mocked changes the type alone and makes
    // no mock.
    const asked = vi.mocked(navigator.geolocation.getCurrentPosition)
    await openMap('-tdt')
    await openPage('/packages/dynamic/pages/DynamicOnline')
    // Forgets what was asked while the map was on top, so the calls counted next were made while
    // it was covered.
    asked.mockClear()
    await expect.poll(() => asked.mock.calls.length).toBeGreaterThan(0)
    await closePages()
    asked.mockClear()
    // Timers run in their order: the next fix would have been asked for by then.
    await new Promise<void>(done => topPage()!.timeout(done, 2000))
    expect([asked.mock.calls, liveMaps()]).toEqual([[], []])
  })
})

it('the trial page shows the map at the own position', async () => {
  playPosition()
  await openClient('county-1', '/packages/dynamic/pages/GDMap')
  await expect.element(top().getByAltText('我的位置')).toBeInViewport()
})
