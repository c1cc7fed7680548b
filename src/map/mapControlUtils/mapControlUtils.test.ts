/*
 * Tests the map page and its two sets of buttons in a real browser, with the sandbox's answers
 * where a test doesn't put its own in their place. `open` mounts a page, records the events it
 * sends and hands back the view and the live map, which the tests then tap, feed or ask. The hook
 * after a test unmounts what was mounted and expects no map to be left alive. The first test has
 * to stay first, since it needs the map script to be still unloaded.
 */
import { afterEach, describe, expect, it, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h, ref, type VNode } from 'vue'
import { liveMaps, type LiveMap, type Position } from '@/platform/map'
import { settings } from '@/settings'
import { mountOnPage } from '@/testing/mountOnPage'
import county from '../../../sandbox/county.json'
import { buildMapControlButtons, KVMapControlButtons, MapControlButtons, MapPageView } from '.'
import { line, polygon, shapesOf } from './shapes'

const mounted: ReturnType<typeof mountOnPage>[] = []
const before = { ...settings.map }
// The order matters: the pages go first, then the count of live maps shows whether one of them
// kept its map, and the settings and spies are put back last. `splice(0)` empties the shared list
// as well, so the next test doesn't unmount them again.
afterEach(() => {
  mounted.splice(0).forEach(one => one.unmount())
  expect(liveMaps()).toHaveLength(0)
  Object.assign(settings.map, before)
  vi.restoreAllMocks()
})

const names = ['click-marker', 'click-line', 'click-polygon', 'click-cluster', 'map-loaded', 'cluster-changed', 'map-type-changed', 'location-success', 'location-error', 'detail-closed']
async function open(props: Record<string, any> = {}, control?: () => VNode) {
  let view: any
  const heard: [name: string, payload: any][] = []
  // Turns the event names into listener props: 'click-marker' becomes `onClickMarker`. What is
  // heard goes into one list, in the order of its coming.
  const listeners = Object.fromEntries(names.map(name => [`on${name.replace(/(^|-)(.)/g, (_, _dash, c) => c.toUpperCase())}`, (payload: any) => heard.push([name, payload])]))
  // Vue calls a function ref with null on unmounting; `??=` keeps the view that was found first.
  const host = mountOnPage(MapPageView, { ref: (found: any) => { view ??= found }, ...listeners, ...props }, {
    detail: ({ item }: any) => h('div', { style: 'height: 200px' }, `卡片 ${item.name}`),
    diagram: ({ totalMarkerCount }: any) => h('p', `共 ${totalMarkerCount} 处`),
    control,
  })
  mounted.push(host)
  await vi.waitFor(() => expect(heard.some(([name]) => name === 'map-loaded')).toBe(true))
  await new Promise(done => setTimeout(done, 50))
  // The payloads of one event in the order heard, so `told('click-marker')[0]` is the first tap's.
  const told = (name: string) => heard.filter(([other]) => other === name).map(([, payload]) => payload)
  return { ...host, props: host.props as Record<string, any>, view, heard, told, live: liveMaps().at(-1) as LiveMap }
}
const at = (lng: number, lat: number, name: string, more = {}) => ({ lnglat: [lng, lat], detail: { name, ...more } })
const dots = (root: Element) => [...root.querySelectorAll<HTMLElement>('.map-dot')]
const card = () => screen.getByText(/^卡片/)
const tapMap = (root: Element) => {
  const region = root.querySelector('[role=region]')!, { left, top } = region.getBoundingClientRect()
  // A tap is played as the three mouse events on the region itself, 30 pixels from its left edge
  // and 400 below its top, away from the markers and the card.
  for (const type of ['mousedown', 'mouseup', 'click']) region.dispatchEvent(new MouseEvent(type, { clientX: left + 30, clientY: top + 400, bubbles: true }))
}

