import type { IncomingMessage, ServerResponse } from 'node:http'
import { answerBackend } from '../backend/server.ts'

/** The server of the client forwards what lies under /sky/ to the vehicle platform, whose own paths begin with "sky/" too. */
export async function answer(url: URL, req: IncomingMessage, res: ServerResponse) {
  if (!url.pathname.startsWith('/sky/sky/')) return false
  const world = new URL(req.headers.referer ?? url).searchParams.get('world') || 'demo'
  return answerBackend(new URL(`/backend/${encodeURIComponent(world)}${url.pathname.slice('/sky'.length)}${url.search}`, url), req, res)
}
