import type { IncomingMessage, ServerResponse } from 'node:http'
import gcoord from 'gcoord'
import { sceneOf, type Tile } from '../map/script/scene.ts'
import { groundTile, nameTile } from './svg.ts'

/** The settings of the situation maps. */
const played = { tileKey: '5f0a2c7e9b14d63a8e20f5c7b91d4a6e', mapProxySign: '4821', annualReportAreaCode: '990123101' }
export const firstScript = `window.veltradaSettings = Object.assign(${JSON.stringify(played)}, window.veltradaSettings)`

/** These tiles lie in WGS-84, some 500 m beside the county's own coordinates. */
const scene = sceneOf(point => gcoord.transform(point as [number, number], gcoord.GCJ02, gcoord.WGS84))
const names = (tile: Tile) => nameTile(scene.names(tile))
const layers: Record<string, ((tile: Tile) => string) | undefined> = {
  vec: tile => groundTile(scene.figures(tile, 'standard')),
  img: tile => groundTile(scene.figures(tile, 'satellite')),
  cva: names,
  cia: names,
}

/** Status and body; the names of the query are in small letters. */
function tileOf(layer: string, query: Record<string, string>): [number, string] {
  if ('authkey' in query || 'sessionid' in query) return [400, '会话不应发往瓦片服务']
  if (!/^[0-9a-f]{32}$/.test(query.tk ?? '')) return [403, '非法key']
  const draw = layers[layer]
  const tile = { z: Number(query.tilematrix), y: Number(query.tilerow), x: Number(query.tilecol) }
  const understood = query.service === 'WMTS' && query.request === 'GetTile' && query.layer === layer && query.tilematrixset === 'w'
  return draw && understood && Object.values(tile).every(Number.isInteger) ? [200, draw(tile)] : [400, '请求参数非法']
}

/** The tile service. Each of its hosts is a folder here: /tile-service/<host>/<layer>_w/wmts. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  const [, layer] = url.pathname.match(/^\/tile-service\/\w+\/(\w+)_w\/wmts$/) ?? []
  if (!layer) return false
  const [status, body] = tileOf(layer, Object.fromEntries([...url.searchParams].map(([name, value]) => [name.toLowerCase(), value])))
  res.writeHead(status, {
    'Access-Control-Allow-Origin': '*',
    ...status === 200 ? { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=600' } : { 'Content-Type': 'text/plain;charset=UTF-8' },
  }).end(body)
  return true
}