describe('the map page', () => {
  // The first map of this file: the script isn't there yet.
  it('tells its page when there is no map to be had', async () => {
    // An address where no script can be had, so the loading fails. The page still sends
    // 'map-loaded', with null in place of a map, and `open` relies on that to return.
    settings.map.script = 'http://localhost:1/maps'
    const { told } = await open({ mapData: [at(118.4, 24.7, '甲')] })
    expect(told('map-loaded')).toEqual([null])
  })

  it('shows the card of the tapped marker until the map is tapped, and the buttons above it', async () => {
    // Three items go in, but the one with NaN as its longitude is no place, hence the count of 2
    // below.
    const { root, told, view } = await open(
      { mapData: [at(118.4, 24.7, '甲'), { ...at(118.6, 24.8, '乙'), content: '<b>乙</b>' }, at(NaN, 24, '无')] },
      () => h(MapControlButtons, { buttons: buildMapControlButtons({ customHandlers: { onShare() {} } }) }),
    )
    await expect.element(screen.getByText('共 2 处')).toBeVisible()
    // The gap between the share button and the bottom of the window: 80 pixels without a card,
    // about 260 with one, whose content alone is 200 high.
    const buttonsBottom = () => innerHeight - root.querySelector('.share')!.getBoundingClientRect().bottom
    expect(buttonsBottom()).toBe(80)

    // The text sits in the `<b>` of the marker's own markup, so the click goes to the element
    // around it.
    screen.getByText('乙').element().parentElement!.click()
    await expect.element(card()).toHaveTextContent('卡片 乙')
    // While it is chosen, a marker doesn't show its own markup; it comes back when another one is
    // tapped.
    expect(root.querySelector('b')).toBeNull()
    await vi.waitFor(() => expect(buttonsBottom()).toBeCloseTo(260, 0))

    dots(root).find(dot => !dot.matches('.map-dot-chosen'))!.click()
    await expect.element(card()).toHaveTextContent('卡片 甲')
    expect(root.querySelector('b'), 'the first one has its own look again').toBeTruthy()
    expect(told('click-marker').map(detail => detail.name)).toEqual(['乙', '甲'])

    tapMap(root)
    await vi.waitFor(() => expect(card().query()).toBeNull())
    expect(root.querySelector('.map-dot-chosen')).toBeNull()
    tapMap(root)
    // Two taps on the map but one event: the second finds no card to close.
    expect(told('detail-closed')).toHaveLength(1)
    await vi.waitFor(() => expect(buttonsBottom()).toBeCloseTo(80, 0))

    dots(root)[0].click()
    view.getMap().setZoom(11.5, true)
    expect(told('detail-closed'), 'the end of a zoom closes the card too').toHaveLength(2)
  })

  it('draws lists that come late or grow, and fits to all that it draws in one go', async () => {
    const lake = { path: county.lake, detail: { name: '水库' } }, river = { path: county.river, detail: { name: '澜江' } }
    // Of the three lines, one has a single point and one no path at all, so one line is drawn
    // beside the lake.
    const { props, live, view, told } = await open({ linesData: [river, { path: [[118, 24]] }, { name: '无线形' }], polygonsData: [lake] })
    const shapes = (kind: string) => (live.map as any).getAllOverlays(kind)
    expect([shapes('polyline').length, shapes('polygon').length]).toEqual([1, 1])
    const box = live.map.getBounds()
    for (const [lng, lat] of county.river) expect(lng > box.getSouthWest().lng && lng < box.getNorthEast().lng && lat < box.getNorthEast().lat).toBe(true)
    // `toThrow` calls the function without its object, so the method has to work without `this`.
    expect(view.fitToAllMarkers).not.toThrow()

    // Pushed into the same array, not a new one: the page has to notice a list that grows in
    // place. Further down `mapData` is replaced as a whole, which is the other case.
    props.linesData.push({ path: county.sections[0].line, detail: { name: '路' } })
    await vi.waitFor(() => expect(shapes('polyline')).toHaveLength(2))
    // The late line is the second overlay of its kind. The area is tapped after it, so the card
    // has to end up with the area's name.
    shapes('polyline')[1].emit('click')
    shapes('polygon')[0].emit('click')
    expect([told('click-line')[0].name, told('click-polygon')[0].name]).toEqual(['路', '水库'])
    await expect.element(card()).toHaveTextContent('卡片 水库')

    props.mapData = [at(118.5, 24.8, '甲')]
    await vi.waitFor(() => expect(view.getTotalMarkerCount()).toBe(1))
    view.updateMarkers([at(118.5, 24.8, '甲'), at(118.7, 24.8, '乙')])
    await vi.waitFor(() => expect(view.getTotalMarkerCount()).toBe(2))
  })

  it('parts a cluster with a tap, its pill showing up to three pictures', async () => {
    // Five markers 0.0005 degrees apart make one cluster, and the sixth, a degree away, stays out
    // of it. The part after the question mark tells the pictures apart while the file is the same.
    // The repeated 'a' counts once, so a, b, a, c, d shows as 'abc'.
    const icons = ['a', 'b', 'a', 'c', 'd']
    const { root, told, live } = await open({ mapData: [...icons.map((icon, i) => at(118.5 + i * 0.0005, 24.8, icon, { icon: `/static/logo.png?${icon}` })), at(119.5, 24.8, '远')] })
    const pill = root.querySelector<HTMLElement>('.map-count')!
    expect([pill.textContent, [...pill.querySelectorAll('img')].map(img => img.src.at(-1)).join('')]).toEqual(['5', 'abc'])
    pill.click()
    expect(told('click-cluster')[0]).toMatchObject({ count: 5 })
    await vi.waitFor(() => expect(dots(root)).toHaveLength(5))
    expect(live.map.getZoom()).toBeGreaterThan(15)
  })
})

