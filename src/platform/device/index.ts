export { copyText, isWebAddress, makePhoneCall, openAddress, vibrateShort } from './calls'
export { enterFullScreen, isFullScreen, leaveFullScreen, onFullScreenChange, watchFullScreen } from './fullScreen'
export { vLongPress } from './longPress'
export { systemInfo, type SystemInfo } from './system'
