// Walks the built client: every route by its address, and every entry of the sandbox's menus by a tap, as two users.
//   npm run walk                          builds, then walks all
//   npm run walk -- /packages/bridge/     only the routes that begin so, and the entries that lead there
// A menu entry without a page fails too. SIDE_BY_SIDE tells how many pages are open at once.
import { availableParallelism } from 'node:os'
import { serveBuilt } from './phone.mjs'
import { menuEntries, routeTable } from './tables.mjs'
import { Walker } from './walk/Walker.mjs'

const prefixes = process.argv.slice(2)
const wanted = (path = '') => !prefixes.length || prefixes.some(prefix => path.startsWith(prefix))
const accounts = ['county-1', 'county-3']
const sideBySide = Number(process.env.SIDE_BY_SIDE ?? Math.min(Math.max(availableParallelism(), 2), 6))

const begun = Date.now()
const [routes, served] = await Promise.all([routeTable(), serveBuilt()])

/** The visits of a round follow each other on one phone, always in the same order, so that a run can be repeated. */
const rounds = new Map()
function plan(account, start, part, visit) {
  const key = [account, start, part].join()
  if (!rounds.has(key)) rounds.set(key, { account, start, visits: [] })
  rounds.get(key).visits.push(visit)
}

const byAddress = routes.filter(({ path }) => wanted(path))
for (const { path } of byAddress) plan(accounts[0], '/pages/home/Home', path.split('/')[2], { route: path, how: 'by its address' })

const deadEnds = new Set()
let taps = 0
for (const account of accounts) {
  const entries = await menuEntries(served.address, account, routes)
  const place = ({ start, way, name }) => [start, ...way, name].join()
  for (const [index, entry] of entries.entries()) {
    const { start, way, name, code, url, route } = entry
    if (!wanted(route ?? url)) continue
    if (route) {
      const namesakes = entries.slice(0, index).filter(other => place(other) === place(entry)).length
      const how = `as ${account} by ${[start.split('/').at(-1), ...way, name].join(' > ')}`
      plan(account, start, way[0], { route, entry: { ...entry, namesakes }, how })
      taps++
    } else {
      const exists = routes.some(({ path }) => path === url.split('?')[0])
      deadEnds.add(`✗ The menu entry ${name} (${code}) ${exists ? 'stands in the `menu` of no route, so the older home pages cannot open it' : `has no page: ${url}`}`)
    }
  }
}

const unknown = prefixes.filter(prefix => !routes.some(({ path }) => path.startsWith(prefix)))
const failures = [...unknown.map(prefix => `No route begins with ${prefix}`), ...deadEnds]
failures.forEach(failure => console.log(failure))

const waiting = [...rounds.values()].sort((a, b) => b.visits.length - a.visits.length)
await Promise.all(Array.from({ length: sideBySide }, async () => {
  while (waiting.length) {
    const { account, start, visits } = waiting.shift()
    const walker = new Walker(served, account, start)
    for (const { route, entry, how } of visits) {
      const faults = await walker.visit(route, entry)
      if (!faults.length) continue
      failures.push(route)
      console.log([`✗ ${route}, ${how}`, ...faults].join('\n    '))
    }
    await walker.end()
  }
}))
await served.close()

console.log(`${byAddress.length} routes and ${taps} taps on menu entries in ${Math.round((Date.now() - begun) / 1000)} s: ${failures.length} failed.`)
process.exit(failures.length ? 1 : 0)
