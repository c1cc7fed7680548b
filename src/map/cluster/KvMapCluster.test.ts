/*
 * Runs the cluster map in a real browser page and checks what stands on it: points and pills,
 * roads with their labels, the window of a pile, area boundaries and the user's own place. `open`
 * mounts the map, collects its events in `heard` and waits until it is complete; the tests then
 * call the methods of `view` and read the result from the DOM or from the live map. Hosts are kept
 * in `mounted`, so that each test ends with no map left alive.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { loginByAccount, registerInterceptor } from '@/core/request'
import { useApplication } from '@/core/session'
import { liveMaps, type LiveMap, type Position } from '@/platform/map'
import { holdNext } from '@/testing/client'
import { tapAt } from '@/testing/maps'
import { mountOnPage } from '@/testing/mountOnPage'
import county from '../../../sandbox/county.json'
import KvMapCluster from './KvMapCluster.vue'

const images = { bridge: '/static/images/bridge.png', vehicle808: '/static/images/car.png' }
const mounted: ReturnType<typeof mountOnPage>[] = []
beforeEach(() => {
  // Nobody moves the view but the test.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_found, failed) => failed!({ code: 1 } as any))
})
afterEach(() => {
  // `splice(0)` empties the list while it hands the hosts over, so the next test starts with none.
  mounted.splice(0).forEach(one => one.unmount())
  // An unmounted component must give up its map; one left behind fails the test that opened it.
  expect(liveMaps()).toHaveLength(0)
  vi.restoreAllMocks()
})

/**
 * `before` gets the view once it is mounted but before the map is awaited, for calls that come too
 * early to be drawn at once.
 */
async function open(props: object = {}, before: (view: any) => void = () => {}) {
  let view: any
  const heard: Record<string, any[]> = { mapMove: [], markerClick: [], polylineClick: [], mapComplete: [] }
  // Turns the name of an event into its listener prop: `mapMove` becomes `onMapMove`.
  const listeners = Object.fromEntries(Object.keys(heard).map(name => [`on${name[0].toUpperCase()}${name.slice(1)}`, (payload: unknown) => heard[name].push(payload)]))
  // Vue calls a ref function with null on unmount; `??=` keeps the first view.
  const host = mountOnPage(KvMapCluster, { ref: (found: any) => { view ??= found }, clusterImages: images, ...listeners, ...props })
  mounted.push(host)
  useApplication().mode = 'manual'
  registerInterceptor()
  before(view)
  await vi.waitFor(() => expect(heard.mapComplete).toEqual(['地图加载完成']))
  // The newest map is this one, also where another page lies below.
  return { ...host, view, heard, live: liveMaps().at(-1)! }
}
/**
 * File name and size as drawn, such as 'car.png 13x26'.
 */
const pictures = (root: Element) => [...root.querySelectorAll<HTMLImageElement>('.map-picture')].map(p => `${p.src.split('/').at(-1)} ${p.width}x${p.height}`)
const box = ({ map }: LiveMap) => {
  const [a, b] = [map.getBounds().getSouthWest(), map.getBounds().getNorthEast()]
  return { west: a.lng, south: a.lat, east: b.lng, north: b.lat }
}
/**
 * The cast lets texts, NaN and wrong lengths through, which the first test needs.
 */
const point = (id: number | string, lnglat: unknown[], type = 'bridge') => ({ id, type, lnglat: lnglat as number[], data: { name: `N${id}` } })

