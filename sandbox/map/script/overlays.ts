/*
 * Draws markers, texts, info windows, lines, areas and circles as Leaflet layers. An overlay's
 * options are its state: `setMap` leads to `enter`, which has `make` build a new layer from them,
 * lets the map hold the overlay and shows it unless hidden. Setters write the options first and
 * then update the layer if there is one, so changes made before the overlay has a map are not
 * lost. Markers draw into an element of their own, whereas lines and circles leave the drawing to
 * Leaflet. Subclasses mostly supply `make`, `extent` and, for markers, `draw`.
 */
import L from 'leaflet'
import { Bounds, LngLat, pair, Pixel, Size, type LngLatLike } from './basics.ts'
import type { Map } from './map.ts'
import { Placed } from './placed.ts'

export interface OverlayOptions {
  /**
   * When given, the constructor puts the overlay on this map at once.
   */
  map?: Map
  extData?: unknown
  zIndex?: number
  visible?: boolean
  clickable?: boolean
  /** Taps go on to the map. */
  bubble?: boolean
  cursor?: string
}

export abstract class Overlay<T extends OverlayOptions = OverlayOptions> extends Placed {
  abstract readonly kind: string
  protected options: T

  constructor(options: T) {
    super()
    // A shallow copy: setters leave the caller's object alone, but nested values such as a path
    // array stay shared.
    this.options = { ...options }
  }

  /** The places that it covers, for fitting. */
  abstract extent(): L.LatLng[]
  /**
   * Runs again for every map that the overlay comes to, so it must build from the current options
   * alone.
   */
  protected abstract make(map: Map): L.Layer

  protected leave(map: Map) { map.hold(this, false) }
  /**
   * `setMap` has set `this.map` before this runs, which `show` relies on. The map must hold the
   * overlay before it is shown, because a line's `show` sorts the lines that the map holds. A
   * hidden overlay is held as well, with its layer made but not added.
   */
  protected enter(map: Map) {
    this.layer = this.make(map)
    this.layer.on('click', event => { this.emit('click', map.tap(event)) })
    map.hold(this, true)
    if (this.options.visible !== false) this.show()
  }

  getMap() { return this.map }
  remove() { this.setMap(null) }
  getOptions() { return this.options }
  getExtData() { return this.options.extData }
  setExtData(data: unknown) { this.options.extData = data }
  get zIndex() { return this.options.zIndex ?? 10 }
  getVisible() { return this.options.visible !== false }
  /**
   * Without a map this just notes the wish, and `enter` acts on it later.
   */
  show() {
    this.options.visible = true
    if (this.map) this.layer?.addTo(this.map.leaflet)
  }
  hide() {
    this.options.visible = false
    this.layer?.remove()
  }
}

export class Icon {
  constructor(readonly options: { image: string; size?: unknown; imageSize?: unknown }) {}
}

/** Where the point lies in the drawn content, as parts of its width and height. */
const anchors: Record<string, [number, number]> = {
  'top-left': [0, 0], 'top-center': [0.5, 0], 'top-right': [1, 0], 'middle-left': [0, 0.5], center: [0.5, 0.5],
  'middle-right': [1, 0.5], 'bottom-left': [0, 1], 'bottom-center': [0.5, 1], 'bottom-right': [1, 1],
}

export interface MarkerOptions extends OverlayOptions {
  position?: LngLatLike
  icon?: string | Icon
  content?: string | HTMLElement
  offset?: Pixel | [number, number]
  anchor?: string
  angle?: number
  title?: string
}

export class Marker<T extends MarkerOptions = MarkerOptions> extends Overlay<T> {
  readonly kind: string = 'marker'
  /**
   * One element for the marker's whole life. Every new Leaflet icon takes it in, so `draw` can
   * change it at any time without touching the icon or needing a map.
   */
  protected readonly element = document.createElement('div')
  /**
   * `declare` narrows the type without making a field, which could otherwise overwrite the `null`
   * that `Placed` has set.
   */
  declare layer: L.Marker | null

  constructor(options: T = {} as T) {
    super(options)
    // The icon around it has no size, so without `max-content` the content would be squeezed to
    // its narrowest.
    this.element.style.cssText = 'position:absolute;width:max-content'
    this.draw()
    if (options.map) this.setMap(options.map)
  }

  /**
   * Without a position it covers nothing, and fitting the view passes it over.
   */
  extent() { return this.options.position ? [LngLat.from(this.options.position).leaflet] : [] }

