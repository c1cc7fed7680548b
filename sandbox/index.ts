import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import { answerBackend } from './backend/server.ts'

interface Player {
  /** Takes the requests that it knows. */
  answer?: (url: URL, req: IncomingMessage, res: ServerResponse) => Promise<boolean>
  /** Takes the WebSockets that it knows, and leaves all others alone. */
  upgrade?: (url: URL, req: IncomingMessage, connection: Duplex, head: Buffer) => void
  /** Runs in the client before its own first script. */
  firstScript?: string
}

/** Each thing that the sandbox plays has a file `<name>/server.ts`. */
const players = Object.values(import.meta.glob<Player>('./*/server.ts', { eager: true }))

export async function answer(req: IncomingMessage, res: ServerResponse) {
  const url = new URL(req.url ?? '/', 'http://sandbox')
  if (url.pathname.startsWith('/backend/')) return answerBackend(url, req, res)
  for (const player of players) if (await player.answer?.(url, req, res)) return true
  return false
}

export function upgrade(req: IncomingMessage, connection: Duplex, head: Buffer) {
  const url = new URL(req.url ?? '/', 'http://sandbox')
  for (const player of players) player.upgrade?.(url, req, connection, head)
}

/** Runs in the page before the client's first script: deployment settings that point at this sandbox, and what the players add. */
export const firstScript = [`
  (function () {
    var world = new URLSearchParams(location.search).get('world') || 'demo'
    window.veltradaSettings = Object.assign({ backend: location.origin + '/backend/' + encodeURIComponent(world) + '/', photosOptionalArea: '990100', quarterlyCountyPrefix: '990100', vostrelProvince: '991' }, window.veltradaSettings)
  })()
`, ...players.map(player => player.firstScript ?? '')].join(';\n')
