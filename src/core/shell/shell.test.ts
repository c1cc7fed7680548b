import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { forgetPassword, mayTryPassword } from '@/core/keptPassword'
import { LoginMode } from '@/core/mode'
import { useApplication, useToken } from '@/core/session'
import { isUn, isZyxc, nativeReceiver, OHNativeApi, openNativePatrolPage, pullNativeLoginData, registReceiveS, saveEventRecord } from '.'
import { pageOfPush } from './receiver'

/** The shell's side of the bridge: what it was told, and what it answers by message type. */
let told: { type: string; mesg: string; data: any }[]
/**
 * A function is called with the data of the message and returns the answer; anything else is the
 * answer itself. A type without an entry yields undefined to a synchronous call and no callback to
 * an asynchronous one.
 */
let answers: Record<string, unknown>

beforeEach(() => {
  setActivePinia(createPinia())
  told = []
  answers = {}
  Object.assign(window, {
    _dsbridge: {
      call(method: string, text: string) {
        // These are calls of the library itself. They carry no message and would spoil the exact
        // comparisons of `told`.
        if (method.startsWith('_dsb')) return ''
        // The library wraps the argument: `data` holds the message's text, hence the second parse,
        // and `_dscbstub` names the global function that takes a later answer.
        const { data, _dscbstub } = JSON.parse(text)
        const message = JSON.parse(data)
        told.push(message)
        const given = answers[message.type]
        const answer = typeof given === 'function' ? given(message.data) : given
        if (method === 'handlerFuncAsync') {
          // Answers after `call` has returned, as a caller of the asynchronous way must expect.
          if (answer !== undefined) setTimeout(() => (window as any)[_dscbstub](answer))
          return ''
        }
        // The library unpacks `data` from this record. An undefined answer drops out of the JSON,
        // so the caller gets undefined.
        return JSON.stringify({ data: answer })
      },
    },
  })
})
afterEach(() => {
  delete (window as any)._dsbridge
  // A host left behind would keep the test without one from throwing.
  delete (window as any).plvApp
})
/**
 * An answer as the shell writes it. An undefined field vanishes from the text, which is how a
 * missing key of the store looks.
 */
const data = (value: unknown) => JSON.stringify({ data: value })
const inMode = (mode: LoginMode) => { useApplication().mode = mode }

describe('messages to the shell', () => {
  it.each<[string, () => void, string, unknown]>([
    ['a new web view', () => OHNativeApi.openNewWebview('/pages/home/MenuChild'), 'OPEN_WEB', { url: '/pages/home/MenuChild', backNavType: 1, isHiddenStatusBarH: false }],
    ['a call without a name', () => OHNativeApi.callPhone('10086'), 'TO_CALLPHONE', { phoneNumber: '10086', name: '' }],
    ['navigation without a title', () => OHNativeApi.openPetalMapNavigation(118.5, 26.4), 'TO_NAVIGATION', { lng: 118.5, lat: 26.4, title: '' }],
    ['a conference', () => OHNativeApi.voiceCall([{ id: 1 }]), 'VOICE_CALL', { users: '[{"id":1}]' }],
    ['full screen', () => OHNativeApi.setFullscreen(true), 'FULLSCREEN', { isFull: true, fullscreen: true }],
    ['closing', () => OHNativeApi.clostWebview(), 'CLOSE_WEBVIEW', {}],
    ['live video', () => OHNativeApi.playLiveVideo('', '0139', 'https://cars/'), 'MOBITOR1', { title: '监控视频', titles: ['摄像头1', '摄像头2', '摄像头3', '摄像头4'], token: 'Bearer ', clientId: '0139', index: 0, baseURL: 'https://cars/' }],
  ])('%s', (_, send, type, sent) => {
    send()
    expect(told).toEqual([{ type, mesg: expect.any(String), data: sent }])
  })

  it('sends some messages only where the shell knows them', () => {
    for (const mode of [LoginMode.AndroidH5, LoginMode.IOSH5, LoginMode.Manual]) {
      inMode(mode)
      OHNativeApi.setIosTabbarHidden(true)
      OHNativeApi.pushEvent(7, 'X214')
      openNativePatrolPage({ menuUrl: 1 })
    }
    // Android sends two messages, iOS all three, and the manual mode only the page, with an empty
    // path because no page is listed for it. `??` keeps that empty path, where `||` would move on
    // to the next field.
    expect(told.map(({ type, data }) => [type, data.path ?? data.hidden ?? data.uid])).toEqual([
      ['EVENT_PUSH', 7], ['OPEN_APP_PAGE', '/patrol/patrol/PatrolMapActivity'],
      ['IOSTABBAR_HIDDEN', true], ['EVENT_PUSH', 7], ['OPEN_APP_PAGE', 'nxcity://home/track'],
      ['OPEN_APP_PAGE', ''],
    ])
  })
})

