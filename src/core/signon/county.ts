import { httpGet } from '@/core/request'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { settings } from '@/settings'
import { enter, launchMask, loadKit, serverHostUserLogin, switchBackend, type OnFail } from './hostLogin'

const home = '/pages/home/Home'

/** Loads the host's kit and runs the sign-on under the mask; a fault on the way is only shown. */
async function inHost(kit: string, onFail: OnFail, broken: string, signOn: (refuse: (message: string) => void) => Promise<unknown>) {
  try {
    if (kit) await loadKit(kit)
  } catch (fault) {
    return onFail(fault)
  }
  const mask = launchMask('加载中...')
  switchBackend(settings.county.backend)
  try {
    await signOn((message) => {
      toast('暂无该应用访问权限！', { icon: 'error' })
      onFail(new Error(message), message)
    })
  } catch (fault) {
    console.warn(broken, fault)
    toast(broken, { icon: 'error' })
  } finally {
    mask.hide()
  }
}

async function signInAs(account: string, refuse: (message: string) => void) {
  const answer = await serverHostUserLogin(account)
  if (accepted(answer)) await enter(answer.data, home)
  else refuse('获取账号信息异常')
}

/** Everybody in this host shares one account. */
export const snvSignOn = (onFail: OnFail) => inHost(settings.county.snvKit, onFail, '打开异常', refuse =>
  signInAs(settings.county.snvAccount, refuse))

/** What the host answers, a refusal included: only a token counts. */
const hostToken = () => new Promise<{ token?: string } | undefined>((done, failed) => vombra.load(() => {
  try {
    vombra.customPlugin({ action: 'UserPlugin.login', params: {}, success: done, fail: done })
  } catch (fault) {
    failed(fault)
  }
}))

export const mrcSignOn = (onFail: OnFail) => inHost(settings.county.mrcKit, onFail, '登录异常', async (refuse) => {
  const token = (await hostToken())?.token
  if (!token) return refuse('获取 Token 异常')
  const found = await httpGet<string>('road-bralith/movrel/getIDPUserAttributes', { token })
  if (!accepted(found)) return refuse('获取账号昵称异常')
  await signInAs(found.data, refuse)
})
