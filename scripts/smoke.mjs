// A short run of the built client in the browser: it opens, refuses a wrong password, signs in and shows the home page.
import { strict as assert } from 'node:assert'
import { readdirSync, readFileSync } from 'node:fs'
import { chromium } from 'playwright'
import { preview } from 'vite'
import { browserPath } from './browser.mjs'

const server = await preview({ preview: { port: 4180 }, logLevel: 'warn' })
const browser = await chromium.launch({ executablePath: await browserPath() })
try {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  const page = await context.newPage()
  const faults = []
  page.on('pageerror', fault => faults.push(fault.message))
  page.on('console', message => message.type() === 'error' && !/favicon|ERR_ABORTED/.test(message.text()) && faults.push(message.text()))
  await page.goto(`${server.resolvedUrls.local[0]}?mode=manual&world=smoke-${Date.now()}`)
  await page.getByPlaceholder('请输入账号').fill('county-1')
  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录' }).tap()
  await page.getByRole('alert').waitFor()
  await page.getByPlaceholder('请输入密码').fill('road-1234')
  await page.getByRole('button', { name: '登录' }).tap()
  await page.waitForFunction(() => location.hash.startsWith('#/pages/home/Home'))
  await page.locator('.page[data-route="/pages/home/Home"]').getByText(/./).first().waitFor()
  assert.deepEqual(faults, [], 'the browser reports errors')

  // A page that can't be fetched says so, and opens once the network is back.
  const open = () => page.evaluate(() => { location.hash = '/pages/mine/Mine' })
  await context.setOffline(true)
  await open()
  await page.getByRole('alert').getByText('网络异常').waitFor()
  await context.setOffline(false)
  await page.waitForFunction(() => location.hash.startsWith('#/pages/home/Home'))
  await open()
  await page.locator('.page[data-route="/pages/mine/Mine"]').waitFor()
  for (const file of readdirSync('dist/assets').filter(name => name.endsWith('.js'))) {
    assert(!readFileSync(`dist/assets/${file}`, 'utf8').includes('road-1234'), `${file} holds a piece of the sandbox`)
  }
  console.log('The built client opens, refuses, signs in, shows its home page and gets over a lost network.')
} finally {
  await browser.close()
  await server.close()
}
