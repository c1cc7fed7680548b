/*
 * Runs the monitoring pages and their API in a browser, with window.fetch wrapped to watch the
 * traffic to the platform. Requests whose address contains rs-proxy are recorded in `sent` and
 * answered from `arranged` while that has entries; everything else goes to the fetch that was
 * there before. Both lists start empty in each test, but the user id inside SlopeMontoringApi is
 * module state and may outlast a test, which is why some tests sign out first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { formatNow } from '@/core/text/TimeUtil'
import { settings } from '@/settings'
import { openClient } from '@/testing/client'
import { button, card, cards, root, says, shows, tab, top } from '@/testing/screen'
import { devicesWith, historyColumns } from './devices'
import { SlopeMontoringApi } from './SlopeMontoringApi'

const LIST = '/packages/slopeMontoring/pages/SlopeMontoringPage'
const HISTORY = '/packages/slopeMontoring/pages/SlopeMontoringInfoPage'

/** What went to the platform, and answers that stand in for its next ones. */
let sent: { url: string; headers: unknown }[]
/**
 * Taken from the front, one per platform request, whichever request comes next. An Error is thrown
 * like a lost connection; an object becomes the JSON body.
 */
let arranged: (object | Error)[]

beforeEach(() => {
  // Set anew each time, because one test changes the password.
  Object.assign(settings, { slopeLoginName: 'slope-reader', slopePassword: 'slope-1234' })
  sent = []
  arranged = []
  // Kept before the spy is installed; calling window.fetch inside the mock would call the mock
  // again without end.
  const send = window.fetch
  vi.spyOn(window, 'fetch').mockImplementation(async (url, init) => {
    if (!String(url).includes('rs-proxy')) return send(url, init)
    sent.push({ url: String(url), headers: init?.headers })
    const answer = arranged.shift()
    if (answer instanceof Error) throw answer
    return answer ? new Response(JSON.stringify(answer)) : send(url, init)
  })
})
// Without this the next beforeEach would take the spy for the real fetch.
afterEach(() => { vi.restoreAllMocks() })

const logins = () => sent.filter(({ url }) => url.endsWith('/app/Login')).length
const rows = () => [...root().querySelectorAll('tbody tr')].map(row => row.textContent!)
const heads = () => [...root().querySelectorAll('th')].map(head => head.textContent)

/**
 * Signs out by way of an accepted login without data: platformLogin then stores '' as the user id.
 * The arranged answer must be the next in line, so call this while `arranged` is empty. Clearing
 * `sent` keeps this login out of later counts.
 */
async function signOut() {
  arranged.push({ code: 1000 })
  await SlopeMontoringApi.platformLogin('', '')
  sent = []
}

// The refused login with the wrong password must leave the earlier user id in place, as the last
// request shows. The headers are compared whole, so a session header added by the request layer
// would fail the test.
test('requests carry the type and the last accepted user id, and never our session', async () => {
  const type = { 'Content-Type': 'application/json' }
  await openClient('county-1', HISTORY)
  await signOut()
  expect(await SlopeMontoringApi.getDeviceData()).toMatchObject({ code: 1001 })
  await SlopeMontoringApi.platformLogin('slope-reader', 'slope-1234')
  await SlopeMontoringApi.platformLogin('slope-reader', 'wrong')
  await SlopeMontoringApi.queryHistoryList({ deviceKey: 'a&b', beginTime: '2026-01-01 00:00:00', endTime: '' })
  expect(sent).toEqual([
    { url: '/rs-proxy/app/GetDeviceData?groupId=', headers: type },
    { url: '/rs-proxy/app/Login', headers: type },
    { url: '/rs-proxy/app/Login', headers: type },
    {
      url: '/rs-proxy/app/QueryHistoryList?deviceKey=a%26b&nodeId=-1&beginTime=2026-01-01%2000%3A00%3A00&endTime=&isAlarmData=-1',
      headers: { ...type, userId: 'yunxi-slopes' },
    },
  ])
})

// The word is trimmed and lower-cased, so 'road' misses the address 'Road' while 'oad' finds it.
// An empty word matches both devices, even the one without fields.
test.each([[' GNSS ', 1], ['k7', 1], ['road', 0], ['oad', 1], ['', 2]])('a search for "%s" finds %i', (word, count) => {
  expect(devicesWith([{ deviceName: 'Gnss', deviceKey: 'K7', deviceAddr: 'Road' }, {}], word)).toHaveLength(count)
})

