// Part of `npm run bench`: from the address to a login page that takes a text.
import { benchPhone, kb, median, ms, weight } from './measure.mjs'

export async function figures({ browser, address }) {
  const times = []
  const weights = []
  for (let i = 0; i < 5; i++) {
    const { context, page, fetched, slow } = await benchPhone(browser)
    await slow()
    const begun = Date.now()
    await page.goto(`${address}?mode=manual`, { waitUntil: 'commit' })
    await page.getByPlaceholder('请输入账号').fill('county-1')
    times.push(Date.now() - begun)
    weights.push(weight([...fetched]))
    await context.close()
  }
  return { 'address to a usable login page': [ms(median(times)), 'under 1500 ms'], 'script and styles until then, gzip': [kb(median(weights)), 'under 90 KB'] }
}
