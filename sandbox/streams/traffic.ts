import { worldOf } from '../backend/world.ts'

export interface Talk { name: string; messages: number; bytes: number; closed?: { code: number; reason: string } }
/** The live streams that are being watched now, and every talk so far. */
export interface Traffic { watched: string[]; talks: Talk[] }

export const trafficOf = (world: string) => worldOf(world).table<Traffic>('streamTraffic', () => ({ watched: [], talks: [] }))

/** The pieces of /streams/<world>/<kind>/<name>; nothing for another address. */
export function readAddress({ pathname }: URL) {
  const [, root, ...pieces] = pathname.split('/')
  if (root !== 'streams') return
  const [world = '', kind = '', name = ''] = pieces.map(decodeURIComponent)
  return { world, kind, name }
}