describe('answers of the shell', () => {
  // One raw answer serves both calls. An empty or zero value counts as none, so the height falls
  // back to 35 and the text to the given '0'; a text that is no JSON record ends the same way.
  // '48' stays a text for the store but becomes a number for the height.
  it.each([[undefined, '0', 35], [data({ value: '' }), '0', 35], [data({ value: 0 }), '0', 35], ['<html>', '0', 35], ['null', '0', 35], [data({ value: '48' }), '48', 48]])(
    'reads %s', (answer, text, height) => {
      answers = { READ_OBJECT: answer, GET_APP_STATUSBAR_HEIGHT: answer }
      expect(OHNativeApi.readObject('patrol_status', '0')).toBe(text)
      expect(OHNativeApi.getAppStatusBarHeight()).toBe(height)
    })

  it('hands a later answer on as a text', async () => {
    answers = { END_RECORDING: data({ base64Code: 'data:audio/mp3;base64,AA==', duration: 900 }) }
    const text = await new Promise<string>(done => OHNativeApi.endRecording(done))
    expect(JSON.parse(text).data.duration).toBe(900)
  })

  it('does without a shell', () => {
    delete (window as any)._dsbridge
    const answered = vi.fn()
    OHNativeApi.startRecording(answered)
    OHNativeApi.writeObject('key', 'value')
    pullNativeLoginData()
    expect([OHNativeApi.readObject('key'), OHNativeApi.getAppInfo(), OHNativeApi.getAppStatusBarHeight(), useToken().authKey]).toEqual(['', undefined, 35, ''])
    expect(answered).not.toHaveBeenCalled()
  })
})

describe('the plv host', () => {
  beforeEach(() => inMode(LoginMode.PLV))

  it('does with its own calls what the shell does elsewhere', () => {
    const host = { goOpenNewPageOrExit: vi.fn(), showPDF: vi.fn(), back: vi.fn() }
    Object.assign(window, { plvApp: host })
    // The slash at the end of the base and the one at the start of the path are both stripped
    // before joining, so exactly one stands between them. The address that starts with http passes
    // unchanged.
    useToken().baseURL = 'https://plv.example/api/'
    OHNativeApi.openNewWebview('/pages/home/MenuChild')
    OHNativeApi.openNewWebview('https://news.example/1')
    OHNativeApi.openFileBase64('AA==', 'a.pdf')
    OHNativeApi.webBackward()
    OHNativeApi.openFile('/a.pdf')
    expect(host.goOpenNewPageOrExit.mock.calls.map(([{ url }]) => url)).toEqual(['https://plv.example/api/pages/home/MenuChild', 'https://news.example/1'])
    expect(host.showPDF).toHaveBeenCalledWith({ isSign: false, fileUrl: '', fileData: 'AA==', fileName: 'a.pdf' })
    expect(host.back).toHaveBeenCalledOnce()
    // `openFile` has no call of the host in its place, so it takes the bridge even in this mode;
    // the other calls leave nothing there.
    expect(told.map(({ type }) => type)).toEqual(['OPEN_FILE'])
  })

  it('leaves the fault to the caller when there is no host', () => {
    expect(() => OHNativeApi.callPhone('10086')).toThrow()
  })
})

