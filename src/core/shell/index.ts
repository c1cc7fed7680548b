export { getNativeBridge, parseMessage, registReceiveS, type NativeMessage } from './bridge'
export { OHNativeApi } from './OHNativeApi'
export { isUn, isZyxc, openNativePatrolPage, saveEventRecord } from './PatrolUtil'
export { nativeReceiver, pullNativeLoginData } from './receiver'
export { tellOnce } from './tellOnce'

import { OHNativeApi } from './OHNativeApi'

/**
 * Taking the functions out of the object works because none of them uses `this`; a new one must
 * not either. The names are bound once, at load, so replacing a property of `OHNativeApi` later
 * doesn't reach them. A function added there must be named here too.
 */
export const {
  appCheckUpdate, appDownloadFile, appLogout, callPhone, chooseFileCount, closeShellPage, clostWebview, endRecording, getAppInfo, getAppLocalH5Version,
  getAppStatusBarHeight, getAppVersion, getNoSubmitTotal, h5CheckUpdate, h5HomeMenuClick, openAppPage, openFile, openFileBase64, openNewWebview,
  openPetalMapNavigation, playLiveVideo, playRecordedVideo, previewFile, pushEvent, pushRecordUid, QRCodeScanClick, readObject, requestLocation,
  setFullscreen, setIosTabbarHidden, setStatusBarColor, shellRequest, startNoSubmitPage, startRecording, videoCall, voiceCall, webBackward, writeObject,
} = OHNativeApi
