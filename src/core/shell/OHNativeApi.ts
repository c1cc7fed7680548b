import { getPrefixURL } from '@/core/assets'
import { isIOSH5, isMTByType, isPLVByType } from '@/core/mode'
import { useToken } from '@/core/session'
import { toast } from '@/platform/messages'
import { requestAddress } from '@/platform/request'
import { settings } from '@/settings'
import { getNativeBridge, parseMessage } from './bridge'
import './hostKits'

type Answer = (text: string) => void
type Figure = number | string

const message = (type: string, mesg: string, data: unknown) => JSON.stringify({ type, mesg, data })

/** Tells the shell something that needs no answer. `inPlv` is what the plv host does in its place. */
function tell(type: string, mesg: string, data: object = {}, inPlv?: () => void) {
  if (inPlv && isPLVByType()) inPlv()
  else getNativeBridge().callFuncSync(message(type, mesg, data))
}

/** The `data` of the shell's answer; nothing outside the shell. */
const ask = (type: string, mesg: string, data: object = {}) => parseMessage(getNativeBridge().callFuncSync(message(type, mesg, data)))?.data

/** The answer comes later, as a text, and never outside the shell. */
const request = (type: string, mesg: string, data: object = {}, answer: Answer = () => {}) => getNativeBridge().callFuncAsync(message(type, mesg, data), answer)

const logged = (name: string) => (answer: unknown) => console.log(name, answer)

/** A page of this system as the plv host opens it; an outside address stays as it is. */
function addressInPlv(url: string) {
  if (url.startsWith('http')) return url
  const base = [useToken().baseURL, getPrefixURL()].map(part => part.replace(/^\/+|\/+$/g, '')).filter(Boolean)
  return [...base, url.replace(/^\/+/, '')].join('/')
}

function downloadInPlv(url: string, fileName: string) {
  const failed = (answer?: { msg?: string } | null) => toast(`下载失败：${answer?.msg ?? ''}`)
  plvApp.link.publicMethod(
    { url, fileData: '', folderName: 'Pelvano APP', fileName, methodCode: 'downLoadPdfFile' },
    answer => answer?.success === true ? toast('下载成功') : failed(answer),
    failed,
  )
}

const cameras = ['摄像头1', '摄像头2', '摄像头3', '摄像头4']

