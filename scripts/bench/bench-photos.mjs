// Part of `npm run bench`: eight photos of 12 megapixels, picked, stamped and read for sending. Alone: node scripts/bench/bench-photos.mjs
// The browser slows the page's thread only: what a worker does takes longer on a slow phone than the time told here.
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { bundle, openPiece, printAlone } from './benching.mjs'

const phone = { viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true }
const megabytes = bytes => `${(bytes / 2 ** 20).toFixed(0)} MB`

/** Files on the disk, as an album has them; drawn in a page of their own, whose memory doesn't count. */
async function album(browser, address, piece, folder) {
  const context = await browser.newContext()
  const page = await openPiece(context, address, piece)
  const photo = Buffer.from((await page.evaluate(() => window.bench.drawPhoto())).split(',')[1], 'base64')
  await context.close()
  const paths = Array.from({ length: 8 }, (_, i) => join(folder, `road-${i + 1}.jpg`))
  paths.forEach(path => writeFileSync(path, photo))
  return paths
}

function resident(pid) {
  try {
    return Number(/VmRSS:\s*(\d+)/.exec(readFileSync(`/proc/${pid}/status`, 'utf8'))[1]) * 1024
  } catch {
    return 0
  }
}

/** Watches all processes of the browser; the function that it gives tells their highest growth. */
async function watchMemory(browser) {
  const tools = await browser.newBrowserCDPSession()
  const { processInfo } = await tools.send('SystemInfo.getProcessInfo')
  const used = () => processInfo.reduce((sum, { id }) => sum + resident(id), 0)
  const before = used()
  let most = before
  const timer = setInterval(() => most = Math.max(most, used()), 20)
  return () => {
    clearInterval(timer)
    return before ? megabytes(most - before) : 'told on Linux only'
  }
}

async function measure(page, work) {
  await page.evaluate(() => { window.frames_ = window.bench.watchFrames() })
  const begun = Date.now()
  const result = await work()
  const time = `${((Date.now() - begun) / 1000).toFixed(1)} s`
  // The last result is still to be painted.
  await page.waitForTimeout(1000)
  return { result, time, frame: `${Math.max(...await page.evaluate(() => window.frames_.stop())).toFixed(0)} ms` }
}

export async function figures({ browser, address }) {
  const piece = await bundle('scripts/bench/bench-photos.ts')
  const folder = mkdtempSync(join(tmpdir(), 'album-'))
  const photos = await album(browser, address, piece, folder)
  const context = await browser.newContext(phone)
  const page = await openPiece(context, address, piece)
  await page.evaluate(() => window.bench.showStrip())
  await page.waitForTimeout(1000)
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.getByRole('button', { name: '添加图片' }).tap()])

  const growth = await watchMemory(browser)
  const stamping = await measure(page, async () => {
    await chooser.setFiles(photos)
    await page.waitForFunction(() => window.bench.stamped() === 8, null, { polling: 100, timeout: 180_000 })
  })
  const grown = growth()
  const saving = await measure(page, () => page.evaluate(() => window.bench.save()))
  await context.close()
  rmSync(folder, { recursive: true })
  return {
    'eight photos of 12 megapixels stamped (processor slowed four times)': stamping.time,
    'longest frame while picking and stamping them': [stamping.frame, 'under 200 ms'],
    'growth of the browser meanwhile, at its highest': [grown, 'under 250 MB'],
    'reading them for sending': `${saving.time} for ${megabytes(saving.result)}, longest frame ${saving.frame}`,
  }
}

if (process.argv[1]?.endsWith('bench-photos.mjs')) await printAlone(figures)
