/*
 * Drives the backend calls of `./request` through a test client that is opened anew before each
 * test, and checks the session pair in addresses, unreadable answers and, above all, how a lost
 * session is renewed. Many tests take the session away, send a call and look at how it ends, how
 * many logins went out or which pages are open. Answers are prepared or held back before the call
 * they are meant for. `renewal` is shared by the whole module and keeps its values, so a test that
 * depends on the pause sets it first.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { toast } from '@/platform/messages'
import { shownToast } from '@/platform/messages/messages'
import { tellOutcome } from '@/platform/outcome'
import { addRoutes, goBack, openPages } from '@/platform/pages'
import { request } from '@/platform/request'
import { settings } from '@/settings'
import { answerNext, calls, holdNext, loseSessions, openClient, timesCalled } from '@/testing/client'
import { said, says } from '@/testing/messages'
import { httpBytes, httpGet, httpPost, loginByAccount, renewal, withSession, type Page } from './request'
import { useToken } from './session'
import { nativeReceiver } from './shell'

// Gives the login page something to lie over, so that the tests can tell an added page from a
// replaced one.
addRoutes([{ path: '/t/Work', title: '工作', load: async () => ({ default: { render: () => '工作' } }) }])
beforeEach(() => openClient('county-1', '/t/Work'))

const ask = (path: string, body: object) => answerNext({ path, body })

test('backend addresses carry the present session once, others none', async () => {
  const token = useToken()
  const pair = `authKey=${token.authKey}&sessionId=${token.sessionId}`
  expect(withSession('http://h/a')).toBe(`http://h/a?${pair}`)
  // The old pair is cut out wherever it stands and the present one goes to the end. The other
  // parameters keep their order and their escapes: `%20` isn't decoded on the way.
  expect(withSession('http://h/a?x=1&authKey=old&sessionId=old&y=%20')).toBe(`http://h/a?x=1&y=%20&${pair}`)

  // A response body can be read once, so each call gets a `Response` of its own.
  const sent = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response('{"code":200}'))
  await httpGet('a/b?id=1', { word: '桥 梁', none: null })
  await httpPost('a/b', [1, null])
  await request({ url: 'https://map.example/v3?key=k' })
  await request({ url: '/rs-proxy/login', header: { userId: '7' } })
  const urls = sent.mock.calls.map(([url]) => url)
  const bodies = sent.mock.calls.map(([, options]) => options?.body)
  sent.mockRestore()
  // The session is put into the address before the query data is added, hence `word` comes after
  // the pair, and a null value is left out. The last two addresses go out untouched: one is
  // another host, the other a platform with its own session.
  expect(urls).toEqual([
    `${settings.backend}a/b?id=1&${pair}&word=${encodeURIComponent('桥 梁')}`, `${settings.backend}a/b?${pair}`, 'https://map.example/v3?key=k', '/rs-proxy/login',
  ])
  // In a posted body a null stays, unlike in a query.
  expect(bodies[1]).toBe('[1,null]')
})

// The columns are the body, the HTTP status and the expected code. A status from 400 up becomes
// the code itself; below that an unreadable body counts as 502, so 200 with a web page gives 502.
test.each([
  ["a gateway's error page", '<html>Bad Gateway</html>', 504, 504],
  ["a hotspot's login page", '<html>Wi-Fi</html>', 200, 502],
  ['nothing', '', 200, 502],
  ['null', 'null', 500, 500],
  ['a report that the web server finds too large', '<html>Request Entity Too Large</html>', 413, 413, '内容过大，请删除部分视频或照片后重试'],
])('%s arrives as a refusal', async (_, body, status, code, desc = '服务暂时不可用，请稍后重试') => {
  const sent = vi.spyOn(window, 'fetch').mockImplementation(async () => new Response(body, { status }))
  // With status 200 any body that isn't empty is a valid file for `httpBytes`, so it is left out
  // there. An empty one has no bytes and is a refusal again.
  const answers = [await httpGet('a/b'), await httpPost('a/b'), ...status === 200 && body ? [] : [await httpBytes('a/b')]]
  sent.mockRestore()
  for (const answer of answers) expect(answer).toMatchObject({ code, data: null, desc })
})

test('after a lost session all waiting calls share one login and repeat themselves, each for its own caller', async () => {
  renewal.pause = 20
  const before = (await calls('admin/login')).length
  await loseSessions()
  const [sections, pages] = await Promise.all([
    httpPost<Page<object>>('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 1 }),
    httpPost<Page<object>>('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 2 }),
  ])
  // The two page sizes tell the callers apart: had the answers been mixed up or shared, the
  // lengths wouldn't be 1 and 2.
  expect([sections.data.list.length, pages.data.list.length]).toEqual([1, 2])
  expect((await calls('admin/login')).length).toBe(before + 1)
  // Each size appears twice, as the refused call and as its repetition.
  expect((await calls('road/section/getRoadSectionPage')).map(call => call.body.pageSize).sort()).toEqual([1, 1, 2, 2])
})

test('a late refusal of an older session needs no login of its own', async () => {
  renewal.pause = 20
  const before = (await calls('admin/login')).length
  const refusal = holdNext('district/getP2VList')
  await answerNext({ path: 'district/getP2VList', body: { code: 401 } })
  // Leaves with the old session in its address, and its 401 is held back until another call has
  // brought a new one.
  const late = httpGet<object[]>('district/getP2VList')
  await loseSessions()
  expect((await httpPost('road/section/getRoadSectionPage', { pageNo: 1, pageSize: 1 })).code).toBe(200)
  await refusal.release()
  // The address still carries the old `authKey`, which no longer matches the token, so
  // `reloginAndReplay` skips the login and just repeats the call.
  expect((await late).data.length).toBeGreaterThan(10)
  expect((await calls('admin/login')).length).toBe(before + 1)
})

test('a refused new login, or a second 401, fails the call and nothing loops', async () => {
  renewal.pause = 20
  const lost = { code: 401, desc: '登录已失效' }
  // The first 401 leads to a login and a repetition; the second meets `repeated: true` and ends
  // the call with the empty record.
  await answerNext({ path: 'district/getP2VList', body: lost, times: 2 })
  await expect(httpGet('district/getP2VList')).rejects.toEqual({})

  await loseSessions()
  useToken().userPwd = 'changed'
  await expect(httpGet('district/getP2VList')).rejects.toEqual({})
  // A 401 to the login itself is handed back as an answer. Were it treated as a lost session, the
  // login would wait for another login.
  await ask('admin/login', lost)
  expect((await loginByAccount('county-1', 'road-1234')).code).toBe(401)
  await answerNext({ path: 'district/getP2VList', drop: true })
  await expect(httpGet('district/getP2VList')).rejects.toBeTruthy()
})

const routes = () => openPages().map(({ route }) => route)
const account = () => page.getByPlaceholder('请输入账号')
const areas = () => httpGet('district/getP2VList')

test('a refused password is tried once; each page then leads to the login page, and goes on after it', async () => {
  renewal.pause = 0
  const logins = async () => (await calls('admin/login')).length
  const before = await logins()
  useToken().userPwd = 'changed'
  await loseSessions()
  // The three calls share one refused login. The four remaining tries in the next message show
  // that the password was spent once, not three times.
  await Promise.all([1, 2, 3].map(() => expect(areas()).rejects.toEqual({})))
  await says('账号或密码错误，还可尝试4次')
  expect(routes()).toEqual(['t/Work', 'pages/login/Login'])

  history.back()
  await expect.poll(routes).toEqual(['t/Work'])
  // The refused password has been forgotten, so this call opens the login page without asking the
  // server. The text is now that of the lost session, and the count of logins stays.
  await expect(areas()).rejects.toEqual({})
  await says('登录已失效，请重新登录')
  expect(await logins()).toBe(before + 1)

  await account().fill('county-1')
  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await says('账号或密码错误，还可尝试3次')
  // The covered page asks on, whatever is typed here.
  await expect(areas()).rejects.toEqual({})
  await page.getByPlaceholder('请输入密码').fill('road-1234')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect.poll(routes).toEqual(['t/Work'])
  expect(await areas()).toMatchObject({ code: 200 })
  // The three are the kept password that was refused, the mistyped one and the right one. The
  // calls of the covered page added none.
  expect(await logins()).toBe(before + 3)
})

test('why the login page has opened is told after the word of a lost send, and only while it stands', async () => {
  renewal.pause = 0
  const [lost, why] = ['网络异常，内容未能保存', '密码已过期']
  // The long duration keeps this word from running out by itself during the test, so the reason
  // has to wait for it.
  const send = () => areas().catch(() => toast(lost, { duration: 60_000 }))
  // Despite code 500 this counts as a refusal of the account, because the text names the password.
  // It therefore leads to the login page.
  await ask('admin/login', { code: 500, desc: why })
  await loseSessions()
  await send()
  await account().fill('county-1')
  expect(said()).toBe(lost)
  await expect.element(page.getByRole('alert')).toHaveTextContent(why)
  // A later failure takes its place, and has its time as well.
  toast(lost, { duration: 60_000 })
  expect(said()).toBe(lost)
  await expect.element(page.getByRole('alert')).toHaveTextContent(why)
  // So does one that is told in a dialog.
  void tellOutcome(lost, 'error', 'dialog')
  // `tellWhileOpen` goes on in a later microtask once the dialog has come; after a timer it has
  // taken its own toast away.
  await new Promise(done => setTimeout(done))
  expect(shownToast.value).toBeNull()
  expect(said()).toBe(why)
  // With the dialog closed the loop finds nothing shown and tells the reason once more.
  await page.getByRole('alertdialog').getByRole('button').click()
  await says(why)

  history.back()
  await expect.poll(routes).toEqual(['t/Work'])
  // No answer is prepared this time: the password is already forgotten, and the login page opens
  // without a login.
  await send()
  await account().fill('county-1')
  history.back()
  await expect.poll(routes).toEqual(['t/Work'])
  expect(said()).toBe(lost)
  // Gives `tellWhileOpen` its turn. It finds that the login page is no longer on top and returns
  // without telling the reason.
  await nextTick()
  expect(said()).toBeUndefined()
})

// The third row is a proper record, yet has neither code 400 nor a word about account or password,
// so it says nothing of them. The other rows are no answer, an unreadable one and a plain busy
// message.
test.each([
  ['no answer', { drop: true }],
  ["a gateway's error page", { status: 502, body: '<html>' }],
  ["a gateway's own record", { status: 503, body: { status: 503, error: 'Service Unavailable' } }],
  ['the word of a busy server', { body: { code: 500, desc: '系统繁忙，请稍后重试' } }],
])('%s to the new login refuses no password', async (_, answer) => {
  renewal.pause = 0
  await loseSessions()
  await answerNext({ path: 'admin/login', ...answer })
  await expect(areas()).rejects.toBeTruthy()
  // The password was kept, so the next call signs in with it, and no login page has opened.
  expect(await areas()).toMatchObject({ code: 200 })
  expect(routes()).toEqual(['t/Work'])
})

test('a busy server fails the call at once, and is asked for the next login only after a pause', async () => {
  renewal.pause = 60_000
  const logins = () => timesCalled('admin/login')
  const before = await logins()
  await loseSessions()
  await ask('admin/login', { code: 500 })
  await expect(areas()).rejects.toEqual({})
  // Holding the 401 makes sure that the count below is taken after it was delivered, and not while
  // the call was still on its way.
  const refusal = holdNext('district/getP2VList')
  const next = areas()
  await refusal.release()
  expect(await logins()).toBe(before + 1)
  // Has to come before the login: the waiting call reads the pause again after it. The minute that
  // already runs isn't shortened, but the login by hand overtakes it.
  renewal.pause = 0
  // Ends the pause, and serves the call that waits for it.
  await loginByAccount('county-1', 'road-1234')
  expect(await next).toMatchObject({ code: 200 })
  // One login met the busy server and one was made by hand; the waiting call sent none of its own.
  expect(await logins()).toBe(before + 2)
})

test.each([
  ['signs in: it repeats itself', 'county-1', 'road-1234', 200],
  ['mistypes the password: the kept one serves it', 'county-1', 'wrong', 200],
  ['is another one: it fails', 'county-3', 'road-1234', undefined],
  ['mistypes a new password, and soon tries again: it repeats itself', 'county-1', 'wrong', 200, 'road-1234'],
])('a call that loses its session during a login by hand waits for that. The user %s', async (_, name, password, code, next?: string) => {
  // After a refused login the waiting call allows this long for another try. With 0 it could go on
  // before the second login has begun.
  renewal.pause = next ? 1000 : 0
  // Without a kept password, only the user's second try can serve the waiting call.
  if (next) useToken().userPwd = ''
  await loseSessions()
  const [refusal, login] = [holdNext('district/getP2VList'), holdNext('admin/login')]
  const waiting = areas().catch(() => undefined)
  // The order matters: the call must be out with the old session before the login starts, and its
  // 401 must arrive while that login is still unanswered.
  await refusal.asked
  void loginByAccount(name, password)
  await login.asked
  await refusal.release()
  await login.release()
  if (next) await loginByAccount(name, next)
  // For another user `sameUser` fails after the login, so the call isn't repeated in the wrong
  // name and gives undefined.
  expect((await waiting)?.code).toBe(code)
})

test('a login without an answer is given up; who waited for it fails, and the next call signs in', async () => {
  Object.assign(renewal, { pause: 0, timeout: 30 })
  onTestFinished(() => { renewal.timeout = 30_000 })
  await loseSessions()
  // Taken before the spy replaces it, so that the other calls reach the client's own `fetch`.
  const { fetch } = window
  // A silent login settles only when its signal is aborted, which is what the timeout of 30 ms has
  // to bring about.
  const silent = vi.spyOn(window, 'fetch').mockImplementation((url, options) => !String(url).includes('admin/login') ? fetch(url, options) : new Promise((_, fail) => {
    const { signal } = options!
    signal!.addEventListener('abort', () => fail(signal!.reason))
  }))
  onTestFinished(() => silent.mockRestore())
  const failed = vi.fn()
  // Both ways to a login are tried: the renewal that a call waits for, and the user's own.
  for (const call of [areas, () => loginByAccount('county-1', 'road-1234')]) {
    failed.mockClear()
    call().catch(failed)
    await vi.waitFor(() => expect(failed).toHaveBeenCalled())
  }
  silent.mockRestore()
  // The login that follows is a real one and may take longer than 30 ms.
  renewal.timeout = 30_000
  expect(await areas()).toMatchObject({ code: 200 })
  expect(routes()).toEqual(['t/Work'])
})

test('without an account a lost session starts no login', async () => {
  const before = (await calls('admin/login')).length
  // With neither a name nor a `shellSession` the renewal gives up before a login is sent.
  useToken().userName = ''
  await loseSessions()
  await expect(httpGet('district/getP2VList')).rejects.toEqual({})
  expect(await calls('admin/login')).toHaveLength(before)
})

/** Plays the servers: each call waits until the test answers it. */
function holdCalls() {
  const held: { url: string; answer: (body: object) => void }[] = []
  const sent = vi.spyOn(window, 'fetch').mockImplementation(url => new Promise((done) => {
    held.push({ url: String(url), answer: body => done(Response.json(body)) })
  }))
  onTestFinished(() => sent.mockRestore())
  // Waits until call number `at` has gone out, counted from 0 in the order of sending, so a test
  // can answer a call that is yet to come.
  const answer = async (at: number, body: object) => (await vi.waitUntil(() => held[at])).answer(body)
  return { held, answer }
}
const sessionOf = (userId: unknown, authKey: string) => ({ userId, authKey, sessionId: authKey })
const pushOtherUser = () => nativeReceiver(JSON.stringify({ type: 'LOGIN_DATA', data: { loginData: sessionOf('other', 'newer') } }))

