/**
 * The script kits of the host apps, each sent to the client as the text of its function: nothing outside of it is known there.
 * The query `answer` of the client's address says how the host behaves; the list of cases stands in cases.ts.
 */
export const kits: Record<string, () => void> = {
  // Answers go through callbacks after a short wait, so the client can't rely on a result being
  // there when its call returns.
  plv: () => {
    const answer = new URLSearchParams(location.search).get('answer') ?? 'member'
    // Shows on the page what a real host would do natively. Strips share one spot, so a newer one
    // covers the older until each goes after 4 seconds.
    const notice = (text: string) => {
      const box = document.body.appendChild(document.createElement('output'))
      box.textContent = `plv: ${text}`
      box.style.cssText = 'position: fixed; z-index: 9999; left: 12px; right: 12px; bottom: 12px; padding: 10px 14px; border-radius: 10px; background: #1b2333; color: #fff; font-size: 13px; word-break: break-all'
      setTimeout(() => box.remove(), 4000)
    }
    // Keyed by the `methodCode` that publicMethod gets. A code without an entry here throws inside
    // the timer, and neither callback runs.
    const methods: Record<string, (params: any, ok: (answer: unknown) => void, fail: (fault: unknown) => void) => void> = {
      // The name of the case serves as the code: `answer=nobody` gives oauthCode "nobody", and
      // what follows is up to the backend. Only `refused` ends here.
      getAuthorizeCode: (_, ok, fail) => answer === 'refused' ? fail({ msg: '用户取消授权' }) : ok({ oauthCode: answer }),
      faceCheck: (_, ok) => ok({ images: ['iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='] }),
      downLoadPdfFile: (params, ok) => (notice(`下载 ${params.fileName}`), ok({ success: true })),
    }
    Object.assign(window, {
      plvApp: {
        link: { publicMethod: (params: any, ok: () => void, fail: () => void) => setTimeout(() => methods[params.methodCode](params, ok, fail), 200) },
        phone: { dial: (number: string) => notice(`拨打 ${number}`) },
        barcode: { scan: (_: unknown, ok: (answer: unknown) => void) => (notice('扫码'), ok({ result: 'X214' })) },
        showPDF: (params: any) => notice(`预览 ${params.fileUrl || params.fileName}`),
        getMapNavigator: (params: any) => notice(`导航到 ${params.dname} ${params.dlon},${params.dlat}`),
        goOpenNewPageOrExit: (params: any) => notice(`打开 ${params.url}`),
        getLocation: (ok: (answer: unknown) => void) => setTimeout(() => ok({ success: true, isAuth: true, longitude: 118.57696, latitude: 24.82718 }), 200),
        back: () => history.back(),
      },
    })
  },

  'dvr-host': () => {
    // Gives the same position whatever is invoked, with the fields named lon and lat, unlike the
    // longitude and latitude of plv.
    Object.assign(window, { QRVL_DVR_SDK: { exclusiveInvoke: async () => ({ lon: 118.57696, lat: 24.82718 }) } })
  },
  'dvr-identity': () => {
    const answer = new URLSearchParams(location.search).get('answer') ?? 'member'
    Object.assign(window, {
      QRVL_UAA_JS_BRIDGE: {
        // Throws at once instead of rejecting, so a caller has to guard the call itself and not
        // just a promise.
        init() { if (answer === 'setup') throw new Error('appKey') },
        async login() {
          await new Promise(done => setTimeout(done, 300))
          if (answer === 'login') throw new Error('login')
          // After a failed setup the sign-in must still succeed, so "setup" becomes the token
          // "member"; other cases pass their own name on.
          return answer === 'setup' ? 'member' : answer
        },
      },
    })
  },
  'dvr-web-monitor': () => {
    // Takes the label first and returns the function that the client calls, so each line in the
    // console tells which call it came from.
    const say = (what: string) => (...heard: unknown[]) => console.log('监控', what, ...heard)
    Object.assign(window, { QRVL_WEB_MONITOR: { init: say('网页启动'), setUser: say('网页用户'), trackEvent: say('事件') } })
  },
  'dvr-native-monitor': () => {
    const say = (what: string) => (...heard: unknown[]) => console.log('监控', what, ...heard)
    Object.assign(window, { QRVL_NATIVE_MONITOR: { init: say('客户端启动'), setUser: say('客户端用户') } })
  },

  /** The county's two hosts share their object and differ in how they tell a position. */
  county: () => {
    const query = new URLSearchParams(location.search)
    const answer = query.get('answer') ?? 'member'
    const [longitude, latitude] = [118.57696, 24.82718]
    // Functions rather than values, looked up by the `action` of a call and run only when its wait
    // is over.
    const actions: Record<string, () => unknown> = {
      'UserPlugin.login': () => answer === 'refused' ? { code: 1 } : { token: answer },
      'ServicePermissionPlugin.getLocation': () => query.get('host') === 'mrc' ? { flag: true, data: { Longitude: longitude, Latitude: latitude } } : { longitude, latitude },
    }
    Object.assign(window, {
      vombra: {
        load: (ready: () => void) => setTimeout(ready, 100),
        // There is no failure callback here: a refused sign-in also arrives through `success`, as
        // { code: 1 } without a token.
        customPlugin: ({ action, success }: { action: string; success: (answer: unknown) => void }) => setTimeout(() => success(actions[action]()), 200),
      },
    })
  },
}
