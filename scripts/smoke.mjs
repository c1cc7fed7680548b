// A short run of the built client in the browser: it opens, refuses a wrong password, signs in and shows the home page.
import { strict as assert } from 'node:assert'
import { readdirSync, readFileSync } from 'node:fs'
import { goTo, newPhone, serveBuilt, shownPage, signIn } from './phone.mjs'

const { address, browser, close } = await serveBuilt()
try {
  const context = await newPhone(browser)
  const page = await context.newPage()
  const faults = []
  page.on('pageerror', fault => faults.push(fault.message))
  page.on('console', message => message.type() === 'error' && !/favicon|ERR_ABORTED/.test(message.text()) && faults.push(message.text()))
  await page.goto(`${address}?mode=manual&world=smoke-${Date.now()}`)
  await page.getByPlaceholder('请输入账号').fill('county-1')
  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录' }).tap()
  await page.getByRole('alert').waitFor()
  await signIn(page, 'county-1')
  await shownPage(page).getByText(/./).first().waitFor()
  assert.deepEqual(faults, [], 'the browser reports errors')

  // A page that can't be fetched says so, and opens once the network is back; also when the shared file was lost on its way.
  const cutOff = await (await newPhone(browser)).newPage()
  await cutOff.route('**/assets/shared-*', route => route.abort())
  const lost = cutOff.waitForEvent('requestfailed', request => request.url().includes('/assets/shared-'))
  await cutOff.goto(`${address}?mode=manual&world=smoke-${Date.now()}`)
  await signIn(cutOff, 'county-1')
  await lost
  await cutOff.context().setOffline(true)
  await cutOff.unrouteAll()
  const feature = '/packages/complaint/pages/Complaint'
  await goTo(cutOff, feature)
  await cutOff.getByRole('alert').getByText('网络异常').waitFor()
  await cutOff.context().setOffline(false)
  await cutOff.waitForFunction(() => location.hash.startsWith('#/pages/home/Home'))
  await goTo(cutOff, feature)
  await shownPage(cutOff, feature).waitFor()

  // Without the features' routes a first page isn't missing: it can be tried again.
  const first = await (await newPhone(browser)).newPage()
  await first.route('**/assets/featureRoutes-*', route => route.abort())
  await first.goto(`${address}?mode=androidh5#${feature}`)
  await first.getByText('网络异常，页面没有加载出来').waitFor()
  await first.unrouteAll()
  await first.getByRole('button', { name: '重试' }).tap()
  await first.getByText('投诉').first().waitFor()

  for (const file of readdirSync('dist/assets').filter(name => name.endsWith('.js'))) {
    assert(!readFileSync(`dist/assets/${file}`, 'utf8').includes('road-1234'), `${file} holds a piece of the sandbox`)
  }
  console.log('The built client opens, refuses, signs in, shows its home page and gets over a lost network.')
} finally {
  await close()
}
