import type { IncomingMessage, ServerResponse } from 'node:http'
import { answerBackend } from './backend/server.ts'

type Answerer = (url: URL, req: IncomingMessage, res: ServerResponse) => Promise<boolean>

/** Each thing that the sandbox plays has a file `<name>/server.ts`, whose `answer` takes the requests it knows. */
const players = Object.values(import.meta.glob<{ answer?: Answerer }>('./*/server.ts', { eager: true }))

export async function answer(req: IncomingMessage, res: ServerResponse) {
  const url = new URL(req.url ?? '/', 'http://sandbox')
  if (url.pathname.startsWith('/backend/')) return answerBackend(url, req, res)
  for (const player of players) if (await player.answer?.(url, req, res)) return true
  return false
}

/** Runs in the page before the client's first script: deployment settings that point at this sandbox. */
export const firstScript = `
  (function () {
    var world = new URLSearchParams(location.search).get('world') || 'demo'
    window.veltradaSettings = Object.assign({ backend: location.origin + '/backend/' + encodeURIComponent(world) + '/' }, window.veltradaSettings)
  })()
`
