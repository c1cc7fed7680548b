/*
 * Tests the pages on which a user picks a place, opened on top of a form as in the client. The
 * device's positions and the look-ups of addresses are held back in `locate` and `asked` until a
 * test answers them, so it decides which comes first, late or not at all. Place searches go
 * through to the sandbox and are only written down. The tests drag the map or send events over the
 * channel, then check what `mapLocation` hears.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { clickPointToLngLat } from '@/core/map/MapUtils'
import { liveMaps } from '@/platform/map'
import { goBack, openPage, openPages } from '@/platform/pages'
import { settings } from '@/settings'
import { openClient } from '@/testing/client'
import { waits } from './usePin'

const picker = '/packages/events/eventAdd/currentLocation/currentLocation'
/** WGS-84, as devices tell it, and as maps have it. */
const fix = { longitude: 118.571, latitude: 24.821, accuracy: 5 }
/**
 * The picker answers in the map's coordinates, so the device's fix has to be converted before the
 * two can be compared.
 */
const device = clickPointToLngLat(fix.longitude, fix.latitude)
const bridge = { longitude: 118.6, latitude: 24.85 }
/**
 * The opener's listener, handed over with `openPage`; what it is called with is the result of the
 * picker.
 */
const mapLocation = vi.fn()

/** Look-ups of the map service, answered by the test in the order that it likes; places are found by the sandbox. */
let asked: { place: string; answer: (address: string | null) => void; fail: () => void }[] = []
let searches: URL[] = []
/**
 * Null stands for a refusal, which the service tells by status '0' in a normal response. Otherwise
 * the city is made from the address: '临澜' gives '临澜市', which the search is later expected to use.
 */
const answered = (address: string | null) => new Response(JSON.stringify(address === null
  ? { status: '0', info: 'INVALID_USER_KEY' }
  : { status: '1', regeocode: { formatted_address: address, addressComponent: { city: `${address}市` } } }))

/** Each lets a waiting request for the device's position succeed. */
let locate: (() => void)[] = []

beforeEach(async () => {
  vi.restoreAllMocks()
  // The tests change these waits, so they are set again before each one.
  Object.assign(waits, { rest: 300, address: 600 })
  const real = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    const url = new URL(String(input), location.href)
    if (url.pathname.endsWith('place/text')) searches.push(url)
    if (!url.pathname.endsWith('geocode/regeo')) return real(input, init)
    // The request stays open until the test calls `answer` or `fail`; one that does neither plays
    // a service that keeps silent.
    return new Promise((done, fail) => asked.push({ place: url.searchParams.get('location')!, answer: address => done(answered(address)), fail: () => fail(new TypeError('offline')) }))
  })
  // Just the callback for success is kept. A request that the test doesn't let through stays
  // unanswered.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found) => {
    locate.push(() => found({ coords: fix } as GeolocationPosition))
  })
  await openClient('county-3', '/t/Form', [{ path: '/t/Form', title: '上报', load: async () => ({ default: { render: () => '上报' } }) }])
  // The page of the test before has gone only now.
  mapLocation.mockClear()
  asked = []
  searches = []
  locate = []
})

const sleep = (ms: number) => new Promise(done => setTimeout(done, ms))
/**
 * The newest map counts, as one of an earlier page may still be there. It is handed out when it
 * has finished loading.
 */
const map = async () => {
  await vi.waitFor(() => expect(liveMaps().at(-1)?.complete).toBe(true))
  return liveMaps().at(-1)!
}
const open = (url = picker) => openPage(url, { mapLocation })
const confirm = () => screen.getByRole('button', { name: '确定' })
const shows = (text: string) => expect.element(screen.getByText(text, { exact: true })).toBeVisible()
/** To a few metres: what the script draws is rounded to a pixel. */
async function looksAt([longitude, latitude]: number[]) {
  const { lng, lat } = (await map()).map.getCenter()
  expect(Math.hypot(lng - longitude, lat - latitude)).toBeLessThan(1e-4)
}