// Names are given by position among the shown values: for node type 2 the humidity comes first and
// so takes '甲'.
test.each([[1, ['甲'], [5]], [2, ['甲'], [6]], [3, ['甲', '乙'], [5, 6]]])('node type %i has the values %j', (nodeType, titles, values) => {
  const columns = historyColumns(nodeType, ['甲', '乙'])
  expect(columns.map(column => column.title)).toEqual(['节点名称', ...titles, '记录时间'])
  expect(columns.map(column => column.value({ ID: 1, NodeID: 2, Tem: 5, Hum: 6 }))).toEqual(['节点2', ...values, undefined])
})

test('the list signs in until that succeeds and then no more; each failure has its words', async () => {
  const search = (word: string) => top().getByPlaceholder('请输入设备名称或编码搜索').fill(word)
  settings.slopePassword = ''
  await openClient('county-1', LIST)
  await says('账号或密码错误')
  await expect.element(top().getByText('暂无内容')).toBeVisible()

  // The failed sign-in was forgotten, so the load started by this search signs in again.
  settings.slopePassword = 'slope-1234'
  await search('jc-bp0001')
  await expect.element(card('西墩边坡')).toHaveTextContent(/在线.*编码：JC-BP0001/)
  expect(cards().elements()).toHaveLength(1)

  // No message comes with this code, so the page's own words are shown. It reaches the device
  // request only because no further login is sent ahead of it.
  arranged.push({ code: 1002 })
  await search('a')
  await says('获取设备数据失败')
  arranged.push(new TypeError('Failed to fetch'))
  await search('b')
  await says('数据加载失败')
  // One refused and one accepted login; the searches after that reuse the second.
  expect(logins()).toBe(2)
})

test('a history follows its dates, and is filtered by alarms without a request', async () => {
  await openClient('county-1', LIST)
  await card('综合监测站').click()
  await shows('设备详情')
  await expect.poll(() => rows().length).toBeGreaterThan(20)
  expect(heads()).toEqual(['节点名称', '土壤温度(℃)', '土壤含水率(%)', '记录时间'])
  expect(logins()).toBe(1)

  const [all, asked] = [rows().length, sent.length]
  await tab('报警').click()
  const alarms = rows().length
  expect(alarms).toBeGreaterThan(0)
  await tab('正常').click()
  // The normal rows are what remains after the alarms, and the unchanged number of requests shows
  // that the tabs filter rows already loaded.
  expect([rows().length, sent.length]).toEqual([all - alarms, asked])

  await tab('全部').click()
  await button('开始时间').click()
  await button('确定', page.getByRole('dialog')).click()
  const today = formatNow('YYYY-MM-DD')
  await expect.poll(() => decodeURIComponent(sent.at(-1)!.url)).toContain(`beginTime=${today} 00:00:00&endTime=&`)
  // The length is checked as well, since `every` is true for an empty table.
  await expect.poll(() => rows().length > 0 && rows().every(row => row.includes(today))).toBe(true)

  arranged.push(new TypeError('Failed to fetch'))
  await button('清除开始时间').click()
  await says('请求失败')
  await expect.element(top().getByText('暂无数据')).toBeVisible()
})

test('a history that is opened by itself signs in first, and draws a long table as it is scrolled', async () => {
  await signOut()
  // The order matters: the login takes the first answer and the history the second. A page that
  // asked for its history first would use up the login's answer.
  arranged.push({ code: 1000, data: { userId: 'u' } }, { code: 1000, data: Array.from({ length: 100 }, (_, ID) => ({ ID, NodeID: ID })) })
  await openClient('county-1', `${HISTORY}?deviceKey=K1&deviceName=甲&nodeType=1&dataNames=宽度`)
  await expect.element(top().getByRole('heading', { name: '甲（K1）' })).toBeVisible()
  // Only 60 of the 100 rows are drawn until the last one is scrolled into view.
  await expect.poll(() => rows().length).toBe(60)
  expect(logins()).toBe(1)
  root().querySelector('tbody tr:last-child')!.scrollIntoView()
  await expect.poll(() => rows().length).toBe(100)
})
