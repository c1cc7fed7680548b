import type { Plugin } from 'vite'

/**
 * A page that couldn't be fetched must open once the network is back. The browser remembers a module that failed,
 * for the life of the document; so all files of a page are fetched first, in a way that leaves no such memory, and imported then.
 */
export const steadyImports = (): Plugin => ({
  name: 'steady-imports',
  apply: 'build',
  enforce: 'post',
  transform: (_code, id) => id === '\0vite/preload-helper.js' ? { code: helper, map: null } : undefined,
})

const helper = `
const here = new Map()
document.querySelectorAll('script[type=module][src], link[rel=modulepreload], link[rel=stylesheet]').forEach(e => here.set(e.src || e.href, 1))

const style = href => new Promise((done, failed) => {
  const link = document.createElement('link')
  link.rel = 'stylesheet'
  link.crossOrigin = ''
  link.href = href
  link.onload = done
  link.onerror = () => {
    link.remove()
    failed(new Error('Not reachable: ' + href))
  }
  document.head.append(link)
})
// Into the browser's cache, whole, from where the import takes it. Resources inside an app can't fail this way.
const script = href => href.startsWith('http') && fetch(href).then(answer => {
  if (!answer.ok) throw new Error(answer.status + ' ' + href)
  return answer.arrayBuffer()
})

function fetched(href) {
  if (!here.has(href)) here.set(href, Promise.resolve((href.endsWith('.css') ? style : script)(href)).catch(fault => {
    here.delete(href)
    throw fault
  }))
  return here.get(href)
}

export const __vitePreload = (load, deps, importer) =>
  Promise.all((deps || []).map(dep => fetched(new URL(dep, importer).href))).then(load)
// What Vite makes of an import that is used on the spot.
export const __vitePreloadThunk = (load, deps, importer) => __vitePreload(load, deps, importer).then(use => use?.())
`
