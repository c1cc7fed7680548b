// Shows a page as a phone does and takes pictures of it.
//   node scripts/look.mjs ADDRESS [step …]
// Steps, in order: tap=TEXT  fill=PLACEHOLDER:TEXT  press=KEY  wait=MS  see=TEXT  scroll=PIXELS  back  offline  online
//                  eval=JS  shot=FILE.png  login=ACCOUNT (opens the login page and signs in first; then opens ADDRESS in the running client)
// The address may be a route ("/packages/x/pages/List?id=1") or a whole URL; BASE tells the server (default http://localhost:5173).
import { chromium } from 'playwright'
import { browserPath } from './browser.mjs'

const [address = '/', ...steps] = process.argv.slice(2)
const base = process.env.BASE ?? 'http://localhost:5173'
const browser = await chromium.launch({ executablePath: await browserPath(), args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'] })
const context = await browser.newContext({
  viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai',
  permissions: ['geolocation', 'microphone', 'camera'], geolocation: { longitude: 118.571, latitude: 24.821 },
})
const page = await context.newPage()
page.on('console', m => { if (m.type() === 'error' || process.env.VERBOSE) console.log(`[${m.type()}]`, m.text()) })
page.on('pageerror', e => console.log('[exception]', e.message))

/**
 * Looked up before the steps run, so `login=` works at any position; in the loop it matches no
 * branch.
 */
const account = steps.find(s => s.startsWith('login='))?.slice(6)
const route = address.startsWith('/packages') || address.startsWith('/pages')
if (account) {
  // Signing in starts at the root. Afterwards only the hash changes, which keeps the document and
  // its signed-in state instead of loading the client anew.
  await page.goto(`${base}/?mode=manual`)
  await page.getByPlaceholder('请输入账号').fill(account)
  await page.getByPlaceholder('请输入密码').fill('road-1234')
  await page.getByRole('button', { name: '登录' }).tap()
  // The client leaves the login page by changing the hash. If the login is refused, this wait
  // times out and the script ends, since no `try` surrounds it.
  await page.waitForFunction(() => !/login/i.test(location.hash))
  await page.waitForTimeout(300)
  if (route) await page.evaluate(hash => { location.hash = hash }, address)
} else await page.goto(route ? `${base}/?mode=manual#${address}` : new URL(address, base).href)
await page.waitForTimeout(800)

for (const step of steps) {
  // Only the first `=` separates, so `eval=a.b=1` keeps `a.b=1` whole. In `fill=Time:10:30` the
  // first colon separates likewise: the placeholder is `Time`, the text `10:30`.
  const [verb, ...rest] = step.split('=')
  const value = rest.join('=')
  try {
    // Of several visible exact matches the last in the document is tapped. If that fails within 4
    // s, a button whose accessible name contains the text is tried, for which an icon's label is
    // enough; a hopeless tap thus takes about 8 s.
    if (verb === 'tap') await page.getByText(value, { exact: true }).filter({ visible: true }).last().tap({ timeout: 4000 }).catch(() => page.getByRole('button', { name: value }).last().tap({ timeout: 4000 }))
    else if (verb === 'fill') await page.getByPlaceholder(value.split(':')[0]).filter({ visible: true }).last().fill(value.split(':').slice(1).join(':'), { timeout: 4000 })
    else if (verb === 'press') await page.keyboard.press(value)
    else if (verb === 'wait') await page.waitForTimeout(Number(value))
    else if (verb === 'see') await page.getByText(value).filter({ visible: true }).first().waitFor({ timeout: 5000 })
    else if (verb === 'scroll') await page.mouse.move(180, 500).then(() => page.mouse.wheel(0, Number(value))).then(() => page.waitForTimeout(300))
    else if (verb === 'back') await page.goBack()
    else if (verb === 'offline') await context.setOffline(true)
    else if (verb === 'online') await context.setOffline(false)
    else if (verb === 'eval') console.log(JSON.stringify(await page.evaluate(value)))
    else if (verb === 'shot') await page.screenshot({ path: value })
    // Gives the page time to react before the next step. The verbs left out don't need it, so a
    // `shot` follows the pause of the step before it.
    if (!['shot', 'wait', 'eval', 'login'].includes(verb)) await page.waitForTimeout(350)
  } catch (fault) {
    // A failed step doesn't stop the run: the later ones still take place, and the exit code
    // doesn't tell of it. Each failure overwrites the same picture, so the last one remains.
    console.log(`step ${step} failed: ${fault.message}`)
    await page.screenshot({ path: '/tmp/look-failed.png' })
  }
}
await browser.close()
