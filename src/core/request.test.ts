import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { addRoutes, openPages } from '@/platform/pages'
import { request } from '@/platform/request'
import { settings } from '@/settings'
import { answerNext, calls, loseSessions, openClient } from '@/testing/client'
import { httpBytes, httpGet, httpPost, loginByAccount, renewal, withSession, type Page } from './request'
import { useToken } from './session'

addRoutes([{ path: '/t/Work', title: '工作', load: async () => ({ default: { render: () => '工作' } }) }])
beforeEach(() => openClient('county-1', '/t/Work'))

const ask = (path: string, body: object) => answerNext({ path, body })

test('backend addresses carry the present session once, others none', async () => {
  const token = useToken()
  const pair = `authKey=${token.authKey}&sessionId=${token.sessionId}`
  expect(withSession('http://h/a')).toBe(`http://h/a?${pair}`)
  expect(withSession('http://h/a?x=1&authKey=old&sessionId=old&y=%20')).toBe(`http://h/a?x=1&y=%20&${pair}`)

  const sent = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response('{"code":200}'))
  await httpGet('a/b?id=1', { word: '桥 梁', none: null })
  await httpPost('a/b', [1, null])
  await request({ url: 'https://map.example/v3?key=k' })
  await request({ url: '/rs-proxy/login', header: { userId: '7' } })
  const urls = sent.mock.calls.map(([url]) => url)
  const bodies = sent.mock.calls.map(([, options]) => options?.body)
  sent.mockRestore()
  expect(urls).toEqual([
    `${settings.backend}a/b?id=1&${pair}&word=${encodeURIComponent('桥 梁')}`, `${settings.backend}a/b?${pair}`, 'https://map.example/v3?key=k', '/rs-proxy/login',
  ])
  expect(bodies[1]).toBe('[1,null]')
})

test.each([
  ["a gateway's error page", '<html>Bad Gateway</html>', 504, 504],
  ["a hotspot's login page", '<html>Wi-Fi</html>', 200, 502],
  ['nothing', '', 200, 502],
  ['null', 'null', 500, 500],
])('%s arrives as a refusal', async (_, body, status, code) => {
  const sent = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response(body, { status }))
  const answers = [await httpGet('a/b'), await httpPost('a/b'), ...status === 200 && body ? [] : [await httpBytes('a/b')]]
  sent.mockRestore()
  for (const answer of answers) expect(answer).toMatchObject({ code, data: null, desc: '服务暂时不可用，请稍后重试' })
})

test('after a lost session all waiting calls share one login and repeat themselves, each for its own caller', async () => {
  renewal.pause = 20
  const before = (await calls('admin/login')).length
  await loseSessions()
  const [sections, pages] = await Promise.all([
    httpPost<Page<object>>('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 1 }),
    httpPost<Page<object>>('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 2 }),
  ])
  expect([sections.data.list.length, pages.data.list.length]).toEqual([1, 2])
  expect((await calls('admin/login')).length).toBe(before + 1)
  expect((await calls('road/section/getRoadSectionPage')).map(call => call.body.pageSize).sort()).toEqual([1, 1, 2, 2])
})

test('a late refusal of an older session needs no login of its own', async () => {
  renewal.pause = 20
  const before = (await calls('admin/login')).length
  await answerNext({ path: 'district/getP2VList', delay: 300, body: { code: 401 } })
  const late = httpGet<object[]>('district/getP2VList')
  await loseSessions()
  expect((await httpPost('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 1 })).code).toBe(200)
  expect((await late).data.length).toBeGreaterThan(10)
  expect((await calls('admin/login')).length).toBe(before + 1)
})

test('a refused new login, or a second 401, fails the call and nothing loops', async () => {
  renewal.pause = 20
  const lost = { code: 401, desc: '登录已失效' }
  await answerNext({ path: 'district/getP2VList', body: lost, times: 2 })
  await expect(httpGet('district/getP2VList')).rejects.toEqual({})

  await loseSessions()
  useToken().userPwd = 'changed'
  await expect(httpGet('district/getP2VList')).rejects.toEqual({})
  await ask('admin/login', lost)
  expect((await loginByAccount('county-1', 'road-1234')).code).toBe(401)
  await answerNext({ path: 'district/getP2VList', drop: true })
  await expect(httpGet('district/getP2VList')).rejects.toBeTruthy()
})

test('refused sessions end on the login page, once, and say why', async () => {
  await ask('district/getP2VList', { code: 400, desc: '1402：账号已停用' })
  expect((await httpGet('district/getP2VList')).code).toBe(400)
  await expect.element(page.getByText('1402：账号已停用')).toBeVisible()
  await vi.waitFor(() => expect(openPages()).toMatchObject([{ route: 'pages/login/Login' }]))
  await page.getByPlaceholder('请输入账号').fill('half-typed')
  await ask('district/getP2VList', { code: 400, desc: '1401' })
  await httpGet('district/getP2VList')
  await expect.element(page.getByPlaceholder('请输入账号')).toHaveValue('half-typed')
  await ask('district/getP2VList', { code: 400, desc: '账号已冻结' })
  await httpGet('district/getP2VList')
  await expect.element(page.getByPlaceholder('请输入账号')).toHaveValue('')
})
