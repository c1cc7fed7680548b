/** Longitude first, as the map script, the server and our records write a place. */
export type Position = [longitude: number, latitude: number]
/**
 * The form in which the script hands out places, as from getCenter(). It has no indexes, so it
 * must be turned into [lng, lat] before it can serve as a Position.
 */
export interface LngLat { lng: number; lat: number }
/**
 * What the script accepts for a place. The plain number[] lets computed coordinates through
 * without a cast, but the compiler then doesn't check that there are exactly two numbers.
 */
type Place = Position | number[] | LngLat
/** Free pixels at the top, bottom, left and right. */
export type Margins = [number, number, number, number]

interface Speaking {
  on(type: string, fn: (event: any) => void): void
  off(type: string, fn: (event: any) => void): void
}
interface Pixel { x: number; y: number }
export interface TapEvent { lnglat: LngLat; target: any; pixel: Pixel }

export interface Bounds { getSouthWest(): LngLat; getNorthEast(): LngLat }

export interface ScriptMap extends Speaking {
  getZoom(): number
  setZoom(zoom: number, immediately?: boolean, duration?: number): void
  getCenter(): LngLat
  setCenter(place: Place, immediately?: boolean, duration?: number): void
  /**
   * Changes both in one movement; setZoom() followed by setCenter() would start two.
   */
  setZoomAndCenter(zoom: number, place: Place, immediately?: boolean, duration?: number): void
  getBounds(): Bounds
  /**
   * The margins don't follow the order of CSS: [10, 20, 30, 40] keeps 20 pixels free at the bottom
   * and 40 at the right.
   */
  setBounds(bounds: Bounds, immediately?: boolean, margins?: Margins): void
  /**
   * Without overlays, or with null, the view is fitted to all that are on the map. maxZoom matters
   * for a single point, which has no extent to limit the zoom.
   */
  setFitView(overlays?: Overlay | Overlay[] | null, immediately?: boolean, margins?: Margins, maxZoom?: number): void
  lngLatToContainer(place: Place): Pixel
  containerToLngLat(pixel: Pixel): LngLat
  /**
   * Replaces the whole set of layers, the base map included, whereas add() puts one on top of what
   * is there.
   */
  setLayers(layers: Layer[]): void
  add(things: Overlay | Layer | (Overlay | Layer)[]): void
  remove(things: Overlay | Layer | (Overlay | Layer)[]): void
  resize(): void
  destroy(): void
}

export interface Layer extends Speaking { setMap(map: ScriptMap | null): void; setOpacity(opacity: number): void }

/**
 * Options defaults to any, so that markers and lines can stand together in one Overlay[].
 */
export interface Overlay<Options = any> extends Speaking {
  setMap(map: ScriptMap | null): void
  getExtData(): any
  setExtData(data: unknown): void
  getOptions(): Options
  show(): void
  hide(): void
}

export interface MarkerOptions {
  position?: Place
  content?: string | HTMLElement
  offset?: [number, number]
  anchor?: 'top-left' | 'center' | 'bottom-center' | 'middle-left'
  angle?: number
  zIndex?: number
  extData?: unknown
  cursor?: string
  clickable?: boolean
  /**
   * When true, a tap on the marker reaches the map's own listeners as well.
   */
  bubble?: boolean
}
export interface Marker extends Overlay<MarkerOptions> {
  getPosition(): LngLat
  setPosition(place: Place): void
  setContent(content: string | HTMLElement): void
  setOffset(offset: [number, number]): void
  setAnchor(anchor: string): void
  setAngle(angle: number): void
  /**
   * The lower-case z is the script's own spelling; setZIndex would not be found at run time.
   */
  setzIndex(zIndex: number): void
  /** With the plug-in AMap.MoveAnimation. */
  moveTo(place: Place, options: { duration: number; autoRotation?: boolean }): void
}

export interface LineOptions {
  /**
   * The nested form is for several rings or parts, such as a polygon with a hole. One path is a
   * list of places, and each place may itself be a number[].
   */
  path?: Place[] | Place[][]
  strokeColor?: string
  strokeWeight?: number
  strokeOpacity?: number
  strokeStyle?: 'solid' | 'dashed'
  strokeDasharray?: number[]
  lineJoin?: 'round' | 'miter' | 'bevel'
  lineCap?: 'round' | 'butt' | 'square'
  fillColor?: string
  fillOpacity?: number
  zIndex?: number
  bubble?: boolean
  extData?: unknown
  /**
   * Lets callers keep fields of their own among the options. The price is that a misspelt option,
   * say strokeColour, compiles without complaint.
   */
  [own: string]: unknown
}
export interface Line extends Overlay<LineOptions> {
  setOptions(options: LineOptions): void
  /**
   * Null has to be ruled out before the result goes to setBounds().
   */
  getBounds(): Bounds | null
}

export interface InfoWindow extends Speaking {
  open(map: ScriptMap, place: Place): void
  close(): void
}

export interface ClusterContext { marker: Marker; count: number; data?: any[]; clusterData?: any[] }
export interface ClusterLayer extends Speaking {
  setMap(map: ScriptMap | null): void
  getClustersCount?(): number
}

/**
 * Answers by callback and has no separate path for errors: a failure arrives as another status, so
 * status must be looked at before result.
 */
type Ask<Result> = (answer: (status: string, result: Result) => void) => void

/** The global object of the map script: what we use of it. */
export interface MapScript {
  Map: new (element: HTMLElement, options: object) => ScriptMap
  LngLat: new (lng: number, lat: number) => LngLat
  Pixel: new (x: number, y: number) => Pixel
  Bounds: new (southWest: Place, northEast: Place) => Bounds
  Marker: new (options: MarkerOptions) => Marker
  Polyline: new (options: LineOptions) => Line
  Polygon: new (options: LineOptions) => Line
  InfoWindow: new (options: object) => InfoWindow
  TileLayer: { new (options?: object): Layer; Satellite: new () => Layer; WMS: new (options: object) => Layer; WMTS: new (options: object) => Layer }
  ImageLayer: new (options: object) => Layer
  createDefaultLayer(options?: object): Layer
  /**
   * Takes full names such as 'AMap.Geocoder'. Since loaded is not called for a plug-in that can't
   * be fetched, addPlugin() sets a time limit beside it.
   */
  plugin(names: string[], loaded: () => void): void
  // With their plug-ins.
  MarkerCluster: new (map: ScriptMap, items: object[], options: object) => ClusterLayer
  DistrictSearch: new (options: object) => { search(name: string, answer: (status: string, result: any) => void): void }
  Geolocation: new (options: object) => { getCurrentPosition: Ask<any>; getCityInfo: Ask<any> }
  CitySearch: new () => { getLocalCity: Ask<any> }
  Geocoder: new (options: object) => { getAddress(place: Place, answer: (status: string, result: any) => void): void }
}
/**
 * Names without the prefix 'AMap.', which loadMapScript() puts before them. MoveAnimation has no
 * constructor in MapScript, as it brings moveTo() to markers instead.
 */
export type Plugin = 'MarkerCluster' | 'DistrictSearch' | 'Geolocation' | 'CitySearch' | 'Geocoder' | 'MoveAnimation'
