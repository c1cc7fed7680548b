/*
 * Turns a folder under sandbox into one script and one style text with Vite, kept in memory and
 * never written to disk. The cache holds promises, so callers that come while a build runs wait
 * for that same one.
 */
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build } from 'vite'

interface Bundle { code: string; styles: string }
const made = new Map<string, { of: number; bundle: Promise<Bundle> }>()

/** The scripts of a sandbox folder as one, entered at its index.ts: made when first asked for, and again when one of them has changed. */
export function bundled(name: string) {
  const folder = join(process.cwd(), 'sandbox', name)
  // Only direct entries of the folder count; an edit to a file in a subfolder doesn't change this
  // time.
  const newest = Math.max(...readdirSync(folder).map(file => statSync(join(folder, file)).mtimeMs))
  let found = made.get(name)
  if (found?.of !== newest) made.set(name, found = { of: newest, bundle: make(join(folder, 'index.ts')) })
  return found!.bundle
}

async function make(entry: string): Promise<Bundle> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    plugins: [vue()],
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, target: 'chrome74', lib: { entry, formats: ['iife'], name: 'sandboxScript' } },
  })
  // Vite may return one result or a list; flat() makes both a list, and the single format leaves
  // one entry.
  const [{ output }] = [result].flat() as { output: { type: string; code?: string; source?: string | Uint8Array }[] }[]
  return {
    code: output.find(part => part.code)!.code!,
    styles: output.flatMap(part => part.type === 'asset' ? String(part.source) : []).join('\n'),
  }
}
