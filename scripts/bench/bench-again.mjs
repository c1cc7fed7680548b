// Part of `npm run bench`: every page opened a second time, at the machine's own speed, and what all of them leave behind.
import { benchPhone, median, ms, notePaints, paintOf } from './measure.mjs'
import { goTo, shownPage, signIn } from '../phone.mjs'
import { routeTable } from '../tables.mjs'

const home = '/pages/home/Home'

export async function figures({ browser, address }) {
  const { context, page } = await benchPhone(browser)
  await page.addInitScript(notePaints)
  await page.goto(`${address}?mode=manual`)
  await signIn(page, 'county-1')
  const start = await page.evaluate(() => history.state.at)

  async function openAndClose(path) {
    const begun = await page.evaluate((hash) => {
      window.painted = {}
      location.hash = hash
      return performance.now()
    }, path)
    const time = await paintOf(page, path) - begun
    await page.evaluate((at) => { if (history.state.at > at) history.go(at - history.state.at) }, start)
    // One that holds the back key stays, and is counted below.
    await shownPage(page, home).waitFor({ timeout: 2000 }).catch(() => goTo(page, home))
    return time
  }

  const times = []
  for (const { path } of await routeTable()) {
    if (path === home || path.startsWith('/pages/login/')) continue
    await openAndClose(path)
    times.push(await openAndClose(path))
  }
  const [pages, canvases] = await Promise.all(['.page', 'canvas'].map(selector => page.locator(selector).count()))
  await context.close()
  return {
    [`a fetched page until its first paint, median of ${times.length}`]: [ms(median(times)), 'under 50 ms'],
    'left behind after them, beside the home page': [`${pages - 1} page(s), ${canvases} canvas(es)`, 'none'],
  }
}
