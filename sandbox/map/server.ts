import { readdirSync, statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join } from 'node:path'
import { build } from 'vite'
import { lookUp } from './lookups.ts'

const folder = join(process.cwd(), 'sandbox/map/script')
let built: { of: number; code: Promise<string> } | undefined

/** The script as one file, made when first asked for and again when its source has changed. */
function script() {
  const newest = Math.max(...readdirSync(folder).map(file => statSync(join(folder, file)).mtimeMs))
  if (built?.of !== newest) built = { of: newest, code: bundle() }
  return built.code
}

async function bundle() {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    build: { write: false, target: 'chrome74', lib: { entry: join(folder, 'index.ts'), formats: ['iife'], name: 'mapScript' } },
  })
  const [{ output }] = [result].flat() as { output: { code?: string }[] }[]
  return output.find(part => part.code)!.code!
}

/** The map service under /map-service/: its script at `maps`, its look-ups at their real paths. */
export async function answer(url: URL, _req: IncomingMessage, res: ServerResponse) {
  const [, path] = url.pathname.match(/^\/map-service\/(.*)$/) ?? []
  if (path === undefined) return false
  res.setHeader('Access-Control-Allow-Origin', '*')
  if (path === 'maps') {
    const code = await script()
    res.setHeader('Content-Type', 'text/javascript;charset=UTF-8')
    res.end(code)
  } else {
    res.setHeader('Content-Type', 'application/json;charset=UTF-8')
    res.end(JSON.stringify(lookUp(path, Object.fromEntries(url.searchParams))))
  }
  return true
}
