// Part of `npm run bench`: the slope chooser with 2,000 slopes, in the shell. Alone: node scripts/bench/bench-slopes.mjs
import county from '../../sandbox/county.json' with { type: 'json' }
import { printAlone } from './benching.mjs'

const slopes = Array.from({ length: 2000 }, (_, i) => {
  const { name, townName, point } = county.slopes[i % county.slopes.length]
  return { id: i + 1, subName: name, subCode: `BP${10001 + i}`, areaName: '云溪县', townName, mapAxis: point.join(',') }
})

/** Runs in the client: the time from its last answer, or from a tap on a row, until the frame that shows what is waited for. */
async function untilPainted(body, { shown, tap }) {
  const frame = () => new Promise(requestAnimationFrame)
  const tapped = performance.now()
  if (tap !== undefined) body.querySelectorAll('[role=radio]')[tap].click()
  do await frame()
  while (!body.querySelector(shown))
  await new Promise(done => setTimeout(done))
  const answered = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('getSubmersiblePage'))
  return `${Math.round(performance.now() - (tap === undefined ? answered.responseEnd : tapped))} ms`
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  await context.addInitScript(() => performance.setResourceTimingBufferSize(5000))
  const page = await context.newPage()
  const asked = new Promise(done => page.route('**/getSubmersiblePage*', done))
  await page.goto(`${address}shell/?account=county-3&world=slopes-${Date.now()}&page=/packages/slope/pages/dailyPatrol/slopeSelect`)
  const request = await asked
  const body = page.frameLocator('iframe').locator('body')
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // The map has its own figures.
  await page.waitForTimeout(3000)

  const painted = body.evaluate(untilPainted, { shown: '[role=radio]' })
  await page.waitForTimeout(300)
  await request.fulfill({ json: { code: 200, data: slopes } })
  const first = await painted
  await page.waitForTimeout(500)
  const ticked = await body.evaluate(untilPainted, { shown: '[aria-checked=true]', tap: 1 })
  await context.close()
  return { 'the chooser with 2,000 slopes (processor slowed four times)': [`rows ${first} after the answer, a tick ${ticked} after the tap`, 'under 1 s, under 100 ms'] }
}

if (process.argv[1]?.endsWith('bench-slopes.mjs')) await printAlone(figures)
