import { httpGet } from '@/core/request'
import { useToken, type HostUser } from '@/core/session'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { replacePage } from '@/platform/pages'
import { settings } from '@/settings'
import { enter, launchMask, loadScriptList, serverHostUserLogin, switchBackend } from './hostLogin'

/** The host brings another kit for each place that it runs in; elsewhere there is none. */
export function choosePlvKitScripts(userAgent = navigator.userAgent) {
  const { containerMarker, kits } = settings.plv
  if (containerMarker && userAgent.includes(containerMarker)) return kits.container
  if (!userAgent.includes('plv')) return []
  if (/Android|Linux/.test(userAgent)) return kits.android
  if (/iPhone|iPad/.test(userAgent)) return kits.ios
  if (/OpenHarmony|ArkWeb/.test(userAgent)) return kits.harmony
  return []
}

/** A refusal is an answer too, and so is a missing host: only what they hold counts. */
const authorize = () => new Promise<{ oauthCode?: string } | undefined>((done) => {
  try {
    plvApp.link.publicMethod({ appid: settings.plv.appId, methodCode: 'getAuthorizeCode' }, done, done)
  } catch (fault) {
    console.warn('没有宿主环境', fault)
    done(undefined)
  }
})

let opening = 0

/** Shows the notice that the platform is for staff only; several calls close together open it once. */
export function openPlvTip() {
  clearTimeout(opening)
  opening = window.setTimeout(() => void replacePage('/pages/other/PLVTip'), 150)
}

function refuse(step: string) {
  console.warn(step)
  toast('单点登录失败！', { icon: 'error' })
  openPlvTip()
}

export async function plvSignOn() {
  await loadScriptList(choosePlvKitScripts())
  // The kit puts its object in place a moment after its scripts have run.
  await new Promise(done => setTimeout(done, 300))
  const mask = launchMask('加载中...')
  switchBackend(settings.plv.backend)
  try {
    const code = (await authorize())?.oauthCode
    if (!code) return refuse('获取 token 失败')
    const host = await httpGet<HostUser>('road-plv/gzc/getPelvanUserInfo', { code })
    if (!accepted(host)) return refuse('获取账号失败')
    useToken().plvLoginData = host.data
    const answer = await serverHostUserLogin(host.data.userInfo.phone)
    if (!accepted(answer)) return refuse('获取信息失败')
    await enter(answer.data, '/pages/home/HomeApp/HomeApp')
  } catch (fault) {
    console.warn('登录异常', fault)
    toast('登录异常', { icon: 'error' })
  } finally {
    mask.hide()
  }
}
