// Part of `npm run bench`: an archive of 3,000 culverts, which come in one answer, as list and as map. Alone: node scripts/bench/bench-archive.mjs
import { printAlone } from './benching.mjs'

const CULVERTS = 3000

/** Runs in the client: after how many ms from the list's answer, or from a tap on this button, a frame shows the selector. */
async function timeUntil(_, { selector, tap }) {
  let begun = performance.now()
  if (tap) document.querySelector(`[aria-label="${tap}"]`).click()
  while (!document.querySelector(selector)) await new Promise(done => requestAnimationFrame(done))
  await new Promise(done => requestAnimationFrame(done))
  if (!tap) begun = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('getRoadCulvertList')).responseEnd
  return Math.round(performance.now() - begun)
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  context.setDefaultTimeout(120_000)
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)

  let send
  const measuring = new Promise((done) => { send = done })
  await page.route('**/getRoadCulvertList*', async (route) => {
    const { data } = await (await route.fetch()).json()
    const many = Array.from({ length: CULVERTS }, (_, id) => ({
      ...data[id % data.length], id, mapAxis: `${118.35 + id * 37 % 500 / 1000},${24.7 + id * 53 % 281 / 1000}`,
    }))
    await measuring
    await route.fulfill({ json: { code: 200, data: many } })
  })
  await page.addInitScript(() => performance.setResourceTimingBufferSize(5000))
  await page.goto(`${address}shell/?account=county-1&world=archive-${Date.now()}&page=/packages/culvert/pages/file/CulvertFile`)
  const client = page.frameLocator('iframe')
  await client.getByRole('button', { name: '县道' }).waitFor()
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const time = what => client.locator('body').evaluate(timeUntil, what)
  const [list] = await Promise.all([time({ selector: '.row' }), page.waitForTimeout(200).then(send)])
  const map = await time({ selector: '.map-bubble', tap: '地图' })
  await context.close()
  return {
    [`${CULVERTS} culverts as a list, from the answer (processor slowed four times)`]: [`${list} ms`, 'under 1 s'],
    'the same as a map, from the tap, with the start of the map script': [`${map} ms`, 'under 1 s'],
  }
}

if (process.argv[1]?.endsWith('bench-archive.mjs')) await printAlone(figures)
