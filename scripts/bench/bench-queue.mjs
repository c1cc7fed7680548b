// Part of `npm run bench`: the third report of eight 1 MB photos is queued in the shell, and the tabs are opened on that queue.
// The sandbox's shell shares the page's thread, so its side of the bridge counts too. Alone: node scripts/bench/bench-queue.mjs
import { printAlone } from './benching.mjs'

const QUEUE = 'event_offline_datas'

/** Runs in the browser. So much grain weighs about 1 MB as a JPEG, also with its stamp. */
function drawPhoto() {
  const canvas = Object.assign(document.createElement('canvas'), { width: 1600, height: 1200 })
  const pixels = new ImageData(1600, 1200)
  pixels.data.forEach((_, at) => pixels.data[at] = at % 4 === 3 ? 255 : 90 + Math.random() * 80)
  canvas.getContext('2d').putImageData(pixels, 0, 0)
  return canvas.toDataURL('image/jpeg', 0.9).split(',')[1]
}

/** Runs in the shell: starts the web view anew, and tells after how many ms a frame has two tabs, and three. */
async function reopenTabs() {
  const view = document.querySelector('iframe')
  const before = view.contentDocument
  const begun = performance.now()
  view.contentWindow.location.reload()
  const times = []
  for (const tabs of [2, 3]) {
    do await new Promise(done => requestAnimationFrame(done))
    while (view.contentDocument === before || view.contentDocument.querySelectorAll('[role=tab]').length < tabs)
    times.push(performance.now() - begun)
  }
  return times
}

const seconds = ms => `${(ms / 1000).toFixed(1)} s`

export async function figures({ browser, address }) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  context.setDefaultTimeout(120_000)
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await page.goto(`${address}shell/?account=county-3&world=queue-${Date.now()}&page=/packages/eventsNew/pages/EventTabs`)
  const buffer = Buffer.from(await page.evaluate(drawPhoto), 'base64')
  const client = page.frameLocator('iframe')
  const button = name => client.locator('.page:not(.covered)').getByRole('button', { name })
  const tab = name => client.getByRole('tab', { name })
  const cutNetwork = cut => page.evaluate((cut) => { window.veltradaShell.switches.noNetwork = cut }, cut)
  // Slower than a double tap, whose second half would be dropped.
  const tap = target => page.waitForTimeout(400).then(() => target.click())

  async function fill() {
    await cutNetwork(false)
    await tap(button('上报事件'))
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(button('添加图片'))])
    await chooser.setFiles(Array.from({ length: 8 }, (_, i) => ({ name: `road-${i + 1}.jpg`, mimeType: 'image/jpeg', buffer })))
    for (const name of ['事件类型', '路面病害']) await tap(button(name))
    await tap(client.getByRole('checkbox', { name: '坑槽' }))
    for (const name of ['确定', '事件处理人', '县级单位', '云溪县路长办公室', '丁静雨', '确定']) await tap(button(name))
    // Time for the last stamps.
    await page.waitForTimeout(3000)
    await cutNetwork(true)
  }

  await fill()
  await button('提交事件').click()
  await tab('未上报').waitFor()
  await page.evaluate((key) => {
    const { store } = window.veltradaShell
    // The record twice, in the very text that the client has written.
    const record = store.get(key).slice(1, -1)
    return store.set(key, `[${record.replace(/"createTimeStr":"[^"]*"/, '"createTimeStr":"2025-03-01 08:30:00"')},${record}]`)
  }, QUEUE)

  await fill()
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const tapped = Date.now()
  await button('提交事件').click()
  await button('上报事件').waitFor()
  const back = seconds(Date.now() - tapped)
  const { reports, megabytes } = await page.evaluate(async (key) => {
    const { store } = window.veltradaShell
    await store.saved()
    return { reports: JSON.parse(store.get(key)).length, megabytes: Math.round(store.get(key).length / 2 ** 20) }
  }, QUEUE)

  await cutNetwork(false)
  const [drawn, listed] = (await page.evaluate(reopenTabs)).map(seconds)
  await context.close()
  return {
    [`report ${reports} queued (${megabytes} MB in all), until back on the tabs (processor slowed four times)`]: `${back}, with the pause of 1 s`,
    'the tabs in a new web view on that queue': `drawn after ${drawn}, with "未上报" after ${listed}`,
  }
}

if (process.argv[1]?.endsWith('bench-queue.mjs')) await printAlone(figures)
