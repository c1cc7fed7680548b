import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { useToken } from '@/core/session'
import { openPages, relaunch } from '@/platform/pages'
import { settings } from '@/settings'
import { answerNext, calls, openClient } from '@/testing/client'
import { says } from '@/testing/messages'
import { choosePlvKitScripts, dvrSignOn, mrcSignOn, openPlvTip, plvSignOn, saveFaceImage, snvSignOn } from '.'

const blank = (path: string) => ({ path, title: path, load: async () => ({ default: { render: () => path } }) })
const globals = ['plvApp', 'vombra', 'QRVL_UAA_JS_BRIDGE', 'QRVL_WEB_MONITOR', 'QRVL_NATIVE_MONITOR']
const report = vi.fn()
const given = structuredClone({ ...settings })

beforeAll(() => openClient('', '/start', ['/start', '/pages/home/Home', '/pages/home/HomeApp/HomeApp', '/pages/other/PLVTip'].map(blank)))
beforeEach(async () => {
  Object.assign(settings, structuredClone(given), { hostClientSecret: `$2a$10$${'x'.repeat(53)}` })
  settings.county.snvAccount = '990123abc'
  Object.assign(settings.dvr, { testAccessToken: 'trial', testAccount: '990123ab' })
  report.mockReset()
  useToken().$reset()
  await relaunch('/start')
})
afterEach(() => globals.forEach(name => delete (window as any)[name]))

const top = () => openPages().at(-1)?.route.split('/').pop()
const reported = () => report.mock.calls.map(([, message]) => message)
const account = () => useToken().loginData.account
const next = (path: string, answer: object) => answerNext({ path, ...answer })

describe('plv', () => {
  const host = (answer: object) => Object.assign(window, { plvApp: { link: { publicMethod: (_: unknown, ok: (answer: object) => void) => ok(answer) } } })

  it('signs in the person whom the host knows', async () => {
    host({ oauthCode: 'member' })
    await plvSignOn()
    expect(top()).toBe('HomeApp')
    expect(account()).toBe(useToken().plvLoginData?.userInfo.phone)
  })

  it.each([
    ['no host', undefined, 0, false],
    ['a refusal', { msg: 'no' }, 0, false],
    ['an unknown code', { oauthCode: 'nobody' }, 1, false],
    ['a person without an account', { oauthCode: 'stranger' }, 2, true],
  ])('ends on the notice page after %s', async (_, answer, requests, known) => {
    if (answer) host(answer)
    const before = (await calls()).length
    await plvSignOn()
    await says('单点登录失败！')
    await vi.waitFor(() => expect(top()).toBe('PLVTip'))
    expect((await calls()).length - before).toBe(requests)
    expect([!!useToken().plvLoginData, useToken().authKey]).toEqual([known, ''])
  })

  it('only tells of a record without a person', async () => {
    host({ oauthCode: 'broken' })
    await plvSignOn()
    await says('登录异常')
    await new Promise(done => setTimeout(done, 250))
    expect(top()).toBe('start')
  })

  it('shows one notice for several failures close together', async () => {
    const places = history.length
    for (let i = 0; i < 3; i++) openPlvTip()
    await vi.waitFor(() => expect(top()).toBe('PLVTip'))
    expect([openPages().length, history.length]).toEqual([1, places])
  })

  it.each([
    ['Mozilla Linux Android 12 Hybrid/1 plv', 'container'],
    ['Mozilla Linux Android 12 plv', 'android'],
    ['Mozilla iPhone plv', 'ios'],
    ['Mozilla ArkWeb plv', 'harmony'],
    ['Mozilla iPhone', undefined],
  ])('in %s loads the kit %s', (agent, kit) => {
    settings.plv.containerMarker = 'Hybrid/'
    settings.plv.kits = { container: ['container'], android: ['android'], ios: ['ios'], harmony: ['harmony'] }
    expect(choosePlvKitScripts(agent)).toEqual(kit ? [kit] : [])
  })

  it('keeps the picture of a face check', async () => {
    await openClient('county-3', '/start')
    settings.plv.areaid = '990123'
    expect((await saveFaceImage('AA==', '7_1')).code).toBe(200)
    expect((await calls('fileUtil/save'))[0].body).toEqual({ paramList: [{ fileName: '7_1.png', base64Code: 'AA==' }], basePath: '/plv', childFilePath: '/face', areaid: '990123' })
  })
})

