/*
 * Checks the settings and about pages in a browser, as seen by different shells. `playShell` sets
 * the mode, answers the client's questions, and its `told` lists the messages of one type. The
 * opener of a settings page passes the menu as an event, and the tests read the entries from the
 * page that is not covered. Leaving a page is done by opening the client anew at a neutral one.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openPage, openPages } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, openClient } from '@/testing/client'
import { says } from '@/testing/screen'
import { playShell } from '@/testing/shell'

const button = (name: string) => page.getByRole('button', { name }).last()
const heading = (name: string) => page.getByRole('heading', { name, exact: true }).last()
const entries = () => [...document.querySelectorAll('.page:not(.covered) ul.card')].map(card => [...card.querySelectorAll('button')].map(entry => entry.textContent))
const start = '/pages/other/Other'

test('the settings come from the opener; one shell has no place for faults, and hides its tabs meanwhile', async () => {
  await openClient('county-3', start)
  // The entries are one group deeper than the menu itself, as the page expects to show each group
  // as a card.
  const menu = { menuName: '我的设置', child: [{ menuName: '组', child: [{ menuName: '异常处理' }, { menuName: '清除缓存' }] }] }
  // The same menu is opened in both shells: under 'iosh5' the entry 异常处理 is left out, under
  // 'androidh5' it is shown.
  for (const [mode, shown] of [['iosh5', ['清除缓存']], ['androidh5', ['异常处理', '清除缓存']]] as const) {
    await openClient('', start)
    const { told } = playShell(mode)
    const opened = await openPage('/pages/setting/SettingApp?title=个人')
    await expect.element(heading('个人')).toBeVisible()
    // Before this event the heading comes from the query; afterwards the menu's own name takes
    // over.
    opened.emit('menu', { menu })
    await expect.element(heading('我的设置')).toBeVisible()
    expect(entries()).toEqual([shown])
    // An event without a menu must empty the page and not leave the old entries standing.
    opened.emit('menu', {})
    await expect.poll(entries).toEqual([])

    await button('退出登录').click()
    await button('取消').click()
    // Cancelling the question must tell the shell nothing; only the confirmed one below sends the
    // logout.
    expect(told('APP_LOGOUT')).toEqual([])
    await button('退出登录').click()
    await button('确定').click()
    await vi.waitFor(() => expect(told('APP_LOGOUT')).toEqual([{ msg: '手动退出' }]))
    await openClient('', start)
    // Hidden on opening and shown again on leaving, in that order. The other shell gets no such
    // message.
    expect(told('IOSTABBAR_HIDDEN')).toEqual(mode === 'iosh5' ? [{ hidden: true }, { hidden: false }] : [])
  }
  // In this host the page works without a heading of its own, but still offers the logout.
  await openClient('', start)
  playShell('plv')
  await openPage('/pages/setting/SettingApp')
  await expect.element(button('退出登录')).toBeVisible()
  expect(heading('设置').elements()).toHaveLength(0)
})

test('the only page of a web view shows the tabs of the shell again before it closes that', async () => {
  await openClient('county-3', start)
  const { told } = playShell('iosh5')
  await openClient('', '/pages/setting/SettingApp')
  await button('返回').click()
  // There is no page to go back to here, so the tabs must return before the web view closes.
  expect(told('IOSTABBAR_HIDDEN')).toEqual([{ hidden: true }, { hidden: false }])
  expect(told('CLOSE_WEBVIEW')).toHaveLength(1)
  await openClient('', start)
  // Still two: leaving the page afterwards must not show the tabs a second time.
  expect(told('IOSTABBAR_HIDDEN')).toHaveLength(2)
})

test('about: the app\'s name, its menu wherever it stands in the tree, and the agreements', async () => {
  // 关于APP appears twice, first deep in the tree with an entry and then at the top without any. The
  // page must show the entry of the first.
  await answerNext({ path: 'admin/menu/getUserMenuTree', body: { code: 200, data: [{ child: [{ menuName: '我的', child: [{ menuName: '关于APP', child: [{ menuName: '检查更新' }] }] }] }, { menuName: '关于APP' }] } })
  await openClient('county-3', '/pages/setting/about/About')
  await expect.element(heading('Karvio2.0')).toBeVisible()
  await expect.element(button('检查更新')).toBeVisible()

  const { told } = playShell('ohh5', { GET_APP_INFO: { appName: '农路养护' } })
  // Without a menu the page still has its name, here the one that the shell gives, and its
  // agreements, but no cards.
  await answerNext({ path: 'admin/menu/getUserMenuTree', drop: true, body: null })
  await openClient('', '/pages/setting/about/About')
  await expect.element(heading('农路养护')).toBeVisible()
  expect(entries()).toEqual([])
  await button('《隐私保护政策》').click()
  expect(told('OPEN_WEB')).toEqual([{ url: settings.about.privacy, backNavType: 1, isHiddenStatusBarH: false }])
})

test('the older settings lead to the about page; places that don\'t exist yet say so', async () => {
  await openClient('county-3', '/pages/setting/Setting')
  await button('设置一').click()
  await says('呀，页面不存在')
  // The message replaces the navigation; no further page has been opened.
  expect(openPages()).toHaveLength(1)
  await button('关于').click()
  await vi.waitFor(() => expect(openPages().at(-1)!.route).toBe('pages/setting/about/About'))
})
