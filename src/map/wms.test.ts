/*
 * Runs the WMS helpers against a sandbox map server, with a live map of a known size. Each test
 * gets its own map, awaited until it is complete, because a query reads the view, the size and the
 * pixel of a place from it. Queries, tiles and single pictures are then judged both by the address
 * that was asked and by what came back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LiveMap, type Position } from '@/platform/map'
import { settings } from '@/settings'
import { addWmsTiles, mercatorBox, queryFeatures, toMercator, wmsAddress } from './wms'

const source = { url: settings.blockMap.server, layers: settings.blockMap.layers }
const bridge: Position = [118.544001, 24.817694]

let host: HTMLElement, live: LiveMap
beforeEach(async () => {
  host = document.body.appendChild(document.createElement('div'))
  // The fixed box makes the WIDTH of 300 and the HEIGHT of 200 in the queries below predictable.
  host.style.cssText = 'position: fixed; top: 0; left: 0; width: 300px; height: 200px'
  await new Promise<void>(complete => live = new LiveMap(host, { center: [118.545, 24.818], zoom: 15 }, { complete: () => complete() }))
})
afterEach(() => {
  live.close()
  host.remove()
  vi.restoreAllMocks()
})

test('places in Web Mercator metres', () => {
  // The tangent of 45 degrees comes out just under 1 in floating point, so its logarithm is a tiny
  // negative number that rounds to -0, which `toEqual` tells apart from 0.
  expect(toMercator([180, 0]).map(Math.round)).toEqual([20037508, -0])
  expect(toMercator([90, 45]).map(Math.round)).toEqual([10018754, 5621521])
})

test('a query finds what lies at a place, structures first, as far as the filter lets it', async () => {
  const asked = vi.spyOn(window, 'fetch')
  const idsAt = async (place: Position, filter?: string) => (await queryFeatures(live, place, { ...source, filter }))?.features?.map(({ id }) => id)

  expect(await idsAt(bridge)).toEqual(['bridge.1', 'section.5'])
  expect(await idsAt(bridge, 'type in (100,\'小桥\')')).toEqual(['section.5'])
  // A place with nothing near it gives an empty list; null is kept for a query that failed.
  expect(await idsAt([118.544, 24.8202])).toEqual([])
  const [plain, filtered] = asked.mock.calls.map(([url]) => new URL(String(url)).searchParams)
  // The order is that of the object in `queryFeatures`; CQL_FILTER is missing because `wmsAddress`
  // drops an undefined value.
  expect([...plain.keys()].join()).toBe('SERVICE,VERSION,REQUEST,LAYERS,QUERY_LAYERS,SRS,BBOX,WIDTH,HEIGHT,X,Y,INFO_FORMAT,BUFFER,TRANSPARENT,FORMAT')
  expect(Object.fromEntries(filtered)).toMatchObject({ WIDTH: '300', HEIGHT: '200', BUFFER: '20', CQL_FILTER: 'type in (100,\'小桥\')' })
})

test('a query that is refused or gets no answer gives nothing', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(await queryFeatures(live, bridge, { ...source, filter: 'type in (' })).toBeNull()
  // The source has no session of its own; with one added, the same question gives null.
  expect(await queryFeatures(live, bridge, { ...source, session: { authKey: 'a', sessionId: 'b' } })).toBeNull()
  // A rejected fetch takes the other way out, through the catch, and ends in the same null.
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('offline'))
  expect(await queryFeatures(live, bridge, source)).toBeNull()
})

test('the tiles are pictures, and an empty filter is not sent', async () => {
  const tiles = () => [...host.querySelectorAll('img')].filter(({ src }) => src.startsWith(source.url))
  const layer = addWmsTiles(live, { ...source, filter: '' })
  // The pictures load after the layer is laid, hence the poll; a natural width of 256 shows that a
  // tile was really decoded.
  await expect.poll(() => tiles()[0]?.naturalWidth).toBe(256)
  // The map script adds BBOX, WIDTH and HEIGHT at the end. STYLES stays although it is empty,
  // since these parameters don't pass through `wmsAddress`.
  expect([...new URL(tiles()[0].src).searchParams.keys()].join()).toBe('SERVICE,VERSION,REQUEST,LAYERS,TRANSPARENT,SRS,STYLES,FORMAT,BBOX,WIDTH,HEIGHT')
  layer.setMap(null)
  expect(tiles()).toEqual([])
})

// Both systems matter: `addWmsTiles` asks in EPSG:4326, `queryFeatures` in EPSG:3857.
test.each(['EPSG:4326', 'EPSG:3857'])('the sandbox draws a bridge at its place in %s, and leaves the rest transparent', async (SRS) => {
  // The view is 0.004 degrees wide and high, with the bridge 0.001 from its left and upper edges:
  // a quarter of 100 pixels each way, so pixel (25, 25) counted from the top left.
  const view = { lb: [bridge[0] - 0.001, bridge[1] - 0.003] as Position, rt: [bridge[0] + 0.003, bridge[1] + 0.001] as Position }
  const BBOX = SRS === 'EPSG:3857' ? mercatorBox(view) : [...view.lb, ...view.rt].join()
  const answer = await fetch(wmsAddress(source.url, { SERVICE: 'WMS', REQUEST: 'GetMap', LAYERS: source.layers, SRS, BBOX, WIDTH: 100, HEIGHT: 100 }))
  const canvas = new OffscreenCanvas(100, 100).getContext('2d')!
  canvas.drawImage(await createImageBitmap(await answer.blob()), 0, 0)
  expect([...canvas.getImageData(25, 25, 1, 1).data]).toEqual([0x1F, 0x4F, 0xE0, 255])
  expect(canvas.getImageData(75, 90, 1, 1).data[3]).toBe(0)
})
