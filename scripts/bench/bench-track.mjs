// Part of `npm run bench`: a vehicle's track of a whole day, in the shell. Alone: node scripts/bench/bench-track.mjs
import county from '../../sandbox/county.json' with { type: 'json' }
import { printAlone } from './benching.mjs'

/** A point every ten seconds, up and down a national road. */
const line = county.sections.filter(section => section.rdPathCode === 'G371').flatMap(section => section.line)
const track = Array.from({ length: 8640 }, (_, i) => {
  const last = line.length - 1
  const along = last - Math.abs(last - i / 4 % (2 * last))
  const [[x, y], [u, v]] = [line[Math.floor(along)], line[Math.ceil(along)]]
  return { longitude: x + (u - x) * (along % 1), latitude: y + (v - y) * (along % 1) }
})

/** Runs in the client: from the answer to the frame that shows the track, and from each of ten ticks to its frame. */
async function measure(body) {
  const painted = () => new Promise(requestAnimationFrame).then(() => new Promise(done => setTimeout(done)))
  const steps = []
  const { setInterval } = window
  window.setInterval = (tick, ms) => setInterval(() => {
    const began = performance.now()
    tick()
    painted().then(() => steps.push(performance.now() - began))
  }, ms)
  while (!body.textContent.includes('重播')) await new Promise(requestAnimationFrame)
  await painted()
  const first = performance.now() - performance.getEntriesByType('resource').findLast(({ name }) => name.includes('getHistoricalTrack')).responseEnd
  while (steps.length < 10) await painted()
  return `drawn ${Math.round(first)} ms after the answer, a step in ${Math.round(steps.sort((a, b) => a - b)[5])} ms (median)`
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  await context.addInitScript(() => performance.setResourceTimingBufferSize(5000))
  const page = await context.newPage()
  const asked = new Promise(done => page.route('**/getHistoricalTrack*', done))
  await page.goto(`${address}shell/?account=county-1&world=track-${Date.now()}&page=/packages/maintainVehicle/pages/vehiclePage`)
  const client = page.frameLocator('iframe')
  for (const text of ['列表', '设备ID：YH2301', '历史轨迹', '播放']) await client.getByText(text, { exact: true }).click()
  const request = await asked
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // The map has its own figures.
  await page.waitForTimeout(2000)

  const measured = client.locator('body').evaluate(measure)
  await page.waitForTimeout(300)
  await request.fulfill({ json: { code: 200, data: track } })
  const told = await measured
  await context.close()
  return { 'a track of 8,640 points (processor slowed four times)': [told, 'under 1 s, under 100 ms'] }
}

if (process.argv[1]?.endsWith('bench-track.mjs')) await printAlone(figures)
