/*
 * Checks the map helpers in two halves. The table and plain tests call pure functions for texts,
 * boxes, distances, markers and the shift between coordinate systems. After `beforeEach` come the
 * look-ups, which go through the app's own request layer and `fetch`. These end at
 * `getLocationInfo`, whose position has to survive an address that is refused, unreachable or too
 * slow.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, test, vi } from 'vitest'
import { registerInterceptor } from '@/core/request'
import { useApplication, useToken } from '@/core/session'
import { settings } from '@/settings'
import { getLocationInfo } from './getLocationInfo'
import {
  buildMarker, buildPolyline, clickPointToLngLat, formatLngLatWithUnits, getDistanceKm, getLngLatBounds, getLocationAddress, getPaddedBounds,
  lngLatToDrawPosition, parseLngLat, parseLngLatList, searchPlaceText,
} from './MapUtils'

// The third case rests on `Number('')` being 0: a comma with nothing behind it gives latitude 0,
// while a text with no comma has no second part and is refused. Parts after the second are
// ignored.
test.each([
  ['120.5,30.2', { longitude: 120.5, latitude: 30.2 }],
  [' 120.5 , 30.2,7', { longitude: 120.5, latitude: 30.2 }],
  ['120.5,', { longitude: 120.5, latitude: 0 }],
  ['120.5', null],
  ['abc,30', null],
  ['', null],
  [undefined, null],
])('a point text %s', (text, point) => {
  expect(parseLngLat(text)).toEqual(point)
})

test('a line leaves out what is no point', () => {
  expect(parseLngLatList('120,30;bad;121,31')).toEqual([{ longitude: 120, latitude: 30 }, { longitude: 121, latitude: 31 }])
  expect(parseLngLatList('')).toEqual([])
})

// Rounding would show in the third case: -73.9857 to two places would become -73.99, but the cut
// gives -73.98. In the first, 26.5 has fewer than eight decimals and gets no dots.
test.each([
  [['119.123456789,26.5'], '119.12345678...°E，26.5°N'],
  [['-73.9857,40.7484', 2], '-73.98...°W，40.74...°N'],
  [['-73.9857,40.7484', 2, false], '-73.98°W，40.74°N'],
  [['120,30'], '120°E，30°N'],
  [['abc'], ''],
] as const)('coordinates are cut and not rounded: %s', (given, text) => {
  expect(formatLngLatWithUnits(...given as [string])).toBe(text)
})

test('boxes', () => {
  const place = { longitude: 120, latitude: 30 }
  expect(getLngLatBounds([[120, 31], [119, 30], [121, 30.5]])).toEqual({ lb: [119, 30], rt: [121, 31] })
  expect(getPaddedBounds([place])).toBeNull()
  const [southWest, northEast] = getPaddedBounds([place, place])!
  expect(northEast.longitude - southWest.longitude).toBeCloseTo(0.02)
  expect(northEast.latitude - southWest.latitude).toBeCloseTo(0.02)
  // The point with NaN is left out, or it would spoil every minimum and maximum. The others span
  // 120 to 121 and 29 to 30; margins of 1 and 2 make that 119 to 122 and 27 to 32.
  expect(getPaddedBounds([place, { longitude: NaN, latitude: 3 }, { longitude: 121, latitude: 29 }], 1, 2)).toEqual([{ longitude: 119, latitude: 27 }, { longitude: 122, latitude: 32 }])
})

test('distances', () => {
  expect(getDistanceKm(30, 120, 30, 120)).toBe(0)
  expect(getDistanceKm(30, 120, 31, 120)).toBeCloseTo(111.19, 1)
  // One degree of longitude shrinks with the cosine of the latitude, which is 0.5 at 60 degrees,
  // so about half of the 111.19 km above remains.
  expect(getDistanceKm(60, 120, 60, 121)).toBeCloseTo(55.6, 1)
})

test('markers and lines', () => {
  expect(buildMarker('120,30', 5)).toEqual({ id: 5, longitude: 120, latitude: 30, iconPath: '/static/icons/map/dituxianshi.png', width: 30, height: 30 })
  expect(buildMarker('nowhere')).toBeNull()
  expect(buildPolyline('')).toBeNull()
  expect(buildPolyline('120,30;121,31')).toMatchObject({ points: [{ longitude: 120, latitude: 30 }, { longitude: 121, latitude: 31 }], color: '#E54857', width: 6 })
})

test('the tile map lies some hundred metres beside ours, there and back again', () => {
  const [longitude, latitude] = lngLatToDrawPosition(118.577, 24.827)
  // The drawing functions take and return longitude first, `getDistanceKm` wants latitude first;
  // hence the swapped arguments.
  expect(getDistanceKm(latitude, longitude, 24.827, 118.577)).toBeGreaterThan(0.2)
  const back = clickPointToLngLat(longitude, latitude)
  expect(getDistanceKm(back[1], back[0], 24.827, 118.577)).toBeLessThan(0.005)
})

// The store must be active before `useToken` and `useApplication` are called. Restoring the mocks
// gives each test the real `fetch` back, but does not undo changes to `settings`.
beforeEach(() => {
  setActivePinia(createPinia())
  registerInterceptor()
  useToken().flushToken('key', 'id')
  useApplication().mode = 'manual'
  vi.restoreAllMocks()
})

it('asks for an address without our session, and turns missing texts into empty ones', async () => {
  const asked = vi.spyOn(globalThis, 'fetch')
  const here = await getLocationAddress(24.83, 118.577)
  expect(here.regeocode).toMatchObject({ formatted_address: '澜江省临澜市云溪县云溪镇', addressComponent: { city: '临澜市', township: '云溪镇' } })
  // The pattern pins down the order of the parameters, the longitude in front, and the comma that
  // stays unencoded.
  expect(String(asked.mock.calls[0][0])).toMatch(/v3\/geocode\/regeo\?output=json&key=&location=118\.577,24\.83&radius=1000&extensions=all$/)
  const sea = await getLocationAddress(24.83, 122)
  expect(sea.regeocode).toMatchObject({ formatted_address: '', addressComponent: { city: '', township: '' } })
})

it('finds places by name', async () => {
  const { pois } = await searchPlaceText('北桥', '临澜市')
  expect(pois!.map(place => [place.name, place.address])).toContainEqual(['北桥村', ''])
})

it.each([
  ['answers', () => {}, '澜江省临澜市云溪县'],
  ['refuses', () => { settings.map.restKey = 'wrong' }, '118.5'],
  ['has no network', () => { settings.map.rest = 'http://localhost:1/' }, '118.5'],
])('keeps the position when the look-up %s', async (_, arrange, address) => {
  // The cases change `settings.map` itself, which all tests share. The copy is put back in
  // `finally`, so a look-up that rejects cannot leave its settings to the next case.
  const before = { ...settings.map }
  arrange()
  const info = await getLocationInfo().finally(() => Object.assign(settings.map, before))
  expect(info.location.longitude).toBeCloseTo(118.575, 2)
  expect(info.address.regeocode.formatted_address).toContain(address)
})

it('waits a few seconds for the name of a place, and no longer', async () => {
  // Kept before the spy takes its place, since calling `fetch` inside the replacement would lead
  // back into it. Only the address look-up hangs for ever; other requests go through.
  const real = globalThis.fetch
  vi.spyOn(globalThis, 'fetch').mockImplementation((url, init) => String(url).includes('regeo') ? new Promise(() => {}) : real(url, init))
  const started = performance.now()
  const { address, location } = await getLocationInfo()
  expect(address.regeocode.formatted_address).toBe(`${location.longitude},${location.latitude}`)
  // The wait is cut off after 5000 ms, which leaves two seconds for finding the position and for a
  // slow machine.
  expect(performance.now() - started).toBeLessThan(7000)
})
