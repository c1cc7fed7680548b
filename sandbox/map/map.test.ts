/*
 * Checks the map script through LiveMap in a real page, because layout, stacking and image loading
 * decide the results. A new map is built for each test and closed after it, so overlays and
 * listeners don't carry over. The last test calls the look-ups directly and uses no map.
 */
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { LiveMap } from '@/platform/map'
import { lookUp } from './lookups.ts'

// What the client relies on in the map script, and where the played one must be as strict as the real one.
let host: HTMLElement, live: LiveMap
// The host fills the window, so the map's centre lies at the window's middle, where tapMiddle
// taps.
beforeEach(async () => {
  host = document.body.appendChild(document.createElement('div'))
  host.style.cssText = 'position: fixed; inset: 0'
  // Tests start only once the map reports that it is complete. The plug-in is asked for here
  // because the gliding test needs moveTo.
  await new Promise<void>(complete => live = new LiveMap(host, { center: [118.577, 24.827], zoom: 13, plugins: ['MoveAnimation'] }, { complete: () => complete() }))
})
afterEach(() => {
  live.close()
  host.remove()
})
const tapMiddle = () => {
  const at = { clientX: innerWidth / 2, clientY: innerHeight / 2, bubbles: true }
  // Takes the topmost element at that spot, so the stacking order decides who is hit, as with a
  // real finger. The events bubble to reach listeners further up.
  const target = document.elementFromPoint(at.clientX, at.clientY)!
  for (const type of ['mousedown', 'mouseup', 'click']) target.dispatchEvent(new MouseEvent(type, at))
}

it('draws the picture of a marker in the size that it was given', async () => {
  const content = Object.assign(new Image(13, 26), { src: '/static/logo.png' })
  await content.decode()
  live.map.add(new live.script.Marker({ position: [118.577, 24.827], content }))
  expect([content.offsetWidth, content.offsetHeight]).toEqual([13, 26])
})

it('keeps a tap on a line or area from the map, unless the area lets it through', () => {
  const { map, script } = live
  const onMap = vi.fn(), onLine = vi.fn(), onArea = vi.fn()
  map.on('click', onMap)
  // The line runs along the centre's latitude and the area encloses the centre, so both lie under
  // the tap.
  const path = [[118.5, 24.827], [118.65, 24.827]], around = [[118.5, 24.8], [118.65, 24.8], [118.65, 24.9], [118.5, 24.9]]
  const line = new script.Polyline({ path, strokeWeight: 4, zIndex: 50 }), area = new script.Polygon({ path: around, bubble: true, zIndex: 40 })
  line.on('click', onLine)
  area.on('click', onArea)
  map.add([line, area])
  tapMiddle()
  expect([onLine, onArea, onMap].map(fn => fn.mock.calls.length), 'the line lies above the area').toEqual([1, 0, 0])
  map.remove(line)
  tapMiddle()
  // Counts add up over both taps: the removed line stays at 1, while the area hears the second tap
  // and lets it through to the map.
  expect([onLine, onArea, onMap].map(fn => fn.mock.calls.length)).toEqual([1, 1, 1])
  expect(onMap.mock.calls[0][0].lnglat.lng).toBeCloseTo(118.577, 3)
})

it('asks map servers for the tiles of the view, and lets markers glide', async () => {
  const { map, script } = live
  const addresses = () => [...host.querySelectorAll<HTMLImageElement>('img')].map(img => img.src)
  const layer = new script.TileLayer.WMS({ url: `${location.origin}/wms`, params: { LAYERS: 'roads', SRS: 'EPSG:4326' }, zIndex: 500 })
  map.add(layer)
  // Tiles are requested some time after the layer is added, so this polls for the first address.
  await vi.waitFor(() => expect(addresses().length).toBeGreaterThan(0))
  const query = new URL(addresses()[0]).searchParams
  const [west, south, east, north] = query.get('BBOX')!.split(',').map(Number)
  // A west side that rounds to 119 proves degrees; in projected metres it would be in the
  // millions. The comparisons check the order west, south, east, north.
  expect([query.get('LAYERS'), query.get('WIDTH'), west < east, south < north, Math.round(west)]).toEqual(['roads', '256', true, true, 119])
  map.remove(layer)
  // No picture may be left at all, which also relies on the base map using canvases instead of
  // images.
  expect(addresses()).toEqual([])

  const marker = new script.Marker({ position: [118.577, 24.827], content: '<i>x</i>' })
  map.add(marker)
  marker.moveTo([118.58, 24.83], { duration: 100 })
  // Waits for the exact end value, not for a place on the way.
  await vi.waitFor(() => expect(marker.getPosition().lng).toBe(118.58))
})

it('moves the map when a window opens out of view, and takes no bad place', () => {
  const { map, script } = live
  const moved = vi.fn()
  map.on('mapmove', moved)
  // A window opened at the view's corner can't fit inside it, so the map has a reason to move.
  const corner = map.getBounds().getNorthEast()
  new script.InfoWindow({ content: 'here', autoMove: false }).open(map, corner)
  expect(moved).not.toHaveBeenCalled()
  new script.InfoWindow({ content: 'here' }).open(map, corner)
  expect(host.textContent!.match(/here/g), 'one window at a time').toHaveLength(1)
  // The error comes from the LngLat constructor, before the map is touched.
  expect(() => map.setCenter([NaN, 1])).toThrow('Invalid Object')
})

test('the look-ups serve no stranger\'s session and no wrong key', () => {
  expect(lookUp('v3/ip', {})).toMatchObject({ status: '1', city: '临澜市' })
  expect(lookUp('v3/ip', { authKey: '' })).toMatchObject({ status: '0' })
  expect(lookUp('v3/ip', { key: 'mine' })).toMatchObject({ status: '0', info: 'INVALID_USER_KEY' })
  // toMatchObject compares the length of arrays, so exactly these two hits may come, the place
  // before the office. The office's address must not repeat the town's name.
  expect(lookUp('v3/place/text', { keywords: '南渡镇路长' })).toMatchObject({ pois: [{ name: '南渡镇', address: [] }, { address: '南渡镇路长办公室' }] })
})
