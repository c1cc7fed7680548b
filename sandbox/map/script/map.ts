/*
 * Wraps a Leaflet map in the script's own methods and events. The constructor builds the Leaflet
 * map, passes its events on under the script's names and puts the first layers on. Overlays and
 * layers come and go through their own `setMap`, which calls back `hold`, and there alone the
 * map's two lists change. Lines and areas share one canvas, on which `sortLines` orders them.
 * After `destroy` the map's own methods throw, save the few that stay quiet.
 */
import L from 'leaflet'
import { Bounds, Events, LngLat, padding, Pixel, Size, type LngLatLike } from './basics.ts'
import { DefaultLayer, type Layer } from './layers.ts'
import type { InfoWindow, Overlay } from './overlays.ts'

export interface MapOptions {
  center?: LngLatLike
  zoom?: number
  zooms?: [number, number]
  layers?: Layer[]
  resizeEnable?: boolean
  dragEnable?: boolean
  zoomEnable?: boolean
  doubleClickZoom?: boolean
  viewMode?: string
}

/** Leaflet's names of the map's own events, and the script's. */
const told: Record<string, string> = {
  movestart: 'movestart', move: 'mapmove', moveend: 'moveend', zoomstart: 'zoomstart', zoom: 'zoomchange', zoomend: 'zoomend',
  dragstart: 'dragstart', drag: 'dragging', dragend: 'dragend', resize: 'resize',
}

/** Leaflet may draw its lines once more after the map has gone, which fails. */
const Lines = L.Canvas.extend({
  _redraw(this: any) {
    // Leaflet deletes `_ctx` when the renderer leaves the map, so a late frame finds none and is
    // dropped.
    if (this._ctx) (L.Canvas.prototype as any)._redraw.call(this)
  },
}) as unknown as new (options: L.RendererOptions) => L.Canvas

export class Map extends Events {
  readonly leaflet: L.Map
  /**
   * Made before the constructor's body runs, so it is there when `L.map` takes it as renderer. The
   * padding draws half a map's size beyond each edge.
   */
  readonly lines = new Lines({ tolerance: 8, padding: 0.5 })
  infoWindow: InfoWindow | null = null
  private readonly container: HTMLElement
  private readonly overlays = new Set<Overlay>()
  /**
   * `hold` puts a new array here instead of changing the old one, so that `setLayers` can walk the
   * old one while its layers leave.
   */
  private layers: Layer[] = []
  private watcher?: ResizeObserver

  constructor(container: string | HTMLElement, options: MapOptions = {}) {
    super()
    const element = typeof container === 'string' ? document.getElementById(container) : container
    if (!element) throw new Error('Map container div not exist')
    this.container = element
    const [minZoom, maxZoom] = options.zooms ?? [2, 20]
    // A switch left out counts as on, since just an explicit `false` turns it off. With `zoomSnap`
    // 0 the zoom may rest at fractions.
    this.leaflet = L.map(element, {
      center: LngLat.from(options.center ?? [116.397428, 39.90923]).leaflet,
      zoom: options.zoom ?? 11,
      minZoom, maxZoom, zoomSnap: 0, zoomControl: false, attributionControl: false, renderer: this.lines,
      dragging: options.dragEnable !== false, touchZoom: options.zoomEnable !== false, scrollWheelZoom: options.zoomEnable !== false, doubleClickZoom: options.doubleClickZoom !== false,
    })
    for (const [theirs, ours] of Object.entries(told)) this.leaflet.on(theirs, () => { this.emit(ours) })
    this.leaflet.on('click', event => { this.emit('click', this.tap(event)) })
    this.setLayers(options.layers ?? [new DefaultLayer()])
    if (options.resizeEnable) {
      this.watcher = new ResizeObserver(() => this.resize())
      this.watcher.observe(element)
    }
    // The real map is complete some time after its constructor has returned.
    window.setTimeout(() => { if (!this.gone) this.emit('complete') }, Map.delay)
  }

  /** How long a map takes to complete; tests may set it. */
  static delay = 30
  private gone = false

  tap({ latlng, containerPoint, originalEvent }: L.LeafletMouseEvent) {
    return { lnglat: LngLat.of(latlng), pixel: new Pixel(containerPoint.x, containerPoint.y), originEvent: originalEvent }
  }

  getContainer() { return this.container }
  getZoom() { return this.leaflet.getZoom() }
  getZooms() { return [this.leaflet.getMinZoom(), this.leaflet.getMaxZoom()] }
  getCenter() { return LngLat.of(this.leaflet.getCenter()) }
  getBounds() { return Bounds.of(this.leaflet.getBounds()) }
  getSize() { const { x, y } = this.leaflet.getSize(); return new Size(x, y) }
  /**
   * Metres per pixel at the centre's latitude, halved by each zoom level. At zoom 11 the equator
   * gives 156543.03392 / 2048, about 76.4, and latitude 60 half of that.
   */
  getResolution() { return 156543.03392 * Math.cos(this.getCenter().lat * Math.PI / 180) / 2 ** this.getZoom() }

  setZoom(zoom: number, immediately = false, duration?: number) {
    this.leaflet.setZoom(zoom, motion(immediately, duration))
  }

  zoomIn() { this.setZoom(this.getZoom() + 1) }
  zoomOut() { this.setZoom(this.getZoom() - 1) }

  setCenter(centre: LngLatLike, immediately = false, duration?: number) {
    this.setZoomAndCenter(this.getZoom(), centre, immediately, duration)
  }

