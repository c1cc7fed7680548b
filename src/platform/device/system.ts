export interface SystemInfo {
  /** What the client has of the device's screen, in CSS pixels: inside a browser's own bars, and no wider than a phone. */
  screenWidth: number
  screenHeight: number
  windowWidth: number
  windowHeight: number
  statusBarHeight: number
  safeAreaInsets: { top: number; right: number; bottom: number; left: number }
  safeArea: { top: number; right: number; bottom: number; left: number; width: number; height: number }
  platform: 'ios' | 'android' | 'pc'
}

function platform(): SystemInfo['platform'] {
  const agent = navigator.userAgent
  // A tablet with iPadOS calls itself a Mac.
  if (/iPhone|iPad|iPod/.test(agent) || (/Macintosh/.test(agent) && navigator.maxTouchPoints > 1)) return 'ios'
  return /Android|OpenHarmony|HarmonyOS/i.test(agent) ? 'android' : 'pc'
}

/** The parts of the screen under notch, status bar and home indicator, as the theme's variables have them. */
function insets() {
  const probe = document.createElement('div')
  probe.style.cssText = 'position: fixed; visibility: hidden; padding: var(--status-bar, 0px) env(safe-area-inset-right, 0px) var(--safe-bottom, 0px) env(safe-area-inset-left, 0px)'
  document.body.append(probe)
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe)
  const [top, right, bottom, left] = [paddingTop, paddingRight, paddingBottom, paddingLeft].map(side => Number.parseFloat(side) || 0)
  probe.remove()
  return { top, right, bottom, left }
}

/** Measured afresh at each call. */
export function systemInfo(): SystemInfo {
  const width = Math.min(window.innerWidth, 540)
  const height = window.innerHeight
  const safeAreaInsets = insets()
  const { top, right, bottom, left } = safeAreaInsets
  return {
    screenWidth: width,
    screenHeight: height,
    windowWidth: width,
    windowHeight: height,
    statusBarHeight: top,
    safeAreaInsets,
    safeArea: { top, left, right: width - right, bottom: height - bottom, width: width - left - right, height: height - top - bottom },
    platform: platform(),
  }
}
