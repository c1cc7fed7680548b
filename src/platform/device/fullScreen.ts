import { onUnmounted } from 'vue'

// Old web views know full screen only under their maker's names.
const doc = document as any
const changes = ['fullscreenchange', 'webkitfullscreenchange', 'mozfullscreenchange', 'MSFullscreenChange']

const fullElement = (): Element | null =>
  doc.fullscreenElement ?? doc.webkitFullscreenElement ?? doc.mozFullScreenElement ?? doc.msFullscreenElement ?? null

export const isFullScreen = () => !!fullElement()

/** Fails where the browser has no full screen for this element, or was not asked by a tap. */
export async function enterFullScreen(element: Element = document.documentElement) {
  const target = element as any
  const enter = target.requestFullscreen ?? target.webkitRequestFullscreen ?? target.mozRequestFullScreen ?? target.msRequestFullscreen
  if (!enter) throw new Error('浏览器不支持全屏')
  await enter.call(target)
}

export async function leaveFullScreen() {
  const leave = doc.exitFullscreen ?? doc.webkitExitFullscreen ?? doc.mozCancelFullScreen ?? doc.msExitFullscreen
  if (isFullScreen()) await leave?.call(doc)
}

/** Hears every change until the given function is called. */
export function watchFullScreen(fn: (full: boolean) => void) {
  let before = isFullScreen()
  // Some browsers tell one change under two names.
  const changed = () => before !== isFullScreen() && fn(before = isFullScreen())
  for (const name of changes) document.addEventListener(name, changed)
  return () => {
    for (const name of changes) document.removeEventListener(name, changed)
  }
}

/** The same for a component: ends with it. */
export const onFullScreenChange = (fn: (full: boolean) => void) => onUnmounted(watchFullScreen(fn))
