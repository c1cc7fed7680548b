import type { Layer, MapScript } from '@/platform/map'
import { settings } from '@/settings'

/** The base map of the tile service: the ground, and the names over it. It is somebody else's host and gets no session. */
export function serviceTiles({ TileLayer }: MapScript, satellite = false): Layer[] {
  const [host, names] = satellite ? [settings.satelliteTileHost, ['img', 'cia']] : [settings.tileHost, ['vec', 'cva']]
  return names.map((name, i) => new TileLayer.WMTS({
    url: `${host}/${name}_w/wmts`, tileSize: 256, zIndex: i + 1,
    params: { Service: 'WMTS', Request: 'GetTile', Version: '1.0.0', Layer: name, Style: 'default', TileMatrixSet: 'w', Format: 'tiles', tk: settings.tileKey },
  }))
}
