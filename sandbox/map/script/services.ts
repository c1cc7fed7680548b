/*
 * Looks up districts, positions, cities and addresses, and hands each result to a callback with a
 * status. All but the device's position come from the map service through `ask`, whose replies are
 * reshaped into the script's own places and bounds. Failed requests reach the callback as `error`
 * too.
 */
import gcoord from 'gcoord'
import { Bounds, Events, LngLat, type LngLatLike } from './basics.ts'

type Answer = (status: 'complete' | 'error' | 'no_data', result: any) => void

/** The script asks the same look-ups that the client can ask by itself. */
async function ask(path: string, query: Record<string, string>) {
  const response = await fetch(`/map-service/v3/${path}?${new URLSearchParams({ key: '', ...query })}`)
  // The HTTP status is not looked at: the `status` in the body tells success, and a body that is
  // not JSON rejects.
  return response.json()
}

export class DistrictSearch extends Events {
  constructor(private readonly options: { level?: string; subdistrict?: number; extensions?: string } = {}) { super() }
  setLevel(level: string) { this.options.level = level }
  setSubdistrict(subdistrict: number) { this.options.subdistrict = subdistrict }

  search(name: string, answer: Answer) {
    const { subdistrict = 1, extensions = 'base' } = this.options
    // The failure handler is the second argument of `then`, not a `catch`, so a fault thrown
    // inside the callback does not call it a second time.
    ask('config/district', { keywords: name, subdistrict: String(subdistrict), extensions }).then(({ status, info, districts }) => {
      if (status !== '1') return answer('error', info)
      if (!districts.length) return answer('no_data', {})
      // `asDistrict` calls itself for the districts within. In a `polyline`, `|` parts the rings
      // and `;` the points, so `1,2;3,4|5,6;7,8` makes two rings of two places.
      answer('complete', { info, districtList: districts.map(asDistrict) })
    }, fault => answer('error', String(fault)))
  }
}

/**
 * Reads text with the longitude first, as in `116.4,39.9`.
 */
const asPlace = (text: string) => new LngLat(...(text.split(',') as [string, string]))
const asDistrict = ({ polyline, center, districts, ...rest }: any): any => ({
  ...rest, center: asPlace(center), districtList: districts.map(asDistrict),
  boundaries: polyline ? polyline.split('|').map((ring: string) => ring.split(';').map(asPlace)) : undefined,
})

export class Geolocation extends Events {
  constructor(private readonly options: { enableHighAccuracy?: boolean; timeout?: number; convert?: boolean } = {}) { super() }

  getCurrentPosition(answer: Answer) {
    const { enableHighAccuracy = true, timeout = 10_000 } = this.options
    // Serves both a browser without geolocation and the browser's own errors, so callers see one
    // form of failure.
    const failed = (fault: { message: string }) => answer('error', { type: 'error', status: 0, info: 'FAILED', message: 'Get geolocation failed.', originMessage: fault.message })
    if (!navigator.geolocation) return failed({ message: 'Browser not Support html5 geolocation.' })
    navigator.geolocation.getCurrentPosition(({ coords }) => {
      // Browsers report WGS84, while this answers in GCJ-02, which lies some hundred metres off in
      // mainland China.
      const [lng, lat] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02)
      answer('complete', { type: 'complete', status: 1, info: 'SUCCESS', position: new LngLat(lng, lat), accuracy: coords.accuracy, location_type: 'html5' })
    }, failed, { enableHighAccuracy, timeout })
  }

  /** Where the network address is registered. */
  getCityInfo(answer: Answer) {
    ask('ip', {}).then(({ status, city, rectangle }) => {
      if (status !== '1' || !city) return answer('error', { info: 'NO_DATA' })
      // The middle of the city's rectangle stands in for its centre.
      const { lng, lat } = asBounds(rectangle).getCenter()
      answer('complete', { city, center: [lng, lat] })
    }, fault => answer('error', { info: String(fault) }))
  }
}

/**
 * The text holds two opposite corners, parted by `;`.
 */
const asBounds = (text: string) => new Bounds(...(text.split(';').map(asPlace) as [LngLat, LngLat]))

export class CitySearch extends Events {
  getLocalCity(answer: Answer) {
    ask('ip', {}).then(({ status, city, adcode, rectangle }) => {
      // A reply without a city is `no_data` here, where `getCityInfo` calls it an `error`.
      if (status === '1' && city) answer('complete', { info: 'OK', city, adcode, bounds: asBounds(rectangle) })
      else answer('no_data', { info: 'NO_DATA' })
    }, fault => answer('error', { info: String(fault) }))
  }
}

export class Geocoder extends Events {
  constructor(private readonly options: { city?: string; radius?: number } = {}) { super() }

  getAddress(place: LngLatLike, answer: Answer) {
    ask('geocode/regeo', { location: LngLat.from(place).toString(), radius: String(this.options.radius ?? 1000), extensions: 'all' }).then(({ status, info, regeocode }) => {
      if (status !== '1') return answer('error', info)
      // Adds the script's spelling beside the service's, whose fields all stay.
      answer('complete', { info, regeocode: { ...regeocode, formattedAddress: regeocode.formatted_address } })
    }, fault => answer('error', String(fault)))
  }
}
