/*
 * Turns each message the client sends over the bridge into what a phone would do, and into the
 * reply the client gets. `answer` at the end is the way in: `connect` calls it with the message's
 * type and data, and it picks the handler from one table. What a handler returns is the reply, and
 * nothing returned means that no reply message is sent. A handler may return a promise only for
 * calls with a callback, since a `handlerFunc` call turns the result into JSON at once. Handlers
 * act through the shared `phone` and `store`.
 */
import { withQuery } from '../../../src/platform/request.ts'
import { settings } from '../../../src/settings.ts'
import { position } from './drive'
import { patrolPosition, showPatrol } from './patrol'
import { back, close, loginMessage, notice, open, phone, start, STATUS_BAR, store, switches } from './phone'

/** What would close or change the calling page happens after its call has returned. */
const soon = (fn: () => void) => void setTimeout(fn)
/**
 * `notice` returns nothing, so a handler made here shows its text and leaves the client without a
 * reply.
 */
const say = (text: (data: any) => string) => (data: any) => notice(text(data))
const users = (data: any) => JSON.parse(data.users).map((user: any) => user.name ?? user.displayName ?? user.phone).join('、')

const readAsDataURL = (file: Blob) => new Promise<string>((done) => {
  const reader = new FileReader()
  reader.onload = () => done(String(reader.result))
  reader.readAsDataURL(file)
})

let recordingSince = 0

/** The patrol screen, as each of the three shells names it. */
const patrolPaths = ['newPatrol/ui/patrol/PatrolMapActivity', '/patrol/patrol/PatrolMapActivity', 'nxcity://home/track']

/** Opens a feature as the shell does: in a web view of its own, which knows the menu entry by its name and code. */
function openFeature({ menu }: { menu: Record<string, any> }) {
  if (Number(menu.menuNo) === 100000000001) return open('/pages/workbench/WorkbenchApp', true)
  // `||` rather than `??`, so an empty text also falls through to the next field.
  const route = menu.path || menu.routeLink || menu.reserve1
  if (!route) return notice(`${menu.menuName}: 暂无页面`)
  const [path, query = ''] = route.split('?')
  const given = new URLSearchParams(query)
  // A title in the route itself wins over the menu's name, whereas `menuUrl` replaces one that the
  // route carries.
  if (!given.has('title')) given.set('title', menu.menuName ?? '')
  if (menu.menuUrl !== undefined) given.set('menuUrl', String(menu.menuUrl))
  // URLSearchParams writes a space as "+" and a real plus as "%2B", so only spaces change here: "A
  // B+C" becomes "A+B%2BC", then "A%20B%2BC".
  open(`${path}?${String(given).replaceAll('+', '%20')}`)
}

async function download({ url, fileName }: { url: string; fileName: string }) {
  try {
    const answer = await fetch(url)
    // `fetch` resolves on an HTTP error too; thrown here, a 404 reaches the client as "Error:
    // 404".
    if (!answer.ok) throw new Error(String(answer.status))
    const link = document.createElement('a')
    link.href = URL.createObjectURL(await answer.blob())
    link.download = fileName
    link.click()
    notice(`已保存 ${fileName}`)
    return { type: 'DOWNLOAD_FILE' }
  } catch (fault) {
    return { type: 'DOWNLOAD_FILE', data: { error: String(fault) } }
  }
}

async function relay({ url, method, params, token }: { url: string; method: string; params: object; token: string }) {
  const get = method === 'GET'
  try {
    // `fetch` refuses a GET with a body, so its parameters go into the address.
    const answer = await fetch(get ? withQuery(url, params, true) : url, { method, headers: { Authorization: token }, body: get ? undefined : JSON.stringify(params) })
    // `success` means that a JSON reply came, whatever its status; the backend's own verdict lies
    // inside `result`.
    return { data: { success: true, result: await answer.json() } }
  } catch (fault) {
    return { data: { success: false, result: { msg: String(fault) } } }
  }
}

