import { watch } from 'vue'
import { toast } from '@/platform/messages'
import { dialogs, isShown, shownToast } from '@/platform/messages/messages'
import { openInTurn, replacePage, topPage } from '@/platform/pages'
import { intercept, request, type RequestOptions, type RequestResult } from '@/platform/request'
import { absolute, settings } from '@/settings'
import { forgetPassword, mayTryPassword } from './keptPassword'
import { useToken, type LoginData } from './session'

export interface ApiResponse<T = unknown> {
  code: number
  desc?: string
  msg?: string
  data: T
  /** The refusal stands for an answer that was no record, such as a gateway's error page. */
  unreadable?: true
}
export interface Page<T> { list: T[]; total: number }
export interface PageQuery { pageNo: number; pageSize: number; [key: string]: unknown }

const loginPath = 'admin/login'
const loginPage = '/pages/login/Login'
export const renewal = {
  /** After a new login the waiting calls repeat themselves this much later (ms). A busy server isn't asked for another login sooner. */
  pause: 5000,
  /** All other calls wait for a login, so its answer counts as missing this soon (ms). */
  timeout: 30_000,
}

/** Platforms with a session of their own: their calls go out untouched, and their answers never sign in again. */
const foreign = (url: string) => url.includes('sky/') || url.startsWith('/rs-proxy') || (!!settings.slopePlatform && url.includes(settings.slopePlatform))

/** The address with the present session in place of an older one. */
export function withSession(url: string) {
  const token = useToken()
  const [address, ...hash] = url.split('#')
  const cut = address.indexOf('?')
  const kept = cut < 0 ? [] : address.slice(cut + 1).split('&').filter(pair => pair && !/^(authKey|sessionId)=/.test(pair))
  const pairs = [...kept, `authKey=${token.getAuthKey()}`, `sessionId=${token.getSessionId()}`]
  return [`${cut < 0 ? address : address.slice(0, cut)}?${pairs.join('&')}`, ...hash].join('#')
}

/** The calls to our backend, each with the user in whose name it went out. */
const senders = new WeakMap<RequestOptions, LoginData['userId'] | undefined>()

function invoke(options: RequestOptions) {
  if (foreign(options.url)) return
  const token = useToken()
  const base = absolute(token.baseURL)
  if (options.url) {
    if (!options.url.startsWith('http')) options.url = base + options.url
    // The map service may be reached through the backend's own host.
    if (options.url.startsWith(base) && !options.url.startsWith(settings.map.rest)) {
      options.url = withSession(options.url)
      senders.set(options, token.loginData.userId)
    }
  }
  options.timeout ??= 600_000
  options.header = { ...options.header, 'Content-Type': 'application/json' }
}

/** Other calls wait for it: it goes on when a change that was being sent is given up. */
const askLogin = async (account: string, password: string, again?: boolean) => bodyOf<LoginData>(await request({
  url: loginPath, method: 'POST', data: { account, password, clientType: 'app' }, renewal: again, timeout: renewal.timeout, end: undefined,
}))

/** Whether the server has refused the account or its password. A gateway or a busy server says nothing of them. */
const refusesAccount = ({ unreadable, code, desc, msg }: ApiResponse) => !unreadable && (Number(code) === 400 || /账号|密码/.test(`${desc} ${msg}`))

/** Logins of the user's own that wait for their answer, and for nothing else. */
const signingIn = new Set<Promise<unknown>>()
/** Leaves time for another try after a refusal, and for the login page to close: it takes along what is told on it. */
async function signedIn() {
  while (signingIn.size) {
    await Promise.allSettled(signingIn)
    await pause()
  }
}
let newLogin: Promise<void> | null = null

/** One login for all calls that lost their session together; each then repeats itself, once, and only for the user who sent it. */
async function reloginAndReplay(options: RequestOptions, lost: string): Promise<RequestResult> {
  const token = useToken()
  const sameUser = () => String(senders.get(options)) === String(token.loginData.userId)
  if (options.repeated || !sameUser()) throw {}
  await signedIn()
  // An answer to an older session that comes late needs no login of its own.
  if (options.url.includes(`authKey=${token.getAuthKey()}&`)) newLogin ??= loginAgain(lost).finally(() => newLogin = null)
  await newLogin
  if (!sameUser()) throw {}
  return request({ ...options, repeated: true })
}

const pause = () => new Promise<unknown>(done => setTimeout(done, renewal.pause))
/** Until a server that was too busy for a login is asked for the next one. Whoever has waited for that login hears at once that it has failed. */
let calm: Promise<unknown> | undefined

/** Gives way to a newer login as soon as that begins. `lost`: what the server says of the lost session. */
async function loginAgain(lost: string) {
  const token = useToken()
  const { authKey } = token
  // The host apps sign their users in without a password; attempts with an empty account would get the device locked out.
  if (!token.userName && !token.shellSession) throw {}
  if (!mayTryPassword()) {
    void askToSignIn(lost)
    throw {}
  }
  let stop!: () => void
  const overtaken = new Promise<never>((_, fail) => { stop = watch(() => token.logins, () => fail({}), { flush: 'sync' }) })
  try {
    await Promise.race([overtaken, calm])
    const answer = await Promise.race([overtaken, askLogin(token.userName, token.userPwd, true)])
    if (answer.code !== 200) {
      if (refusesAccount(answer)) {
        forgetPassword()
        void askToSignIn(answer.desc || answer.msg || lost)
      } else calm = pause()
      throw {}
    }
    token.renew(answer.data)
    console.log('重新登录成功，重新请求中...')
    await Promise.race([overtaken, pause()])
  } catch (fault) {
    await signedIn()
    // The newer login has brought a session as well.
    if (token.authKey === authKey) throw fault
  } finally {
    stop()
  }
}

