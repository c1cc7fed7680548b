// Part of `npm run bench`: 5,000 points on a clustered map, drawn and moved. Alone: node scripts/bench/bench-map.mjs
import { bundle, openPiece, printAlone } from './benching.mjs'

export async function figures({ browser, address }) {
  const piece = await bundle('scripts/bench/bench-map.ts')
  const rows = {}
  const phones = [['', 1], [' (processor slowed four times)', 4]]
  // Four runs: both speeds on the plain map, where onTiles stays undefined, then both on the tile
  // service's map.
  const runs = [...phones, ...phones.map(([phone, rate]) => [` on the tile service's map${phone}`, rate, true])]
  for (const [phone, rate, onTiles] of runs) {
    const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, permissions: ['geolocation'], geolocation: { longitude: 118.571, latitude: 24.821 } })
    const page = await openPiece(context, address, piece)
    const tools = await context.newCDPSession(page)
    // Set after the piece has opened, so the slowing weighs on drawing and moving, not on loading.
    await tools.send('Emulation.setCPUThrottlingRate', { rate })
    const drawn = await page.evaluate(tiles => window.bench.drawPoints(5000, tiles), onTiles)

    // One finger drags the map about for some two seconds.
    await page.evaluate(() => { window.frames_ = window.bench.watchFrames() })
    // The protocol wants an empty list of points when the finger lifts.
    const touch = (type, x, y) => tools.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] })
    for (let stroke = 0; stroke < 4; stroke++) {
      await touch('touchStart', 180, 400)
      for (let step = 1; step <= 25; step++) {
        // The strokes go right and down, left and down, right and up, left and up. Each covers 150
        // by 125 pixels, so x stays between 30 and 330 on a screen 375 wide.
        await touch('touchMove', 180 + step * (stroke % 2 ? -6 : 6), 400 + step * (stroke > 1 ? -5 : 5))
        await page.waitForTimeout(12)
      }
      await touch('touchEnd')
      await page.waitForTimeout(250)
    }
    // Sorted as numbers, for the default order compares text and would put 100 before 16. The last
    // is then the longest, and of 200 frames the one at index 190 gives the 95 % figure.
    const frames = (await page.evaluate(() => window.frames_.stop())).sort((a, b) => a - b)
    rows[`5,000 points first drawn${phone}`] = [`${drawn.toFixed(0)} ms`, 'under 300 ms']
    rows[`moving them, longest of ${frames.length} frames${phone}`] = [`${frames.at(-1).toFixed(0)} ms, 95 % under ${frames[Math.floor(frames.length * 0.95)].toFixed(0)} ms`, 'no stutter']
    await context.close()
  }
  return rows
}

if (process.argv[1]?.endsWith('bench-map.mjs')) await printAlone(figures)