/** The user's hand on the map; one that was flicked glides on for a while. */
async function drag(to: { longitude: number; latitude: number }, glide = 0) {
  const live = await map()
  const area = [...document.querySelectorAll('[role=region]')].at(-1)!
  // The pointer events frame the move, which is what makes it the user's own. Without them it
  // would look like a move by the page.
  area.dispatchEvent(new PointerEvent('pointerdown', { buttons: 1, bubbles: true }))
  // Without a glide the map jumps at once. With one, such as 3000, the pointer is lifted while the
  // map is still on its way.
  live.map.setCenter([to.longitude, to.latitude], !glide, glide)
  area.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }))
}

test('starts where the device is, and answers with its place and address once the page has gone', async () => {
  await open()
  await map()
  // As long as the device hasn't answered, no address is looked up for the place where the map
  // happens to begin.
  expect(asked).toHaveLength(0)
  locate.forEach(found => found())
  await shows('加载中...')
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  asked[0].answer('云溪镇')
  await shows('云溪镇')
  await looksAt(device)

  const routes: string[] = []
  mapLocation.mockImplementation(() => routes.push(openPages().at(-1)!.route))
  const button = confirm().element() as HTMLElement
  // Two clicks in a row have to give one answer and one step back. The pause at the end leaves
  // time for a second step to show itself.
  button.click()
  button.click()
  await vi.waitFor(() => expect(mapLocation).toHaveBeenCalledOnce())
  // The route was noted inside the listener, so the picker had already left the stack when the
  // opener heard of the place.
  expect(routes).toEqual(['t/Form'])
  expect(mapLocation).toHaveBeenCalledWith({ address: '云溪镇', longitude: device[0], latitude: device[1] })
  await sleep(100)
  expect(openPages()).toHaveLength(1)
})

test('a marker of the opener wins over the position that comes after it, and only over that one', async () => {
  const channel = await open()
  channel.emit('marker', [{ id: 1, ...bridge, iconPath: '/static/icons/map/dituxianshi.png', width: 30, height: 30, title: '石塘一号桥' }])
  await map()
  locate.forEach(found => found())
  // The device has answered too, yet the one look-up is for the bridge: its position didn't
  // replace the marker.
  await vi.waitFor(() => expect(asked.map(({ place }) => place)).toEqual(['118.6,24.85']))
  asked[0].answer('石塘镇')
  await shows('石塘镇')
  await expect.element(screen.getByRole('img', { name: '石塘一号桥' })).toBeInTheDocument()
  // An empty list of other markers must not move the map away from the bridge.
  channel.emit('otherMarker', [])
  await looksAt([bridge.longitude, bridge.latitude])

  // Asking by the button is a new request and the user's own wish, so this position does replace
  // the marker.
  await screen.getByRole('button', { name: '定位' }).click()
  locate.at(-1)!()
  await vi.waitFor(() => looksAt(device))
})

test('a place that is known stays as it was sent, and nobody is located', async () => {
  const channel = await open(`${picker}?location=true`)
  const place = { ...bridge, address: '石塘镇K3处' }
  // The coordinates are sent as texts, but the answer below is expected to have them as numbers.
  channel.emit('location', { ...place, longitude: String(place.longitude), latitude: String(place.latitude) })
  await shows('石塘镇K3处')
  await map()
  // Longer than the rest, so a look-up that was merely put off would have been seen.
  await sleep(waits.rest + 100)
  expect(asked).toHaveLength(0)
  await confirm().click()
  await vi.waitFor(() => expect(mapLocation).toHaveBeenCalledExactlyOnceWith(place))

})

test.each([picker, '/packages/bridgeDailyXC/pages/currentLocation/currentLocation'])('the place where the map begins is nobody\'s choice: %s', async (url) => {
  const channel = await open(url)
  channel.emit('otherMarker', [{ id: 1, ...bridge }])
  await map()
  // Nothing was chosen and the device hasn't answered, so the page asks for a choice and the
  // button stays usable.
  await confirm().click()
  await shows('请选择位置')
  await expect.element(confirm()).toBeEnabled()

  // A move by hand is a choice, also without an address.
  await drag({ longitude: 118.62, latitude: 24.87 })
  await confirm().click()
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  // The service refuses, yet the place counts: it is sent with an empty address.
  asked[0].answer(null)
  await vi.waitFor(() => expect(mapLocation).toHaveBeenCalledExactlyOnceWith({ address: '', longitude: 118.62, latitude: 24.87 }))
})