  protected make() {
    const { clickable, bubble, title } = this.options
    // The empty class name keeps off Leaflet's white default box. With size 0 the icon sits
    // exactly on the point, and the transform in `draw` does all the shifting.
    const icon = L.divIcon({ className: '', iconSize: [0, 0], html: this.element })
    // Leaflet stacks markers by their height on the screen plus this offset. Steps of 1000 let
    // `zIndex` 11 beat 10 even where the other marker lies up to 1000 pixels lower.
    return L.marker(LngLat.from(this.options.position!).leaflet, { icon, interactive: clickable !== false, bubblingMouseEvents: Boolean(bubble), title, zIndexOffset: this.zIndex * 1000, keyboard: false })
  }

  protected draw() {
    const { content, icon, angle = 0, cursor } = this.options
    // Content wins over an icon, which is why `setIcon` has to clear it. A string is taken as
    // HTML.
    if (content !== undefined) {
      if (typeof content === 'string') this.element.innerHTML = content
      else this.element.replaceChildren(content)
    } else {
      const picture = document.createElement('img')
      const given: Partial<Icon['options']> = icon instanceof Icon ? icon.options : { image: icon }
      if (given.image) picture.src = given.image
      const [width, height] = pair(given.imageSize ?? given.size, [25, 34])
      picture.style.cssText = `width:${width}px;height:${height}px`
      this.element.replaceChildren(picture)
    }
    const [x, y] = pair(this.options.offset)
    // A bare icon stands with its foot on the point; content, or an icon with an offset, hangs
    // from its top left corner. A name that `anchors` lacks throws here.
    const [left, top] = anchors[this.options.anchor ?? (content === undefined && !this.options.offset ? 'bottom-center' : 'top-left')]
    // CSS applies these from right to left: the element turns about its own centre first, then
    // moves by anchor and offset, so the angle does not swing the offset round. For a box of 25 by
    // 34 pixels, `bottom-center` moves it 12.5 left and 34 up.
    this.element.style.transform = `translate(${x}px,${y}px) translate(${-left * 100}%,${-top * 100}%) rotate(${angle}deg)`
    this.element.style.cursor = cursor ?? ''
  }

  private set(changed: Partial<T>) {
    // A key given as `undefined` overwrites too, and `setIcon` drops the content that way.
    Object.assign(this.options, changed)
    this.draw()
  }

  getPosition() { return this.options.position && LngLat.from(this.options.position) }
  setPosition(position: LngLatLike) {
    const place = LngLat.from(position)
    this.options.position = place
    this.layer?.setLatLng(place.leaflet)
  }
  getContent() { return this.options.content }
  setContent(content: string | HTMLElement) { this.set({ content } as Partial<T>) }
  setIcon(icon: string | Icon) { this.set({ icon, content: undefined } as Partial<T>) }
  getOffset() { return this.options.offset }
  setOffset(offset: Pixel | [number, number]) { this.set({ offset } as Partial<T>) }
  setAnchor(anchor: string) { this.set({ anchor } as Partial<T>) }
  getAngle() { return this.options.angle ?? 0 }
  setAngle(angle: number) { this.set({ angle } as Partial<T>) }
  setCursor(cursor: string) { this.set({ cursor } as Partial<T>) }
  setTitle(title: string) { this.element.title = title }
  setzIndex(zIndex: number) {
    this.options.zIndex = zIndex
    this.layer?.setZIndexOffset(zIndex * 1000)
  }
}

type Style = Record<string, string | number>
interface TextOptions extends MarkerOptions { text?: string; style?: Style }

/**
 * `Marker`'s constructor already calls `draw`, before fields declared here have their values, so
 * `draw` may read only what `Marker` and its bases have set.
 */
export class Text extends Marker<TextOptions> {
  override readonly kind = 'text'

  protected override draw() {
    const box = document.createElement('div')
    box.innerHTML = this.options.text ?? ''
    Object.assign(box.style, { background: '#fff', border: '1px solid #ccc', padding: '3px', whiteSpace: 'nowrap' })
    // `setProperty` takes hyphenated names, so `fontSize: 14` becomes `font-size: 14px`. Every
    // number gets `px`; a value without a unit, such as a line height of 1.5, must come as a
    // string.
    for (const [name, value] of Object.entries(this.options.style ?? {})) box.style.setProperty(name.replace(/[A-Z]/g, c => `-${c.toLowerCase()}`), typeof value === 'number' ? `${value}px` : value)
    // Handing the box over as content sends `Marker`'s `draw` down its content branch.
    this.options.content = box
    this.options.anchor ??= 'center'
    super.draw()
  }

