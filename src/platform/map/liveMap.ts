import { loadMapScript } from './script'
import type { Layer, MapScript, Plugin, Position, ScriptMap, TapEvent } from './types'

export interface MapSetup {
  center?: Position
  zoom?: number
  zooms?: [number, number]
  plugins?: Plugin[]
  /** The base map, where it isn't the script's own. */
  layers?: (script: MapScript) => Layer[]
  /** Further options of the script's map. */
  more?: object
}
export interface MapListeners {
  complete?: (map: LiveMap) => void
  failed?: (fault: unknown) => void
  tap?: (event: TapEvent) => void
  /** Every move and zoom, whoever caused it. */
  move?: () => void
  zoom?: () => void
  zoomEnd?: () => void
  /** A move or zoom of the user's hand has come to rest. */
  moved?: (centre: Position, zoom: number) => void
}

const living = new Set<LiveMap>()
/** The maps that exist just now; none may outlive its view. */
export const liveMaps = () => [...living]

/** One map in one element, from the load of the script to the end of the view that holds it. */
export class LiveMap {
  script!: MapScript
  map!: ScriptMap
  complete = false
  /** The user has moved or zoomed it: what comes late must not take the view away from them. */
  touched = false
  /** The user's hand moves it, or it still glides from that. */
  inHand = false
  private closed = false
  private waiting: (() => void)[] = []
  private stopWatching = () => {}
  private byHand = false

  constructor(private readonly element: HTMLElement, setup: MapSetup, private readonly listeners: MapListeners = {}) {
    living.add(this)
    this.open(setup).catch((fault) => {
      if (this.closed) return
      console.error('地图初始化失败:', fault)
      listeners.failed?.(fault)
    })
  }

  private async open({ center = [116.397428, 39.90923], zoom = 11, zooms = [2, 20], plugins = [], layers, more }: MapSetup) {
    this.script = await loadMapScript(...plugins)
    if (this.closed) return
    const map = this.map = new this.script.Map(this.element, {
      viewMode: '3D', center, zoom, zooms, rotateEnable: false, pitchEnable: false, resizeEnable: true, ...layers && { layers: layers(this.script) }, ...more,
    })
    this.stopWatching = this.watchHand()
    const { tap, move, zoom: zoomed, zoomEnd } = this.listeners
    // A move may end after its map: a destroyed map answers no more questions.
    const hear = (type: string, fn: (event: any) => void) => map.on(type, (event) => { if (!this.closed) fn(event) })
    hear('click', event => tap?.(event))
    hear('mapmove', () => {
      if (this.byHand) this.touched = this.inHand = true
      move?.()
    })
    hear('zoomchange', () => {
      if (this.byHand) this.touched = true
      zoomed?.()
    })
    hear('zoomend', () => zoomEnd?.())
    for (const end of ['moveend', 'zoomend']) hear(end, () => this.rest())
    hear('complete', () => {
      if (this.complete) return
      this.complete = true
      this.listeners.complete?.(this)
      for (const draw of this.waiting.splice(0)) draw()
    })
  }

  /** Runs now, or as soon as the map is complete; never after it has closed. */
  whenComplete(draw: () => void) {
    if (this.closed) return
    if (this.complete) draw()
    else this.waiting.push(draw)
  }

  /** Moves by code go through here, so that they are not taken for the user's. */
  steer(move: (map: ScriptMap) => void) {
    this.whenComplete(() => {
      this.byHand = false
      this.told = ''
      move(this.map)
    })
  }

  /** Brings a box into view, with so many free pixels around it. */
  fit({ lb, rt }: { lb: Position; rt: Position }, free = 0) {
    this.steer(map => map.setBounds(new this.script.Bounds(lb, rt), true, [free, free, free, free]))
  }

  /** The satellite picture, or the drawn map again. */
  showSatellite(wanted: boolean) {
    this.whenComplete(() => this.map.setLayers([wanted ? new this.script.TileLayer.Satellite() : this.script.createDefaultLayer()]))
  }

  /** The south-west and the north-east corner of what is in view. */
  view(): { lb: Position; rt: Position } {
    // The script's own bounds are no box on a map that could be tilted.
    const at = (x: number, y: number): Position => {
      const { lng, lat } = this.map.containerToLngLat(new this.script.Pixel(x, y))
      return [lng, lat]
    }
    const { width, height } = this.size()
    return { lb: at(0, height), rt: at(width, 0) }
  }

  /** In pixels. */
  size() {
    return { width: this.element.clientWidth, height: this.element.clientHeight }
  }

  // The script doesn't tell who moves the map: a hand on it since the last move by code does.
  private watchHand() {
    const touch = (event: PointerEvent | WheelEvent) => {
      if (event.buttons || event.type === 'wheel') this.byHand = true
    }
    const types = ['pointerdown', 'pointermove', 'wheel'] as const
    types.forEach(type => this.element.addEventListener(type, touch, { capture: true, passive: true }))
    return () => types.forEach(type => this.element.removeEventListener(type, touch, { capture: true }))
  }

  private told = ''
  /** Tells a move by hand: when it has come to rest, or before that for whoever can't wait. */
  rest() {
    this.inHand = false
    if (!this.byHand || !this.touched || !this.listeners.moved) return
    const { lng, lat } = this.map.getCenter()
    const zoom = this.map.getZoom()
    const now = [lng.toFixed(6), lat.toFixed(6), zoom.toFixed(2)].join()
    if (now === this.told) return
    this.told = now
    this.listeners.moved([lng, lat], zoom)
  }

  close() {
    if (this.closed) return
    this.closed = true
    this.waiting = []
    this.stopWatching()
    living.delete(this)
    try {
      this.map?.destroy()
    } catch (fault) {
      // Whatever it stumbles over, the page that closes must go on closing.
      console.error('地图销毁失败:', fault)
    }
  }
}
