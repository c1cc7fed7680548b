import { markRaw, reactive, watch } from 'vue'
import { openStore } from './store'

/** The client's window, as far as the bridge reaches into it. */
type Client = Window & Record<string, any>

export interface WebView {
  id: number
  address: string
  /** An outside page or a file: the shell draws a bar with a way out. */
  outside: boolean
  /** The page lies under the status bar and leaves room for it itself. */
  covers: boolean
  /** No web view at all: the shell's own patrol screen stands in the stack. */
  patrol?: boolean
  client?: Client
  /** Pushes that came before the client could hear them. */
  waiting: string[] | null
}
export interface Noted { at: string; from: 'client' | 'shell'; type: string; text: string }

const query = new URLSearchParams(location.search)
export const modes = ['androidh5', 'iosh5', 'ohh5']
export const STATUS_BAR = 28

export const phone = reactive({
  mode: query.get('mode') ?? 'androidh5',
  account: query.get('account') ?? 'county-3',
  world: query.get('world') ?? 'demo',
  /** The record of the signed-in user, once the shell has signed in. */
  loginData: null as Record<string, any> | null,
  views: [] as WebView[],
  notice: '',
  scanning: false,
  statusBar: '#2E5BFE',
  /** The phone lies on its side, and the web view has all of the screen. */
  fullScreen: false,
  log: [] as Noted[],
})
export const store = openStore(phone.world)
/** What may go wrong on a phone. */
export const switches = reactive({ noNetwork: false, storeFull: false })
const home = query.get('page') ?? '/pages/home/HomeApp/HomeApp'
const password = 'road-1234'

export const backend = () => `${location.origin}/backend/${encodeURIComponent(phone.world)}/`

/** What the shell tells the client about its user. */
export const loginMessage = (routerPath = '') => phone.loginData && {
  type: 'LOGIN_DATA',
  data: { loginData: { ...phone.loginData }, baseURL: backend(), routerPath, userName: phone.account, userPwd: password },
}

let hiding = 0
export function notice(text: string) {
  phone.notice = text
  clearTimeout(hiding)
  hiding = window.setTimeout(() => phone.notice = '', 3500)
}

/** A stored text may be many megabytes long. */
const shortened = (_key: string, value: unknown) => typeof value === 'string' ? value.slice(0, 160) : value

export function note(from: Noted['from'], type: string, data?: unknown) {
  phone.log.unshift({ at: new Date().toTimeString().slice(0, 8), from, type, text: data === undefined ? '' : JSON.stringify(data, shortened).slice(0, 160) })
  phone.log.length = Math.min(phone.log.length, 100)
}

/** Signs in with the account and starts again at the home page. */
export async function start() {
  phone.views = []
  phone.fullScreen = false
  const answer = await fetch(`${backend()}admin/login`, { method: 'POST', body: JSON.stringify({ account: phone.account, password }) }).then(r => r.json())
  phone.loginData = answer.code === 200 ? answer.data : null
  if (!phone.loginData) notice(answer.desc)
  await store.loaded
  open(home, true)
}

let made = 0

/** A route opens in a new document of the client, anything else as an outside page. */
export function open(url: string, covers = false) {
  const outside = /^(https?|blob|data):/.test(url)
  const address = outside ? url : `/?${new URLSearchParams({ mode: phone.mode, world: phone.world })}#${url.replace(/^\/*/, '/')}`
  phone.views.push({ id: ++made, address, outside, covers: !outside && (covers || phone.mode !== 'androidh5'), waiting: [] })
}

export function openPatrolScreen() {
  if (!phone.views.at(-1)?.patrol) phone.views.push({ id: ++made, address: '', outside: false, covers: true, patrol: true, waiting: [] })
}

const topId = () => phone.views.at(-1)?.id

/** A covered web view is a hidden document, and hears when that begins and ends. */
function hideWhileCovered({ document }: Client, id: number) {
  Object.defineProperties(document, {
    hidden: { get: () => id !== topId() || window.document.hidden },
    visibilityState: { get: () => document.hidden ? 'hidden' : 'visible' },
  })
}
watch(topId, (shown, before) => {
  for (const { id, client } of phone.views) if (id === shown || id === before) client?.document.dispatchEvent(new client.Event('visibilitychange'))
}, { flush: 'post' })

/** The last web view stays: it is the app's own home. */
export function close() {
  if (phone.views.length > 1) phone.views.pop()
  else notice('最后一个网页，回到应用首页')
}

/** The device's back key, and "one web page back": a web view without an earlier page closes. */
export function back() {
  const { navigation } = phone.views.at(-1)?.client ?? {}
  if (navigation?.canGoBack) navigation.back()
  else close()
}

/** Tells the client something of the shell's own accord; what it can't hear yet waits. */
export function push(message: object, views = phone.views.slice(-1)) {
  note('shell', (message as { type: string }).type)
  const text = JSON.stringify(message)
  for (const view of views) {
    if (view.waiting) view.waiting.push(text)
    else deliver(view, text)
  }
}

let calls = 0
const deliver = (view: WebView, text: string) => view.client?._handleMessageFromNative({ method: 'handlerFunc', data: JSON.stringify([text]), callbackId: ++calls })

/** Without a network, backend and map look-ups are out of reach; the client's code still loads, as it does from the device. */
function obeyNetworkSwitch(client: Client) {
  const send = client.fetch.bind(client)
  client.fetch = (address, options) => switches.noNetwork && /\/(backend|map-service)\//.test(String(address))
    ? Promise.reject(new client.TypeError('Failed to fetch'))
    : send(address, options)
}

type Answer = (type: string, data: any) => unknown

/** The shell's side of the bridge for the web view in which the client starts. */
export function connect(client: Client, answer: Answer) {
  const id = Number((client.frameElement as HTMLElement | null)?.dataset.view)
  const view = phone.views.find(view => view.id === id)
  if (!view) return
  view.client = markRaw(client)
  view.waiting = []
  obeyNetworkSwitch(client)
  hideWhileCovered(client, id)
  if (phone.mode !== 'androidh5') client.document.documentElement.style.setProperty('--status-bar', `${STATUS_BAR}px`)

  const own: Record<string, () => void> = {
    '_dsb.dsinit': () => setTimeout(() => {
      const kept = view.waiting ?? []
      view.waiting = null
      for (const text of kept) deliver(view, text)
    }),
    '_dsb.closePage': close,
    '_dsb.returnValue': () => {},
  }
  return {
    call(method: string, given: string) {
      if (own[method]) return own[method](), ''
      const { data: text, _dscbstub: callback }: { data: string; _dscbstub: string } = JSON.parse(given)
      const { type, data } = JSON.parse(text)
      note('client', type, data)
      const answered = answer(type, data)
      if (method === 'handlerFunc') return JSON.stringify({ data: answered && JSON.stringify(answered) })
      void Promise.resolve(answered).then((later) => {
        if (later) client[callback]?.(JSON.stringify(later))
        delete client[callback]
      })
      return ''
    },
  }
}