  getText() { return this.options.text }
  setText(text: string) {
    this.options.text = text
    this.draw()
  }
  setStyle(style: Style) {
    this.options.style = { ...this.options.style, ...style }
    this.draw()
  }
}

interface InfoWindowOptions extends MarkerOptions { isCustom?: boolean; autoMove?: boolean; closeWhenClickMap?: boolean; avoid?: number[] }

/** One window on a map at a time. Opening moves the map until the window is in view, unless told not to. */
export class InfoWindow extends Marker<InfoWindowOptions> {
  override readonly kind = 'infowindow'

  constructor(options: InfoWindowOptions = {}) {
    // The defaults come first, so the caller's options override them.
    super({ anchor: 'bottom-center', zIndex: 500, clickable: false, ...options })
    // Leaflet's styles let taps pass through a marker that is not interactive; this gives them
    // back to the window, so its button and content can be used.
    this.element.style.pointerEvents = 'auto'
  }

  protected override draw() {
    // This replaces all children, so the close button below has to be added anew on each drawing.
    // A custom window gets neither frame nor button.
    super.draw()
    if (this.options.isCustom) return
    Object.assign(this.element.style, { background: '#fff', padding: '10px 24px 10px 10px', borderRadius: '4px', boxShadow: '0 1px 6px #0004' })
    const close = document.createElement('button')
    Object.assign(close, { textContent: '×', onclick: () => this.close() })
    close.style.cssText = 'position:absolute;right:4px;top:0'
    this.element.append(close)
  }

  /**
   * The window needs a position by now, from here or from its options. It is measured after
   * `setMap`, since an element outside the page has no size. If it is already on this map,
   * `setMap` does nothing, but the view still moves and `open` is still emitted.
   */
  open(map: Map, position?: LngLatLike) {
    if (position) this.setPosition(position)
    if (map.infoWindow !== this) map.infoWindow?.close()
    map.infoWindow = this
    this.setMap(map)
    if (this.options.autoMove !== false) {
      const { offsetWidth: width, offsetHeight: height } = this.element
      // The window is taken to stand centred above its point. At 200 by 100 pixels the point keeps
      // 120 pixels free on the left and right, 130 above and 20 below.
      map.leaflet.panInside(this.extent()[0], { paddingTopLeft: [width / 2 + 20, height + 30], paddingBottomRight: [width / 2 + 20, 20] })
    }
    if (this.options.closeWhenClickMap) map.once('click', () => this.close())
    this.emit('open')
  }

  close() {
    // A second call is quiet, so `close` is emitted once for each opening. It comes after
    // `setMap(null)`, when `getIsOpen` already says false.
    if (!this.map) return
    if (this.map.infoWindow === this) this.map.infoWindow = null
    this.setMap(null)
    this.emit('close')
  }

  getIsOpen() { return Boolean(this.map) }
}

interface LineOptions extends OverlayOptions {
  path?: any
  strokeColor?: string
  strokeWeight?: number
  strokeOpacity?: number
  strokeStyle?: 'solid' | 'dashed'
  strokeDasharray?: number[]
  lineJoin?: L.LineJoinShape
  lineCap?: L.LineCapShape
  fillColor?: string
  fillOpacity?: number
}

/** The script knows no transparency within a colour: such a line comes out black. */
const colour = (given = '#006600') => /^#([0-9a-f]{4}|[0-9a-f]{8})$/i.test(given) ? '#000000' : given
/** A path is a list of places, or a list of such lists. */
const places = (path: any): any => {
  if (!Array.isArray(path)) return []
  // `[116, 39]` is a place, because its first item is a plain number; `[[116, 39], [117, 40]]` is
  // a list, and `places` calls itself on it. `Object(p)` is there because `in` throws on plain
  // values.
  const isPlace = (p: any) => p instanceof LngLat || (p && 'lng' in Object(p)) || (Array.isArray(p) && !Array.isArray(p[0]) && !(p[0] instanceof LngLat) && typeof p[0] !== 'object')
  return path.map(p => isPlace(p) ? LngLat.from(p).leaflet : places(p))
}

abstract class Line extends Overlay<LineOptions> {
  declare layer: L.Polyline | null

  constructor(options: LineOptions = {}) {
    super(options)
    if (options.map) this.setMap(options.map)
  }

