/*
 * Serves the sandbox backend over HTTP, with a separate world picked by the second part of the
 * path. A request is read whole, then goes either to a sandbox control call, to a prearranged
 * answer, to a file or to the feature handler found for its path. Control calls return before the
 * call is noted, so they don't show up in the world's own list of calls. Each way out ends with
 * true, except that files return what sendFile gives.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { fail, type Call, type Feature } from './feature.ts'
import { sendFile } from './files/files.ts'
import { gather } from './paths.ts'
import { worldOf } from './world.ts'

const findHandler = gather(import.meta.glob<{ default?: Feature }>(['./*/**/*.ts', '!./**/*.test.ts'], { eager: true }))

async function readBody(req: IncomingMessage) {
  const blocks: Buffer[] = []
  for await (const block of req) blocks.push(block as Buffer)
  // The blocks are joined before decoding, since a multi-byte character may be split between two
  // of them.
  const text = Buffer.concat(blocks).toString()
  if (!text) return null
  try {
    return JSON.parse(text)
  } catch {
    // A body that isn't JSON is passed on as plain text.
    return text
  }
}

/** Answers /backend/<world>/<path of the real server>. */
export async function answerBackend(url: URL, req: IncomingMessage, res: ServerResponse) {
  // The path /backend/w/a/b splits into '', 'backend', 'w', 'a', 'b', so name is w and path
  // becomes a/b.
  const [, , name, ...rest] = url.pathname.split('/')
  const path = rest.join('/')
  const world = worldOf(decodeURIComponent(name))
  const query = Object.fromEntries(url.searchParams)
  const body = await readBody(req)

  const send = (status: number, answer: unknown) => {
    res.statusCode = status
    res.setHeader('Access-Control-Allow-Origin', '*')
    if (answer instanceof Uint8Array) {
      res.setHeader('Content-Type', 'application/octet-stream')
      res.end(answer)
    } else {
      res.setHeader('Content-Type', 'application/json;charset=UTF-8')
      res.end(JSON.stringify(answer))
    }
    return true
  }

  // What a test asks of its world: an error, a delay or no answer for coming calls, or the loss of all sessions.
  if (path === 'sandbox/next') return world.arrange(body), send(200, { code: 200 })
  if (path === 'sandbox/expire') return world.sessions.clear(), send(200, { code: 200 })
  if (path === 'sandbox/calls') return send(200, world.calls)
  if (path === 'sandbox/forget') return world.forget(), send(200, { code: 200 })

  world.note({ path, method: req.method ?? 'GET', query, body, sent: Number(req.headers['x-sent'] ?? 0) })
  const arranged = world.takeArranged(path)
  // A delay alone only postpones the call; it then runs on to the usual handling.
  if (arranged?.delay) await new Promise(done => setTimeout(done, arranged.delay))
  if (arranged?.drop) {
    // Broken off in the middle: a connection that closes without a word is tried again by the browser itself.
    res.writeHead(200, { 'Content-Length': 100 }).write('{')
    setTimeout(() => res.destroy(), 20)
    return true
  }
  // Comparing with undefined lets a test arrange null as an answer.
  if (arranged?.body !== undefined) return send(arranged.status ?? 200, arranged.body)
  // Cutting five characters leaves the slash in front: files/a.jpg becomes /a.jpg.
  if (path.startsWith('files/')) return sendFile(decodeURIComponent(path.slice(5)), world, req, res)

  const { handler, ids } = findHandler(path)
  const user = world.sessions.get(query.authKey) ?? null
  if (!handler) return send(404, fail(404, `接口不存在: ${path}`))
  if (!user && !handler.open) return send(200, fail(401, '登录已失效，请重新登录'))
  // In input a body field wins over a query field of the same name; arrays and plain text are
  // reachable through body alone.
  const call: Call = { path, ids, headers: req.headers, query, body, input: { ...query, ...(body && !Array.isArray(body) && typeof body === 'object' ? body : {}) }, user: user!, world, backend: `http://${req.headers.host}/backend/${name}/` }
  const answer = await handler(call)
  // An answer with a body key is sent raw with its own status and type; others go out as JSON.
  if (!('body' in answer)) return send(200, answer)
  res.writeHead(answer.status, { 'Content-Type': answer.type, 'Access-Control-Allow-Origin': '*' }).end(answer.body)
  return true
}
