import { beforeEach, expect, test, vi } from 'vitest'
import { useApplication } from '@/core/session'
import { openPages, topPage } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { says } from '@/testing/messages'
import { menuStart, mineMenuStart, moreMenu, openSettings, type MenuNode } from '.'

const opened: unknown[] = []
const listening = (path: string) => ({
  path, title: '', load: async () => ({
    default: {
      // Both message names are heard on each page, so a message under the wrong name shows up as a
      // mismatch.
      mounted() { for (const name of ['menu', 'menuItem']) topPage()!.opener.on(name, message => opened.push([name, message])) },
      render: () => path,
    },
  }),
})
const routes = ['/t/Start', '/t/Feature', '/pages/setting/SettingApp', '/pages/home/MenuChild'].map(listening)
const told: { type: string; data: any }[] = []
let keeps = true

beforeEach(async () => {
  await openClient('', '/t/Start', routes)
  // The arrays are emptied in place because the pages and the bridge hold on to these very
  // objects.
  opened.length = told.length = 0
  keeps = true
  let stored = ''
  Object.assign(window, {
    _dsbridge: {
      call(_: string, text: string) {
        const message = JSON.parse(JSON.parse(text).data)
        // Reads return before the push, so told holds only writes and commands. There is one slot
        // for all keys.
        if (message.type === 'READ_OBJECT') return JSON.stringify({ data: JSON.stringify({ data: { value: stored } }) })
        if (message.type === 'WRITE_OBJECT' && keeps) stored = message.data.value
        told.push(message)
        return '{}'
      },
    },
  })
})
const inMode = (mode: string) => { useApplication().mode = mode }
const top = () => openPages().at(-1)!
/**
 * The empty child list still makes this a group for menuStart, while mineMenuStart asks for at
 * least one entry.
 */
const group = { id: 1, menuName: '组', child: [] }
const feature: MenuNode = { id: 2, menuName: '功能', menuUrl: 7, path: '/t/Feature' }

test('inside the shell a group gets a web view of its own and an entry goes to the shell', async () => {
  inMode('iosh5')
  await menuStart(group)
  await menuStart(feature)
  // A double tap.
  await menuStart(feature)
  await menuStart(moreMenu)
  await openSettings()
  expect(told.map(({ type, data }) => [type, data])).toEqual([
    ['WRITE_OBJECT', { key: 'menuChildJson', value: JSON.stringify(group) }],
    ['OPEN_WEB', { url: '/pages/home/MenuChild', backNavType: 1, isHiddenStatusBarH: true }],
    ['H5_HOME_MENU_CLICK', { menu: feature }],
    ['H5_HOME_MENU_CLICK', { menu: moreMenu }],
    ['H5_HOME_MENU_CLICK', { menu: { menuName: '设置', reserve1: '/pages/setting/SettingApp?title=设置' } }],
  ])
  expect(openPages()).toHaveLength(1)
})

test('a group opens here when the store of the shell loses it', async () => {
  inMode('iosh5')
  await menuStart(group)
  // From here the store still answers with the first group's text, so an old value must not pass
  // for the new one. That is why next has another id.
  keeps = false
  told.length = 0
  const next = { ...group, id: 2 }
  await menuStart(next)
  await vi.waitFor(() => expect(opened).toEqual([['menu', { menu: next }]]))
  expect(top()).toEqual({ route: 'pages/home/MenuChild', query: { group: 'id:2' } })
  expect(told.map(({ type }) => type)).toEqual(['WRITE_OBJECT'])
})

test.each(['iosh5', 'plv'])('personal entries with a route open as pages in mode %s', async (mode) => {
  inMode(mode)
  await mineMenuStart(feature)
  await vi.waitFor(() => expect(opened).toEqual([['menuItem', feature]]))
  expect(top()).toEqual({ route: 't/Feature', query: { title: '功能' } })
  const settings = { menuName: '我的设置', child: [feature] }
  await mineMenuStart(settings)
  await vi.waitFor(() => expect(opened[1]).toEqual(['menu', { menu: settings }]))
  expect(top()).toEqual({ route: 'pages/setting/SettingApp', query: { title: '我的设置' } })
  // reserve1 now wins over the child entries. It lacks the leading slash, which is added, and the
  // title joins the query it already has.
  await mineMenuStart({ ...settings, reserve1: 't/Feature?a=1' })
  await vi.waitFor(() => expect(top()).toEqual({ route: 't/Feature', query: { a: '1', title: '我的设置' } }))
  // With neither entries nor a route, the shell is told of the tap, and elsewhere a message
  // appears.
  await mineMenuStart({ menuName: '空', child: [] })
  if (mode === 'plv') await says('路径为空')
  else expect(told).toMatchObject([{ type: 'H5_HOME_MENU_CLICK' }])
})
