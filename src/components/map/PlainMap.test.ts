/*
 * Drives the map component through its props, its methods and pointer events, and compares the
 * outcome with the live map and the DOM. `open` mounts one map, keeps it in `mounted` and returns
 * once the instance has its `live` map. The hook unmounts just that one, so a test should open no
 * second. The last tests check the helpers for colours and lines without a map.
 */
import { afterEach, expect, it, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { liveMaps, type LiveMap } from '@/platform/map'
import { mountOnPage } from '@/testing/mountOnPage'
import { scriptLines, splitColour } from './lines'
import PlainMap from './PlainMap.vue'

const here = { longitude: 118.577, latitude: 24.827 }
const pin = { id: 1, ...here, iconPath: '/static/icons/map/dituxianshi.png', width: 30, height: 30 }
let mounted: ReturnType<typeof mountOnPage> | undefined
afterEach(() => {
  mounted?.unmount()
  expect(liveMaps()).toHaveLength(0)
})

async function open(props: object) {
  let view: any
  // `??=` keeps the first instance when Vue calls the ref with null on unmounting. The height
  // gives the map an area to draw in, and `drag` starts halfway down it.
  mounted = mountOnPage(PlainMap, { ref: (found: any) => { view ??= found }, style: 'height: 500px', ...props })
  await vi.waitFor(() => expect(view?.live).toBeTruthy())
  return { ...mounted, view, live: view.live as LiveMap }
}
/**
 * Rounded to three decimals, so that a centre moved to a whole pixel still compares as equal.
 */
const centre = (live: LiveMap) => [live.map.getCenter().lng, live.map.getCenter().lat].map(n => Number(n.toFixed(3)))
const pictures = (root: Element) => [...root.querySelectorAll<HTMLImageElement>('.map-picture')]

/** One finger (here the mouse) across the map. */
async function drag(root: Element, x: number, y: number) {
  const element = root.querySelector('[role=region]')!
  const at = (dx: number, dy: number, buttons = 1) => ({ clientX: 150 + dx, clientY: 250 + dy, button: 0, buttons, bubbles: true, pointerId: 1 })
  const send = (type: string, dx: number, dy: number, buttons = 1) => {
    // Both kinds of event are sent, so the drag works whichever of them the map listens to.
    element.dispatchEvent(new PointerEvent(`pointer${type}`, at(dx, dy, buttons)))
    element.dispatchEvent(new MouseEvent(`mouse${type}`, at(dx, dy, buttons)))
  }
  send('down', 0, 0)
  for (let step = 1; step <= 4; step++) {
    send('move', x * step / 4, y * step / 4)
    await new Promise(requestAnimationFrame)
  }
  // The finger rests before it lifts, so that the drag doesn't end as a flick.
  await new Promise(done => setTimeout(done, 120))
  send('up', x, y, 0)
  await new Promise(done => setTimeout(done, 100))
}

it('draws what it was given before it was there, and follows its lists', async () => {
  const markerTap = vi.fn(), tap = vi.fn()
  const { root, props, live } = await open({ ...here, markers: [pin, { ...pin, id: 2, latitude: 24.83 }], onMarkerTap: markerTap, onTap: tap })
  await vi.waitFor(() => expect(pictures(root)).toHaveLength(2))
  expect(centre(live)).toEqual([118.577, 24.827])

  const [first] = pictures(root)
  ;(props as any).markers = [{ ...pin, longitude: 118.579, rotate: 90 }]
  await vi.waitFor(() => expect(pictures(root)).toHaveLength(1))
  // Compares the element itself: the marker with id 1 stays in the list and has to keep its
  // picture.
  expect(pictures(root)[0], 'a marker that stays is moved, not made anew').toBe(first)
  expect(first.parentElement!.style.transform).toContain('rotate(90deg)')

  await userEvent.click(first)
  expect(markerTap).toHaveBeenCalledExactlyOnceWith({ markerId: 1 })
  // A tap on a marker must not count as a tap on the map too.
  expect(tap).not.toHaveBeenCalled()
  await userEvent.click(root.querySelector('[role=region]')!, { position: { x: 40, y: 40 } })
  expect(tap).toHaveBeenCalledOnce()
})

it('tells moves by hand only, and is moved back to a centre that it already has', async () => {
  const moved = vi.fn()
  const { root, props, live, view } = await open({ ...here, zoom: 16.5, onMoved: moved })
  expect(live.map.getZoom()).toBe(16.5)
  ;(props as any).longitude = 118.6
  await vi.waitFor(() => expect(centre(live)).toEqual([118.6, 24.827]))
  // Time for a late event, which would show that a move by the page was told as one by hand.
  await new Promise(done => setTimeout(done, 100))
  expect(moved).not.toHaveBeenCalled()

  await drag(root, 90, 0)
  await vi.waitFor(() => expect(moved).toHaveBeenCalledOnce())
  const [[place, zoom]] = moved.mock.calls
  // Dragging to the right brings the west into view, so the longitude of the centre falls.
  expect(place.longitude).toBeLessThan(118.6)
  expect(zoom).toBe(16.5)

  // The page answers by setting the very place that it was told.
  Object.assign(props, place)
  await new Promise(done => setTimeout(done, 400))
  expect(moved).toHaveBeenCalledOnce()

  // Takes the map away from `place` while the props still hold it. Setting them again would change
  // nothing, so `moveToLocation` has to do the move itself.
  await drag(root, 90, 0)
  await vi.waitFor(() => expect(moved).toHaveBeenCalledTimes(2))
  view.moveToLocation(place)
  await vi.waitFor(() => expect(live.map.getCenter().lng).toBeCloseTo(place.longitude, 5))
  expect(moved).toHaveBeenCalledTimes(2)
})

it('shows all points that must be in view', async () => {
  const { live } = await open({ ...here, includePoints: [{ longitude: 118.3, latitude: 24.7 }, { longitude: 118.8, latitude: 24.9 }] })
  const corners = live.map.getBounds()
  expect(corners.getSouthWest().lng).toBeLessThanOrEqual(118.3)
  expect(corners.getNorthEast().lat).toBeGreaterThan(24.9)
})

it('leaves room for a pin on the outermost point, whatever the length of the track', async () => {
  const { live, props } = await open({ ...here, includePoints: [] })
  for (const span of [0.1, 0.12, 0.14, 0.16, 0.18]) {
    // A level more halves the width shown, so the room left over depends on how closely a span
    // fits its level. Five spans within a factor of two try different fits.
    props.includePoints = [{ longitude: 118.3, latitude: 24.7 }, { longitude: 118.3 + span, latitude: 24.7 }]
    // Accepts a difference below 0.005, while each new span shifts the middle by 0.01, so the view
    // of the previous span can't pass.
    await vi.waitFor(() => expect(live.map.getCenter().lng).toBeCloseTo(118.3 + span / 2, 2))
    const corners = live.map.getBounds()
    // For a span of 0.1 the map has to show more than 0.115 degrees.
    expect(corners.getNorthEast().lng - corners.getSouthWest().lng).toBeGreaterThan(span * 1.15)
  }
})

it('joins close markers, and parts them with a tap', async () => {
  // At level 12 a step of 0.0004 degrees is about one pixel, far less than the 30 of a picture, so
  // the three join.
  const markers = [0, 1, 2].map(i => ({ ...pin, id: i, longitude: 118.577 + i * 0.0004 }))
  const { root, live } = await open({ ...here, zoom: 12, cluster: true, markers })
  await vi.waitFor(() => expect(root.querySelector('.map-bubble')?.textContent).toBe('3'))
  await userEvent.click(root.querySelector('.map-bubble')!)
  await vi.waitFor(() => expect(pictures(root)).toHaveLength(3))
  expect(live.map.getZoom()).toBeGreaterThan(16)
})

// The last two digits become the opacity: BB is 187 of 255. In the short form each digit is
// doubled first, so 8 becomes 88, which is 136. A colour without them passes unchanged with 1.
test.each([
  ['#E54857BB', ['#E54857', 187 / 255]],
  ['#E548', ['#EE5544', 136 / 255]],
  ['#E54857', ['#E54857', 1]],
  ['red', ['red', 1]],
])('the colour %s', (colour, parts) => {
  expect(splitColour(colour)).toEqual(parts)
})

test('lines lie by level, then by their own order, then as given', () => {
  const points = [here, pin]
  const lines = scriptLines([
    { points, color: '#000001', level: 'abovelabels' }, { points, color: '#000002', zIndex: 2 }, { points, color: '#000003' },
    { points, color: '#000004', level: 'aboveroads', zIndex: 9 }, { points, color: '#000005' }, { points: [here], color: '#000006' },
  ])
  // The last digit names the line, from the lowest up. 4 lies under the rest despite its `zIndex`
  // of 9, because the level counts first. 3 and 5 keep their given order below 2, and 1 is on top
  // by its level. 6 is dropped, having one point.
  expect(lines.map(line => line.strokeColor!.at(-1)).join('')).toBe('43521')
  expect(lines.every((line, i) => !i || line.zIndex! > lines[i - 1].zIndex!)).toBe(true)
})
