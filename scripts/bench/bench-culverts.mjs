// Part of `npm run bench`: the form of a culvert inspection with 300 culverts. Alone: node scripts/bench/bench-culverts.mjs
import { printAlone } from './benching.mjs'

const CULVERTS = 300

/** Runs in the client: after how many ms from the answer a frame shows the table's rows. */
async function timeToRows() {
  while (!document.querySelector('tbody input')) await new Promise(done => requestAnimationFrame(done))
  await new Promise(done => requestAnimationFrame(done))
  return Math.round(performance.now() - performance.getEntriesByType('resource').findLast(({ name }) => name.includes('getCulvertDetail')).responseEnd)
}

/** Runs in the client: from a key in a cell until the frame that shows it has been drawn. */
async function timeOfKey(box) {
  const begun = performance.now()
  box.value += '涵'
  box.dispatchEvent(new Event('input'))
  await new Promise(done => requestAnimationFrame(() => setTimeout(done)))
  return Math.round(performance.now() - begun)
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  context.setDefaultTimeout(120_000)
  const page = await context.newPage()
  await page.route('**/getCulvertDetail?*', async (route) => {
    const { data } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 200, data: Array.from({ length: CULVERTS }, (_, id) => ({ ...data[id % data.length], id })) } })
  })
  await page.addInitScript(() => performance.setResourceTimingBufferSize(5000))
  await page.goto(`${address}shell/?account=county-1&world=culverts-${Date.now()}&page=/packages/culvert/pages/culvertTable`)
  const client = page.frameLocator('iframe')
  await client.getByRole('article').first().waitFor()
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const [opening] = await Promise.all([client.locator('body').evaluate(timeToRows), client.getByRole('button', { name: '新增' }).click()])
  await client.locator('table').evaluate(async (table, all) => {
    while (table.tBodies[0].rows.length < all) {
      table.parentElement.scrollTop = table.offsetHeight
      await new Promise(done => setTimeout(done, 100))
    }
  }, CULVERTS)
  const box = client.locator('tbody input').last()
  await box.click()
  const key = await box.evaluate(timeOfKey)
  await context.close()
  return {
    [`the form with ${CULVERTS} culverts, from the answer (processor slowed four times)`]: [`${opening} ms`, 'under 1 s'],
    'a key in its last row, with all rows drawn': [`${key} ms`, 'under 100 ms'],
  }
}

if (process.argv[1]?.endsWith('bench-culverts.mjs')) await printAlone(figures)
