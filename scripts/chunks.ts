import type { Plugin, Rolldown } from 'vite'

/*
 * How the client is cut into files, so that the first opening of a feature is one fetch:
 *   index    what the start needs
 *   featureRoutes  the route tables of src/packages, fetched beside the first page after the login
 *   home     the home pages and what they stand on
 *   shared   what several features use; src/fetchShared.ts has it ready before the first tap
 *   NAME     one for each folder of src/packages and src/pages, with the pieces that only it uses
 * What is imported on first use stays a file of its own.
 */

/** Too large to be waited for by a page that doesn't show them. */
const large = /\/node_modules\/(echarts|zrender|hls\.js|mpegts\.js|recorder-core|pdfjs-dist|pinyin-pro|@amap)\//
const folderOf = (id: string) => id.match(/\/src\/(?:packages|pages)\/([^/]+)\//)?.[1]
const ON_FIRST_USE = Symbol('on first use')
type User = string | typeof ON_FIRST_USE

/** For each module, the folders whose pages need it in order to open. */
function usersOfModules(graph: Rolldown.PluginContext) {
  const users = new Map<string, Set<User>>()
  function note(id: string, user: User) {
    const known = users.get(id) ?? new Set()
    if (known.has(user)) return
    users.set(id, known.add(user))
    for (const below of graph.getModuleInfo(id)?.importedIds ?? []) note(below, user)
  }
  for (const id of graph.getModuleIds()) {
    // A page that one feature's table names in another's folder belongs to the latter.
    for (const by of graph.getModuleInfo(id)?.dynamicImporters ?? []) {
      if (folderOf(by) && by.endsWith('/routes.ts')) note(id, folderOf(id) ?? folderOf(by)!)
      else if (by.endsWith('/src/fetchShared.ts')) note(id, 'shared')
      else note(id, ON_FIRST_USE)
    }
  }
  return users
}

export function chunks(): Plugin {
  let users = new Map<string, Set<User>>()

  function fileOf(id: string) {
    const all = [...users.get(id) ?? []]
    const folders = all.filter(user => user !== ON_FIRST_USE)
    if (!folders.length) return null
    // What a feature's own late pieces need comes with that feature anyway.
    return folders.length === 1 && (all.length === 1 || folders[0] === folderOf(id)) ? folders[0] : 'shared'
  }

  // Each takes its modules and what they import, as far as no earlier one has.
  const groups: Rolldown.CodeSplittingGroup[] = [
    { name: 'index', tags: ['$initial'] },
    { name: 'pinyin', test: /[\\/]node_modules[\\/]pinyin-pro[\\/]/ },
    { name: 'home', test: id => fileOf(id) === 'home' },
    { name: 'shared', test: id => fileOf(id) === 'shared' },
    { name: fileOf, debugName: 'features' },
  ]

  return {
    name: 'chunks',
    apply: (config, { command }) => command === 'build' && !config.build?.lib,
    config: () => ({ build: { rolldownOptions: { output: { codeSplitting: { groups } } } } }),
    buildEnd() {
      users = usersOfModules(this)
    },
    generateBundle(_options, bundle) {
      const files = Object.values(bundle).filter(file => file.type === 'chunk')
      for (const file of files.filter(({ name }) => ['index', 'home', 'shared'].includes(name))) {
        const brought = [file, ...files.filter(other => file.imports.includes(other.fileName))].flatMap(({ moduleIds }) => moduleIds)
        const library = brought.find(id => large.test(id))?.match(large)?.[1]
        if (library) this.error(`${library} would be fetched with "${file.name}", by every page. Import it on first use: await import(…)`)
      }
    },
  }
}
