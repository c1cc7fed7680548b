// Part of `npm run bench`: the map of the water levels, refreshed with 2,000 points. Alone: node scripts/bench/bench-floods.mjs
import county from '../../sandbox/county.json' with { type: 'json' }
import { printAlone } from './benching.mjs'

const places = county.sections.flatMap(({ line }) => line)
/**
 * The state depends on the number of points too: the first point has 2 among 1,999 and 3 among
 * 2,000. So a refresh changes the points already there, besides adding one.
 */
const pointsOf = many => Array.from({ length: many }, (_, i) => ({
  id: i + 1, subCode: `YM${10001 + i}`, bridgeName: `${i + 1}号漫水点`, hadEquild: i % 2, isSubmersible: (i + many) % 3 + 1,
  mapAxis: places[i * 7 % places.length].map(degrees => degrees.toFixed(6)).join(','),
}))

/** Runs in the client: the time from the last answer until the frame that shows this total. */
async function untilCounted(body, total) {
  // Looks once a frame, since the total changes only when the client has worked through an answer.
  do await new Promise(requestAnimationFrame)
  while (!body.querySelector('[aria-label=漫水点统计]').textContent.includes(`总数 ${total}`))
  // A timer set within a frame's callback runs after it, which leaves the browser room to draw
  // before the clock is read.
  await new Promise(done => setTimeout(done))
  const answered = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('getAppSubmersible'))
  return `${Math.round(performance.now() - answered.responseEnd)} ms`
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  // The browser's default buffer for resource timings is small; once full, it would drop the entry
  // of the answer that is measured.
  await context.addInitScript(() => performance.setResourceTimingBufferSize(5000))
  const page = await context.newPage()
  let points = pointsOf(1999)
  let refreshes = 0
  await page.route('**/getRefreshTime*', route => route.fulfill({ json: { code: 200, data: 2 } }))
  await page.route('**/getAppSubmersible*', (route) => {
    refreshes++
    return route.fulfill({ json: { code: 200, data: points } })
  })
  await page.goto(`${address}shell/?account=county-1&world=floods-${Date.now()}&page=/packages/bridgeTask/pages/patrol/TaskPatrol`)
  const body = page.frameLocator('iframe').locator('body')
  await body.getByText('进行中').waitFor()
  // Opened on top of the patrol page, so that history.back() below leaves the map.
  await body.evaluate(() => { location.hash = '/packages/mapCollection/pages/WaterBridge' })
  // The whole county in view.
  await body.locator('.map-count').first().dispatchEvent('click')
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.waitForTimeout(2000)

  // Not awaited yet: it must already be watching when the points are exchanged, and it ends at the
  // first frame that shows 2,000.
  const counted = body.evaluate(untilCounted, 2000)
  await page.waitForTimeout(300)
  points = pointsOf(2000)
  const drawn = await counted

  await body.evaluate(() => history.back())
  // Time for the page to go, so that requests made while leaving are not counted among the
  // refreshes.
  await page.waitForTimeout(1500)
  const before = refreshes
  await page.waitForTimeout(5000)
  const maps = await body.locator('[aria-label=地图]').count()
  await context.close()
  return {
    'a refresh of 2,000 flood points (processor slowed four times)': [`drawn ${drawn} after the answer`, 'under 1 s'],
    'left of that page after leaving it': [`${maps} maps, ${refreshes - before} refreshes in 5 s`, 'none'],
  }
}

// Under `npm run bench` another script is the one started, so importing this module measures
// nothing by itself.
if (process.argv[1]?.endsWith('bench-floods.mjs')) await printAlone(figures)
