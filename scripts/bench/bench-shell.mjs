// Part of `npm run bench`: inside the shell, from a new web view to the page of a menu entry, with its files in the cache.
import { benchPhone, entriesToMeasure, ms, notePaints, paintOf, spread } from './measure.mjs'

export async function figures({ browser, address }) {
  const { context, page, slow } = await benchPhone(browser)
  await page.addInitScript(notePaints)

  /** A web view's own clock starts when the shell gives it its address. */
  async function open({ url, route }) {
    await page.goto(`${address}shell/?${new URLSearchParams({ mode: 'androidh5', account: 'county-1', page: url })}`, { waitUntil: 'commit' })
    const view = await page.waitForSelector('iframe', { state: 'attached' })
    return paintOf(await view.contentFrame(), route)
  }

  const runs = []
  for (const entry of await entriesToMeasure(address, 'newer')) {
    await slow(false)
    await open(entry)
    await slow()
    runs.push({ name: entry.route.split('/').slice(2).join('/'), time: await open(entry) })
  }
  await context.close()
  return { [`shell: new web view to its page, median of ${runs.length}`]: [spread(runs, 'time', ms), 'under 1 s'] }
}
