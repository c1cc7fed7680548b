import { watch } from 'vue'
import { loadScript } from '@/core/assets'
import { httpPost } from '@/core/request'
import { useToken, type LoginData } from '@/core/session'
import { relaunch, topPage, type Page } from '@/platform/pages'
import { settings } from '@/settings'

/** Where a host sign-on reports what the user should read on the login page; without a message there is only the fault. */
export type OnFail = (fault: unknown, message?: string) => void

/** Signs in the user whom a host has identified, by account. */
export const serverHostUserLogin = (account: string) =>
  httpPost<LoginData>('admin/login/vostrel', { account, clientId: settings.hostClientId, clientSecret: settings.hostClientSecret })

/** From now on the host's own backend answers. */
export const switchBackend = (address: string) => { useToken().baseURL = address || settings.backend }

export async function enter(loginData: LoginData, home: string) {
  useToken().signIn(loginData)
  await relaunch(home)
}

export const loadKit = (path: string) => new Promise<void>((done, failed) => loadScript(path, done, failed))

/** Loads scripts at the same time; one that can't be loaded is logged and holds nothing up. */
export async function loadScriptList(paths: string | string[]) {
  const loads = await Promise.allSettled([paths].flat().map(loadKit))
  for (const load of loads) if (load.status === 'rejected') console.warn('脚本加载失败', load.reason)
}

/** A mask over the page that the launch shows first, which may only come while the sign-on is under way. */
export function launchMask(text: string) {
  let masked: Page | undefined
  const stop = watch(topPage, (page) => {
    if (!page || masked) return
    masked = page
    page.showLoading(text)
  }, { immediate: true })
  return {
    say(next: string) {
      text = next
      masked?.showLoading(text)
    },
    hide() {
      stop()
      masked?.hideLoading()
    },
  }
}
