/*
 * Mounts the two map components in a browser page and checks them through the live maps, the DOM
 * and the events they emit. `open` mounts a component and records it in `mounted`. `ready` waits
 * for the newest map and keeps it in `live`, which `looksAt` reads, so they must be called in that
 * order. After each test whatever was opened is unmounted, and no live map may remain. The zoom
 * arithmetic is tested without a map.
 */
import { afterEach, describe, expect, it, onTestFinished, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { page as screen } from 'vitest/browser'
import { liveMaps, type LiveMap } from '@/platform/map'
import { mountOnPage } from '@/testing/mountOnPage'
import KvMap from './KvMap.vue'
import KvMapPull from './KvMapPull.vue'
import { drawnZoom, pinchedZoom } from './zoom'

const here = { longitude: 118.5, latitude: 24.8 }
const pin = { id: 1, ...here, iconPath: '/static/icons/map/dituxianshi.png', width: 30, height: 30 }
const mounted: ReturnType<typeof mountOnPage>[] = []
afterEach(() => {
  // `splice(0)` empties the list while handing it over, so the next test starts with none. A test
  // may have unmounted its component already, so `unmount` has to bear a second call.
  mounted.splice(0).forEach(one => one.unmount())
  expect(liveMaps()).toHaveLength(0)
})

function open(component: object, props: Record<string, unknown>) {
  let view: any
  // The zero pause keeps the tests quick. `props` is spread last, so a test can replace it, even
  // with undefined, which lets the component's own default apply. Vue calls the ref with null on
  // unmounting; the check keeps the last instance.
  const host = mountOnPage(component, { createCooldown: 0, ref: (found: any) => { if (found) view = found }, ...props })
  mounted.push(host)
  // A function, because the id changes with each new map and is undefined while there is none.
  const id = () => host.root.querySelector('[id^=kv-map-]')?.id
  return { ...host, props: host.props as Record<string, any>, id, view: () => view }
}
const wait = (ms: number) => new Promise(done => setTimeout(done, ms))

/** The latest map, once it is there. */
let live: LiveMap
async function ready() {
  // While no map exists, `at(-1)` is undefined and the check fails, so `waitFor` simply tries
  // again.
  await vi.waitFor(() => expect(liveMaps().at(-1)?.complete).toBe(true))
  live = liveMaps().at(-1)!
}
/** To a pixel: what the script draws is rounded to one. */
function looksAt(longitude: number, latitude: number, zoom = live.map.getZoom()) {
  const { lng, lat } = live.map.getCenter()
  expect(Math.hypot(lng - longitude, lat - latitude)).toBeLessThan(500 / 2 ** zoom)
  // This can fail only when the caller names a level, as the default is the map's own.
  expect(live.map.getZoom()).toBe(zoom)
}

describe('the life of a map', () => {
  it('ends and begins with each covering of its page, under a fresh id, and leaves nothing behind', async () => {
    const { page, id, unmount } = open(KvMap, here)
    const ids = new Set<string>()
    for (let time = 0; time < 10; time++) {
      await vi.waitFor(() => expect(liveMaps()).toHaveLength(1))
      ids.add(id()!)
      page.call('hide')
      await vi.waitFor(() => expect(liveMaps()).toHaveLength(0))
      // The element that carries the id has to go together with the map.
      expect(id()).toBeUndefined()
      page.call('show')
    }
    expect(ids.size).toBe(10)
    // Follows the last `show` without a wait, so the component is also removed while its eleventh
    // map may still be on its way.
    unmount()
    expect(liveMaps()).toHaveLength(0)
  })

  it('waits 800 ms after the end of any other map, unless its page asks for another pause, and whatever the clock says', async () => {
    const first = open(KvMap, here)
    await vi.waitFor(() => expect(liveMaps()).toHaveLength(1))
    const start = performance.now()
    first.unmount()
    // Stops `Date.now` at 0: a pause measured with it would not see any time pass.
    // `performance.now` runs on and does the measuring here.
    const clock = vi.spyOn(Date, 'now').mockReturnValue(0)
    onTestFinished(() => { clock.mockRestore() })
    // The first keeps the zero pause of `open`, the second adds its own delay, and the third falls
    // back to the default pause. All are opened right after the other map's end, so their times
    // share one start.
    const views = [{}, { createDelay: 300 }, { createCooldown: undefined }].map(more => open(KvMap, { ...here, ...more }))
    const born = await Promise.all(views.map(async ({ id }) => {
      while (!id()) await wait(5)
      return performance.now() - start
    }))
    const [hasty, late, patient] = born
    expect(hasty).toBeLessThan(late)
    // The bounds lie slightly under 300 and 800 ms, which leaves room for timer rounding.
    expect(late).toBeGreaterThan(290)
    expect(patient).toBeGreaterThan(780)
  })

  it('comes back when it is asked back while the old map is still being removed', async () => {
    const zoom = vi.fn()
    const { props, id, view } = open(KvMap, { ...here, onZoom: zoom })
    await vi.waitFor(() => expect(id()).toBeTruthy())
    await screen.getByRole('button', { name: '放大' }).click()
    const old = id()
    // Both calls come in one go, so the wish to return arrives before the removal has been worked
    // off. It must not get lost, nor leave two maps.
    view().destroyMap()
    view().restoreMap()
    await vi.waitFor(() => expect(id()).toMatch(/^kv-map-\d+-2$/))
    expect(old).toMatch(/^kv-map-\d+-1$/)
    expect(liveMaps()).toHaveLength(1)
    // The map was enlarged when it was destroyed, so its end has to report false as well;
    // otherwise the page would go on believing that it fills the screen.
    expect(zoom.mock.calls).toEqual([[true], [false]])

    props.active = false
    await vi.waitFor(() => expect(liveMaps()).toHaveLength(0))
    // An inactive map may not be brought back by `restoreMap`. The 50 ms give a wrongly started
    // one time to appear before the count.
    view().restoreMap()
    await wait(50)
    expect(liveMaps()).toHaveLength(0)
    props.active = true
    await vi.waitFor(() => expect(liveMaps()).toHaveLength(1))
  })

  it('doesn\'t begin while its page is covered', async () => {
    const { page, props } = open(KvMap, { ...here, active: false })
    // The page is covered first and the map made active afterwards, so `active` alone must not
    // start it; `show` does.
    page.call('hide')
    props.active = true
    await wait(50)
    expect(liveMaps()).toHaveLength(0)
    page.call('show')
    await vi.waitFor(() => expect(liveMaps()).toHaveLength(1))
  })

  it('outlives a short absence when its page allows one, or every absence', async () => {
    const short = open(KvMap, { ...here, hideDestroyDelay: 200 }), stays = open(KvMap, { ...here, destroyOnHide: false })
    await vi.waitFor(() => expect(liveMaps()).toHaveLength(2))
    const ids = [short.id(), stays.id()]
    short.page.call('hide')
    stays.page.call('hide')
    // Lets Vue work off the hiding before the page returns, so that the two don't melt into one
    // update without a change.
    await nextTick()
    short.page.call('show')
    // Longer than the 200 ms allowed: a removal that `show` had failed to cancel would have
    // happened by now.
    await wait(250)
    expect([short.id(), stays.id()]).toEqual(ids)
    short.page.call('hide')
    // The first map loses its id once its delay is over. The other keeps the same one, though its
    // page has stayed hidden since the first `hide`.
    await vi.waitFor(() => expect([short.id(), stays.id()]).toEqual([undefined, ids[1]]))
  })
})

it('finds the user: the first time the points that must be in view stay, the second time it goes there', async () => {
  const includePoints = [{ longitude: 118.3, latitude: 24.7 }, { longitude: 118.4, latitude: 24.75 }]
  const { root, view: owner } = open(KvMap, { includePoints, markers: [{ ...pin, id: 999999 }, pin] })
  await ready()
  // The middle of the two points: 118.3 and 118.4 give 118.35, 24.7 and 24.75 give 24.725.
  looksAt(118.35, 24.725)
  const own = () => root.querySelectorAll('img[alt=我的位置]').length
  expect(own()).toBe(0)
  await owner().locationClick()
  await vi.waitFor(() => expect(own()).toBe(1))
  expect(root.querySelectorAll('.map-picture')).toHaveLength(2)
  looksAt(118.35, 24.725)
  // The first search went through the method and this one goes through the button; both have to
  // count as the same sequence.
  await screen.getByRole('button', { name: '定位' }).click()
  await vi.waitFor(() => looksAt(118.576, 24.818))
})

it('looks at its only marker, at the middle of several, and wherever it is sent', async () => {
  const { props, view: owner } = open(KvMap, { markers: [pin] })
  await ready()
  looksAt(118.5, 24.8, 10)
  owner().calculateMapRange()
  await vi.waitFor(() => looksAt(118.5, 24.8, 16))
  props.markers = [pin, { ...pin, id: 2, longitude: 118.7, latitude: 24.9 }]
  // New markers alone must not move the map, so it gets time to do so wrongly. Only
  // `calculateMapRange` fits it to them.
  await wait(50)
  looksAt(118.5, 24.8, 16)
  owner().calculateMapRange()
  await vi.waitFor(() => looksAt(118.6, 24.85, 8))
  // Takes the latitude first, unlike `looksAt`, which wants the longitude first. The level stays
  // at 8.
  owner().moveToLatlng(24.7, 118.4)
  await vi.waitFor(() => looksAt(118.4, 24.7, 8))
})

it('shows its buttons as asked', async () => {
  const zoom = vi.fn(), navigate = vi.fn()
  const { props, root } = open(KvMap, { ...here, showMapType: true, navigate: true, onZoom: zoom, onNavigateAction: navigate })
  await screen.getByRole('button', { name: '标准' }).click()
  await expect.element(screen.getByRole('button', { name: '卫星' })).toBeVisible()
  await screen.getByRole('button', { name: '导航' }).click()
  await screen.getByRole('button', { name: '放大' }).click()
  expect(root.querySelector('.fullscreen')).toBeTruthy()
  expect([navigate.mock.calls.length, zoom.mock.calls]).toEqual([1, [[true]]])
  // The map is still enlarged here, so the switches have to remove the buttons in that state too.
  Object.assign(props, { showMapType: false, navigate: false, showZoom: false, showLocation: false })
  await vi.waitFor(() => expect(root.querySelectorAll('button')).toHaveLength(0))
})

it('is made small by the back key before that leaves the page, unless it stands in a hidden tab', async () => {
  const zoom = vi.fn()
  const { page, root } = open(KvMap, { ...here, onZoom: zoom })
  const held = () => page.backPressed({ from: 'user' })
  await screen.getByRole('button', { name: '放大' }).click()
  // Stands for a hidden tab: the key is left to the page and the map stays enlarged.
  root.style.visibility = 'hidden'
  expect(held()).toBe(false)
  root.style.visibility = ''
  // The first press is used up by making the map small, the second is free for the page.
  expect([held(), held()]).toEqual([true, false])
  expect(zoom.mock.calls).toEqual([[true], [false]])
})

test('levels beyond the last one enlarge the drawn map, and smaller ones take that back first', () => {
  // 17 is the last drawn level. 19 lies two beyond it, so the picture is enlarged 2² = 4 times.
  let drawn = drawnZoom(19, 1)
  expect(drawn).toEqual({ zoom: 17, scale: 4 })
  // One level under 17 halves the scale from 4 to 2; the next call ends at 1, the least there is.
  expect(drawn = drawnZoom(16, drawn.scale)).toEqual({ zoom: 16, scale: 2 })
  expect(drawnZoom(15, drawn.scale)).toEqual({ zoom: 15, scale: 1 })
  expect(drawnZoom(17, 4)).toEqual({ zoom: 17, scale: 4 })
  // Four levels beyond would make 2⁴ = 16, but the scale stops at 8.
  expect(drawnZoom(21, 4).scale).toBe(8)
  expect(pinchedZoom(18.5, 4)).toEqual({ zoom: 18.5, scale: 4 })
  // Two levels under 17 halve 8 twice, which leaves 2.
  expect(pinchedZoom(15, 8)).toEqual({ zoom: 15, scale: 2 })
})

describe('the map of an archive list', () => {
  // The index replaces the id of `pin`, so the ids are 0 and 1 and the second picture answers with
  // `markerId` 1.
  const corners = [[119, 30], [120, 30.5]].map(([longitude, latitude], id) => ({ ...pin, id, longitude, latitude }))

  it('shows all markers and tells what is tapped', async () => {
    const markerClick = vi.fn(), mapClick = vi.fn()
    const { props, root } = open(KvMapPull, { markers: corners, onMarkerClick: markerClick, onMapClick: mapClick })
    await ready()
    looksAt(119.5, 30.25)
    const pictures = () => [...root.querySelectorAll<HTMLElement>('.map-picture')]
    await vi.waitFor(() => expect(pictures()).toHaveLength(2))
    for (const picture of pictures()) {
      const { left, right } = picture.getBoundingClientRect()
      expect(left > 0 && right < innerWidth).toBe(true)
    }
    pictures()[1].click()
    expect(markerClick).toHaveBeenCalledExactlyOnceWith({ markerId: 1 })
    props.markers = []
    await vi.waitFor(() => expect(pictures()).toHaveLength(0))
    // An emptied list leaves the map where it was.
    looksAt(119.5, 30.25)
  })

  it('steps from where the map is, wherever a tapped bubble or a finger has taken it', async () => {
    open(KvMapPull, { ...here, pNowScale: 10 })
    await ready()
    // Moves the map behind the component's back. A step down from 11 gives 10; one counted from
    // the 10 it was opened with would give 9.
    live.map.setZoom(11, true)
    await screen.getByRole('button', { name: '缩小' }).click()
    await vi.waitFor(() => looksAt(118.5, 24.8, 10))
  })

  it('goes on enlarging beyond the last level, and back to its centre when there is no position', async () => {
    const { root } = open(KvMapPull, { ...here, pNowScale: 17 })
    await ready()
    const larger = screen.getByRole('button', { name: '放大' })
    const scale = () => root.querySelector<HTMLElement>('[style*=scale]')?.style.transform
    await larger.click()
    await vi.waitFor(() => expect(scale()).toBe('scale(2)'))
    // Four clicks in all would double 1 up to 16; the scale ends at 8 while the map itself stays
    // at level 17.
    for (let more = 0; more < 3; more++) await larger.click()
    await vi.waitFor(() => expect(scale()).toBe('scale(8)'))
    expect(live.map.getZoom()).toBe(17)

    // Calls the failure callback at once; code 1 is the standard's refusal of permission. The map
    // is then moved away, so a return to the given centre can be seen.
    vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_found, failed) => failed!({ code: 1 } as any))
    live.map.setCenter([118.9, 24.9], true)
    await screen.getByRole('button', { name: '定位' }).click()
    await vi.waitFor(() => looksAt(118.5, 24.8))
    vi.restoreAllMocks()
  })
})
