/*
 * Checks with a faked device position how a form's map gets its first place, and that a chosen
 * place outranks it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, expect, test, vi } from 'vitest'
import { placeOnMap, startAtDevice } from './placeOnMap'
import type { AddModel } from './types'

afterEach(() => vi.restoreAllMocks())

test('the map starts at the device, unless a place was chosen before the position came', async () => {
  setActivePinia(createPinia())
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found) => {
    found({ coords: { longitude: 118.571, latitude: 24.821 } } as GeolocationPosition)
  })
  const empty: AddModel = { adds: [] }
  await startAtDevice(empty)
  expect(empty.location?.longitude).toBeCloseTo(118.575, 2)
  expect(empty.markers).toBeUndefined()

  const chosen: AddModel = { adds: [] }
  // Not awaited yet: the position is handled in a promise callback, so `placeOnMap` sets its
  // marker first, and that marker keeps `startAtDevice` from overwriting the location.
  const started = startAtDevice(chosen)
  placeOnMap(chosen, '118.7,24.9')
  await started
  expect(chosen.location).toEqual({ longitude: 118.7, latitude: 24.9 })
})
