import { useToken, type LoginData } from '@/core/session'
import { UserAuthType } from '@/core/user'
import { getLaunchOptions, goBack, openInTurn, replacePage, topPage } from '@/platform/pages'
import { settings } from '@/settings'
import { getNativeBridge, parseMessage } from './bridge'

/** What the shell knows of the signed-in user. It carries the password: never log it. */
interface ShellLogin {
  loginData: Partial<LoginData>
  baseURL?: string
  routerPath?: string
  userName?: string
  userPwd?: string
}

function signIn({ loginData, baseURL, routerPath }: ShellLogin) {
  const token = useToken()
  // Without an address of the backend there is none to change to.
  if (baseURL) token.baseURL = baseURL
  token.routerPath = routerPath ?? ''
  // The account that is kept would sign the user before this one in again.
  if (String(loginData.userId) !== String(token.loginData.userId)) token.userName = token.userPwd = ''
  token.signIn(loginData)
}

/** The assessment page that the shell wants to see, if any. */
export function pageOfPush({ loginData, routerPath }: ShellLogin) {
  const level = String(loginData.level ?? '')
  if (routerPath === 'KaoHeFenShu') {
    if (loginData.userAuthType === UserAuthType.XCDGLY) return '/packages/statistics/pages/check/CheckScoreDetail'
    return /^[01]$/.test(level) ? '/packages/statistics/pages/check/CheckScoreAreaList' : '/packages/statistics/pages/check/CheckScoreRank'
  }
  if (routerPath === 'QuYuKaoHe' && /^[0-4]$/.test(level)) return '/packages/statistics/pages/checkArea/CheckAreaScoreAreaList'
}

const splash = '/pages/login/Splash'
let opening: Promise<unknown> = Promise.resolve()

/** Opens what the shell wants to see, one after the other. The first takes the place of a splash page: whoever came back to that would wait there for good. */
function show(url: string) {
  opening = opening.then(() => (topPage()?.route ?? getLaunchOptions().path) === splash ? replacePage(url) : openInTurn(url))
}

/** Takes the shell's pushes from the start, until a page registers a receiver of its own. */
export function nativeReceiver(text: string) {
  const message = parseMessage(text)
  if (message?.type === 'GO_BACK') void goBack(1, 'user')
  if (message?.type !== 'LOGIN_DATA' || !message.data?.loginData) return
  signIn(message.data)
  const page = pageOfPush(message.data)
  if (page) show(`${page}?type=SKIP_OPEN`)
}

/** Asks the shell who is signed in. Outside the shell nobody answers and the session stays empty. */
export function pullNativeLoginData() {
  const { type, mesg } = settings.shell.loginData
  const message = parseMessage(getNativeBridge().callFuncSync(JSON.stringify({ type, mesg, data: {} })))
  if (message?.type !== 'LOGIN_DATA' || !message.data?.loginData) return
  signIn(message.data)
  const token = useToken()
  token.userName = message.data.userName ?? ''
  token.userPwd = message.data.userPwd ?? ''
  token.shellSession = token.getAuthKey()
}