it('draws what comes before the map is there, drops what has no place, and fits to the rest', async () => {
  const { root, view, live } = await open({}, early => early.addCluster([
    point(1, [118.4, 24.7]), point(2, ['118.8', '24.9']), point(3, [118.5]), point(4, [118.5, NaN]), point(5, [1, 2, 3]), { ...point(6, [118.6, 24.8]), type: 'other' },
  ]))
  // Points 1, 2 and 6 remain. Point 3 has one number, point 4 a NaN and point 5 three numbers.
  await vi.waitFor(() => expect(pictures(root)).toHaveLength(3))
  // Type 'other' has no picture in `images` and gets the logo.
  expect(pictures(root).sort()).toEqual(['bridge.png 32x32', 'bridge.png 32x32', 'logo.png 32x32'])
  const { west, east, south, north } = box(live)
  // The points span 118.4 to 118.8, so 0.4; the view is half as wide again, with the points in its
  // middle.
  expect(east - west).toBeCloseTo(0.6, 2)
  expect((west + east) / 2).toBeCloseTo(118.6, 2)
  expect((south + north) / 2).toBeCloseTo(24.8, 2)

  // Both sides are brought to pixels within the map's region. The centre of some picture must lie
  // less than 2 pixels from the place of point 1.
  const { x, y } = live.map.lngLatToContainer([118.4, 24.7]), within = root.querySelector('[role=region]')!.getBoundingClientRect()
  const standing = [...root.querySelectorAll('.map-picture')].map(one => one.getBoundingClientRect())
    .some(({ left, top, width, height }) => Math.hypot(left + width / 2 - within.left - x, top + height / 2 - within.top - y) < 2)
  expect(standing, 'a picture stands on its place').toBe(true)

  view.addCluster([point(1, [118.5]), point(1, ['', 24])])
  // Neither point can be drawn, yet the data don't count as null: that is so for an empty list, as
  // below.
  expect([pictures(root).length, view.isClusterDataNull()]).toEqual([0, false])
  view.addCluster([point(7, [118.1, 24.1])])
  // The view reaches from about 118.3 to 118.9, so a point at 118.1 lies outside and has no
  // picture.
  expect(pictures(root), 'one point is drawn where it is, and the view stays').toHaveLength(0)
  expect(box(live).west).toBeCloseTo(west, 5)
  view.addCluster([])
  expect(view.isClusterDataNull()).toBe(true)
})

it('keeps the chosen point by its id through a redraw, and gives its look back', async () => {
  const { root, view, heard, live } = await open()
  // One id is a number and the other a text; the redraw below swaps that.
  const list = [point(7, [118.4, 24.7], 'vehicle808'), point('8', [118.8, 24.9])]
  view.addCluster(list)
  await vi.waitFor(() => expect(pictures(root).sort()).toEqual(['bridge.png 32x32', 'car.png 13x26']))
  const moves = heard.mapMove.length
  root.querySelector<HTMLElement>('.map-picture[src*=car]')!.click()
  // The very object that was passed in, not a copy.
  expect(heard.markerClick[0][0]).toBe(list[0])
  expect(heard.markerClick[0][1].getExtData()).toEqual({ name: 'N7' })
  // Choosing a point must not move the map.
  expect(heard.mapMove).toHaveLength(moves)
  expect(pictures(root)).toContain('dituxianshi.png 32x32')

  view.addCluster([point('7', [118.4, 24.7], 'vehicle808'), point(8, [118.8, 24.9])])
  // The list is new and the id is now '7' instead of 7, so the choice holds by the id's text and
  // not by the object.
  expect(pictures(root).sort()).toEqual(['bridge.png 32x32', 'dituxianshi.png 13x26'])
  view.restoremarker()
  expect(pictures(root).sort()).toEqual(['bridge.png 32x32', 'car.png 32x32'])

  // Close ones share a pill, which fits its cell of the grid whatever they are.
  view.addCluster(Array.from({ length: 30 }, (_, i) => point(i, [i % 2 ? 118.5 : 118.9, 24.8 + i / 1e4], `type${i}`)))
  const widths = [...root.querySelectorAll<HTMLElement>('.map-pill')].map(one => one.offsetWidth)
  // 30 points of 30 types stand in two groups of 15, at 118.5 and 118.9, hence two pills.
  expect([widths.length, Math.max(...widths) < 70]).toEqual([2, true])

  // Its pictures tell the first types; a tap on it shows them apart and tells nothing.
  view.addCluster([point(1, [118.5, 24.8]), point(2, [118.5003, 24.8]), point(3, [118.5, 24.8003], 'vehicle808'), point(4, [118.9, 24.8])])
  const pill = root.querySelector<HTMLElement>('.map-pill')!
  // Three points but two types, so two pictures; the fourth point is too far away to join.
  expect([pill.textContent, pill.querySelectorAll('img').length]).toEqual(['3', 2])
  pill.click()
  await vi.waitFor(() => expect(root.querySelector('.map-pill')).toBeNull())
  expect(live.map.getZoom()).toBeGreaterThan(16)
  // Still the one click on the car from above: a tap on a pill isn't reported.
  expect(heard.markerClick).toHaveLength(1)

  // Those in one and the same place lie upon each other then, and the upper one can be tapped.
  live.map.setZoom(12, true)
  // Zoomed out first, as the tap before has left the map beyond zoom 16. No zoom can part two
  // points in one place, so both pictures must appear all the same.
  view.addCluster([point(1, [118.5, 24.8]), point(2, [118.5, 24.8])])
  root.querySelector<HTMLElement>('.map-pill')!.click()
  await vi.waitFor(() => expect(pictures(root)).toHaveLength(2))
})