describe('finding the user', () => {
  // Stands in for the browser's own positioning, answering at once with a fix or with an error of
  // code 2.
  const position = (found: boolean) => vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((done, failed) =>
    found ? done({ coords: { longitude: 118.571, latitude: 24.821, accuracy: 5 } } as any) : failed!({ code: 2, message: 'no fix' } as any))
  const centre = ({ map }: LiveMap) => [map.getCenter().lng, map.getCenter().lat, map.getZoom()] as const

  it('by the device, by the city of its address, by that address, or not at all', async () => {
    const { view, told, live, root } = await open({ center: [111.5, 33.5] as Position })
    const real = globalThis.fetch
    position(true)
    await view.locateToCurrentPosition()
    // The device says 118.571, and the page tells the position as the map has it, about 0.005
    // degrees further east.
    expect(told('location-success')[0].position.lng).toBeCloseTo(118.576, 2)
    expect(centre(live)[2]).toBe(15)

    // From here on the device fails, and the steps below take away one further source at a time.
    // The city comes with zoom 10, the default place with zoom 8.
    position(false)
    await view.locateToCurrentPosition()
    expect(told('location-success')[1]).toMatchObject({ city: '临澜市', isCityLocation: true })
    expect(centre(live)[2]).toBe(10)

    // A plain function and not an arrow, because the code calls it with `new`. The object it
    // returns takes the place of the instance.
    vi.spyOn(live.script, 'CitySearch').mockImplementation(function () { return { getLocalCity: (answer: any) => answer('no_data', {}) } } as any)
    await view.locateToCurrentPosition()
    expect(told('location-success')[2]).toMatchObject({ city: '临澜市', isIPLocation: true })

    // Only the look-up by network address is cut off. Other requests go on to the real `fetch`,
    // which was put aside before this spy was set.
    vi.spyOn(globalThis, 'fetch').mockImplementation((url, init) => String(url).includes('v3/ip') ? Promise.reject(new Error('offline')) : real(url, init))
    await view.locateToCurrentPosition()
    // The message quoted is the device's, although the city and the address have failed after it.
    expect(told('location-error')[0]).toMatchObject({ message: '定位服务不可用，已使用默认位置', originMessage: 'no fix', type: 'error', defaultPosition: [111.5, 33.5] })
    expect(centre(live)[0]).toBeCloseTo(111.5, 1)
    expect(centre(live)[2]).toBe(8)
    // Four searches leave one marker for the user, not one for each.
    expect(root.querySelectorAll('.map-dot-own')).toHaveLength(1)
  })
})

test('lines and areas have their looks, unless the page gives some', () => {
  // `shapesOf` warns about items with too few points; two are given here on purpose.
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const path = [[1, 2], [3, 4], [5, 6]]
  // The weight of 9 is kept, but an opacity of 0 counts as not given and becomes 0.8. The item
  // with a single point is left out.
  expect(shapesOf([{ path, strokeOpacity: 0, strokeWeight: 9 }, { path: [[1, 2]] }], line)).toMatchObject([
    { options: { path, strokeColor: '#3366FF', strokeWeight: 9, strokeOpacity: 0.8, strokeStyle: 'solid', lineJoin: 'round', lineCap: 'round', zIndex: 50 } },
  ])
  // The second path has two points: enough for a line, one short of an area.
  expect(shapesOf([{ path }, { path: path.slice(1) }], polygon)).toMatchObject([
    { options: { strokeColor: '#FF6B6B', strokeWeight: 2, fillColor: '#FF6B6B', fillOpacity: 0.3, zIndex: 40 } },
  ])
})

