/*
 * Builds the global AMap object over Leaflet and adds its styles to the page. Once AMap is on the
 * window, the plug-ins named in the script's own address are switched on, and last the callback
 * named there is called, so it finds everything ready.
 */
import styles from 'leaflet/dist/leaflet.css?inline'
import { Bounds, LngLat, Pixel, Size } from './basics.ts'
import { MarkerCluster } from './cluster.ts'
import { DefaultLayer, ImageLayer, RoadNet, Satellite, WMS, WMTS } from './layers.ts'
import { Map } from './map.ts'
import { Circle, Icon, InfoWindow, Marker, Polygon, Polyline, teachMarkersToMove, Text } from './overlays.ts'
import { CitySearch, DistrictSearch, Geocoder, Geolocation } from './services.ts'

// The used part of the map script, played over Leaflet. A plug-in's class is missing until the plug-in was asked for.
const plugins: Record<string, () => void> = {
  'AMap.MarkerCluster': () => { script.MarkerCluster = MarkerCluster },
  'AMap.DistrictSearch': () => { script.DistrictSearch = DistrictSearch },
  'AMap.Geolocation': () => { script.Geolocation = Geolocation },
  'AMap.CitySearch': () => { script.CitySearch = CitySearch },
  'AMap.Geocoder': () => { script.Geocoder = Geocoder },
  'AMap.MoveAnimation': teachMarkersToMove,
}

/**
 * The plug-in functions above name this constant before it is set, which works because they run
 * only when called.
 */
const script: Record<string, any> = {
  version: '2.0', Map, LngLat, Pixel, Size, Bounds, Marker, Icon, Text, InfoWindow, Polyline, Polygon, Circle,
  TileLayer: Object.assign(DefaultLayer, { Satellite, RoadNet, WMS, WMTS }),
  ImageLayer,
  createDefaultLayer: (options: object) => new DefaultLayer(options),
  plugin(names: string | string[], loaded?: () => void) {
    // The timer makes loaded run after the caller's own code, even if nothing had to be added.
    // Unknown names are skipped.
    setTimeout(() => {
      for (const name of [names].flat()) plugins[name]?.()
      loaded?.()
    })
  },
}

// As the real one's, these styles come after the page's own, and make the map's element a relative box.
const look = document.createElement('style')
look.textContent = `${styles}
.leaflet-container { position: relative; font: inherit; background: #eaeef3; z-index: 0; -webkit-user-select: none; user-select: none }
.leaflet-container img { max-width: none }
/* A marker's picture keeps the width that it was given. */
.leaflet-container .leaflet-marker-pane img { width: revert-layer }
.leaflet-div-icon { border: 0; background: none }`
document.head.append(look)
Object.assign(window, { AMap: script })

/**
 * currentScript is set only while a classic script first runs, so it has to be read here and not
 * inside a later callback.
 */
const { searchParams } = new URL((document.currentScript as HTMLScriptElement).src)
// Without the parameter the list holds one empty name, which matches no plug-in.
for (const name of (searchParams.get('plugin') ?? '').split(',')) plugins[name]?.()
const callback = searchParams.get('callback')
if (callback) (window as any)[callback]?.()
