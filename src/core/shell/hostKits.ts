type Answered = [ok: (answer: any) => void, fail: (fault: any) => void]
type Call = { success: (answer: any) => void; fail: (fault: any) => void }

/** The script objects that host apps bring along, as far as the client uses them. Outside its host an object is missing and every call throws. */
declare global {
  /** The plv host. */
  const plvApp: {
    link: { publicMethod(params: { methodCode: string } & Record<string, unknown>, ...answered: Answered): void }
    phone: { dial(number: string): void }
    barcode: { scan(params: { useAlbum: boolean }, ...answered: Answered): void }
    showPDF(params: { isSign: boolean; fileUrl: string; fileData: string; fileName?: string }): void
    goOpenNewPageOrExit(params: { exit: number; closePrepage: boolean; url: string }): void
    getMapNavigator(params: { dlat: number | string; dlon: number | string; dname?: string }): void
    getLocation(...answered: Answered): void
    back(): void
  }

  /** The county's two hosts, "snv" and "mrc". */
  const vombra: {
    load(ready: () => void): void
    customPlugin(call: { action: string; params: Record<string, string> } & Call): void
  }

  /** The dvr host: itself, the identity platform of its region, and two kits that watch how the client runs. */
  const QRVL_DVR_SDK: { exclusiveInvoke(call: { api: string }): Promise<any> }
  const QRVL_UAA_JS_BRIDGE: {
    init(setup: { appKey: string; env: string; networkEnv: string }): unknown
    login(how: { callbackUrl: string; ddRedirect: boolean }): Promise<string> | string
  }
  const QRVL_WEB_MONITOR: {
    init(setup: { appKey: string; salt: string; maxBreadcrumbs: number; dns: string }): unknown
    setUser(user: string): unknown
    trackEvent(event: { key: string; segmentation: Record<string, string> }): unknown
  }
  const QRVL_NATIVE_MONITOR: {
    init(setup: { appKey: string; appVersion: string; dsn: string }): unknown
    setUser(user: string): unknown
  }
}

export {}
