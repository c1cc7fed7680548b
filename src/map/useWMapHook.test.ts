/*
 * Exercises the map helpers of a record's page in a real browser: the size of the map, the user's
 * own marker, the tool buttons and the choice of backend address. Each test starts with a new
 * Pinia, since the mode, the session and its base address live in stores and one test changes
 * them. The position comes from a stubbed geolocation, so the markers can be checked against known
 * coordinates.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { useApplication, useToken } from '@/core/session'
import { settings } from '@/settings'
import { mountOnPage } from '@/testing/mountOnPage'
import { MapApi } from './MapApi'
import MapToolView from './MapToolView.vue'
import { useWMapHook } from './useWMapHook'

beforeEach(() => setActivePinia(createPinia()))
afterEach(() => { vi.restoreAllMocks() })

it('switches between small and full screen', () => {
  const { getMapStyle, changeMapStyle } = useWMapHook()
  expect(getMapStyle()).toMatchObject({ width: '100%', height: '250px' })
  // Outside the plv mode 44 - 22 = 22 pixels go off the window's height; a notch at the top would
  // take 46 more.
  expect(changeMapStyle()).toMatchObject({ height: `${innerHeight - 22}px`, zIndex: 300 })
  expect(changeMapStyle()).toMatchObject({ height: '250px' })
  // The free height is worked out when the hook is called, so a change of mode shows only in a new
  // hook.
  useApplication().mode = 'plv'
  expect(useWMapHook().changeMapStyle()).toMatchObject({ height: `${innerHeight}px` })
})

it('puts the user among the markers once, before the record\'s own', async () => {
  const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(found => found({ coords: { longitude: 118.571, latitude: 24.821, accuracy: 5 } } as any))
  const { toGetLocation } = useWMapHook()
  const moveToLocation = vi.fn()
  const record = { id: 3, longitude: 118, latitude: 24, iconPath: '', width: 1, height: 1 }
  const holder: { covers?: any[] } = { covers: [record] }
  await toGetLocation({ moveToLocation }, holder)
  // The second call finds the marker by its id and replaces it, so the list stays at two.
  await toGetLocation({ moveToLocation }, holder)
  expect(holder.covers).toMatchObject([{ id: 112233, iconPath: '/static/images/map_icon_location.png', width: 40 }, record])
  // The map gets the place as `locate` gives it, not the device's raw fix: 118.571 comes out near
  // 118.576.
  expect(moveToLocation.mock.calls[1][0].longitude).toBeCloseTo(118.576, 2)

  const empty: typeof holder = {}
  await toGetLocation({ moveToLocation }, empty)
  expect(empty.covers).toHaveLength(1)

  position.mockImplementation((_found, failed) => failed!({ code: 1 } as any))
  // A failed fix ends in the catch: the three moves from before stay three, and the marker already
  // there is kept.
  await toGetLocation({ moveToLocation }, empty)
  expect([moveToLocation.mock.calls.length, empty.covers!.length]).toEqual([3, 1])
})

it('asks the page for what its buttons say', async () => {
  const full = vi.fn(), locate = vi.fn(), satellite = vi.fn()
  const { unmount } = mountOnPage(MapToolView, { onToFullscreen: full, onToLocation: locate, onToSatellite: satellite })
  for (const name of ['标准', '卫星', '定位', '放大']) await screen.getByRole('button', { name }).click()
  expect(satellite.mock.calls).toEqual([[true], [false]])
  expect([full.mock.calls.length, locate.mock.calls.length]).toEqual([1, 1])
  unmount()
})

it('knows the backend of the situation maps without a session too', () => {
  expect(MapApi.getMapBaseURL()).toBe(settings.backend)
  // An empty base address stands for a missing session and makes the address fall back to the
  // map's own setting.
  useToken().baseURL = ''
  expect(MapApi.getMapBaseURL()).toBe(settings.map.backend)
})