/** Everything that the client asks of the native shell: type, description, data and, where the plv host has a call of its own, that call. */
export const OHNativeApi = {
  // Files and pages
  previewFile: (url: string) => tell('PREVIEW_FILE', '预览文件', { filePath: requestAddress(url) },
    () => plvApp.showPDF({ isSign: false, fileUrl: requestAddress(url), fileData: '' })),
  openFile: (path: string) => tell('OPEN_FILE', '打开文件', { filePath: requestAddress(path) }),
  openFileBase64: (base64: string, fileName: string) => tell('OPEN_FILE_BASE64', '打开文件', { base64, fileName },
    () => plvApp.showPDF({ isSign: false, fileUrl: '', fileData: base64, fileName })),
  /** An answer with `data` means that the file was not saved. The plv host tells the user itself and never answers. */
  appDownloadFile: (url: string, fileName: string, callback?: Answer) => isPLVByType()
    ? downloadInPlv(requestAddress(url), fileName)
    : request('DOWNLOAD_FILE', '下载文件', { url: requestAddress(url), fileName }, callback),
  /** A route opens in a web view of its own: a new document that shares only the object store with this one. */
  openNewWebview: (url: string, backNavType = 1, isHiddenStatusBarH = false) => tell('OPEN_WEB', '打开网页', { url, backNavType, isHiddenStatusBarH },
    () => plvApp.goOpenNewPageOrExit({ exit: 1, closePrepage: false, url: addressInPlv(url) })),
  openAppPage: (path: string, data: unknown) => tell('OPEN_APP_PAGE', '跳转app路由', { path, data }),
  /** The shell opens the feature of a menu entry. */
  h5HomeMenuClick: (menu: object) => tell('H5_HOME_MENU_CLICK', 'h5的菜单功能点击', { menu }),
  startNoSubmitPage: () => tell('START_NOSUBMIT_PAGE', '未上报界面跳转'),
  webBackward: () => tell('WEB_BACKWARD', '网页后退', {}, () => plvApp.back()),
  clostWebview: (data: object = {}) => tell('CLOSE_WEBVIEW', '网页关闭', data),
  /** The close message of the assessment pages that the shell itself has opened. */
  closeShellPage: () => tell(settings.shell.closePage.type, settings.shell.closePage.mesg),
  appLogout: (msg: string) => tell('APP_LOGOUT', 'app退出登录', { msg }),

  // Object store: texts only, kept on the device beyond this web view. Outside the shell it reads empty and keeps nothing.
  writeObject: (key: string, value: string) => tell('WRITE_OBJECT', '保存对象', { key, value }),
  readObject: (key: string, otherwise = ''): string => ask('READ_OBJECT', '读取对象', { key })?.value || otherwise,

  // The device
  callPhone: (number: string, name = '') => tell('TO_CALLPHONE', '拨打电话', { phoneNumber: number, name },
    () => plvApp.phone.dial(number)),
  openPetalMapNavigation: (lng: Figure, lat: Figure, title?: string) => tell('TO_NAVIGATION', '打开导航', { lng, lat, title: title || '' },
    () => plvApp.getMapNavigator({ dlat: lat, dlon: lng, dname: title })),
  /** What was scanned is the shell's to handle. */
  QRCodeScanClick: () => tell('QRCODE_SACN', '二维码扫描', {},
    () => plvApp.barcode.scan({ useAlbum: true }, logged('扫码 success 返回:'), logged('扫码 fail 返回:'))),
  voiceCall: (users: object[]) => tell('VOICE_CALL', '通讯录音频聊天', { users: JSON.stringify(users) }),
  videoCall: (users: object[]) => tell('VIDEO_CALL', '通讯录视频聊天', { users: JSON.stringify(users) }),
  /** An answer whose `data` has an `error` means that the shell can't record. */
  startRecording: (callback?: Answer) => request('START_RECORDING', '开始录音', {}, callback),
  /** `data`: {`base64Code`: a data URL, `duration`: milliseconds}. */
  endRecording: (callback?: Answer) => request('END_RECORDING', '结束录音', {}, callback),
  /** Sent before the picture picker opens. */
  chooseFileCount: (selectFilePaths: unknown[], maxCount: number) => tell('CHOOSE_FILE_COUNT', '选择最大数量', { selectFilePaths, maxCount }),
  /** Answer: `LOCATION_DATA` with {`longitude`, `latitude`}. */
  requestLocation: (callback: Answer) => request(settings.shell.location.type, settings.shell.location.mesg, {}, callback),

  // The app around us
  getAppInfo: (): { appName?: string } | undefined => ask('GET_APP_INFO', '获取app信息'),
  getAppVersion: (): { versionName?: string } | undefined => ask('GET_APP_VERSION', '获取app版本号和版本名'),
  getAppLocalH5Version: (): { versionName?: string } | undefined => ask('GET_APP_LOCAL_H5_VERSION', '获取app本地的h5版本号和版本名'),
  appCheckUpdate: () => tell('APP_CHECK_UPDATE', 'App检查更新'),
  h5CheckUpdate: () => tell('H5_CHECK_UPDATE', 'h5检查更新'),
  getAppStatusBarHeight: (): number => Number(ask('GET_APP_STATUSBAR_HEIGHT', '获取app状态栏高度')?.value) || 35,
  setStatusBarColor: (color: string) => tell('SET_APP_H5_STATUSBAR_COLOR', '设置appH5页面状态栏颜色', { color }),
  setFullscreen: (flag: boolean) => tell('FULLSCREEN', '全屏', { isFull: flag, fullscreen: flag }),
  setIosTabbarHidden: (hidden: boolean) => { if (isIOSH5()) tell('IOSTABBAR_HIDDEN', '隐藏tabbar', { hidden }) },

  // Patrols and reports that the shell keeps
  /** `data`: {`noSubmitValue`, `noSubmitCounts`}. */
  getNoSubmitTotal: (callback?: Answer) => request('GET_NO_SUBMIT_TOTAL', '未同步上报的数量获取', {}, callback),
  /** A reported event, for the running patrol. */
  pushEvent(uid: Figure, roadSectionCode: string) {
    if (!isMTByType()) return
    console.log('pushEvent:', uid, roadSectionCode)
    request(settings.shell.event.type, settings.shell.event.mesg, { uid, roadSectionCode })
  },
  /** A saved rural-road patrol record. */
  pushRecordUid: (uid: Figure) => { if (isMTByType()) request(settings.shell.record.type, settings.shell.record.mesg, { uid }) },

  // Maintenance vehicles, where the shell stands between the client and their platform ("iosh5")
  playLiveVideo: (token: string, clientId: string, baseURL: string) => tell('MOBITOR1', '监控播放', { title: '监控视频', titles: cameras, token: `Bearer ${token}`, clientId, index: 0, baseURL }),
  playRecordedVideo: (token: string, clientId: string) => tell('MOBITOR2', '监控回放', { title: '监控回放', titles: cameras, token: `Bearer ${token}`, clientId, index: 0 }),
  /** `data`: {`success`, `result`}. */
  shellRequest: (url: string, method: string, params: unknown, token: string, callback: Answer) =>
    request('REQUEST', '请求', { success: true, url, method, params, token: `Bearer ${token}`, result: {} }, callback),
}
