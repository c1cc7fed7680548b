/*
 * Reads, measures and formats coordinates, builds markers and lines for the map, and asks the map
 * service about places. Texts pass through `parseLngLat`, which gives null for what is no point,
 * and the builders and formatters lean on that. Requests go through `askMapService`, and
 * `withTexts` then makes sure that the named fields are strings. Mind the order of coordinates:
 * texts and pairs have the longitude first, while `getDistanceKm` and `getLocationAddress` take
 * the latitude first.
 */
import gcoord from 'gcoord'
import { httpGet } from '@/core/request'
import type { Position } from '@/platform/map'
import { settings } from '@/settings'

export interface MapPoint { latitude: number; longitude: number }
export interface MapMarker extends MapPoint {
  id: number | string
  iconPath: string
  /** 30 pixels each way when not given. */
  width?: number
  height?: number
  /** Turned clockwise, in degrees. */
  rotate?: number
  /** Which part of the picture stands on the point; its foot by default. */
  anchor?: 'center' | 'bottom-center'
  title?: string
  [own: string]: unknown
}
export type LineLevel = 'aboveroads' | 'abovebuildings' | 'abovelabels'
export interface MapPolyline {
  points: MapPoint[]
  /** Also with transparency: "#E54857BB". */
  color?: string
  width?: number
  dottedLine?: boolean
  lineCap?: 'round' | 'butt' | 'square'
  lineJoin?: 'round' | 'miter' | 'bevel'
  level?: LineLevel
  zIndex?: number
  [own: string]: unknown
}
/**
 * `lb` holds the smallest longitude and latitude, `rt` the largest, each as a pair with the
 * longitude first.
 */
export interface CornerBounds { lb: Position; rt: Position }

/** "119.3,26.1": longitude first. */
export function parseLngLat(text?: string | null): MapPoint | null {
  if (!text) return null
  const [longitude, latitude] = String(text).split(',').map(Number)
  // A missing second part is undefined and fails the check, but an empty one counts as 0: "120.5,"
  // gives latitude 0.
  return Number.isFinite(longitude) && Number.isFinite(latitude) ? { latitude, longitude } : null
}

/**
 * Unreadable parts are dropped and the rest keep their order, so an ending ";" does no harm:
 * "120,30;bad;121,31" gives two points.
 */
export const parseLngLatList = (text?: string | null): MapPoint[] => text ? String(text).split(';').map(parseLngLat).filter(point => point !== null) : []

export const joinLngLat = (longitude: number | string, latitude: number | string) => `${longitude},${latitude}`

export function formatLngLatWithUnits(text?: string | null, decimals = 8, ellipsis = true) {
  const point = parseLngLat(text)
  if (!point) return ''
  // Works on the digits as text, so nothing is rounded up: 40.7484 with two decimals becomes
  // 40.74. With `decimals` at 0 the number is returned uncut.
  const cut = (value: number) => {
    const [whole, rest = ''] = String(value).split('.')
    return decimals > 0 && rest.length > decimals ? `${whole}.${rest.slice(0, decimals)}${ellipsis ? '...' : ''}` : String(value)
  }
  const { longitude, latitude } = point
  return `${cut(longitude)}${longitude >= 0 ? '°E' : '°W'}，${cut(latitude)}${latitude >= 0 ? '°N' : '°S'}`
}

/**
 * An empty list gives back the infinite start values, so `getPaddedBounds` and `boxOf` return null
 * before they would call this with one.
 */
export function getLngLatBounds(pairs: Position[]): CornerBounds {
  const lb: Position = [Infinity, Infinity], rt: Position = [-Infinity, -Infinity]
  for (const pair of pairs) {
    for (const axis of [0, 1]) {
      lb[axis] = Math.min(lb[axis], pair[axis])
      rt[axis] = Math.max(rt[axis], pair[axis])
    }
  }
  return { lb, rt }
}

/** South-west and north-east corner around at least two points, with a margin in degrees. */
export function getPaddedBounds(points?: MapPoint[] | null, lngMargin = 0.01, latMargin = 0.01): [MapPoint, MapPoint] | null {
  // Counts the points before the unusable ones are dropped. Two points of which one is NaN still
  // give a box, around the other one alone.
  if (!points || points.length < 2) return null
  const known = points.filter(({ longitude, latitude }) => typeof longitude === 'number' && typeof latitude === 'number' && !Number.isNaN(longitude + latitude))
  if (!known.length) return null
  const { lb, rt } = getLngLatBounds(known.map(({ longitude, latitude }) => [longitude, latitude]))
  return [
    { longitude: lb[0] - lngMargin, latitude: lb[1] - latMargin },
    { longitude: rt[0] + lngMargin, latitude: rt[1] + latMargin },
  ]
}

