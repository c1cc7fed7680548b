/*
 * Mounts the situation map in a browser and drives it through its exposed methods, taps and a
 * played device position. A test opens the view on one of two grounds, waits until the map is
 * complete, and reads the outcome from the live map, the view's events or the requests that were
 * sent. The first group runs on both grounds, the other two check what is peculiar to one. Answers
 * can be held back to show that a late one doesn't displace a newer choice.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { clickPointToLngLat, lngLatToDrawPosition } from '@/core/map/MapUtils'
import { loginByAccount, registerInterceptor } from '@/core/request'
import { useApplication, useToken } from '@/core/session'
import { liveMaps, type LiveMap, type Position } from '@/platform/map'
import { settings } from '@/settings'
import { answerNext, calls, holdNext, lastBody, loseSessions } from '@/testing/client'
import { linesOn, roadFilters, servedLayers, tapAt } from '@/testing/maps'
import { mountOnPage } from '@/testing/mountOnPage'
import { playPosition } from '@/testing/position'
import { playShell } from '@/testing/shell'
import county from '../../../sandbox/county.json'
import { routePaths } from './FoundRoute'
import { kvmapclusterGis, kvmapclusterTdt, type Ground } from './grounds'
import SituationView from './SituationView.vue'

const GEO = 'road-way/geoMap/getGeoData', WFS = 'road-way/geoMap/getWfsData', PILE = 'road-inspect/road/assign/pathCut/mapSearch'
/**
 * A point in our own coordinates. The map service's ground takes it as it is; on the tile
 * service's ground it must go through `lngLatToDrawPosition` before it is tapped or centred on.
 */
const section = county.sections[4], onRoad = section.line[8] as Position
const main = { road: true, typeList: [100, 101, 105], areaid: 990123 }

let device: ReturnType<typeof playPosition>
let host: ReturnType<typeof mountOnPage> | undefined
beforeEach(() => {
  Object.assign(settings, { tileKey: 'a'.repeat(32), mapProxySign: '4821' })
  device = playPosition()
  // Tests start without a longitude; those about the own position set one themselves.
  device.longitude = undefined
})
afterEach(() => {
  // Unmounting must come before the count, which proves that the view has given its map back.
  // Nothing is mounted in the test of `routePaths`, hence the question mark.
  host?.unmount()
  host = undefined
  expect(liveMaps()).toHaveLength(0)
  vi.restoreAllMocks()
})

async function open(ground: Ground) {
  let view!: InstanceType<typeof SituationView>
  const heard = { onMapComplete: vi.fn(), onMapRest: vi.fn(), onMapClick: vi.fn(), onFeatureData: vi.fn() }
  // Vue calls a ref function again with null when the component goes; `??=` keeps the instance
  // that came first.
  host = mountOnPage(SituationView, { ref: (found: typeof view) => { view ??= found }, ground, clusterImages: { bridge: '/static/logo.png' }, ...heard })
  useApplication().mode = 'manual'
  registerInterceptor()
  await loginByAccount('county-1', 'road-1234')
  await expect.poll(() => heard.onMapComplete).toHaveBeenCalledWith('地图加载完成')
  // Index 0 is this test's own map, because `afterEach` lets no earlier one survive. It is read
  // only after the complete event.
  const live = liveMaps()[0], { root, page } = host
  // `window` is a function so that a poll reads the text anew; it gives undefined while no window
  // is open.
  return { view, heard, live, root, page, tap: (place: Position) => tapAt(live, root, place), window: () => root.querySelector('.map-window')?.textContent }
}
/** How many pixels an element's middle lies beside a place of the map. */
function beside({ map }: LiveMap, element: Element, place: Position) {
  // The element is measured from the viewport and the place from the map's container, so the two
  // agree only while the map begins at the viewport's top left corner. A middle at (110, 60) and a
  // place at (107, 56) give hypot(3, 4) = 5.
  const { left, top, width, height } = element.getBoundingClientRect(), { x, y } = map.lngLatToContainer(place)
  return Math.hypot(left + width / 2 - x, top + height / 2 - y)
}
const centreOf = ({ map }: LiveMap) => [map.getCenter().lng, map.getCenter().lat]
/**
 * Three digits allow a difference below 0.0005 degrees, which leaves room for rounding when a
 * place goes through pixels or a conversion.
 */
const near = (place: number[]) => place.map(value => expect.closeTo(value, 3))