/** What the shell does and answers, by message type. */
const answers: Record<string, (data: any) => unknown> = {
  [settings.shell.loginData.type]: () => loginMessage(),
  // A patrol under way decides the place; without one `patrolPosition` gives undefined, and the
  // drive or the county's centre follows.
  [settings.shell.location.type]: async () => ({ type: 'LOCATION_DATA', data: patrolPosition() ?? await position() }),
  [settings.shell.closePage.type]: () => soon(close),
  [settings.shell.event.type]: say(({ uid }) => `已记录事件 ${uid}`),
  [settings.shell.record.type]: say(({ uid }) => `已记录巡查 ${uid}`),

  READ_OBJECT: ({ key }) => ({ data: { value: store.get(key) } }),
  // Memory holds the value at once, so a READ_OBJECT right after finds it; with `storeFull` on,
  // the write is dropped without a word.
  WRITE_OBJECT: ({ key, value }) => { if (!switches.storeFull) void store.set(key, value) },

  OPEN_WEB: ({ url, isHiddenStatusBarH }) => soon(() => open(url, isHiddenStatusBarH)),
  H5_HOME_MENU_CLICK: data => soon(() => openFeature(data)),
  OPEN_APP_PAGE: ({ path, data }) => patrolPaths.includes(path) ? soon(() => showPatrol(data?.patrolMenu)) : notice(`打开原生页面 ${path || '（无）'}`),
  START_NOSUBMIT_PAGE: say(() => '打开未上报界面'),
  WEB_BACKWARD: () => soon(back),
  CLOSE_WEBVIEW: () => soon(close),
  APP_LOGOUT: () => soon(start),

  // Made absolute because `open` takes an address without a scheme for a route of the client.
  PREVIEW_FILE: ({ filePath }) => soon(() => open(new URL(filePath, location.href).href)),
  OPEN_FILE: ({ filePath }) => soon(() => open(new URL(filePath, location.href).href)),
  // Takes bare base64 as well as a whole data URL: "data:image/png;base64,QUJD" leaves "QUJD".
  OPEN_FILE_BASE64: ({ base64, fileName }) => soon(() => open(`data:${/\.pdf$/i.test(fileName) ? 'application/pdf' : 'application/octet-stream'};base64,${base64.split(',').pop()}`)),
  DOWNLOAD_FILE: download,
  CHOOSE_FILE_COUNT: say(({ maxCount }) => `最多选择 ${maxCount} 个文件`),

  START_RECORDING: async () => {
    recordingSince = Date.now()
    return { data: {} }
  },
  END_RECORDING: async () => {
    const voice = await fetch(`/backend/${phone.world}/files/voice.mp3`).then(answer => answer.blob())
    return { data: { base64Code: await readAsDataURL(voice), duration: Date.now() - recordingSince } }
  },

  TO_CALLPHONE: say(({ phoneNumber, name }) => `拨打 ${name} ${phoneNumber}`),
  VOICE_CALL: say(data => `语音通话 ${users(data)}`),
  VIDEO_CALL: say(data => `视频通话 ${users(data)}`),
  TO_NAVIGATION: say(({ title, lng, lat }) => `导航到 ${title} ${lng},${lat}`),
  // The braces matter: without them the assigned `true` would go back as a reply.
  QRCODE_SACN: () => { phone.scanning = true },
  MOBITOR1: say(({ clientId }) => `监控播放 ${clientId}`),
  MOBITOR2: say(({ clientId }) => `监控回放 ${clientId}`),
  REQUEST: relay,

  GET_APP_INFO: () => ({ data: { appName: 'Veltrada' } }),
  GET_APP_VERSION: () => ({ data: { versionName: '2.0.6', versionCode: 206 } }),
  GET_APP_LOCAL_H5_VERSION: () => ({ data: { versionName: '2.0.61', versionCode: 2061 } }),
  GET_APP_STATUSBAR_HEIGHT: () => ({ data: { value: STATUS_BAR } }),
  GET_NO_SUBMIT_TOTAL: async () => ({ data: { noSubmitValue: '2', noSubmitCounts: 2 } }),
  APP_CHECK_UPDATE: say(() => '已是最新版本'),
  H5_CHECK_UPDATE: say(() => '补丁已是最新'),
  SET_APP_H5_STATUSBAR_COLOR: ({ color }) => { phone.statusBar = color },
  FULLSCREEN: ({ isFull }) => { phone.fullScreen = !!isFull },
}

export const answer = (type: string, data: any) => answers[type]?.(data)
