import { httpGet } from '@/core/request'
import { useToken } from '@/core/session'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { settings } from '@/settings'
import { enter, launchMask, loadKit, serverHostUserLogin, switchBackend, type OnFail } from './hostLogin'

/** One step of the sign-on. Its failure is shown and reported under its own text, and the sign-on goes on without a result. */
async function step<T>(text: string, onFail: OnFail, run: () => T | Promise<T>): Promise<T | undefined> {
  try {
    return await run()
  } catch (fault) {
    console.warn(text, fault)
    toast(text, { icon: 'error' })
    onFail(fault, text)
  }
}

async function setUpKits() {
  const { identityKey, webMonitor, nativeMonitor } = settings.dvr
  await QRVL_UAA_JS_BRIDGE.init({ appKey: identityKey, env: 'prod', networkEnv: 'public' })
  await QRVL_WEB_MONITOR.init({ appKey: webMonitor.appKey, salt: webMonitor.salt, maxBreadcrumbs: 1, dns: webMonitor.dns })
  await QRVL_NATIVE_MONITOR.init({ appKey: nativeMonitor.appKey, appVersion: '1.0.0', dsn: nativeMonitor.dsn })
}

/** The monitoring kits only watch: whatever happens to them, the user is signed in. */
function tellMonitors(account: string, userName: string) {
  try {
    QRVL_WEB_MONITOR.setUser(account)
    QRVL_NATIVE_MONITOR.setUser(account)
    QRVL_WEB_MONITOR.trackEvent({ key: 'login', segmentation: { page: '/App', userName } })
  } catch (fault) {
    console.warn('监控上报失败', fault)
  }
}

/** From the identity platform's token to the signed-in user. */
export async function dvrTokenLogin(accessToken: string, onFail?: OnFail) {
  const refuse = (text: string, fault: unknown = new Error(text)) => {
    toast(text, { icon: 'error' })
    onFail?.(fault, text)
  }
  const { backend, testAccessToken, testAccount } = settings.dvr
  useToken().accessToken = accessToken
  switchBackend(backend)
  try {
    const found = await httpGet<string>('road-dvr/dvr/getUaaUserInfo', { accessToken })
    const trial = !!testAccessToken && accessToken === testAccessToken
    const account = found.data || (trial ? testAccount : '')
    if (!accepted(found) || !account) return refuse('获取登录昵称异常')
    const answer = await serverHostUserLogin(account)
    if (!accepted(answer)) return refuse('获取账号信息异常')
    tellMonitors(account, found.data ?? '')
    await enter(answer.data, '/pages/home/Home')
  } catch (fault) {
    refuse('获取信息异常', fault)
  }
}

/** `givenToken`: what the host put into the launch address, if it did. */
export async function dvrSignOn(onFail: OnFail, givenToken?: string) {
  const mask = launchMask('请稍候...')
  try {
    await Promise.all(settings.dvr.kits.map(loadKit))
  } catch (fault) {
    mask.hide()
    return onFail(fault)
  }
  mask.say('加载中...')
  await step('登录异常', onFail, async () => {
    if (givenToken) return dvrTokenLogin(givenToken, onFail)
    await step('QRVL init 初始化异常', onFail, setUpKits)
    const accessToken = await step('QRVL login 初始化异常', onFail, () =>
      QRVL_UAA_JS_BRIDGE.login({ callbackUrl: settings.dvr.backend, ddRedirect: false }))
    if (accessToken) await step('初始化异常', onFail, () => dvrTokenLogin(accessToken))
  })
  mask.hide()
}
