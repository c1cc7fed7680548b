// The client's route table and the sandbox's menus, for scripts that go through all pages.
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

const src = fileURLToPath(new URL('../src', import.meta.url))
export const password = 'road-1234'

/** Every route, gathered as the client gathers them. The pages themselves are left out: they need a browser. */
export async function routeTable() {
  const { module } = await runnerImport('\0table', {
    resolve: { alias: { '@/platform/pages': `${src}/platform/pages/routes.ts`, '@': src } },
    plugins: [{
      name: 'route-table',
      enforce: 'pre',
      resolveId: id => id === '\0table' ? id : undefined,
      load(id) {
        if (id === '\0table') return `import '@/routes'; import { allRoutes, completeRoutes } from '@/platform/pages'; await completeRoutes(); export default allRoutes()`
        if (id.endsWith('.vue')) return 'export default {}'
      },
    }],
  })
  return module.default
}

/** The nodes without children, each with the names of the groups above it. */
const leaves = (nodes = [], above = []) => nodes.flatMap(node =>
  node.child ? leaves(node.child, [...above, node.menuName]) : [{ ...node, above }])

const workbench = '/pages/workbench/WorkbenchApp'
/** The page that shows each group of the newer menu. */
const shownOn = { 常用应用: workbench, 我的: '/pages/mine/MineApp' }

/**
 * What an account's menus offer. `start` is the page that shows an entry, after taps on the names in `way`.
 * `url` is what the server names for it, and `route` the page that a tap opens, if there is one.
 */
export async function menuEntries(address, account, routes) {
  const backend = `${address}backend/menus/`
  const ask = async (path, body) => (await (await fetch(backend + path, { method: 'POST', body: JSON.stringify(body) })).json()).data
  const user = await ask('admin/login', { account, password })
  const tree = await ask(`admin/menu/getUserMenuTree?authKey=${user.authKey}`, {})

  const newer = leaves(tree.flatMap(root => root.child ?? [])).filter(node => node.path).map(({ menuName, menuUrl, path, above }) => {
    const start = shownOn[above[0]] ?? '/pages/home/HomeApp/HomeApp'
    // The workbench shows all sections of a group at once; a folder in them has a page of its own.
    const way = start === workbench ? [above[1], ...above.slice(3)] : []
    const route = routes.find(route => route.path === path.split('?')[0])?.path
    return { menu: 'newer', start, way, name: menuName, code: String(menuUrl), url: path, route }
  })
  const older = leaves(user.menuTree[0].child).map(({ menuName, menuUrl: code, above }) => {
    const route = routes.findLast(({ menu = [] }) => [menu].flat().some(({ menuUrl }) => Number(menuUrl) === Number(code)))?.path
    const url = newer.find(entry => entry.code === code)?.url ?? route ?? ''
    return { menu: 'older', start: '/pages/home/Home', way: above, name: menuName, code, url, route }
  })
  return [...newer, ...older]
}