describe('the signed-in user of the shell', () => {
  // Has no `userId`, so a pull and a later push count as the same user. With differing ids the
  // push would empty the kept account and password.
  const login = { authKey: 'a', sessionId: 's', userAuthType: 3, level: 1 }
  const message = (more: object = {}) => JSON.stringify({ type: 'LOGIN_DATA', data: { loginData: login, baseURL: 'https://shell/', userName: 'lin', userPwd: 'secret', ...more } })

  it('is pulled at launch with the account, and pushed later without it', () => {
    answers = { LOGIN_DATA: message() }
    pullNativeLoginData()
    const token = useToken()
    expect(token).toMatchObject({ authKey: 'a', sessionId: 's', baseURL: 'https://shell/', userName: 'lin', userPwd: 'secret', loginData: login })
    // The undefined address drops out of the JSON, so the earlier one stays. The pushed name and
    // password are ignored: only the pull at launch stores them.
    nativeReceiver(message({ loginData: { ...login, authKey: 'b' }, userName: 'other', userPwd: 'other', baseURL: undefined }))
    expect(token).toMatchObject({ authKey: 'b', baseURL: 'https://shell/', userName: 'lin', userPwd: 'secret' })
  })

  it('brings a password that was refused in one web view to no other, until the shell has signed in anew', () => {
    // Plays the store on the device, which outlives a web view; the fresh Pinia below plays a new
    // web view that shares nothing else.
    let noted = ''
    answers = { LOGIN_DATA: message(), WRITE_OBJECT: ({ value }: any) => { noted = value }, READ_OBJECT: () => data({ value: noted }) }
    const mayTry = () => {
      setActivePinia(createPinia())
      pullNativeLoginData()
      return mayTryPassword()
    }
    expect(mayTry()).toBe(true)
    forgetPassword()
    // First the same web view, then a new one that pulls the same session 'a'. Only the new
    // session 'b' below makes the password worth trying again.
    expect([mayTryPassword(), mayTry()]).toEqual([false, false])
    answers.LOGIN_DATA = message({ loginData: { ...login, authKey: 'b' } })
    expect(mayTry()).toBe(true)
  })

  it('stays as it is after a push that can\'t be read', () => {
    nativeReceiver(message())
    // Neither text without a record nor a login message without `loginData` may get as far as the
    // session, which would otherwise be overwritten.
    for (const text of ['', 'LOGIN_DATA', 'null', '{"type":"LOGIN_DATA"}', '{"type":"CLOSE_WEBVIEW"}']) nativeReceiver(text)
    expect(useToken().authKey).toBe('a')
  })

  // The role is compared strictly: 3 opens the detail page, while the text '3' falls through to
  // the level. The level is turned into text first, so 1 and '1' are alike, and a missing one
  // matches no range.
  it.each([
    ['KaoHeFenShu', 3, 1, 'CheckScoreDetail'],
    ['KaoHeFenShu', '3', '1', 'CheckScoreAreaList'],
    ['KaoHeFenShu', 1, 0, 'CheckScoreAreaList'],
    ['KaoHeFenShu', 1, 2, 'CheckScoreRank'],
    ['KaoHeFenShu', 1, null, 'CheckScoreRank'],
    ['QuYuKaoHe', 3, '4', 'CheckAreaScoreAreaList'],
    ['QuYuKaoHe', 1, 5, undefined],
    ['QuYuKaoHe', 1, undefined, undefined],
    ['', 3, 1, undefined],
  ])('%s, role %s, level %s opens %s', (routerPath, userAuthType, level, page) => {
    expect(pageOfPush({ routerPath, loginData: { userAuthType, level } as any })?.split('/').pop()).toBe(page)
  })

  it('reaches only the receiver that registered last', () => {
    const [first, second] = [vi.fn(), vi.fn()]
    registReceiveS(first)
    registReceiveS(second)
    ;(window as any)._handleMessageFromNative({ method: 'handlerFunc', data: JSON.stringify(['{"type":"REFRESH_DATA"}']), callbackId: 1 })
    expect(first).not.toHaveBeenCalled()
    expect(second).toHaveBeenCalledWith('{"type":"REFRESH_DATA"}')
  })
})

describe('patrols of the shell', () => {
  it('knows a running patrol and notes its events', () => {
    const store: Record<string, string> = {}
    answers = {
      WRITE_OBJECT: ({ key, value }: any) => { store[key] = value },
      READ_OBJECT: ({ key }: any) => data({ value: store[key] }),
    }
    // The store is still empty, so the status falls back to '0'; only '1' and '2' mean a running
    // patrol.
    expect(isUn()).toBe(true)
    store.patrol_status = '2'
    expect(isUn()).toBe(false)
    saveEventRecord(11)
    saveEventRecord(12)
    // The first note reads an empty text, which is filtered out, so the list starts with '11' and
    // not with a comma.
    expect(store.patrol_event_ids_key).toBe('11,12')
  })

  it.each([[' ZyXC ', true], [undefined, false], ['zy', false]])('%s', (value, known) => expect(isZyxc(value)).toBe(known))
})