describe.each([['tiles', kvmapclusterGis], ['one image', kvmapclusterTdt]])('the roads as %s', (_, ground) => {
  it('come after a pause the first time, then at once; they outlive a change of the base map and go with their types', async () => {
    const { view, live } = await open(ground)
    view.updateWms(main)
    // The first call only starts the pause of `RoadLayer`, so there is no layer yet.
    expect(roadFilters(live)).toEqual([])
    await expect.poll(() => roadFilters(live)).toEqual([expect.stringContaining('type in (100,101,105)')])

    view.updateWms({ ...main, typeList: [102] })
    view.switchMapType(true)
    view.switchMapType(false)
    // Read without polling: once the first pause is over, a new choice replaces the layer within
    // the call itself.
    expect(roadFilters(live)).toEqual([expect.stringContaining('type in (102)')])
    // An area without types makes a filter that asks for no roads, so the old layer goes and none
    // follows.
    view.updateWms({ areaid: 990123 })
    expect(roadFilters(live)).toEqual([])
  })

  it('never come late over a newer choice', async () => {
    const { view, live, page } = await open(ground)
    view.updateWms(main)
    // The second call ends the pause that the first one began and draws type 102 at once. After
    // the full second there must still be one layer, with the newer filter.
    view.updateWms({ ...main, typeList: [102] })
    // Timers run in their order: the first pause is over by then.
    await new Promise<void>(done => page.timeout(done, 1000))
    expect(roadFilters(live)).toEqual([expect.stringContaining('type in (102)')])
  })
})

describe('on the map service\'s ground', () => {
  it('asks the proxy for tiles with session and sign, and for the feature at a tap', async () => {
    const { view, live, heard, tap } = await open(kvmapclusterGis)
    live.map.setZoomAndCenter(15, onRoad, true)
    view.updateWms(main)
    const { authKey, sessionId } = useToken()
    await expect.poll(async () => (await calls(GEO)).at(-1)?.query)
      .toMatchObject({ REQUEST: 'GetMap', LAYERS: 'section_tunnel_bridge', SRS: 'EPSG:4326', SIGN: '4821', authKey, sessionId })

    tap(onRoad)
    // The tap itself is told at once, with an empty text; the features follow when the proxy has
    // answered.
    expect(heard.onMapClick).toHaveBeenCalledWith('')
    await expect.poll(() => heard.onFeatureData.mock.lastCall?.[0].data.features[0]).toMatchObject({ id: `section.${section.id}` })
    expect(heard.onFeatureData.mock.lastCall![0].lnglat).toEqual(near(onRoad))
  })

  it('drops what is found at a tap once the map has moved, and starts no new login for the proxy', async () => {
    const { live, heard, tap } = await open(kvmapclusterGis)
    live.map.setZoomAndCenter(15, onRoad, true)
    // The hold must be in place before the tap. The map then moves between question and answer, so
    // the answer belongs to a view that has gone.
    const late = holdNext(GEO)
    tap(onRoad)
    await late.asked
    live.map.setZoomAndCenter(14, onRoad, true)
    await late.release()

    await loseSessions()
    // Counted after the sessions are lost, so that a login started by the refused request would
    // show as one more.
    const logins = (await calls('admin/login')).length
    tap(onRoad)
    await expect.poll(() => heard.onFeatureData.mock.lastCall?.[0].data.code).toBe(401)
    // One call in all: the 401 has come through as data, and the held answer was dropped.
    expect(heard.onFeatureData).toHaveBeenCalledTimes(1)
    expect(await calls('admin/login')).toHaveLength(logins)
  })

  it('tells the pile at the own position, or that there is none; a refused pile at a tap opens nothing', async () => {
    const { view, live, window } = await open(kvmapclusterGis)
    ;[device.longitude, device.latitude] = lngLatToDrawPosition(...onRoad)
    view.locationClick(true)
    await expect.poll(window).toMatch(/^K8\d\d(\+\d+)?$/)
    // The device stood at the converted point, yet the centre is `onRoad`: this ground turns the
    // own position back into our coordinates. The tile service's ground takes it as it comes, as
    // the last test shows.
    expect([live.map.getZoom(), centreOf(live)]).toEqual([15, near(onRoad)])

    // No pile is found here. For the own position the window says so, while a refused pile after a
    // tap closes it.
    device.longitude = 117
    view.locationClick(true)
    await expect.poll(window).toBe('无桩号')

    const at = live.map.getCenter()
    await answerNext({ path: PILE, body: { code: 200, data: 12.3 } })
    await view.showRoadPile({ rdPathCode: 'X201' }, at)
    // 12.3 is split into 12 kilometres and 0.3 × 1000 = 300 metres. The last two characters are
    // the label of the navigation button, which the own position doesn't get.
    expect(window()).toBe('K12+300导航')
    await view.showRoadPile({ rdPathCode: '无此路' }, at)
    expect(window()).toBeUndefined()
  })

  it('asks the script a second time for an outline that it owes', async () => {
    const { view, live } = await open(kvmapclusterGis)
    // Only the first search is swallowed and never calls back; the second reaches the real method
    // and brings the outline.
    const search = vi.spyOn(live.script.DistrictSearch.prototype as any, 'search').mockImplementationOnce(() => {})
    view.drawAreaBoundaryByAreaName('云溪县')
    await expect.poll(() => linesOn(live)).toMatchObject([{ strokeStyle: 'dashed', path: county.shapes[990123][0] }])
    expect(search).toHaveBeenCalledTimes(2)
  })

  it('tells a rest once after many moves, and not while a hand holds the map', async () => {
    const { live, heard, page } = await open(kvmapclusterGis)
    const pause = () => new Promise<void>(done => page.timeout(done, 200))
    for (const zoom of [11, 12, 13]) live.map.setZoomAndCenter(zoom, onRoad, true)
    await pause()
    expect(heard.onMapRest).toHaveBeenCalledTimes(1)
    live.map.setZoomAndCenter(14, onRoad, true)
    // The hand comes after the move but before the rest is told, so a rest that is already on its
    // way must be withheld too.
    live.inHand = true
    await pause()
    expect(heard.onMapRest).toHaveBeenCalledTimes(1)
  })
})