test('the pin\'s own address is sent, however fast the user is', async () => {
  // The long rest makes sure that the confirmation falls into it, before a look-up would have
  // started by itself.
  Object.assign(waits, { rest: 2000, address: 5000 })
  const channel = await open(`${picker}?location=true`)
  channel.emit('location', { ...bridge, address: '旧地址' })
  await drag({ longitude: 118.61, latitude: 24.86 })
  await drag({ longitude: 118.62, latitude: 24.87 })
  await shows('加载中...')
  await confirm().click()
  // `waitFor` gives up after a second by default, so the confirmation has to start the look-up
  // without sitting out the rest of 2000. It is for the second move alone.
  await vi.waitFor(() => expect(asked.map(({ place }) => place)).toEqual(['118.62,24.87']))
  await expect.element(confirm()).toBeDisabled()
  // Past the end of the rest: the timer that the moves had started must not ask a second time.
  await sleep(waits.rest + 100)
  expect(asked, 'one request for both moves').toHaveLength(1)
  expect(mapLocation).not.toHaveBeenCalled()
  asked[0].answer('新地址')
  await vi.waitFor(() => expect(mapLocation).toHaveBeenCalledExactlyOnceWith({ address: '新地址', longitude: 118.62, latitude: 24.87 }))
})

test('a map that still glides is taken where it is, and no late position stops it', async () => {
  await open()
  await drag({ longitude: 116.4, latitude: 39.91 }, 3000)
  const live = await map()
  // The pointer is up already, but a gliding map still counts as being in the user's hand.
  await vi.waitFor(() => expect(live.inHand).toBe(true))
  locate.forEach(found => found())
  await sleep(100)
  // The device's position has come and was ignored. Had it been taken, the glide would have ended
  // and a look-up followed.
  expect(asked).toHaveLength(0)
  const { lng } = live.map.getCenter()
  await confirm().click()
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  asked[0].answer('途中')
  await vi.waitFor(() => expect(mapLocation).toHaveBeenCalledOnce())
  const [{ address, longitude, latitude }] = mapLocation.mock.calls[0]
  // The coordinates sent are those the address was asked for, although the map was moving. They
  // lie between where it was just before the press and the end of the glide.
  expect([address, `${longitude},${latitude}`]).toEqual(['途中', asked[0].place])
  expect(longitude).toBeGreaterThanOrEqual(lng)
  expect(longitude).toBeLessThanOrEqual(116.4)
})

test('a place without an address is not given that of another', async () => {
  // Three ways to get no address: the network fails, the service refuses, or nothing comes back.
  // In each the old address must not go along with the new place.
  for (const answer of ['fail', 'refuse', 'silence']) {
    asked = []
    mapLocation.mockClear()
    const channel = await open(`${picker}?location=true`)
    channel.emit('location', { ...bridge, address: '旧地址' })
    await drag({ longitude: 118.62, latitude: 24.87 })
    await vi.waitFor(() => expect(asked).toHaveLength(1))
    if (answer === 'fail') asked[0].fail()
    if (answer === 'refuse') {
      asked[0].answer(null)
      await shows('授权有点问题')
    }
    // In the silent round the page is still waiting, so there the loading text may stay.
    if (answer !== 'silence') await expect.element(screen.getByText('加载中...')).not.toBeInTheDocument()
    expect(screen.getByText('旧地址').elements()).toHaveLength(0)
    await confirm().click()
    // What has failed is tried once more.
    if (answer === 'fail') {
      await vi.waitFor(() => expect(asked).toHaveLength(2))
      asked[1].fail()
    }
    // In the silent round no answer ever comes, and the opener still hears of the place within the
    // second that `waitFor` allows.
    await vi.waitFor(() => expect(mapLocation, answer).toHaveBeenCalledExactlyOnceWith({ address: '', longitude: 118.62, latitude: 24.87 }))
  }
})

