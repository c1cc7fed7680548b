/** Fingers tap twice within this time (ms) and distance (CSS pixels). Tests, which tap faster than people, set them. */
export const doubleTap = { soon: 350, near: 40 }

let last = { at: -Infinity, x: 0, y: 0 }
let turnedAt = -Infinity

/** Another page lies under the finger now. */
export const pageTurned = () => { turnedAt = performance.now() }

/** The second half of a double tap was meant for the page that the first half has opened or closed, not for what lies there now. */
export function dropSecondTap(event: MouseEvent) {
  // Clicks of the keyboard and of code have no place.
  if (!event.detail) return
  const { timeStamp: at, clientX: x, clientY: y } = event
  if (turnedAt > last.at && at - last.at < doubleTap.soon && Math.hypot(x - last.x, y - last.y) < doubleTap.near) {
    event.stopImmediatePropagation()
    event.preventDefault()
  } else last = { at, x, y }
}
