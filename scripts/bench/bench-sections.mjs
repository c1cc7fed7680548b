// Part of `npm run bench`: typing an amount into a ledger project with ten open bid sections.
import { benchPhone, median, ms } from './measure.mjs'
import { goTo, shownPage, signIn } from '../phone.mjs'

/** Runs in the browser: notes how long each key takes until a frame shows another amount in the worked-out field. */
function timeKeys(result) {
  window.keyTimes = []
  addEventListener('keydown', async ({ timeStamp }) => {
    const before = result.value
    do await new Promise(done => requestAnimationFrame(done))
    while (result.value === before)
    setTimeout(() => window.keyTimes.push(performance.now() - timeStamp))
  }, true)
}

export async function figures({ browser, address }) {
  const { context, page, slow } = await benchPhone(browser)
  await page.goto(`${address}?mode=manual&world=sections-${Date.now()}`)
  await signIn(page, 'county-1')
  await goTo(page, '/packages/construct/pages/build/buildList')
  const top = shownPage(page)
  await top.getByRole('button', { name: '新增' }).click()
  await top.getByRole('tab', { name: '标段信息' }).dispatchEvent('click')
  await top.getByLabel('标段划分').fill('10')
  await top.getByLabel('标段划分').blur()
  for (let folded = 9; folded > 0; folded--) await top.getByRole('button', { name: '展开' }).first().dispatchEvent('click')

  await top.getByLabel('施工中标价').nth(9).click()
  await top.getByLabel('未支付').nth(-2).evaluate(timeKeys)
  await slow()
  for (const [typed, key] of [...'123456789'].entries()) {
    await page.keyboard.press(key)
    await page.waitForFunction(count => window.keyTimes.length > count, typed)
  }
  const times = await page.evaluate(() => window.keyTimes)
  await context.close()
  return { 'from a key to the worked-out amount, ten open bid sections (processor slowed four times)': [`${ms(median(times))}, worst ${ms(Math.max(...times))}`, 'under 100 ms'] }
}