  panTo(centre: LngLatLike, duration?: number) { this.setCenter(centre, false, duration) }
  /**
   * Leaflet moves the view, this moves the picture: `panBy(100, 0)` shifts the view left, so the
   * content goes 100 pixels to the right.
   */
  panBy(x: number, y: number) { this.leaflet.panBy([-x, -y]) }

  setZoomAndCenter(zoom: number, centre: LngLatLike, immediately = false, duration?: number) {
    this.leaflet.setView(LngLat.from(centre).leaflet, zoom, motion(immediately, duration))
  }

  setBounds(bounds: Bounds | number[], immediately = false, avoid?: number[]) {
    const box = bounds instanceof Bounds ? bounds : new Bounds([bounds[0], bounds[1]], [bounds[2], bounds[3]])
    this.leaflet.fitBounds(box.leaflet, { ...padding(avoid), ...motion(immediately) })
  }

  setFitView(overlays?: Overlay | Overlay[] | null, immediately = false, avoid = [60, 60, 60, 60], maxZoom?: number) {
    // Without a list all held overlays count, hidden ones too; an empty list fits nothing.
    const wanted = overlays ? [overlays].flat() : [...this.overlays]
    const box = L.latLngBounds([])
    for (const overlay of wanted) overlay.extent().forEach(point => box.extend(point))
    // `fitBounds` throws on an empty box, which is what overlays without a place leave. A single
    // point has a box without size and goes to the map's highest zoom unless `maxZoom` caps it.
    if (box.isValid()) this.leaflet.fitBounds(box, { ...padding(avoid), maxZoom, ...motion(immediately) })
  }

  setStatus({ dragEnable, zoomEnable }: { dragEnable?: boolean; zoomEnable?: boolean }) {
    if (dragEnable !== undefined) this.leaflet.dragging[dragEnable ? 'enable' : 'disable']()
    if (zoomEnable !== undefined) this.leaflet.touchZoom[zoomEnable ? 'enable' : 'disable']()
  }

  lngLatToContainer(point: LngLatLike) {
    const { x, y } = this.leaflet.latLngToContainerPoint(LngLat.from(point).leaflet)
    return new Pixel(x, y)
  }

  containerToLngLat(pixel: Pixel | [number, number]) {
    const [x, y] = pixel instanceof Pixel ? pixel.toArray() : pixel
    return LngLat.of(this.leaflet.containerPointToLatLng([x, y]))
  }

  resize() { if (!this.gone) this.leaflet.invalidateSize({ animate: false }) }

  add(things: Overlay | Layer | (Overlay | Layer)[]) { for (const thing of [things].flat()) thing.setMap(this) }
  remove(things: Overlay | Layer | (Overlay | Layer)[]) { for (const thing of [things].flat()) thing.setMap(null) }
  /**
   * Each overlay deletes itself from the set during this loop, through `hold`; iterating a Set
   * allows that and skips none.
   */
  clearMap() { for (const overlay of this.overlays) overlay.setMap(null) }
  getAllOverlays(type?: string) { return [...this.overlays].filter(overlay => !type || overlay.kind === type) }

  getLayers() { return [...this.layers] }
  addLayer(layer: Layer) { layer.setMap(this) }
  removeLayer(layer: Layer) { layer.setMap(null) }
  setLayers(layers: Layer[]) {
    for (const old of this.layers) old.setMap(null)
    for (const layer of layers) layer.setMap(this)
  }

  destroy() {
    if (this.gone) return
    // Set first, so that the waiting `complete` timer and late resizes do nothing. Listeners go
    // before the overlays, so they hear nothing of the clearing, and the overlays go while
    // Leaflet's map still stands.
    this.gone = true
    this.watcher?.disconnect()
    this.clearEvents()
    this.clearMap()
    // Leaflet would end a running zoom by a timer, on panes that are gone by then.
    Object.assign(this.leaflet, { _animatingZoom: false })
    this.leaflet.remove()
    this.container.replaceChildren()
    // The real one has lost its parts by then, and whoever still asks it fails.
    for (const name of Object.getOwnPropertyNames(Map.prototype)) {
      // Shadows the prototype's methods on this one object. It has to come last, because
      // `clearMap` still needs `hold`. `destroy` and `resize` are spared, as both return quietly
      // once `gone` is set.
      if (!['constructor', 'destroy', 'leaflet', 'resize'].includes(name)) Object.defineProperty(this, name, { value() { throw new Error(`${name} of a destroyed map`) } })
    }
  }

  /** Called by overlays and layers that come and go. */
  hold(thing: Overlay | Layer, held: boolean) {
    // Having `extent` is what marks an overlay, so a layer class must not have a member of that
    // name.
    if ('extent' in thing) {
      if (held) this.overlays.add(thing)
      else this.overlays.delete(thing)
    } else this.layers = held ? [...this.layers, thing] : this.layers.filter(layer => layer !== thing)
  }

  /** Lines and areas lie in the order of their `zIndex`, equal ones as they came. */
  sortLines() {
    const all = [...this.overlays].filter(o => o.layer instanceof L.Path)
    // The sort is stable, so equal ones keep their order in the set. With `zIndex` 20 added before
    // 10, the order differs, and bringing 10 and then 20 to the front leaves 20 on top.
    const sorted = [...all].sort((a, b) => a.zIndex - b.zIndex)
    if (sorted.some((overlay, i) => overlay !== all[i])) for (const overlay of sorted) (overlay.layer as L.Path).bringToFront()
  }
}

/**
 * Takes milliseconds, where Leaflet wants seconds: 250 becomes 0.25.
 */
const motion = (immediately: boolean, duration?: number): L.ZoomPanOptions =>
  immediately ? { animate: false } : { animate: true, duration: (duration ?? 250) / 1000 }
