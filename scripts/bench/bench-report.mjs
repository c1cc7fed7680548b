// Part of `npm run bench`: the report of an inspection with a track of 5,000 points and 20 sections. Alone: node scripts/bench/bench-report.mjs
import { printAlone } from './benching.mjs'

const points = Array.from({ length: 5000 }, (_, i) => `${(118.4 + i * 6e-5).toFixed(6)},${(24.8 + Math.sin(i / 90) * 0.004).toFixed(6)}`)
const startTime = Date.now() - 8 * 3_600_000
const passages = Array.from({ length: 20 }, (_, i) => {
  const part = points.slice(i * 250, i * 250 + 250)
  const mapAxis = part.join(';')
  return {
    rdPathCode: 'G371', rdSectionCode: `G371-${i + 1}`, startPosition: '西墩', endPosition: '望岭', standard: 1,
    startTime: startTime + i * 1_250_000, duration: 1250, distance: 1600, effeDistance: 1600, distanceRate: 100, inspectSpeeding: 4.6,
    mapAxis, effeMapAxis: mapAxis, latlnghitpercent: part.map(() => 1).join(','), rdSectionList: [{ distance: 1600, mapAxis }],
  }
})
const record = { id: 1, rdPathCode: 'G371', rdPathName: '国道371线', distance: 32_000, duration: 25_000, startTime, mapAxis: points.join(';') }

/** Runs in the page: the time from a tap on a button to the first paint of its popup; without one, from now to that of the lines. */
const untilPainted = ({ tap, popup }) => new Promise((done) => {
  const begun = performance.now()
  // The track is translucent: the map's middle is opaque only once the sections lie under it.
  function linesDrawn() {
    const canvas = document.querySelector('.page:not(.covered) .leaflet-overlay-pane canvas')
    return canvas?.width && canvas.getContext('2d').getImageData(canvas.width / 2, canvas.height / 2, 1, 1).data[3] === 255
  }
  if (tap) [...document.querySelectorAll('.page:not(.covered) button')].find(button => button.textContent.includes(tap)).click()
  const look = () => (popup ? document.querySelector(`[aria-label="${popup}"]`) : linesDrawn())
    ? requestAnimationFrame(() => setTimeout(() => done(performance.now() - begun)))
    : requestAnimationFrame(look)
  look()
})

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true })
  const page = await context.newPage()
  await page.goto(`${address}?mode=manual`)
  await page.getByPlaceholder('请输入账号').fill('county-3')
  await page.getByPlaceholder('请输入密码').fill('road-1234')
  await page.getByRole('button', { name: '登录' }).tap()
  await page.waitForFunction(() => location.hash.includes('/pages/home/'))

  // A small report first: the page's code and the map script are then there, as the aim counts from the answer.
  const open = uid => page.evaluate((hash) => { location.hash = hash }, `/packages/nurture/pages/inspectionReport?uid=${uid}`)
  await open(1)
  await page.locator('.page:not(.covered) .leaflet-container').waitFor()
  await page.goBack()
  await page.waitForTimeout(1000)

  const asked = new Promise(done => page.route('**/getRoadInspectPage*', done))
  await page.route('**/getChildInspectRecord*', route => route.fulfill({ json: { code: 200, data: passages } }))
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await open(2)
  const request = await asked
  const drawn = page.evaluate(untilPainted, {})
  await request.fulfill({ json: { code: 200, data: { list: [record], total: 1 } } })
  const times = [await drawn]
  await page.waitForTimeout(1000)
  times.push(await page.evaluate(untilPainted, { tap: 'G371', popup: 'G371' }))
  times.push(await page.evaluate(untilPainted, { tap: '详情', popup: 'G371-1' }))
  await context.close()
  const [shown, route, section] = times.map(time => `${time.toFixed(0)} ms`)
  return {
    'a report with 5,000 points and 20 sections, from its answer (slowed four times)': [shown, 'under 1 s'],
    'a tap on its route, and on a section (slowed four times)': [`${route}, ${section}`, 'under 100 ms'],
  }
}

if (process.argv[1]?.endsWith('bench-report.mjs')) await printAlone(figures)