describe('dvr', () => {
  const watched = vi.fn()
  function kits({ init = () => {}, login = () => 'member' }: { init?: () => void; login?: () => string } = {}) {
    const monitor = { init() {}, setUser: watched, trackEvent: watched }
    Object.assign(window, { QRVL_UAA_JS_BRIDGE: { init, login }, QRVL_WEB_MONITOR: monitor, QRVL_NATIVE_MONITOR: monitor })
    watched.mockReset()
  }
  const broken = () => { throw new Error('broken') }

  it('signs in through the identity kit and tells the monitors', async () => {
    kits()
    await dvrSignOn(report)
    expect([top(), account(), useToken().accessToken]).toEqual(['Home', 'county-1', 'member'])
    expect(watched.mock.calls).toEqual([['county-1'], ['county-1'], [{ key: 'login', segmentation: { page: '/App', userName: 'county-1' } }]])
  })

  it('goes on after a set-up that failed, and ends with a login that failed', async () => {
    kits({ init: broken })
    await dvrSignOn(report)
    expect([reported(), top()]).toEqual([['QRVL init 初始化异常'], 'Home'])
    report.mockReset()
    await relaunch('/start')
    kits({ login: broken })
    await dvrSignOn(report)
    expect([reported(), top()]).toEqual([['QRVL login 初始化异常'], 'start'])
  })

  it.each([
    ['a token from the address', 'member', 'Home', []],
    ['the trial token, never told to the monitors', 'trial', 'Home', []],
    ['a token that nobody has', 'nobody', 'start', ['获取登录昵称异常']],
    ['a person without an account', 'stranger', 'start', ['获取账号信息异常']],
  ])('takes %s', async (_, token, shown, messages) => {
    kits({ init: broken })
    await dvrSignOn(report, token)
    expect([top(), reported()]).toEqual([shown, messages])
    expect(JSON.stringify(watched.mock.calls)).not.toContain('trial')
  })

  it('has no trial access unless it is set', async () => {
    kits()
    settings.dvr.testAccessToken = ''
    await dvrSignOn(report, 'trial')
    expect(reported()).toEqual(['获取登录昵称异常'])
  })

  it('signs in although the monitors fail, and reports a silent backend', async () => {
    await dvrSignOn(report, 'member')
    expect([top(), reported()]).toEqual(['Home', []])
    await next('road-dvr/dvr/getUaaUserInfo', { drop: true })
    await dvrSignOn(report, 'member')
    expect(reported()).toEqual(['获取信息异常'])
  })

  it('ends when a kit can\'t be loaded', async () => {
    settings.dvr.kits = ['/hosts/missing.js']
    await dvrSignOn(report, 'member')
    expect([top(), reported()]).toEqual(['start', [undefined]])
  })
})

describe('the county\'s hosts', () => {
  const host = (answer: object) => Object.assign(window, {
    vombra: { load: (ready: () => void) => ready(), customPlugin: ({ success }: any) => success(answer) },
  })

  it('signs in with the shared account', async () => {
    await snvSignOn(report)
    expect([top(), account(), reported()]).toEqual(['Home', '990123abc', []])
  })

  it('signs in the person whom the host knows', async () => {
    host({ token: 'member' })
    await mrcSignOn(report)
    expect([top(), account(), reported()]).toEqual(['Home', 'county-1', []])
  })

  it.each([
    ['snv', 'stranger', '获取账号信息异常'],
    ['mrc', undefined, '获取 Token 异常'],
    ['mrc', 'nobody', '获取账号昵称异常'],
    ['mrc', 'stranger', '获取账号信息异常'],
  ])('%s refuses %s', async (name, token, message) => {
    host({ token })
    settings.county.snvAccount = 'stranger'
    await (name === 'snv' ? snvSignOn : mrcSignOn)(report)
    await says('暂无该应用访问权限！')
    expect([top(), reported()]).toEqual(['start', [message]])
  })

  it.each([['snv', '打开异常'], ['mrc', '登录异常']])('%s only tells of a silent backend', async (name, text) => {
    host({ token: 'member' })
    await next('admin/login/vostrel', { drop: true })
    await (name === 'snv' ? snvSignOn : mrcSignOn)(report)
    await says(text)
    expect(reported()).toEqual([])
    expect(document.querySelector('.mask')).toBeNull()
  })
})
