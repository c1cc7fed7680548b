/*
 * Supplies the event base and the small value types that the script's objects share. Coordinates
 * are kept longitude first, as callers give them, while Leaflet wants latitude first; the leaflet
 * getters and the static of methods do the turning in both directions. The fields of the value
 * types are readonly, so one object can be handed around without being altered.
 */
import L from 'leaflet'

type Listener = { fn: (event: any) => void; context?: unknown; once?: boolean }

/** Every object of the map script tells its events this way. */
export class Events {
  private readonly listeners = new Map<string, Listener[]>()

  on(type: string, fn: Listener['fn'], context?: unknown, once = false) {
    // A new list replaces the old one, so an emit that is under way keeps walking the list it
    // began with. A listener added by a handler hears the next event first. Adding the same
    // function twice calls it twice.
    this.listeners.set(type, [...(this.listeners.get(type) ?? []), { fn, context, once }])
    return this
  }

  once(type: string, fn: Listener['fn'], context?: unknown) {
    return this.on(type, fn, context, true)
  }

  off(type: string, fn: Listener['fn'], context?: unknown) {
    // Without a context every entry of the function goes; with one, only the entries that were
    // added with that context.
    this.listeners.set(type, (this.listeners.get(type) ?? []).filter(l => l.fn !== fn || (context !== undefined && l.context !== context)))
    return this
  }

  clearEvents(type?: string) {
    if (type) this.listeners.delete(type)
    else this.listeners.clear()
    return this
  }

  hears(type: string) {
    return Boolean(this.listeners.get(type)?.length)
  }

  emit(type: string, data: object = {}) {
    for (const listener of this.listeners.get(type) ?? []) {
      // Taken off before the call, so a handler that emits the same event again doesn't call
      // itself a second time.
      if (listener.once) this.off(type, listener.fn, listener.context)
      // data comes last and may replace type and target, which lets an object pass on another's
      // event under its own name.
      listener.fn.call(listener.context ?? this, { type, target: this, ...data })
    }
    return this
  }
}

export type LngLatLike = LngLat | [number | string, number | string] | number[] | { lng: number; lat: number }

export class LngLat {
  readonly lng: number
  readonly lat: number

  constructor(lng: number | string, lat: number | string) {
    this.lng = Number(lng)
    this.lat = Number(lat)
    // The real script throws as well: a bad coordinate is found here and not as a blank map.
    if (!Number.isFinite(this.lng) || !Number.isFinite(this.lat)) throw new Error(`Invalid Object: LngLat(${lng}, ${lat})`)
  }

  static from(given: LngLatLike): LngLat {
    // The same object comes back, not a copy.
    if (given instanceof LngLat) return given
    // Null or undefined ends as NaN and makes the constructor throw, so callers get an error
    // instead of a wrong place.
    return Array.isArray(given) ? new LngLat(given[0], given[1]) : new LngLat(given?.lng, given?.lat)
  }

  static of({ lng, lat }: L.LatLng) {
    return new LngLat(lng, lat)
  }

  get leaflet() { return L.latLng(this.lat, this.lng) }
  getLng() { return this.lng }
  getLat() { return this.lat }
  toArray(): [number, number] { return [this.lng, this.lat] }
  toString() { return `${this.lng},${this.lat}` }
  /**
   * Compares the exact numbers as text, with no tolerance; [118.50, 24] equals [118.5, 24] because
   * both were made numbers first.
   */
  equals(other: LngLatLike) { return this.toString() === LngLat.from(other).toString() }
  /**
   * Leaflet's great-circle distance in metres.
   */
  distance(other: LngLatLike) { return this.leaflet.distanceTo(LngLat.from(other).leaflet) }
}

export class Pixel {
  constructor(readonly x = 0, readonly y = 0) {}
  getX() { return this.x }
  getY() { return this.y }
  toArray(): [number, number] { return [this.x, this.y] }
  toString() { return `${this.x},${this.y}` }
}

export class Size {
  constructor(readonly width = 0, readonly height = 0) {}
  getWidth() { return this.width }
  getHeight() { return this.height }
  toArray(): [number, number] { return [this.width, this.height] }
}

/** Offsets and sizes come as objects of the script or as plain pairs. */
export function pair(given: unknown, fallback: [number, number] = [0, 0]): [number, number] {
  // Parts given as text become numbers: ['5', '8'] gives [5, 8].
  if (Array.isArray(given)) return [Number(given[0]), Number(given[1])]
  if (given instanceof Pixel || given instanceof Size) return given.toArray()
  // Anything else, undefined included, takes the fallback.
  return fallback
}

export class Bounds {
  readonly southWest: LngLat
  readonly northEast: LngLat

  /**
   * The corners are stored as given. They are not sorted here, but Leaflet sorts them in the box
   * that the leaflet getter builds.
   */
  constructor(southWest: LngLatLike, northEast: LngLatLike) {
    this.southWest = LngLat.from(southWest)
    this.northEast = LngLat.from(northEast)
  }

  static of(bounds: L.LatLngBounds) {
    return new Bounds(LngLat.of(bounds.getSouthWest()), LngLat.of(bounds.getNorthEast()))
  }

  get leaflet() { return L.latLngBounds(this.southWest.leaflet, this.northEast.leaflet) }
  getSouthWest() { return this.southWest }
  getNorthEast() { return this.northEast }
  getCenter() { return LngLat.of(this.leaflet.getCenter()) }
  /**
   * A point on the edge counts as inside.
   */
  contains(point: LngLatLike) { return this.leaflet.contains(LngLat.from(point).leaflet) }
  toString() { return `${this.southWest};${this.northEast}` }
}

/** [top, bottom, left, right] as the script takes margins, for Leaflet's fitting. */
export const padding = ([top = 0, bottom = 0, left = 0, right = 0]: number[] = []): L.FitBoundsOptions =>
  ({ paddingTopLeft: [left, top], paddingBottomRight: [right, bottom] })
