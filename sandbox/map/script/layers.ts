/*
 * Wraps Leaflet layers as the layer classes of the map script. Entering a map builds a new Leaflet
 * layer through make, shows it unless it is hidden, and registers it with the map through hold;
 * leaving undoes the registration. Subclasses supply only make, and the server layers only the
 * part of the address that differs by tile.
 */
import L from 'leaflet'
import { Bounds } from './basics.ts'
import { ground } from './ground.ts'
import type { Map } from './map.ts'
import { Placed } from './placed.ts'

interface LayerOptions { zIndex?: number; opacity?: number; visible?: boolean; map?: Map }

export abstract class Layer<T extends LayerOptions = LayerOptions> extends Placed {
  constructor(readonly options: T = {} as T) {
    super()
    // This runs inside the base constructor, before a subclass's own fields are set, so make may
    // rely on options only.
    if (options.map) this.setMap(options.map)
  }

  protected abstract make(): L.Layer

  protected leave(map: Map) { map.hold(this, false) }
  protected enter(map: Map) {
    this.layer = this.make()
    // A hidden layer is still built and held, so that show can add it later.
    if (this.options.visible !== false) this.layer.addTo(map.leaflet)
    map.hold(this, true)
  }

  show() { if (this.map) this.layer?.addTo(this.map.leaflet) }
  /**
   * The layer object is kept, and options.visible is left as it was.
   */
  hide() { this.layer?.remove() }
  getzIndex() { return this.options.zIndex ?? 1 }
  setOpacity(opacity: number) {
    // Also stored, so that a layer made later with look gets the same value.
    this.options.opacity = opacity
    if (this.layer instanceof L.GridLayer || this.layer instanceof L.ImageOverlay) this.layer.setOpacity(opacity)
  }

  /** How Leaflet wants zIndex and opacity. */
  protected get look() { return { zIndex: this.getzIndex(), opacity: this.options.opacity ?? 1 } }
}

export class DefaultLayer extends Layer {
  protected make() { return ground('standard', this.getzIndex()) }
}

export class Satellite extends Layer {
  protected make() { return ground('satellite', this.getzIndex()) }
}

/** Names and roads over imagery: the sandbox has none. */
export class RoadNet extends Layer {
  /**
   * An empty group lets show and hide work as for other layers.
   */
  protected make() { return L.layerGroup() }
}

type Corners = [west: number, south: number, east: number, north: number]
interface TileOptions extends LayerOptions { url: string; params?: Record<string, unknown>; blend?: boolean }

/** Tiles of a server, each with an address of its own. The picture must allow other origins, as the real script needs it. */
abstract class ServerTiles extends Layer<TileOptions> {
  protected abstract address(coords: L.Coords): Record<string, unknown>

  protected make() {
    const layer = L.tileLayer('', { ...this.look, maxZoom: 20, crossOrigin: 'anonymous' })
    layer.getTileUrl = (coords) => {
      // The tile's own values come last and win over a parameter of the same name.
      const query = new URLSearchParams(Object.entries({ ...this.options.params, ...this.address(coords) }).map(([key, value]) => [key, String(value)]))
      // An address that already has a question mark gets its parameters after an ampersand.
      return `${this.options.url}${this.options.url.includes('?') ? '&' : '?'}${query}`
    }
    return layer
  }

  updateParams(params: Record<string, unknown>) {
    // Writes into the params object that the caller passed, if there was one.
    Object.assign(this.options.params ??= {}, params)
    const map = this.map
    // Taking the layer off and putting it back makes the tiles load with the new parameters. With
    // no map, both calls pass null.
    this.setMap(null)
    this.setMap(map)
  }
}

export class WMS extends ServerTiles {
  protected address({ x, y, z }: L.Coords) {
    const bounds = (coords: [number, number], project: boolean) => {
      // Tile numbers times 256 are pixels of the whole world at that zoom. At zoom 1, tile x = 1
      // starts at pixel 256 of 512, which is longitude 0.
      const point = L.CRS.EPSG3857.pointToLatLng(L.point(coords[0] * 256, coords[1] * 256), z)
      if (!project) return [point.lng, point.lat]
      const metres = L.CRS.EPSG3857.project(point)
      return [metres.x, metres.y]
    }
    // Metres are the default, even without params; only this exact SRS gives degrees.
    const metres = this.options.params?.SRS !== 'EPSG:4326'
    // Rows count southwards, so the tile's own corner is its north-west one and the next tile's
    // corner is its south-east.
    const [west, north] = bounds([x, y], metres), [east, south] = bounds([x + 1, y + 1], metres)
    const corners: Corners = [west, south, east, north]
    return { BBOX: corners.join(','), WIDTH: 256, HEIGHT: 256 }
  }
}

export class WMTS extends ServerTiles {
  protected address({ x, y, z }: L.Coords) {
    return { TileMatrix: z, TileRow: y, TileCol: x }
  }
}

export class ImageLayer extends Layer<LayerOptions & { url: string; bounds: Bounds | Corners }> {
  protected make() {
    const { url, bounds } = this.options
    const box = bounds instanceof Bounds ? bounds : new Bounds([bounds[0], bounds[1]], [bounds[2], bounds[3]])
    // A picture that fails shows as nothing, not as the browser's broken one.
    const errorOverlayUrl = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>'
    // In the tile pane the picture stacks with the tile layers by zIndex instead of lying above
    // them all.
    return L.imageOverlay(url, box.leaflet, { ...this.look, crossOrigin: 'anonymous', pane: 'tilePane', errorOverlayUrl })
  }
}
