export { drawClusters, type ClusterLook } from './clusters'
export { LiveMap, liveMaps, type MapListeners, type MapSetup } from './liveMap'
export { loadMapScript } from './script'
export type * from './types'
