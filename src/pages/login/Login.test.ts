/*
 * Drives the login page in a browser against a test backend: refusals, a lost answer, a double
 * submit, the back key during a login, and what happens to the page underneath. `holdNext` keeps a
 * login request open, so that a test can act before the answer arrives and then release it. The
 * session token and the list of open pages show the outcome.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useToken } from '@/core/session'
import { addRoutes, goBack, openPage, openPages, replacePage } from '@/platform/pages'
import { answerNext, holdNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'

// The home page, without what it loads.
addRoutes(['/pages/home/Home', '/t/Work'].map(path => ({ path, title: path, load: async () => ({ default: { render: () => path } }) })))

const account = () => page.getByPlaceholder('请输入账号')
const password = () => page.getByPlaceholder('请输入密码')
const button = () => page.getByRole('button', { name: '登录', exact: true })

test('signs in, tells refusals and no answer, and is sent once', async () => {
  await openClient('', '/pages/login/Login')
  await expect.element(button()).toBeDisabled()
  await account().fill('county-3')
  // One filled field is not enough to enable the button.
  await expect.element(button()).toBeDisabled()
  await password().fill('wrong')
  await button().click()
  await says('账号或密码错误，还可尝试4次')
  // The account survives a refusal, so the user only has to type the password again.
  await expect.element(account()).toHaveValue('county-3')

  // This attempt gets no answer and must end in the general message, not in the one about a wrong
  // password.
  await answerNext({ path: 'admin/login', drop: true })
  await button().click()
  await says('登录失败')

  await password().fill('road-1234')
  // The hold must be in place before the click, or the answer could arrive before the second
  // submit below.
  const login = holdNext('admin/login')
  const sent = vi.spyOn(window, 'fetch')
  await button().click()
  await expect.element(page.getByText('正在登录中...')).toBeVisible()
  // Submits the form directly, past the button and the mask, while the first request is still
  // held. The count of fetch calls below must nevertheless be 1.
  document.querySelector('form')!.requestSubmit()
  await login.release()
  // The message outlives both the mask and the page.
  await expect.element(page.getByText('登录成功')).toBeVisible()
  await vi.waitFor(() => expect(openPages()).toMatchObject([{ route: 'pages/home/Home' }]))
  await expect.element(page.getByText('登录成功')).toBeVisible()
  expect(sent.mock.calls.filter(([url]) => String(url).includes('admin/login'))).toHaveLength(1)
  sent.mockRestore()
  expect(useToken().loginData.account).toBe('county-3')
})

// The login lies over a page that county-3 had open. If county-3 signs in again, going back may
// show that page; if county-1 signs in, the home page has to replace it.
test.each([['county-3', 't/Work'], ['county-1', 'pages/home/Home']])('%s signs in and presses the back key meanwhile: the pages of county-3 are left to nobody else', async (name, shown) => {
  await openClient('county-3', '/t/Work')
  await openPage('/pages/login/Login')
  await account().fill(name)
  await password().fill('road-1234')
  const login = holdNext('admin/login')
  await button().click()
  // Waits until the request has really been sent, so the back key falls between question and
  // answer.
  await login.asked
  await goBack()
  await login.release()
  // The login takes effect although its page was left before the answer came.
  await expect.poll(() => useToken().loginData.account).toBe(name)
  // Takes its turn after what the login has led to.
  await goBack()
  expect(openPages()).toMatchObject([{ route: shown }])
})

// The page counts how often it is mounted. As a tab it is mounted anew after the login, which
// makes 2; as an ordinary page it keeps its first mount, which makes 1.
test.each([['/t/Home', 2], ['/t/Work', 1]])('after a login that lay over %s the page has been loaded %i times', async (url, times) => {
  let loads = 0
  const tab = { set: 't', order: 1, text: '', icon: '' }
  const load = async () => ({ default: { mounted: () => { loads++ }, render: () => url } })
  // The spread adds `tab` for '/t/Home' alone; for '/t/Work' it spreads false, which adds nothing.
  await openClient('county-3', url, [{ path: url, title: url, load, ...url === '/t/Home' && { tab } }])
  await openPage('/pages/login/Login?over=1')
  await account().fill('county-3')
  await password().fill('road-1234')
  await button().click()
  await expect.poll(openPages).toMatchObject([{ route: url.slice(1) }])
  await expect.poll(() => loads).toBe(times)
})

test.each([
  ['APPWgtLogin', { mesg: '还没有写哦' }, '还没有写哦'],
  ['DVRLogin', { errorMsg: '获取账号信息异常' }, '获取账号信息异常'],
  ['DVRLogin', {}, '暂无内容'],
])('shows why %s ended here, and the form on request', async (name, fault, text) => {
  await openClient('', '/pages/login/Login')
  // The event goes through the channel that `replacePage` returns, so the page must be opened
  // again this way before a fault can be emitted to it.
  const channel = await replacePage('/pages/login/Login')
  channel.emit(name, fault)
  await expect.element(page.getByText(text)).toBeVisible()
  await page.getByText('手动输入【Veltrada】账号').click()
  await expect.element(account()).toBeVisible()
})
