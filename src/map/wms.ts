import type { LiveMap, Position } from '@/platform/map'

/** A layer of a map server, and which of its features are wanted. */
export interface WmsSource {
  url: string
  layers: string
  /** In CQL; an empty one isn't sent. */
  filter?: string
  /** Only for the backend's own proxy: no other host gets it. */
  session?: { authKey: string; sessionId: string }
}

export interface MapFeature<Properties> { id?: string; properties?: Properties | null }
export interface FeatureCollection<Properties> { features?: MapFeature<Properties>[] | null }

const HALF_EQUATOR = 20037508.34

/** A place in Web Mercator metres (EPSG:3857). */
export const toMercator = ([lng, lat]: Position) =>
  [HALF_EQUATOR * lng / 180, Math.log(Math.tan((90 + lat) * Math.PI / 360)) / (Math.PI / 180) * HALF_EQUATOR / 180]

/** The BBOX of a view, such as `live.view()`, in those metres. */
export const mercatorBox = ({ lb, rt }: { lb: Position; rt: Position }) => [...toMercator(lb), ...toMercator(rt)].join(',')

/** An address with these parameters in their order; empty ones are left out. */
export function wmsAddress(url: string, parameters: Record<string, unknown>) {
  const pairs = Object.entries(parameters).filter(([, value]) => value != null && value !== '')
  return `${url}?${pairs.map(pair => pair.map(part => encodeURIComponent(String(part))).join('=')).join('&')}`
}

/**
 * Lays the server's tiles over a complete map, and gives the layer: `layer.setMap(null)` takes it off.
 * So does a change of the base map (`showSatellite`), after which it has to be added anew.
 */
export function addWmsTiles(live: LiveMap, { url, layers, filter, session }: WmsSource, more?: Record<string, unknown>) {
  const params = {
    SERVICE: 'WMS', VERSION: '1.1.1', REQUEST: 'GetMap', LAYERS: layers, TRANSPARENT: true, SRS: 'EPSG:4326', STYLES: '', ...more, FORMAT: 'image/png',
    ...session, ...filter && { CQL_FILTER: filter },
  }
  const layer = new live.script.TileLayer.WMS({ url, blend: true, opacity: 1, zIndex: 500, params })
  layer.setMap(live.map)
  return layer
}

/** What the server has within 20 pixels of a place on a complete map; null when it doesn't say. Goes past the request layer, so no new login follows it. */
export async function queryFeatures<Properties>(live: LiveMap, place: Position, { url, layers, filter, session }: WmsSource) {
  try {
    const { x, y } = live.map.lngLatToContainer(place)
    const { width, height } = live.size()
    const answer = await fetch(wmsAddress(url, {
      SERVICE: 'WMS', VERSION: '1.1.1', REQUEST: 'GetFeatureInfo', LAYERS: layers, QUERY_LAYERS: layers, SRS: 'EPSG:3857',
      BBOX: mercatorBox(live.view()), WIDTH: width, HEIGHT: height, X: Math.round(x), Y: Math.round(y),
      INFO_FORMAT: 'application/json', BUFFER: 20, TRANSPARENT: true, FORMAT: 'image/png', ...session, CQL_FILTER: filter,
    }))
    if (answer.ok) return await answer.json() as FeatureCollection<Properties> | null
    console.warn('要素查询失败:', answer.status)
  } catch (fault) {
    console.warn('要素查询失败:', fault)
  }
  return null
}
