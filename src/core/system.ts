import { systemInfo } from '@/platform/device'
import { isAndroidH5, isIOSH5, isOHH5, isPLVByType } from './mode'
import { getAppStatusBarHeight } from './shell'

/** The screen as it was when the client started: full-height pages don't jump when the keyboard opens. */
const atStart = systemInfo()

/** Heights in CSS pixels for bars and full-height pages; they depend on who draws the bars around the client. */
export const System = {
  getCurrentSystemInfo: systemInfo,

  getStatusBarHeight(): number {
    if (isAndroidH5() || isIOSH5()) return getAppStatusBarHeight()
    return isPLVByType() ? 0 : systemInfo().statusBarHeight || 20
  },

  /** The plv host draws the bar itself. */
  getNavBarHeight: () => isPLVByType() ? 0 : 45,

  /** The band above a bar that a page draws itself. */
  getTopInset(): number {
    if (isPLVByType()) return 0
    return isIOSH5() || isOHH5() ? System.getStatusBarHeight() : systemInfo().safeAreaInsets.top
  },

  getScreenWidth: () => systemInfo().screenWidth,

  getWindowHeight(): number {
    if (isAndroidH5()) return window.innerHeight
    return isIOSH5() ? systemInfo().screenHeight - System.getStatusBarHeight() : atStart.screenHeight - atStart.statusBarHeight
  },

  /** What is left for the content below the navigation bar. */
  getVisualHeight(): number {
    const bar = System.getNavBarHeight()
    if (isAndroidH5()) return window.innerHeight - bar - systemInfo().safeAreaInsets.top + 2
    return System.getWindowHeight() - bar
  },

  getSafeVisualHeight: (offset?: number) => System.getVisualHeight() - (offset || System.getSafeAreaBottom()),

  getSafeAreaBottom: () => systemInfo().safeAreaInsets.bottom,
}