const east: Position[] = [[118.4, 24.8], [118.5, 24.8], [118.6, 24.8]]
const road = (path: Position[], text = '', color = '#B82D75') => ({ path, text, color, strokeColor: color, strokeWeight: 8, data: { rdPathCode: 'G371990123', areaid: 990123 } })

it('labels a road on its part in view, below zoom 13 not at all, and marks the tapped one', async () => {
  const { root, view, heard, live } = await open()
  const west = road([[118.2, 24.8], [118.3, 24.8], [118.4, 24.8]]), long = road(east, 'G371')
  // The last road has a single vertex and so no line to draw.
  view.addPolylines([west, long, road([[118, 24]])])
  const label = () => root.querySelector<HTMLElement>('.map-road-label')
  // Moved without animation, so that the label can be read on the next line.
  live.map.setZoomAndCenter(12, [118.45, 24.8], true)
  expect(label()).toBeNull()
  live.map.setZoomAndCenter(15, [118.5, 24.8], true)
  expect(label()!.textContent).toBe('G371')

  // Only one vertex in view: the label stands there.
  const { x } = live.map.lngLatToContainer([118.5, 24.8])
  const { left, width } = label()!.getBoundingClientRect()
  // A precision of -1 allows for less than 5 pixels.
  expect(left + width / 2).toBeCloseTo(x, -1)

  label()!.click()
  // A tap on the label counts as a tap on its road.
  expect(heard.polylineClick.at(-1)).toMatchObject({ data: long.data })
  expect(getComputedStyle(label()!).color).toBe('rgb(245, 196, 66)')
  live.map.setZoomAndCenter(15, [118.501, 24.8], true)
  expect(getComputedStyle(label()!).color, 'a move gives the colour back').toBe('rgb(184, 45, 117)')
  // Beside the label, on the line itself. The event carries the tapped place, not a vertex, and
  // each of the two taps is reported once.
  tapAt(live, root, [118.502, 24.8])
  expect(heard.polylineClick).toHaveLength(2)
  expect(heard.polylineClick[1].lnglat.lng).toBeCloseTo(118.502, 3)
  view.restorePolyline()
  expect(getComputedStyle(label()!).color).toBe('rgb(184, 45, 117)')
  view.addPolylines([])
  expect(label()).toBeNull()
})

it('shows the pile at the tapped place of a road, with the way there', async () => {
  const { root, view, heard, live } = await open({ showPile: true })
  // The pile is asked of the server, which needs a signed-in user.
  await loginByAccount('county-1', 'road-1234')
  // A real section of the sandbox, so that its code and places fit what the server can find.
  const section = county.sections[4], path = section.line as Position[], at = path[8]
  view.addPolylines([{ ...road(path), data: { rdPathCode: section.rdPathCode, areaid: 990123 } }])
  live.map.setZoomAndCenter(15, at, true)
  const window = () => root.querySelector('.map-window')
  const moves = heard.mapMove.length
  tapAt(live, root, at)
  await vi.waitFor(() => expect(window()).toBeTruthy())
  // The pile with or without metres, such as K812 or K812+40, and then the text of the button.
  expect(window()!.textContent).toMatch(/^K8\d\d(\+\d{1,3})?导航$/)
  expect(heard.mapMove, 'the window leaves the map where it is').toHaveLength(moves)

  const taps = vi.fn(), told: string[] = []
  live.map.on('click', taps)
  ;(globalThis as any)._dsbridge = { call: (_method: string, text: string) => { told.push(text) } }
  await screen.getByRole('button', { name: '导航' }).click()
  delete (globalThis as any)._dsbridge
  // The button lies over the map, and its click must not reach the map as a tap as well.
  expect(taps).not.toHaveBeenCalled()
  expect(told.filter(text => text.includes('TO_NAVIGATION'))).toHaveLength(1)
  // The shell is told the pile as the window shows it, without the button's text.
  expect(told.join()).toContain(window()!.textContent!.replace('导航', ''))

  // Even a small move closes the window.
  live.map.setCenter([at[0] + 0.001, at[1]], true)
  expect(window()).toBeNull()

  // An answer that comes when the road is no longer marked opens nothing.
  const search = holdNext('road-inspect/road/assign/pathCut/mapSearch')
  tapAt(live, root, at)
  view.restorePolyline()
  // Released after the road has lost its mark; in the other order the window would rightly open.
  await search.release()
  expect(window()).toBeNull()
})

