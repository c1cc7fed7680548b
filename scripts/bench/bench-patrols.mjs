// Part of `npm run bench`: a waiting patrol and a record of 20,000 points each, in the shell. Alone: node scripts/bench/bench-patrols.mjs
import county from '../../sandbox/county.json' with { type: 'json' }
import { printAlone } from './benching.mjs'

const POINTS = 20_000

/** Along the county's first route. */
function longTrack() {
  const line = county.sections.filter(({ rdPathCode }) => rdPathCode === county.routes[0].code).flatMap(section => section.line)
  return Array.from({ length: POINTS }, (_, i) => {
    const at = i / POINTS * (line.length - 1)
    const [from, to] = [line[Math.floor(at)], line[Math.floor(at) + 1]]
    return from.map((degrees, axis) => (degrees + (to[axis] - degrees) * (at % 1)).toFixed(6)).join(',')
  }).join(';')
}

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  await page.goto(`${address}shell/?account=county-3&world=patrols-${Date.now()}&page=/packages/dailyPatrol/page/PatrolDaily`)
  const shown = page.frameLocator('iframe').locator('.page:not(.covered)')
  const button = name => shown.getByRole('button', { name, exact: true })
  // Slower than a double tap, whose second half would be dropped, and than the rest between two maps.
  const tap = target => page.waitForTimeout(900).then(() => target.click())
  const ends = shown.locator('img[src*="icon_map_zd3"]')
  async function until(target) {
    const begun = Date.now()
    await target.waitFor()
    return `${Date.now() - begun} ms`
  }

  // This morning at eight in the county, so that it is the newest of the day's list.
  const startTime = Date.parse(`${new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 10)}T08:00:00+08:00`)
  const patrol = { id: 1, startTime, endTime: startTime + 6_000_000, saveTime: Date.now(), duration: 6000, distance: 60_577, mapAxis: longTrack() }
  await button('开始巡查').waitFor()
  await page.evaluate(text => window.veltradaShell.store.set('patrol_offline_datas', text), JSON.stringify([patrol]))
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })

  await tap(shown.getByRole('tab', { name: '待上报' }))
  await tap(shown.getByText('60.577'))
  const waiting = await until(ends)
  await tap(button('提交'))
  await tap(page.frameLocator('iframe').getByRole('button', { name: '确定' }))
  await shown.getByText('暂无未上报巡查').waitFor()

  await tap(shown.getByRole('tab', { name: '巡查记录' }))
  await Promise.all([page.waitForResponse(/road-inspect\/patrol\?/), tap(shown.getByRole('article').first())])
  const [totals, track] = await Promise.all([until(shown.getByRole('definition').getByText('60.577').first()), until(ends)])
  await context.close()
  return {
    'a waiting patrol of 20,000 points, from the tap to its track, with the map script (processor slowed four times)': [waiting, 'under 1 s'],
    'its record, from the answer': [`figures after ${totals}, track after ${track}`, 'under 1 s'],
  }
}

if (process.argv[1]?.endsWith('bench-patrols.mjs')) await printAlone(figures)
