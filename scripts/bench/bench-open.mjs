// Part of `npm run bench`: from a tap on a menu entry to its page, each on a phone that has never opened a feature.
import { benchPhone, entriesToMeasure, kb, ms, notePaints, paintOf, spread, weight } from './measure.mjs'
import { goTo, reachEntry, shownPage, signIn } from '../phone.mjs'

/** Signing in and finding the entry take a user at least this long (ms); what the client fetches ahead comes meanwhile. */
const READING = 2000

export async function figures({ browser, address }) {
  const runs = []
  for (const entry of await entriesToMeasure(address, 'newer')) {
    const { context, page, fetched, slow } = await benchPhone(browser)
    await page.addInitScript(notePaints)
    await page.goto(`${address}?mode=manual`)
    await signIn(page, 'county-1')
    await goTo(page, entry.start)
    await shownPage(page, entry.start).waitFor()
    const button = (await reachEntry(page, entry)).first()
    await page.waitForTimeout(READING)

    const before = [...fetched]
    await slow()
    await button.tap()
    const painted = await paintOf(page, entry.route)
    const { tapped, asked } = await page.evaluate(until => ({
      tapped: window.tapped,
      asked: performance.getEntriesByType('resource').filter(file => file.startTime < until).map(file => new URL(file.name).pathname),
    }), painted)
    const files = [...fetched].filter(file => !before.includes(file) && asked.includes(file))
    runs.push({ name: entry.route.split('/').slice(2).join('/'), time: painted - tapped, files: files.length, bytes: weight(files), ahead: weight(before) })
    await context.close()
  }
  return {
    [`tap to a page never opened, median of ${runs.length}`]: [spread(runs, 'time', ms), 'under 600 ms'],
    'files for it': [spread(runs, 'files'), 'at most 5'],
    'their weight, gzip': spread(runs, 'bytes', kb),
    'fetched before the tap, gzip': kb(runs[0].ahead),
  }
}
