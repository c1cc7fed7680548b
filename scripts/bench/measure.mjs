// What the parts of `npm run bench` measure with.
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { newPhone } from '../phone.mjs'
import { menuEntries, routeTable } from '../tables.mjs'

export const median = list => [...list].sort((a, b) => a - b)[Math.floor(list.length / 2)] ?? 0
export const kb = bytes => `${(bytes / 1024).toFixed(1)} KB`
export const ms = time => `${time.toFixed(0)} ms`
export const weight = files => files.reduce((sum, name) => sum + gzipSync(readFileSync(`dist${name}`)).length, 0)

/** Median and worst of one figure over runs that each have a `name`. */
export function spread(runs, key, shown = String) {
  const worst = runs.reduce((a, b) => b[key] > a[key] ? b : a)
  return `${shown(median(runs.map(run => run[key])))}, worst ${shown(worst[key])} (${worst.name})`
}

/** A phone that notes the scripts and styles it asks for. `slow()` gives it an old processor and a poor line, `slow(false)` takes that back. */
export async function benchPhone(browser) {
  const context = await newPhone(browser, { deviceScaleFactor: 2 })
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Network.enable')
  const fetched = new Set()
  page.on('request', request => /\/assets\/.*\.(js|css)$/.test(request.url()) && fetched.add(new URL(request.url()).pathname))
  async function slow(on = true) {
    await tools.send('Emulation.setCPUThrottlingRate', { rate: on ? 4 : 1 })
    await tools.send('Network.emulateNetworkConditions', on
      ? { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 0.75e6 / 8 }
      : { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 })
  }
  return { context, page, fetched, slow }
}

/** In the page, before the client starts: `painted[route]` is when that page was first painted, `tapped` when a finger last left the screen. */
export function notePaints() {
  window.painted = {}
  addEventListener('touchend', (event) => { window.tapped = event.timeStamp }, true)
  new MutationObserver((changes) => {
    for (const node of changes.flatMap(change => [...change.addedNodes])) {
      const route = node.dataset?.route
      if (route) requestAnimationFrame(() => setTimeout(() => { window.painted[route] ??= performance.now() }))
    }
  }).observe(document, { childList: true, subtree: true })
}
export const paintOf = async (frame, route) => (await frame.waitForFunction(path => window.painted?.[path], route, { polling: 50 })).jsonValue()

/** The entries of a menu that lead to a feature's page, one for each page: 25, evenly spread, unless BENCH_ENTRIES says how many. */
export async function entriesToMeasure(address, menu) {
  const all = await menuEntries(address, 'county-1', await routeTable())
  const pages = [...new Map(all.filter(entry => entry.menu === menu && entry.route?.startsWith('/packages/')).map(entry => [entry.route, entry])).values()]
  const count = Math.min(Number(process.env.BENCH_ENTRIES ?? 25), pages.length)
  return Array.from({ length: count }, (_, i) => pages[Math.floor(i * pages.length / count)])
}
