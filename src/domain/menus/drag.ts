interface Drag {
  start: (event: PointerEvent) => void
  /** How far the pointer is from where it was put down, and where it is now; told from the first real movement on. */
  move: (dx: number, dy: number, event: PointerEvent) => void
  /** `moved`: it was a drag and no tap. */
  end: (moved: boolean) => void
}

/** Lets an element be dragged by finger or mouse, as its `@pointerdown`. It needs `touch-action: none`. */
export function dragging({ start, move, end }: Drag) {
  let busy = false
  return (from: PointerEvent) => {
    if (busy) return
    busy = true
    let moved = false
    const stop = () => {
      removeEventListener('pointermove', follow)
      removeEventListener('pointerup', stop)
      removeEventListener('pointercancel', stop)
      busy = false
      end(moved)
    }
    const follow = (event: PointerEvent) => {
      if (event.pointerId !== from.pointerId) return
      // Let go outside the window.
      if (!event.buttons) return stop()
      const [dx, dy] = [event.clientX - from.clientX, event.clientY - from.clientY]
      moved ||= Math.hypot(dx, dy) >= 4
      if (moved) move(dx, dy, event)
    }
    // On the window, for a fast finger leaves the element behind.
    addEventListener('pointermove', follow)
    addEventListener('pointerup', stop)
    addEventListener('pointercancel', stop)
    start(from)
  }
}