it('draws each ring of an area for itself, and asks the web service when the script doesn\'t answer', async () => {
  const { view, live } = await open({}, early => early.drawAreaBoundaryByAreaName('临澜市'))
  const lines = () => (live.map as any).getAllOverlays('polyline')
  // Two rings give two lines; joined into one, a stroke would run between them.
  await vi.waitFor(() => expect(lines()).toHaveLength(2))
  const { west, east: right } = box(live)
  // The view has to take in both rings, not just the first.
  expect(west).toBeLessThan(118.25)
  expect(right).toBeGreaterThan(118.89)

  view.drawAreaBoundaryByAreaName('')
  view.drawAreaBoundaryByAreaName('无此县')
  // Nothing is expected to happen, so there is nothing to poll for: the wait gives a wrong answer
  // time to show.
  await new Promise(done => setTimeout(done, 300))
  expect(lines()).toHaveLength(2)

  // This search never calls back, as when the script hangs, so the boundary must come by the other
  // way.
  vi.spyOn(live.script.DistrictSearch.prototype as any, 'search').mockImplementation(() => {})
  view.drawAreaBoundaryByAreaName('云溪县')
  // One line instead of two: the new area has replaced the old.
  await vi.waitFor(() => expect(lines()).toHaveLength(1))
  // `lines()` is read after the call, so the line returned must be the first that stands on the
  // map then.
  expect(view.addPolyline({ path: east })).toBe(lines()[0])
  view.addPolygon({ path: east })
  view.addPolygon({ path: east })
  // The second polygon takes the place of the first.
  expect((live.map as any).getAllOverlays('polygon')).toHaveLength(1)
})

it('goes to the user at the start, unless they have moved the map meanwhile', async () => {
  // Keeps the callback of the latest request, so that the test decides when the position arrives.
  let answer = (_: any) => {}
  vi.mocked(navigator.geolocation.getCurrentPosition).mockImplementation((found) => { answer = found })
  const found = () => answer({ coords: { longitude: 118.571, latitude: 24.821, accuracy: 5 } })
  const first = await open()
  found()
  // Expected near 118.576, not at the reported 118.571: the device's position is shifted to fit
  // the map.
  await vi.waitFor(() => expect(first.live.map.getCenter().lng).toBeCloseTo(118.576, 2))
  expect(pictures(first.root)).toEqual(['icon_my_locate.png 36x36'])
  first.unmount()
  // Already unmounted by hand, so it is taken off the list before the clean-up.
  mounted.length = 0

  const second = await open()
  // Stands for a user who moved the map before the position came.
  second.live.touched = true
  const before = second.live.map.getCenter().lng
  found()
  await new Promise(done => setTimeout(done, 300))
  expect(second.live.map.getCenter().lng).toBeCloseTo(before, 3)
  // Asked for by a tap, the position moves the map even though it was touched.
  second.view.locationClick(true)
  found()
  await vi.waitFor(() => expect(second.live.map.getCenter().lng).toBeCloseTo(118.576, 2))
})

it('stands twice on stacked pages', async () => {
  const below = await open({}, view => view.addCluster([point(1, [118.4, 24.7]), point(2, [118.8, 24.9])]))
  const above = await open({}, view => view.addCluster([point(1, [118.4, 24.7]), point(2, [118.8, 24.9]), point(3, [118.6, 24.8])]))
  await vi.waitFor(() => expect([pictures(below.root).length, pictures(above.root).length]).toEqual([2, 3]))
  above.unmount()
  mounted.pop()
  // Closing the upper page gives up its own map and leaves the lower one alive.
  expect(liveMaps()).toEqual([below.live])
  // The lower map must still draw, which it couldn't if the two shared what the upper one cleaned
  // away.
  below.view.addCluster([point(1, [118.4, 24.7])])
  expect(pictures(below.root)).toHaveLength(1)
})
