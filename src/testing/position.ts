import { onTestFinished, vi } from 'vitest'

/** The device's position, which a test moves; without a longitude there is no fix. */
export function playPosition() {
  const place: { longitude?: number; latitude: number } = { longitude: 118.571, latitude: 24.821 }
  const spy = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found, failed) => {
    if (place.longitude) found({ coords: { ...place } } as GeolocationPosition)
    else failed?.({ code: 1 } as GeolocationPositionError)
  })
  onTestFinished(() => spy.mockRestore())
  return place
}
