/*
 * Runs the client as a web view inside a shell and checks how its pages are left. A fake bridge
 * records the types of the messages that the client sends, and `push` delivers messages in the
 * other direction. The client is started once and shared, so the tests run in order and go on from
 * the pages that the one before left open. `told` is emptied before each test, and within a test
 * wherever earlier messages would disturb the count.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { startClient } from '@/client'
import { httpGet } from '@/core/request'
import { addRoutes, completeRoutes, getLaunchOptions, openPages, relaunch } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext } from '@/testing/client'

const told: string[] = []
/**
 * Keeps the three messages that leave a page or the web view, so that whatever else the client
 * tells the shell doesn't matter here.
 */
const closings = () => told.filter(type => ['CLOSE_WEBVIEW', 'CLOSE_PAGE', 'WEB_BACKWARD'].includes(type))
const arrow = () => page.getByRole('button', { name: '返回', exact: true })
/**
 * Shortens a route to its last part: 'pages/login/Splash' becomes 'Splash'.
 */
const routes = () => openPages().map(({ route }) => route.split('/').pop())

/** The client in a web view that the shell has opened without naming a page. */
beforeAll(async () => {
  await completeRoutes()
  addRoutes([
    { path: '/t/Feature', title: '功能页', load: async () => ({ default: { render: () => '功能' } }) },
    { path: '/pages/home/Home', title: '首页', load: async () => ({ default: { render: () => '首页' } }), tab: { set: 'T', order: 1, text: '首页', icon: '' } },
  ])
  settings.defaultLoginMode = 'ohh5'
  Object.assign(window, {
    _dsbridge: {
      call(method: string, text: string) {
        // The type is wrapped twice: the call's text is JSON with a `data` field, and that field
        // is JSON text again. The empty string returned stands for an answer without content.
        if (method === 'handlerFunc') told.push(JSON.parse(JSON.parse(text).data).type)
        return ''
      },
    },
  })
  // The address has a mode but no page, and it must be set before the client starts and reads it.
  location.hash = '/?mode=iosh5'
  const host = document.body.appendChild(document.createElement('div'))
  host.id = 'app'
  await startClient(host)
})
beforeEach(() => { told.length = 0 })

test('an address that names no page opens the first one, which can be left', async () => {
  expect(routes()).toEqual(['Splash'])
  await arrow().click()
  expect(closings()).toEqual(['CLOSE_WEBVIEW'])
})

/**
 * Mirrors the wrapping of the bridge: the message becomes text, goes into a list of arguments, and
 * that list becomes text again.
 */
const push = (message: object) => (window as any)._handleMessageFromNative({ method: 'handlerFunc', data: JSON.stringify([JSON.stringify(message)]), callbackId: 1 })
const pushLogin = (routerPath: string) => push({ type: 'LOGIN_DATA', data: { loginData: { userAuthType: 3, level: 2 }, routerPath } })

test('what the shell wants to see takes the place of the splash page; leaving it closes the web view once, after its toast', async () => {
  pushLogin('QuYuKaoHe')
  await expect.poll(routes).toEqual(['CheckAreaScoreAreaList'])
  await expect.element(page.getByText('当前账号无法查看')).toBeVisible()
  // Nothing may be closed while the toast can still be read; the poll below then waits for the one
  // closing message.
  expect(closings()).toEqual([])
  await expect.poll(closings).toEqual(['CLOSE_WEBVIEW'])
  await expect.element(page.getByText('当前账号无法查看')).not.toBeInTheDocument()

  told.length = 0
  await relaunch('/pages/login/Splash')
  pushLogin('QuYuKaoHe')
  // Two messages in a row open two pages, the second on top of the first; neither is lost and the
  // splash page is gone.
  pushLogin('KaoHeFenShu')
  await expect.poll(routes).toEqual(['CheckAreaScoreAreaList', 'CheckScoreDetail'])

  await relaunch('/pages/login/Splash')
  // Emptied after the relaunch, so that nothing the two pages before have reported is counted
  // below.
  told.length = 0
  pushLogin('QuYuKaoHe')
  // The message of the page before may still stand.
  await expect.poll(routes).toEqual(['CheckAreaScoreAreaList'])
  // The shell's own back message leaves the page before its timer does. The wait that follows
  // proves that the timer doesn't close a second time.
  push({ type: 'GO_BACK' })
  // The page would have left by itself by then.
  await new Promise(done => setTimeout(done, 2300))
  expect(closings()).toEqual(['CLOSE_PAGE'])
})

test.each([['/packages/news/page/NewsPage', 1], ['/pages/home/HomeApp/HomeApp', 0]])(
  'in a web view opened for %s the login that takes its place, and the home page after it, have %i arrow', async (opened, arrows) => {
    // The page named at launch decides about the arrow, not the page that is open now, which is
    // '/t/Feature' in both cases.
    getLaunchOptions().path = opened
    await relaunch('/t/Feature')
    await answerNext({ path: 'road/anything', body: { code: 400, desc: '登录已失效(1401)' } })
    // The refused request stands for any call made with an expired session; the login page must
    // then replace what was open.
    await httpGet('road/anything')
    await expect.poll(routes).toEqual(['Login'])
    expect(arrow().elements()).toHaveLength(arrows)
    if (arrows) await arrow().click()

    await page.getByPlaceholder('请输入账号').fill('county-3')
    await page.getByPlaceholder('请输入密码').fill('road-1234')
    await page.getByRole('button', { name: '登录', exact: true }).click()
    await expect.poll(routes).toEqual(['Home'])
    expect(arrow().elements()).toHaveLength(arrows)
    if (arrows) await arrow().click()
    // With an arrow it was pressed twice, on the login and on the home page, so two closings are
    // expected. Without one, the array has length 0.
    expect(closings()).toEqual(Array(arrows * 2).fill('CLOSE_WEBVIEW'))
  },
)