test.each(['the refusal', 'the new login', 'the pause'])('a change of user before the end of %s fails the waiting call, and the new user stays', async (moment) => {
  // Leaves a gap between the new session and the repetition, in which the third case changes the
  // user.
  renewal.pause = 200
  const token = useToken()
  const { userId } = token.loginData
  const { held, answer } = holdCalls()
  const outcome = httpPost('road/save', { id: 1 }).then(() => 'answered', () => 'failed')
  // Here the 401 already finds another user, so no login goes out and there is no second call to
  // answer.
  if (moment === 'the refusal') pushOtherUser()
  await answer(0, { code: 401 })
  if (moment !== 'the refusal') {
    await vi.waitUntil(() => held[1])
    if (moment === 'the new login') pushOtherUser()
    await answer(1, { code: 200, data: sessionOf(userId, 'renewed') })
  }
  if (moment === 'the pause') {
    // Looks each millisecond, to notice the renewed session well inside the 200 ms.
    await vi.waitUntil(() => token.authKey === 'renewed', { interval: 1 })
    pushOtherUser()
  }
  expect(await outcome).toBe('failed')
  // Longer than the pause of 200 ms, so a repetition that was sent after all would be among the
  // held calls.
  await new Promise(done => setTimeout(done, 250))
  // A single `road/save` shows that the first user's record wasn't sent again under the new
  // session.
  expect([token.authKey, token.userName, held.filter(call => call.url.includes('road/save')).length]).toEqual(['newer', '', 1])
})