/** Latitude first. */
export function getDistanceKm(latitude1: number, longitude1: number, latitude2: number, longitude2: number) {
  const radians = Math.PI / 180
  const a = Math.sin((latitude2 - latitude1) * radians / 2) ** 2
    + Math.sin((longitude2 - longitude1) * radians / 2) ** 2 * Math.cos(latitude1 * radians) * Math.cos(latitude2 * radians)
  return 6371 * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a))
}

/**
 * Takes a point or its text, and gives null when neither yields a place. Markers built without an
 * `id` all get 0, so callers that must tell them apart have to pass their own.
 */
export function buildMarker(place: MapPoint | string | null | undefined, id: number | string = 0, iconPath?: string): MapMarker | null {
  const point = typeof place === 'string' ? parseLngLat(place) : place
  if (!point) return null
  return { id, latitude: Number(point.latitude), longitude: Number(point.longitude), iconPath: iconPath || '/static/icons/map/dituxianshi.png', width: 30, height: 30 }
}

export function buildPolyline(text?: string | null, color = '#E54857', width = 6): MapPolyline | null {
  if (!text) return null
  // Only a missing or empty text gives null; one without a single readable point gives a line with
  // an empty `points`.
  return { points: parseLngLatList(text), color, width, dottedLine: false, lineCap: 'round', lineJoin: 'round', level: 'abovebuildings' }
}

export interface AddressComponent { province: string; city: string; district: string; township: string; adcode: string }
export interface AddressAnswer { status: string; info?: string; regeocode?: { formatted_address: string; addressComponent: AddressComponent } }
export interface FoundPlace { name: string; address: string; location: string; [more: string]: unknown }
export interface PlacesAnswer { status: string; info?: string; pois?: FoundPlace[] }

/** The map service's look-ups; the keys go in this order, and our session stays at home. */
export function askMapService<T>(path: string, query: Record<string, string | number>): Promise<T> {
  // `encodeURIComponent` would turn the comma of a location into "%2C", so that value goes in as
  // it is. Other values are encoded, as names may hold signs that would break the address.
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${key === 'location' ? value : encodeURIComponent(value)}`)
  return httpGet(`${settings.map.rest}v3/${path}?${pairs.join('&')}`) as Promise<T>
}

/** The service writes an empty list where it has no text. */
const withTexts = <T extends object>(record: T | undefined, ...names: (keyof T)[]): T =>
  ({ ...record, ...Object.fromEntries(names.map(name => [name, typeof record?.[name] === 'string' ? record[name] : ''])) }) as T

/** Latitude first. */
export async function getLocationAddress(latitude: number | string, longitude: number | string): Promise<AddressAnswer> {
  const answer = await askMapService<AddressAnswer>('geocode/regeo', { output: 'json', key: settings.map.restKey, location: joinLngLat(longitude, latitude), radius: 1000, extensions: 'all' })
  // Without a `regeocode` the answer goes back as it came, so callers must expect the field to be
  // missing; `getLocationInfo` then shows the coordinates.
  if (!answer?.regeocode) return answer
  const { addressComponent } = answer.regeocode
  // Builds copies and leaves the answer itself alone. If `addressComponent` is missing altogether,
  // it still becomes a record of five empty texts.
  return { ...answer, regeocode: { ...withTexts(answer.regeocode, 'formatted_address'), addressComponent: withTexts(addressComponent, 'province', 'city', 'district', 'township', 'adcode') } }
}

export async function searchPlaceText(keywords: string, city: string): Promise<PlacesAnswer> {
  const answer = await askMapService<PlacesAnswer>('place/text', { keywords, key: settings.map.restKey, types: '', city, children: '', offset: '', page: '', extensions: 'all' })
  // An answer without `pois` is passed on unchanged, so the list may be undefined, which is not
  // the same as empty.
  return answer?.pois ? { ...answer, pois: answer.pois.map(place => withTexts(place, 'name', 'address', 'location')) } : answer
}

/** A point of ours on the tile service's base map, which is drawn without the national offset. */
export const lngLatToDrawPosition = (longitude: number, latitude: number): Position => gcoord.transform([longitude, latitude], gcoord.GCJ02, gcoord.WGS84)
/** A point tapped on that map, in our coordinates. */
export const clickPointToLngLat = (longitude: number, latitude: number): Position => gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
