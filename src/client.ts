/*
 * Connects device events, requests and the native shell before the app mounts, then the tab bar
 * and the way out, and last starts the page system at the splash page, which gets the handlers for
 * launches, unknown pages and failed loads.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from '@/App.vue'
import { launchDispatch } from '@/core/launch'
import { closeWebView, waitsForSend } from '@/core/leavePage'
import { isMTByType } from '@/core/mode'
import { registerInterceptor } from '@/core/request'
import { useApplication } from '@/core/session'
import { nativeReceiver, registReceiveS, webBackward } from '@/core/shell'
import { dateEvents } from '@/platform/device'
import { toast } from '@/platform/messages'
import { allowTabBar, setWayOut, startPages } from '@/platform/pages'
import '@/routes'

/** Everything between the document and the first page, in this order. */
export function startClient(host: string | Element) {
  dateEvents()
  registerInterceptor()
  registReceiveS(nativeReceiver)
  const app = createApp(App)
  app.use(createPinia())
  // The prefix matters: the walking script counts a console message as a thrown fault only when it
  // begins with 'App Error', and cuts those words off.
  app.config.errorHandler = fault => console.error('App Error', fault)
  app.mount(host)
  // The shell has its own.
  allowTabBar(() => !isMTByType())
  setWayOut({ offered: isMTByType, leave: closeWebView, close: closeWebView, step: webBackward, waits: waitsForSend })
  return startPages('/pages/login/Splash', {
    launch(options) {
      useApplication().prefixURL = ''
      launchDispatch(options)
    },
    lost: '/pages/other/Lost',
    missing: () => toast('呀，页面不存在', { icon: 'error' }),
    unreachable(fault) {
      console.warn('页面加载失败', fault)
      toast('网络异常，请稍后重试', { icon: 'error' })
    },
  })
}