describe('on the tile service\'s ground', () => {
  const drawn = lngLatToDrawPosition(...onRoad)

  it('stands on a pair of the service\'s layers, which get the key and no session', async () => {
    const { view, live, root } = await open(kvmapclusterTdt)
    const urls = () => servedLayers(live).map(({ url }) => url)
    expect(urls()).toEqual(['vec', 'cva'].map(name => `${settings.tileHost}/${name}_w/wmts`))
    view.switchMapType(true)
    expect(urls()).toEqual(['img', 'cia'].map(name => `${settings.satelliteTileHost}/${name}_w/wmts`))
    // The service refuses any other request.
    await expect.poll(() => root.querySelector<HTMLImageElement>('img[src*=img_w]')?.naturalWidth).toBe(256)
  })

  it('draws points at their converted place, and fits only to the first ones', async () => {
    const { view, live, root } = await open(kvmapclusterTdt)
    const point = (lnglat: number[], type = 'bridge') => ({ lnglat, type })
    view.addCluster([])
    view.addCluster([point(onRoad), point([onRoad[0] + 0.01, onRoad[1]], 'event')])
    const pictures = [...root.querySelectorAll<HTMLImageElement>('.map-picture')]
    expect(pictures.map(({ width }) => width)).toEqual([24, 32])
    expect(beside(live, pictures[0], drawn)).toBeLessThan(2)
    const centre = centreOf(live)
    view.addCluster([point([118.3, 24.7]), point([118.8, 24.9])])
    // The second set of points lies elsewhere, so an unchanged centre means that it was drawn
    // without a new fit.
    expect(centreOf(live)).toEqual(centre)
  })

  it('finds the road at a tap as it is, and asks the pile and the way in our coordinates', async () => {
    const { view, live, heard, tap, window } = await open(kvmapclusterTdt)
    live.map.setZoomAndCenter(17, drawn, true)
    view.updateWms(main)
    await expect.poll(() => servedLayers(live).at(-1)!.params)
      .toMatchObject({ VERSION: '1.1.0', LAYERS: 't_ods_annual_history_section', SRS: 'EPSG:3857', STYLES: '', WIDTH: '375', HEIGHT: '812' })
    expect(servedLayers(live).at(-1)!.params).not.toHaveProperty('SIGN')
    tap(drawn)
    await expect.poll(() => heard.onFeatureData.mock.lastCall?.[0].data.features[0].properties.code).toBe(section.code)

    await view.showRoadPile({ rdPathCode: section.rdPathCode }, { lng: drawn[0], lat: drawn[1] })
    const { lngVal, latVal } = await lastBody(PILE)
    // The place went in as the map's coordinates; the request must carry it converted back.
    expect([lngVal, latVal]).toEqual(near(onRoad))
    const shell = playShell()
    await screen.getByRole('button', { name: '导航' }).click()
    const [{ lng, lat, title }] = shell.told('TO_NAVIGATION')
    // The window's text is the title followed by the button's label, so adding the label to the
    // title must give the same text.
    expect([[lng, lat], `${title}导航`]).toEqual([near(onRoad), window()])
  })

  it('parts the rings of the web service\'s outline and converts them', async () => {
    const { view, live } = await open(kvmapclusterTdt)
    // The script's search never answers here, which leaves the outline to the web service.
    vi.spyOn(live.script.DistrictSearch.prototype as any, 'search').mockImplementation(() => {})
    const asked = vi.spyOn(globalThis, 'fetch')
      .mockResolvedValue(Response.json({ status: '1', districts: [{ polyline: '118.5,24.8;118.6,24.8|118.7,24.9;118.8,24.9' }] }))
    view.drawAreaBoundaryByAreaName('云溪县')
    // A bar parts the rings and a semicolon the points of a ring: two rings become two lines,
    // compared by their converted first points.
    await expect.poll(() => linesOn(live).map(({ path }) => path![0])).toEqual([lngLatToDrawPosition(118.5, 24.8), lngLatToDrawPosition(118.7, 24.9)])
    expect(String(asked.mock.lastCall![0])).toContain('subdistrict=3')
  })

  it('draws the newest route that was searched for, unconverted, and none for a blank', async () => {
    const { view, live, heard, tap } = await open(kvmapclusterTdt)
    // Joined into text because a set compares arrays by identity, not by content.
    const starts = () => new Set(linesOn(live).map(({ path }) => clickPointToLngLat(...path![0] as Position).map(n => n.toFixed(4)).join()))
    const late = holdNext(WFS)
    view.drawRoadByWfs('G371')
    await late.asked
    view.drawRoadByWfs('x201')
    const wanted = county.sections.filter(({ rdPathCode }) => rdPathCode === 'X201')
    await expect.poll(() => starts().size).toBe(wanted.length)
    // `ilike` ignores case, so x201 finds X201; %25 is an encoded percent sign.
    expect((await lastBody(WFS)).CQL_FILTER).toBe(`rd_path_code ilike '%25x201%25'`)
    const drawnLines = linesOn(live)
    expect(drawnLines[0]).toMatchObject({ strokeColor: '#FFFF00', strokeWeight: 8 })
    expect(drawnLines[0].path![0]).toEqual(near(lngLatToDrawPosition(...wanted[0].line[0] as Position)))

    // The answer for G371 comes only now. The tap after it gives it time to do harm before the
    // lines are compared.
    await late.release()
    // The tap lands on a drawn line, which passes its click on to the same handling as a tap on
    // the map.
    tap(lngLatToDrawPosition(...wanted[0].line[8] as Position))
    await expect.poll(() => heard.onFeatureData.mock.lastCall?.[0].data.features[0].properties.rd_path_code).toBe('X201')
    expect(linesOn(live)).toEqual(drawnLines)

    const asked = (await calls(WFS)).length
    view.drawRoadByWfs(' ')
    // The lines go before `draw` first waits, so this holds at once.
    expect(linesOn(live)).toEqual([])
    expect(await calls(WFS)).toHaveLength(asked)
  })

  it('joins the lines of a feature, and skips one without any', () => {
    // The third number of a point is cut off, two lines become one path, and an empty list, null
    // or a missing geometry gives no path.
    const features = [[[1, 2], [3, 4, 50]], [[[5, 6]], [[7, 8]]], [], null].map(coordinates => ({ geometry: { coordinates } }))
    expect(routePaths([...features, {}])).toEqual([[[1, 2], [3, 4]], [[5, 6], [7, 8]]])
  })

  it('lets the own position glide, and follows it only when told to', async () => {
    const { view, live, root, window } = await open(kvmapclusterTdt)
    Object.assign(device, { longitude: 118.571, latitude: 24.821 })
    view.locationClick(true)
    await expect.poll(() => centreOf(live)).toEqual(near([118.571, 24.821]))
    const marker = root.querySelector('[alt=我的位置]')!
    device.longitude = 118.58
    view.locationClick(false)
    await expect.poll(() => beside(live, marker, [118.58, 24.821])).toBeLessThan(2)
    // The marker has moved, but centre and zoom have not, and no window has opened.
    expect([centreOf(live), live.map.getZoom(), window()]).toEqual([near([118.571, 24.821]), 13, undefined])
  })
})