test("a repeat goes where the call went, also with a relative base; another host's 401 is its caller's", async () => {
  renewal.pause = 0
  const token = useToken()
  token.baseURL = '/'
  onTestFinished(() => { token.baseURL = settings.backend })
  const { held, answer } = holdCalls()
  const repeated = httpGet('message/list')
  await answer(0, { code: 401 })
  await answer(1, { code: 200, data: sessionOf(token.loginData.userId, 'k') })
  await answer(2, { code: 200 })
  await repeated
  // The first round made the address absolute and gave it a session; the repetition replaces that
  // pair and doesn't add a second.
  expect(held[2].url).toBe(`${location.origin}/message/list?authKey=k&sessionId=k`)

  for (const url of ['https://map.example/v3', `${settings.map.rest}v3`]) {
    // Earlier calls stay in `held`, so the new one is found by the length before it. Its 401 comes
    // back as the answer, with no login after it.
    const at = held.length
    const asked = httpGet(url)
    await answer(at, { code: 401 })
    expect([await asked, held.slice(at).map(call => call.url)]).toEqual([{ code: 401 }, [url]])
  }
})

test('refused sessions end on the login page, once, and say why', async () => {
  await ask('district/getP2VList', { code: 400, desc: '1402：账号已停用' })
  expect((await httpGet('district/getP2VList')).code).toBe(400)
  await says('1402：账号已停用')
  await vi.waitFor(() => expect(openPages()).toMatchObject([{ route: 'pages/login/Login' }]))
  // Serves as a mark: a login page that was opened anew would have an empty field.
  await account().fill('half-typed')
  for (const desc of ['1401', '账号已冻结']) {
    await ask('district/getP2VList', { code: 400, desc })
    await areas()
    // Takes its turn after whatever the answer has led to, and does nothing on a first page.
    await goBack()
    await expect.element(account()).toHaveValue('half-typed')
  }
  // The user's own login begins anew.
  await ask('admin/login', { code: 400, desc: '账号已冻结' })
  await loginByAccount('county-1', 'road-1234')
  await expect.element(account()).toHaveValue('')
})
