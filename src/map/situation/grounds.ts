import { clickPointToLngLat, lngLatToDrawPosition } from '@/core/map/MapUtils'
import type { Layer, LiveMap, MapSetup } from '@/platform/map'
import type { ClusterOptions } from '../cluster/useClusterMap'
import type { WmsSource } from '../wms'
import { historyFilter, networkFilter, type WmsDatas } from './filters'
import { addRoadImage, addRoadTiles, HISTORY_LAYER, NETWORK_LAYER } from './proxy'
import { serviceTiles } from './tileService'

/** What a situation map stands on, and all that follows from it. */
export interface Ground {
  setup: MapSetup
  showBase(live: LiveMap, satellite: boolean): void
  cluster: ClusterOptions
  /** The map server's layer of roads, the filter for it, and how it is laid over the map. */
  layers: string
  buildCQLFilter(wanted: WmsDatas, zoom: number): string
  addRoads(live: LiveMap, source: WmsSource): Layer
  /** The script shows the first layer of this kind only once the map has been set anew. */
  needsNudge?: boolean
  /** The own position is looked at closely, with the pile there; or its marker glides from fix to fix. */
  ownPosition: 'pile' | 'gliding'
}

/** The map service's own base map, in our coordinates, with the road network in tiles. */
export const kvmapclusterGis: Ground = {
  setup: { zoom: 13, plugins: ['MarkerCluster', 'DistrictSearch'] },
  showBase: (live, satellite) => live.showSatellite(satellite),
  cluster: { needsPile: true, second: 'script' },
  layers: NETWORK_LAYER,
  buildCQLFilter: networkFilter,
  addRoads: addRoadTiles,
  ownPosition: 'pile',
}

/** The tile service's base map. It lies in WGS-84, as its road layer does: every place of ours is converted on its way in and out. */
export const kvmapclusterTdt: Ground = {
  setup: { zoom: 13, zooms: [2, 17.5], plugins: ['MarkerCluster', 'DistrictSearch', 'MoveAnimation'], layers: serviceTiles },
  showBase: ({ map, script }, satellite) => map.setLayers(serviceTiles(script, satellite)),
  cluster: {
    toMap: lngLatToDrawPosition, fromMap: clickPointToLngLat,
    fitOnce: true, sizes: { bridge: [24, 24], bridge_1: [24, 24] }, smallPills: true, needsPile: true, lift: 5, subLevels: 3,
  },
  layers: HISTORY_LAYER,
  buildCQLFilter: historyFilter,
  addRoads: addRoadImage,
  needsNudge: true,
  ownPosition: 'gliding',
}
