import { toast } from '@/platform/messages'
import { openPage, replacePage, type LaunchOptions } from '@/platform/pages'
import { settings } from '@/settings'
import { isLoginMode, LoginMode } from './mode'
import { useApplication } from './session'

const loginPage = '/pages/login/Login'

/** The way out of the host sign-ons that fail: the login page, which shows the message. */
export async function hostLoginFailed(eventName: string, e: unknown, errorMsg: string) {
  console.warn('回调错误信息', errorMsg)
  const channel = await replacePage(loginPage)
  channel.emit(eventName, { e, errorMsg })
}

type HostMode = 'dvr' | 'snv' | 'mrc' | 'plv'
const signOn = (mode: HostMode) => void import('./signon').then(hosts => hosts.signOn[mode]())
const pullLoginData = () => void import('./shell').then(shell => shell.pullNativeLoginData())

interface Rule { when: (asked: string | undefined, build: string) => boolean; mode?: LoginMode; act: () => unknown }

const inShell = (mode: LoginMode): Rule => ({ when: (asked, build) => asked === mode && build === 'ohh5', mode, act: pullLoginData })
const onHost = (mode: HostMode, build: string = mode): Rule => ({ when: (_, now) => now === build, mode, act: () => signOn(mode) })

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
  onHost('dvr'),
  onHost('snv'),
  onHost('mrc'),
  onHost('plv', 'ohh5'),
  { when: (_, build) => build === 'wxmini', mode: LoginMode.WXMini, act: () => toast('非微信小程序', { icon: 'error' }) },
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
  rule.act()
}