let toLogin: Promise<unknown> | null = null
function openLogin(evenOnTop: boolean) {
  const top = topPage()
  const shown = top?.route === loginPage
  if (shown && !evenOnTop) return
  toLogin ??= replacePage(shown ? top.url : loginPage).finally(() => toLogin = null)
}

/** Lays the login page over the one that is shown: a form that is being filled in, or a running patrol, goes on after it. */
async function askToSignIn(text: string) {
  if (toLogin || topPage()?.route === loginPage) return
  toLogin = openInTurn(`${loginPage}?over=1`).finally(() => toLogin = null)
  await toLogin
  await tellWhileOpen(text)
}

/** The page's word of its failed call may be all that the user hears of a lost record: it is read to its end first, also where it comes later. */
async function tellWhileOpen(text: string) {
  const token = useToken()
  const { logins } = token
  const page = topPage()
  const shown = () => dialogs.value.find(isShown) ?? shownToast.value
  const nextShown = () => new Promise(done => watch(shown, done, { once: true, flush: 'sync' }))
  let next: unknown
  do {
    while (shown()) await nextShown()
    if (!text || topPage() !== page || token.logins !== logins) return
    toast(text, { icon: 'error', duration: 3000 })
    const told = shownToast.value
    next = await nextShown()
    // It would lie over the dialog that has come.
    if (shownToast.value === told) shownToast.value = null
  } while (next)
}

function response(result: RequestResult, options: RequestOptions) {
  const body = result.data
  const code = Number(body?.code)
  const desc = String(body?.desc ?? '')
  if (code === 401 && result.status === 200 && senders.has(options) && !options.url.includes(loginPath)) return reloginAndReplay(options, desc)
  if (code === 400 && !options.renewal) {
    if (/1401|1402/.test(desc)) {
      toast(desc, { icon: 'error', duration: 3000 })
      openLogin(false)
    } else if (/登录异常次数过高|账号已冻结/.test(desc)) {
      toast(desc, { icon: 'error', duration: 3000 })
      // Only the user's own login begins anew: a covered page that asks again and again would wipe what is typed there.
      openLogin(options.url.includes(loginPath))
    } else if (desc.includes('业务异常')) toast(desc, { icon: 'error' })
  }
  return result
}

const requestInterceptor = { invoke, response }
export const registerInterceptor = () => intercept(requestInterceptor)

const isRecord = (body: unknown) => Object.prototype.toString.call(body) === '[object Object]'

/** An answer that is no record counts as a refusal. */
export function bodyOf<T>({ status, data }: Pick<RequestResult, 'status' | 'data'>): ApiResponse<T> {
  if (isRecord(data)) return data
  // Sent again as it is, it would be refused again.
  const desc = status === 413 ? '内容过大，请删除部分视频或照片后重试' : '服务暂时不可用，请稍后重试'
  return { code: status >= 400 ? status : 502, desc, msg: desc, data: null as T, unreadable: true }
}

/** Settle with the body for every code; fail only when there was no answer or the new login was refused. */
export const httpGet = async <T = unknown>(url: string, data?: unknown, { timeout }: Pick<RequestOptions, 'timeout'> = {}) =>
  bodyOf<T>(await request({ url, method: 'GET', data, timeout }))
export const httpPost = async <T = unknown>(url: string, data?: unknown) => bodyOf<T>(await request({ url, method: 'POST', data: data ?? {} }))

/** A file that the backend makes (an Excel export), or its refusal. */
export async function httpBytes(url: string, data?: unknown, method: 'GET' | 'POST' = 'POST'): Promise<ArrayBuffer | ApiResponse> {
  const result = await request({ url, method, data, responseType: 'bytes' })
  const isFile = result.status >= 200 && result.status < 300 && result.data instanceof ArrayBuffer && result.data.byteLength > 0
  return isFile ? result.data : bodyOf(result)
}

/** The operation of a list that is also exported: `isExcel` 1 asks for the workbook's bytes, anything else for the rows. */
export function listOrExcel<Query extends object, T>(url: string) {
  function ask(query: Query & { isExcel: 1 }): Promise<ArrayBuffer | ApiResponse>
  function ask(query: Query & { isExcel?: 2 }): Promise<ApiResponse<T>>
  function ask(query: Query & { isExcel?: 1 | 2 }) {
    return query.isExcel === 1 ? httpBytes(url, query) : httpPost<T>(url, query)
  }
  return ask
}

export async function loginByAccount(account: string, password: string): Promise<ApiResponse<LoginData>> {
  const token = useToken()
  token.logins++
  const login = askLogin(account, password)
  signingIn.add(login)
  try {
    const answer = await login
    if (answer.code === 200) {
      calm = undefined
      // Not before: a covered page would try a refused one again.
      Object.assign(token, { userName: account, userPwd: password, shellSession: '' })
      token.signIn(answer.data)
    }
    return answer
  } catch (fault) {
    console.warn('登录异常', fault)
    throw fault
  } finally {
    signingIn.delete(login)
  }
}

/** The data of an accepted answer, null where it has none. A refusal and no answer give undefined, and are logged with `failure`. */
export async function dataOf<T>(request: Promise<ApiResponse<T>>, failure = '加载失败') {
  try {
    const answer = await request
    if (Number(answer.code) === 200) return answer.data ?? null
    console.warn(failure, answer.desc ?? answer.msg)
  } catch (fault) {
    console.warn(failure, fault)
  }
}