  protected abstract shape(path: any, style: L.PolylineOptions): L.Polyline
  protected style(): L.PolylineOptions {
    const { strokeColor, strokeWeight = 2, strokeOpacity = 0.9, strokeStyle, strokeDasharray = [10, 5], lineJoin = 'miter', lineCap = 'butt', clickable, bubble } = this.options
    return {
      color: colour(strokeColor), weight: strokeWeight, opacity: strokeOpacity, dashArray: strokeStyle === 'dashed' ? strokeDasharray : undefined,
      lineJoin, lineCap, interactive: clickable !== false, bubblingMouseEvents: Boolean(bubble),
    }
  }

  protected make() { return this.shape(places(this.options.path), this.style()) }
  extent() { return places(this.options.path).flat(3) as L.LatLng[] }

  override show() {
    // A line just added lies on top of the canvas, whatever its `zIndex`, hence the sorting after
    // it.
    super.show()
    this.map?.sortLines()
  }

  getPath() { return this.options.path }
  setPath(path: any) {
    this.options.path = path
    this.layer?.setLatLngs(places(path))
  }
  setOptions(options: LineOptions) {
    Object.assign(this.options, options)
    if (options.path) this.setPath(options.path)
    // The style is made from all options together, so a partial change keeps the rest.
    this.layer?.setStyle(this.style())
    this.map?.sortLines()
  }
  getBounds() { return Bounds.of(L.latLngBounds(this.extent())) }
  /**
   * Metres from point to point, the first adding nothing. A polygon's closing side counts only if
   * its path repeats the first point.
   */
  getLength() { return this.extent().reduce((sum, point, i, all) => sum + (i ? point.distanceTo(all[i - 1]) : 0), 0) }
}

export class Polyline extends Line {
  /**
   * Gets its value after `Line`'s constructor, which may already have put the line on a map, so
   * nothing that `enter` calls can read it.
   */
  readonly kind = 'polyline'
  protected shape(path: any, style: L.PolylineOptions): L.Polyline { return L.polyline(path, { ...style, smoothFactor: 0.6 }) }
}

export class Polygon extends Line {
  readonly kind = 'polygon'
  protected shape(path: any, style: L.PolylineOptions): L.Polyline { return L.polygon(path, style) as L.Polyline<any> }
  protected override style() {
    const { fillColor = '#006600', fillOpacity = 0.5 } = this.options
    return { ...super.style(), fill: true, fillColor: colour(fillColor), fillOpacity }
  }
  contains(point: LngLatLike) { return this.getBounds().contains(point) }
}

export class Circle extends Overlay<LineOptions & { center: LngLatLike; radius: number }> {
  readonly kind = 'circle'
  constructor(options: LineOptions & { center: LngLatLike; radius: number }) {
    super(options)
    if (options.map) this.setMap(options.map)
  }
  extent() {
    // `toBounds` takes the full width in metres, so a radius of 500 asks for 1000. Two opposite
    // corners are enough for fitting.
    const box = LngLat.from(this.options.center).leaflet.toBounds(this.options.radius * 2)
    return [box.getSouthWest(), box.getNorthEast()]
  }
  protected make() {
    const { strokeColor, strokeWeight = 2, strokeOpacity = 0.9, fillColor, fillOpacity = 0.5, radius, bubble } = this.options
    return L.circle(LngLat.from(this.options.center).leaflet, { radius, color: colour(strokeColor), weight: strokeWeight, opacity: strokeOpacity, fillColor: colour(fillColor), fillOpacity, bubblingMouseEvents: Boolean(bubble) })
  }
}

/** The move plug-in gives markers a glide; without it they have none. */
export function teachMarkersToMove() {
  Object.assign(Marker.prototype, {
    moveTo(this: Marker, target: LngLatLike | { [0]: number }, { duration = 1000 } = {}) {
      const from = this.getPosition()!, to = LngLat.from(target as LngLatLike), start = performance.now()
      // A fresh object marks this glide as the current one. A later `moveTo` or `stopMove`
      // replaces it, and the old glide ends at its next frame without a `moveend`, as it does when
      // the marker leaves its map.
      const moving = (this as any).moving = {}
      const step = () => {
        if ((this as any).moving !== moving || !this.getMap()) return
        // Reckoned from the clock, not the frames: 250 ms into 1000 gives 0.25. The cap at 1 makes
        // the last step land on the target.
        const part = Math.min(1, (performance.now() - start) / duration)
        this.setPosition([from.lng + (to.lng - from.lng) * part, from.lat + (to.lat - from.lat) * part])
        if (part < 1) requestAnimationFrame(step)
        else this.emit('moveend')
      }
      requestAnimationFrame(step)
    },
    stopMove(this: Marker) { (this as any).moving = null },
  })
}

export { Bounds, LngLat, Pixel, Size }
