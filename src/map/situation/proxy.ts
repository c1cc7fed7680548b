import { useToken } from '@/core/session'
import type { Layer, LiveMap } from '@/platform/map'
import { settings } from '@/settings'
import { MapApi } from '../MapApi'
import { addWmsTiles, mercatorBox, type FeatureCollection, type WmsSource } from '../wms'
import { routeLike } from './filters'

export const NETWORK_LAYER = 'section_tunnel_bridge'
export const HISTORY_LAYER = 't_ods_annual_history_section'

/** What the map server tells of a section. */
export interface SectionProperties {
  code?: string
  rd_path_code: string
  rd_path_name?: string
  areaid?: number | string
  town_name?: string
  start_position?: string
  end_position?: string
  start_pile?: number
  end_pile?: number
  start_axis?: string
}
export type FoundFeatures = FeatureCollection<SectionProperties>

// The proxy is asked past the request layer, whose new login must not follow a tile: so the session is added here.
function session() {
  const token = useToken()
  return { authKey: token.getAuthKey(), sessionId: token.getSessionId() }
}

export const proxied = (layers: string, filter: string): WmsSource =>
  ({ url: `${MapApi.getMapBaseURL()}road-way/geoMap/getGeoData`, layers, filter, session: session() })

export const addRoadTiles = (live: LiveMap, source: WmsSource) => addWmsTiles(live, source, { SIGN: settings.mapProxySign })

/** One picture of what is in view now. It stays on that piece of the map. */
export function addRoadImage(live: LiveMap, { url, layers, filter, session }: WmsSource): Layer {
  const view = live.view()
  const { width, height } = live.size()
  const parameters = {
    SERVICE: 'WMS', VERSION: '1.1.0', REQUEST: 'GetMap', LAYERS: layers, TRANSPARENT: true, SRS: 'EPSG:3857', STYLES: '', FORMAT: 'image/png',
    ...session, CQL_FILTER: filter, BBOX: mercatorBox(view), WIDTH: width, HEIGHT: height,
  }
  const query = Object.entries(parameters).map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`).join('&')
  const layer = new live.script.ImageLayer({ url: `${url}?${query}`, bounds: new live.script.Bounds(view.lb, view.rt), zIndex: 500, opacity: 1 })
  layer.setMap(live.map)
  return layer
}

/** The sections of the routes whose code holds this text, with their lines. */
export const askRoute = (code: string) => fetch(`${MapApi.getMapBaseURL()}road-way/geoMap/getWfsData?${new URLSearchParams({
  SERVICE: 'WFS', VERSION: '1.0.0', REQUEST: 'GetFeature', typeName: HISTORY_LAYER, outputFormat: 'application/json',
  CQL_FILTER: routeLike(code), SRSNAME: 'EPSG:4326', ...session(),
})}`)
