/*
 * Finds a place for the user by asking one source after another; the next is asked when the one
 * before has given no usable position. The script's callbacks are turned into promises with a time
 * limit, so an unanswered question counts as a failed one. The zoom follows from the source: 15
 * for the device, 10 for a city or address, 8 for the default place. The failed answers are kept
 * and go into the details of the error.
 */
import { toPosition } from '@/core/map/places'
import { loadMapScript, type LngLat, type Position } from '@/platform/map'

type Asked<T> = { status: string; result?: T }
/** Longer than the device may take. Without a network the script leaves some questions unanswered. */
const patience = 12_000
/**
 * A promise keeps its first outcome: the timer changes nothing after an answer, and an answer
 * after the 12 seconds is dropped.
 */
const ask = <T>(question: (answer: (status: string, result?: T) => void) => void) => new Promise<Asked<T>>((done) => {
  question((status, result) => done({ status, result }))
  setTimeout(() => done({ status: 'error' }), patience)
})

export interface Located {
  position: Position
  zoom: number
  /** What the page hears, in one of three shapes; without it nothing has been found. */
  success?: Record<string, unknown>
  error?: Record<string, unknown>
}

const middle = (bounds: any): Position | null => {
  // The corners may come from methods or stand as plain fields. South-west (118, 24) and
  // north-east (119, 25) give [118.5, 24.5].
  const [a, b]: LngLat[] = [bounds?.getSouthWest?.() ?? bounds?.southWest, bounds?.getNorthEast?.() ?? bounds?.northEast]
  return a && b ? [(a.lng + b.lng) / 2, (a.lat + b.lat) / 2] : null
}

/** Where the user is: by the device, else the city of the network address, else that address alone, else the default place. */
export async function locateChain(otherwise: Position): Promise<Located> {
  const script = await loadMapScript('Geolocation', 'CitySearch').catch(fault => console.error('定位插件加载失败:', fault))
  // A script that failed to load leaves `undefined` here, as the catch above returns nothing. The
  // error then carries status 1 and the stock message, there being no fault of the device to
  // quote.
  if (!script) return nowhere(otherwise)
  const { Geolocation, CitySearch } = script
  const geolocation = new Geolocation({ enableHighAccuracy: true, timeout: 10_000, zoomToAccuracy: true, showButton: false, showCircle: false })

  const found = await ask<any>(answer => geolocation.getCurrentPosition(answer))
  const position = found.status === 'complete' && toPosition(found.result?.position)
  if (position) return { position, zoom: 15, success: found.result }

  const city = await ask<any>(answer => new CitySearch().getLocalCity(answer))
  const centre = city.status === 'complete' && city.result?.city && middle(city.result.bounds)
  if (centre) return { position: centre, zoom: 10, success: { position: { lng: centre[0], lat: centre[1] }, city: city.result.city, isCityLocation: true } }

  const ip = await ask<any>(answer => geolocation.getCityInfo(answer))
  const place = ip.status === 'complete' && toPosition(ip.result?.center ?? ip.result?.position)
  if (place) return { position: place, zoom: 10, success: { position: { lng: place[0], lat: place[1] }, city: ip.result.city, isIPLocation: true } }

  return nowhere(otherwise, found.result, city, ip)
}

const nowhere = (otherwise: Position, fault?: any, city?: Asked<unknown>, ip?: Asked<unknown>): Located => ({
  position: otherwise,
  zoom: 8,
  error: {
    message: '定位服务不可用，已使用默认位置', status: fault?.status ?? 1, originMessage: fault?.originMessage ?? 'Position update is unavailable', type: 'error',
    defaultPosition: otherwise, details: { geolocationError: fault, citySearchError: city, ipLocationError: ip },
  },
})
