/** A swipe goes at least this far sideways (px), and twice as far as it goes up or down. */
const LEAST = 50

/** Maps, charts, rows with buttons behind them and whatever scrolls sideways need the gesture themselves. */
function takesSwipes(element: Element) {
  const { touchAction, overflowX } = getComputedStyle(element)
  if (!/auto|manipulation|pan-x/.test(touchAction) || element.matches('.van-swipe-cell, .van-swipe')) return true
  return /auto|scroll/.test(overflowX) && element.scrollWidth > element.clientWidth + 1
}

/**
 * A swipe over the content of a tab leads to its neighbour: `turn` gets 1 for the next one, -1 for the one before.
 *   const swipe = useTabSwipe(step => …)
 *   <div v-on="swipe">
 * `area` is the selector of the part that counts, where that is not all of the element.
 */
export function useTabSwipe(turn: (step: 1 | -1) => void, area = '*') {
  let start: Touch | undefined
  return {
    touchstartPassive(event: TouchEvent) {
      const path = event.composedPath()
      const touched = path.slice(0, path.indexOf(event.currentTarget!) + 1) as Element[]
      const counts = event.touches.length === 1 && touched.some(element => element.matches(area)) && !touched.some(takesSwipes)
      start = counts ? event.touches[0] : undefined
    },
    touchend({ changedTouches: [end] }: TouchEvent) {
      if (!start) return
      const [across, down] = [end.clientX - start.clientX, end.clientY - start.clientY]
      start = undefined
      if (Math.abs(across) >= Math.max(LEAST, 2 * Math.abs(down))) turn(across < 0 ? 1 : -1)
    },
  }
}
