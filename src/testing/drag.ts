/** A finger goes over an element by so many pixels, and lets go. */
export function drag(target: Element, across: number, down = 0) {
  for (const [type, part] of [['touchstart', 0], ['touchmove', 0.5], ['touchmove', 1], ['touchend', 1]] as const) {
    const touch = new Touch({ identifier: 1, target, clientX: 200 + across * part, clientY: 300 + down * part })
    target.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: type === 'touchend' ? [] : [touch], changedTouches: [touch] }))
  }
}
