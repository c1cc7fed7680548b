// What the scripts that use the built client have in common.
import { chromium } from 'playwright'
import { preview } from 'vite'
import { browserPath } from './browser.mjs'
import { password } from './tables.mjs'

/** The built client with its sandbox on a free port, and a browser that reaches nothing else. */
export async function serveBuilt() {
  const server = await preview({ preview: { port: 0 }, logLevel: 'error' })
  const browser = await chromium.launch({
    executablePath: await browserPath(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream', '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost'],
  })
  return { address: server.resolvedUrls.local[0], browser, close: () => browser.close().finally(() => server.close()) }
}

/** A phone of its own: nothing stored, nothing in its cache. */
export const newPhone = (browser, more = {}) => browser.newContext({
  viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai',
  permissions: ['geolocation', 'microphone', 'camera'], geolocation: { longitude: 118.571, latitude: 24.821 }, ...more,
})

export const shownPage = (page, route) => page.locator(`.page:not(.covered)${route ? `[data-route="${route}"]` : ''}`)

/** From the login page to the home page. */
export async function signIn(page, account) {
  await page.getByPlaceholder('请输入账号').fill(account)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).tap()
  await shownPage(page, '/pages/home/Home').waitFor()
}

export const goTo = (page, url) => page.evaluate((hash) => { location.hash = hash }, url)

/** Goes from the page of a menu to the place where an entry stands, and gives the entry. */
export async function reachEntry(page, { start, way, name }) {
  const named = (text, where) => shownPage(page).locator(where).filter({ has: page.getByText(text, { exact: true }) })
  for (const [step, text] of way.entries()) {
    const turnsPage = step > 0 || !start.includes('/workbench/')
    const open = await page.locator('.page').count()
    // Not by a finger: so soon after the last one, and in the same place, it would count as half of a double tap.
    await named(text, turnsPage ? 'button:not(nav *, header *)' : 'nav button').first().dispatchEvent('click')
    if (turnsPage) await page.locator('.page').nth(open).waitFor()
  }
  return named(name, ':is(button, [role=button]):not(nav *, header *)')
}
