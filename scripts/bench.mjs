// Prints the figures of the built client on a slow phone. To be read by people; no check hangs on them.
import { gzipSync } from 'node:zlib'
import { readdirSync, readFileSync } from 'node:fs'
import { chromium } from 'playwright'
import { build, preview } from 'vite'
import { browserPath } from './browser.mjs'

const median = list => [...list].sort((a, b) => a - b)[Math.floor(list.length / 2)] ?? 0
const kb = bytes => `${(bytes / 1024).toFixed(1)} KB`

await build({ logLevel: 'error' })
const server = await preview({ preview: { port: 4181 }, logLevel: 'error' })
const address = server.resolvedUrls.local[0]
const browser = await chromium.launch({ executablePath: await browserPath() })
const figures = {}

async function slowPhone() {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true })
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Network.enable')
  await tools.send('Network.emulateNetworkConditions', { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 0.75e6 / 8 })
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const fetched = new Set()
  page.on('request', request => /\.(js|css)(\?|$)/.test(request.url()) && fetched.add(new URL(request.url()).pathname))
  return { context, page, tools, fetched }
}
const weight = names => [...names].reduce((sum, name) => sum + gzipSync(readFileSync(`dist${name}`)).length, 0)

const starts = []
for (let i = 0; i < 5; i++) {
  const { context, page, fetched } = await slowPhone()
  const begun = Date.now()
  await page.goto(`${address}?mode=manual`, { waitUntil: 'commit' })
  await page.getByPlaceholder('请输入账号').fill('county-1')
  starts.push(Date.now() - begun)
  figures['script and styles until then, gzip'] = kb(weight(fetched))
  await context.close()
}
figures['address to a usable login page (slow phone)'] = `${median(starts)} ms`

// What one more page adds: each page's chunk with the chunks that only it and its like bring, over what login and home have fetched.
const { page, context, tools, fetched } = await slowPhone()
await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
await tools.send('Network.emulateNetworkConditions', { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 })
await page.goto(`${address}?mode=manual`)
await page.getByPlaceholder('请输入账号').fill('county-1')
await page.getByPlaceholder('请输入密码').fill('road-1234')
await page.getByRole('button', { name: '登录' }).tap()
await page.waitForFunction(() => location.hash.includes('/pages/home/'))
await page.waitForTimeout(1000)
const routes = [...new Set(readdirSync('src', { recursive: true }).filter(file => file.endsWith('routes.ts'))
  .flatMap(file => [...readFileSync(`src/${file}`, 'utf8').matchAll(/path: '([^']+)'/g)].map(match => match[1])))]
  .filter(route => !/login|\/home\/Home$/.test(route))
const added = []
const again = []
for (const route of routes) {
  const before = new Set(fetched)
  await page.evaluate(hash => { location.hash = hash }, route)
  await page.waitForTimeout(350)
  const open = await page.evaluate(() => location.hash)
  if (!open.includes(route)) continue
  added.push(weight([...fetched].filter(name => !before.has(name))))
  await page.goBack()
  await page.waitForTimeout(120)
  again.push(await page.evaluate(async (hash) => {
    const begun = performance.now()
    location.hash = hash
    await new Promise((done) => {
      const look = () => [...document.querySelectorAll('.page:not(.covered)')].at(-1)?.dataset.route === hash.split('?')[0] ? requestAnimationFrame(() => setTimeout(done)) : requestAnimationFrame(look)
      look()
    })
    return performance.now() - begun
  }, route))
  await page.goBack()
  await page.waitForTimeout(120)
}
figures[`one more page adds, gzip, median of ${added.length}`] = kb(median(added))
figures['a fetched page until its first paint, median'] = `${median(again).toFixed(0)} ms`
const left = await page.evaluate(() => ({ pages: document.querySelectorAll('.page').length, canvases: document.querySelectorAll('canvas').length }))
figures['left behind after them'] = `${left.pages} page(s), ${left.canvases} canvas(es)`
await context.close()

for (const more of readdirSync('scripts').filter(name => /^bench-.*\.mjs$/.test(name))) Object.assign(figures, await (await import(`./${more}`)).figures?.({ browser, address }))

console.table(figures)
await browser.close()
await server.close()
