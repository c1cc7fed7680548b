const [LEAST_UP, MOST_ACROSS] = [35, 80]

/** Listeners by which a swipe up opens a drawer and a swipe down folds it. A list inside that is scrolled keeps the gesture. */
export function useDrawerSwipe(turn: (open: boolean) => void) {
  let start: Touch | undefined
  return {
    touchstartPassive(event: TouchEvent) {
      const scrolled = event.composedPath().some(target => target instanceof Element && target.scrollTop > 0)
      start = scrolled ? undefined : event.touches[0]
    },
    touchend({ changedTouches: [end] }: TouchEvent) {
      if (!start) return
      const [across, up] = [end.clientX - start.clientX, start.clientY - end.clientY]
      start = undefined
      if (Math.abs(up) >= LEAST_UP && Math.abs(across) <= MOST_ACROSS) turn(up > 0)
    },
  }
}
