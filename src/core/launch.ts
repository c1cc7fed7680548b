import { toast } from '@/platform/messages'
import { fetchAhead, openPage, replacePage, type LaunchOptions } from '@/platform/pages'
import { settings } from '@/settings'
import { isLoginMode, LoginMode } from './mode'
import { useApplication } from './session'
import { pullNativeLoginData } from './shell'

const loginPage = '/pages/login/Login'
const splash = '/pages/login/Splash'

/** The way out of the host sign-ons that fail: the login page, which shows the message. */
export async function hostLoginFailed(eventName: string, e: unknown, errorMsg?: string) {
  console.warn('回调错误信息', errorMsg ?? e)
  const channel = await replacePage(loginPage)
  channel.emit(eventName, { e, errorMsg })
}

interface Rule { when: (asked: string | undefined, build: string) => boolean; mode?: LoginMode; act: (options: LaunchOptions) => unknown }
const hostModes: (LoginMode | undefined)[] = [LoginMode.DVR, LoginMode.SNV, LoginMode.MRC, LoginMode.PLV]

// At once: the first page may need the session as soon as it opens.
const inShell = (mode: LoginMode): Rule => ({ when: (asked, build) => asked === mode && build === 'ohh5', mode, act: pullNativeLoginData })

const builtFor = (mode: string): Rule['when'] => (_, build) => build === mode
const reportAs = (eventName: string) => (fault: unknown, message?: string) => void hostLoginFailed(eventName, fault, message)

/** The sign-ons of the host apps are fetched only where one of them is needed. The home page comes while they wait for their servers. */
const inHost = (signOn: (hosts: typeof import('./signon')) => unknown, home = '/pages/home/Home') => import('./signon').then((hosts) => {
  const signedOn = signOn(hosts)
  fetchAhead(home)
  return signedOn
}).catch((fault) => {
  console.warn('登录异常', fault)
  toast('登录异常', { icon: 'error' })
})

/** Tried in this order; the first that matches decides how the user signs in. */
const rules: Rule[] = [
  { when: (asked, build) => asked === 'manual' || build === 'manual', mode: LoginMode.Manual, act: () => replacePage(loginPage) },
  inShell(LoginMode.AndroidH5),
  inShell(LoginMode.IOSH5),
  inShell(LoginMode.OHH5),
  {
    when: (asked, build) => asked === 'appwgt' || build === 'appwgt',
    mode: LoginMode.AppWgt,
    act: async () => (await openPage(loginPage)).emit('APPWgtLogin', { e: new Error('还没有写哦'), mesg: '还没有写哦' }),
  },
  { when: builtFor('dvr'), mode: LoginMode.DVR, act: ({ query }) => inHost(hosts => hosts.dvrSignOn(reportAs('DVRLogin'), query.accessToken)) },
  { when: builtFor('snv'), mode: LoginMode.SNV, act: () => inHost(hosts => hosts.snvSignOn(reportAs('SNVLogin'))) },
  { when: builtFor('mrc'), mode: LoginMode.MRC, act: () => inHost(hosts => hosts.mrcSignOn(reportAs('MRCLogin'))) },
  { when: builtFor('ohh5'), mode: LoginMode.PLV, act: () => inHost(hosts => hosts.plvSignOn(), '/pages/home/HomeApp/HomeApp') },
  { when: builtFor('wxmini'), mode: LoginMode.WXMini, act: () => toast('非微信小程序', { icon: 'error' }) },
  { when: () => true, act: async () => (await replacePage(loginPage)).emit('None', { e: 'None' }) },
]

/** The page's `mode` wins over the document's, but only when it is a way to sign in: two pages have a `mode` of their own. */
const askedMode = ({ query, document }: LaunchOptions) => isLoginMode(query.mode) ? query.mode : document.mode

export function launchDispatch(options: LaunchOptions) {
  const build = settings.defaultLoginMode
  const asked = askedMode(options)
  const rule = rules.find(rule => rule.when(asked, build))!
  if (rule.mode) useApplication().mode = rule.mode
  console.log('登录方式', rule.mode ?? '不知道什么环境')
  // After a reload the page of the address would ask before the sign-on, which ends on another page anyway.
  if (hostModes.includes(rule.mode) && options.path !== splash) void replacePage(splash)
  rule.act(options)
}
