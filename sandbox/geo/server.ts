import type { IncomingMessage, ServerResponse } from 'node:http'
import { World } from '../backend/world.ts'
import { roadFeatures } from './roadFeatures.ts'
import { answerWms, refusal, type Layers } from './wms.ts'

/** Nothing that the client saves changes a block, so one county serves every world. */
const county = new World('map server')
const layers: Layers = { grid_section_tunnel_slope_bridge: () => roadFeatures(county) }

/** The map server of the responsibility blocks. It is another host than the backend, and a session has no business there. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  if (url.pathname !== '/geoserver/wms') return false
  const query = Object.fromEntries(url.searchParams)
  const { status, type, body } = 'authKey' in query || 'sessionId' in query ? refusal('A session was sent to a stranger', 403) : answerWms(query, layers)
  res.writeHead(status, { 'Content-Type': type, 'Access-Control-Allow-Origin': '*' }).end(body)
  return true
}
