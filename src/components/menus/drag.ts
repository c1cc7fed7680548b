interface Drag {
  start?: (event: PointerEvent) => void
  /** How far the pointer is from where it was put down, and where it is now; told from the first real movement on. */
  move: (dx: number, dy: number, event: PointerEvent) => void
  /** `moved`: it was a drag and no tap. */
  end: (moved: boolean) => void
}

/** Listeners (`v-on`) that let an element be dragged by finger or mouse. It needs `touch-action: none`. */
export function dragging({ start, move, end }: Drag) {
  let from: PointerEvent | null = null
  let moved = false
  const stop = () => {
    if (!from) return
    from = null
    end(moved)
  }
  return {
    pointerdown(event: PointerEvent) {
      if (from) return
      from = event
      moved = false
      start?.(event)
    },
    pointermove(event: PointerEvent) {
      if (event.pointerId !== from?.pointerId) return
      const [dx, dy] = [event.clientX - from.clientX, event.clientY - from.clientY]
      if (!moved) {
        if (Math.hypot(dx, dy) < 4) return
        moved = true
        // Not before: a captured pointer would take the taps of what lies on the element.
        ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
      }
      move(dx, dy, event)
    },
    pointerup: stop,
    pointercancel: stop,
  }
}
