/*
 * Fills a map once from the files' handlers. The look-up it returns compares a path piece by piece
 * with the star patterns, of which the first added wins; a miss gives no handler and no ids.
 */
import type { Feature, Handler } from './feature.ts'

/** Makes one table of the paths that these files play, and gives its look-up. A path without "*" wins over one with. */
export function gather(files: Record<string, { default?: Feature }>) {
  const handlers = new Map<string, Handler>()
  for (const [file, { default: feature }] of Object.entries(files)) {
    for (const [path, handler] of Object.entries(feature ?? {})) {
      if (handlers.has(path)) throw new Error(`${file} plays ${path}, which another file plays already`)
      handlers.set(path, handler)
    }
  }
  const patterns = [...handlers.keys()].filter(path => path.includes('*')).map(path => path.split('/'))

  return (path: string): { handler?: Handler; ids: string[] } => {
    if (handlers.has(path)) return { handler: handlers.get(path), ids: [] }
    const pieces = path.split('/')
    const fits = (wanted: string, at: number) => wanted === '*' ? pieces[at] !== '' : wanted === pieces[at]
    const pattern = patterns.find(wanted => wanted.length === pieces.length && wanted.every(fits))
    if (!pattern) return { ids: [] }
    // Decoded after the split, so an encoded slash stays inside its id.
    return { handler: handlers.get(pattern.join('/')), ids: pieces.filter((_, at) => pattern[at] === '*').map(decodeURIComponent) }
  }
}