test('late answers change nothing: an older address, a position after a move, an address after going back', async () => {
  await open()
  await drag(bridge)
  // This position comes after the user's move, so the look-up is for the dragged place and not for
  // the device's.
  locate.forEach(found => found())
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  expect(asked[0].place).toBe('118.6,24.85')
  await drag({ longitude: 118.62, latitude: 24.87 })
  // The answer belongs to the place before the second move. The page goes on loading and asks
  // again.
  asked[0].answer('旧地址')
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  await shows('加载中...')
  asked[1].answer('新地址')
  await shows('新地址')

  await drag(bridge)
  await confirm().click()
  await vi.waitFor(() => expect(asked).toHaveLength(3))
  // The user leaves between confirming and the address. The answer that follows must neither reach
  // the opener nor close the form as well.
  await goBack()
  asked[2].answer('石塘镇')
  await sleep(200)
  expect(mapLocation).not.toHaveBeenCalled()
  expect(openPages()).toHaveLength(1)
})

test('finds a place by its name near the last address; leaving the search changes nothing', async () => {
  await open()
  await map()
  locate.forEach(found => found())
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  asked[0].answer('临澜')
  await shows('临澜')

  await screen.getByRole('button', { name: '输入搜索内容' }).click()
  const box = screen.getByPlaceholder('输入搜索内容')
  await expect.element(box).toHaveFocus()
  // The first step back closes just the search; the picker is still there with its address.
  await goBack()
  await shows('临澜')

  await screen.getByRole('button', { name: '输入搜索内容' }).click()
  await box.fill('石塘一号桥')
  await screen.getByText('石塘镇石塘一号桥').click()
  // The city comes from the last address that was answered, not from the settings. The parameters
  // without a value are sent all the same.
  expect(searches.map(({ search }) => search)).toEqual([`?keywords=${encodeURIComponent('石塘一号桥')}&key=&types=&city=${encodeURIComponent('临澜市')}&children=&offset=&page=&extensions=all`])
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  // The place that was looked up has to be the one the map now shows, to within the tolerance of
  // `looksAt`.
  await looksAt(asked[1].place.split(',').map(Number))
  asked[1].answer('石塘镇')
  await shows('石塘镇')
})

test('an emptied search box empties the list; the common search keeps it and knows a city', async () => {
  settings.map.city = '澜江'
  const places = () => document.querySelectorAll('.page:not(.covered) .van-cell--clickable').length
  // The same steps on two pages: the first searches without a city and drops its list with the
  // text, the second takes the city of the settings and keeps what it found.
  for (const [url, city, kept] of [['/packages/publickReport/pages/currentLocation/searchLocation', '', false], ['/packages/common/page/searchLocation', '澜江', true]] as const) {
    await openPage(url)
    const box = screen.getByPlaceholder('输入搜索内容')
    await box.fill('石塘')
    await vi.waitFor(() => expect(places()).toBeGreaterThan(1))
    expect(searches.at(-1)!.searchParams.get('city')).toBe(city)
    const found = places()
    // Should the emptied box send a request, it gets a refusal. So a list that is still there is
    // the old one, not the result of a new search.
    vi.mocked(fetch).mockResolvedValueOnce(new Response('{"status":"0"}'))
    await box.fill('')
    await sleep(100)
    expect(places()).toBe(kept ? found : 0)
    await goBack()
  }
})

test('the picker of the submersible points asks at once and says nothing', async () => {
  // With a rest of 5000 the look-up can't come from the timer within the second that `waitFor`
  // allows, so it must have been asked at once.
  waits.rest = 5000
  const channel = await open('/packages/bridgeDailyXC/pages/currentLocation/currentLocation?location=true')
  channel.emit('location', { ...bridge, address: '石塘镇' })
  await map()
  locate.forEach(found => found())
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  asked[0].answer(null)
  await shows('(长按地图想选择的位置切换事件位置)')
  await sleep(100)
  // Neither the refusal nor the loading is told here, and the address that was sent along isn't
  // shown either.
  for (const text of ['授权有点问题', '加载中...', '石塘镇']) expect(screen.getByText(text).elements()).toHaveLength(0)
})