describe('the buttons of a map page', () => {
  const labels = (...given: Parameters<typeof buildMapControlButtons>) => buildMapControlButtons(...given).map(button => button.label)
  const press = (buttons: ReturnType<typeof buildMapControlButtons>, label: string) => {
    const button = buttons.find(one => one.label === label)!
    button.fun!(button)
  }

  it('are there when they have something to do', () => {
    expect(labels()).toEqual([])
    expect(labels({ useDefaultHandlers: true })).toEqual(['卫星', '重置视图', '天气', '分享', '定位'])
    expect(buildMapControlButtons({ useDefaultHandlers: true, isNormalMap: false })[0]).toMatchObject({ label: '标准', image: '/packages/mapCollection/static/icons/cr_icon_bz.png' })
    const share = vi.fn()
    press(buildMapControlButtons({ useDefaultHandlers: true, customHandlers: { onShare: share } }), '分享')
    expect(share).toHaveBeenCalledOnce()
  })

  it('work on the map view, through the frame or by itself, whatever it offers', () => {
    // `getMap` names a constant that is declared after it. That works because it is called later,
    // on a press.
    const view = { setMapType: vi.fn(), locateToCurrentPosition: vi.fn(), getMap: () => map }, map = { setZoomAndCenter: vi.fn() }
    const mapRef = ref<any>(), showShare = ref(false)
    const buttons = buildMapControlButtons({ useDefaultHandlers: true, mapContext: { mapRef, normalMap: ref(true), showShare } })
    const complained = vi.spyOn(console, 'error').mockImplementation(() => {})
    // There is no view yet, so the press has to leave `normalMap` at true. The two presses further
    // down depend on it: they give 'satellite' first and 'standard' second.
    press(buttons, '卫星')
    expect(complained).toHaveBeenCalledWith('Cannot get MapWithCluster instance')
    mapRef.value = { getMapWithClusterInstance: () => view }
    press(buttons, '卫星')
    press(buttons, '卫星')
    expect(view.setMapType.mock.calls).toEqual([['satellite'], ['standard']])
    press(buttons, '重置视图')
    // No `mapConfig` was given and this view can't fit to its markers, so the built-in centre and
    // zoom are used.
    expect(map.setZoomAndCenter).toHaveBeenCalledWith(7, [111.5, 33.5], true)
    press(buttons, '分享')
    press(buttons, '定位')
    expect([showShare.value, view.locateToCurrentPosition.mock.calls.length]).toEqual([true, 1])
  })

  it('of the second column hang from the top, and stand above the bottom in full screen', async () => {
    const zoom = vi.fn()
    // The first button stands 15 pixels below the offset of 44, and the others follow at steps of
    // 45, 40 and 50.
    const { root } = mountOnPage(KVMapControlButtons, { topOffset: 44, navigate: true, onZoom: zoom })
    const places = (side: 'top' | 'bottom') => [...root.querySelectorAll('button')].map(button => button.style[side])
    expect(places('top')).toEqual(['59px', '104px', '144px', '194px'])
    await screen.getByRole('button', { name: '放大' }).click()
    // After the tap on 放大 the same steps are counted from below, with the last button at 80
    // pixels.
    expect(places('bottom')).toEqual(['225px', '180px', '130px', '80px'])
    expect(zoom).toHaveBeenCalledExactlyOnceWith(true)
  })

  it('of the second column lie within a map page of their own, which they control', async () => {
    // The `view` is known only once `open` has returned, while the buttons are built during it.
    // The small wrapper puts off the look at it until the press.
    const { root, view } = await open({ style: 'height: 200px' }, () => h(KVMapControlButtons, { mapRef: { setMapType: (type: 'satellite' | 'standard') => view.setMapType(type) } }))
    const tops = [...root.querySelectorAll('button')].map(button => button.getBoundingClientRect().top)
    expect(tops).toEqual([60, 100, 150])
    await screen.getByRole('button', { name: '标准' }).click()
    // A press on 标准 ends in 'satellite', so on this column the label doesn't name the type to
    // come, as it does on the buttons of `buildMapControlButtons`.
    expect(view.getMapType()).toBe('satellite')
  })
})
