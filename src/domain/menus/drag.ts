interface Drag {
  start: (event: PointerEvent) => void
  /** How far the pointer is from where it was put down, and where it is now; told from the first real movement on. */
  move: (dx: number, dy: number, event: PointerEvent) => void
  /** `moved`: it was a drag and no tap. */
  end: (moved: boolean) => void
  /** The element may fill the screen: a finger that goes up or down at once scrolls the page, and drags after a short rest. */
  scrolls?: boolean
}

const REST = 180

/** Keeps the page still while something is dragged over it, and the browser's own menu away from a resting finger. */
export const keepStill = (event: Event) => { if (event.cancelable) event.preventDefault() }

/**
 * Lets an element be dragged by finger or mouse, as its `@pointerdown`. It needs `touch-action: none`; if it `scrolls`,
 * `pan-y`, and `keepStill` for each `touchmove` of a drag.
 */
export function dragging({ start, move, end, scrolls }: Drag) {
  let busy = false
  return (from: PointerEvent) => {
    if (busy) return
    busy = true
    let moved = false
    let held = false
    const hold = () => {
      if (held) return
      held = true
      start(from)
    }
    const resting = setTimeout(hold, REST)
    if (!scrolls || from.pointerType !== 'touch') hold()
    const stop = () => {
      clearTimeout(resting)
      removeEventListener('pointermove', follow)
      removeEventListener('pointerup', stop)
      removeEventListener('pointercancel', stop)
      removeEventListener('contextmenu', keepStill)
      busy = false
      if (held) end(moved)
    }
    const follow = (event: PointerEvent) => {
      if (event.pointerId !== from.pointerId) return
      // Let go outside the window.
      if (!event.buttons) return stop()
      const [dx, dy] = [event.clientX - from.clientX, event.clientY - from.clientY]
      const far = Math.hypot(dx, dy) >= 4
      if (far && !held && Math.abs(dy) >= Math.abs(dx)) return stop()
      if (far) hold()
      moved ||= far
      if (moved) move(dx, dy, event)
    }
    // On the window, for a fast finger leaves the element behind.
    addEventListener('pointermove', follow)
    addEventListener('pointerup', stop)
    addEventListener('pointercancel', stop)
    addEventListener('contextmenu', keepStill)
  }
}
