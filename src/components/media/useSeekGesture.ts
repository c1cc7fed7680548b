import { ref } from 'vue'

/** A finger drawn sideways over a video: the whole width is the whole length. Gives the second it points at while it moves. */
export function useSeekGesture(video: () => HTMLVideoElement | null, allowed: () => boolean) {
  const target = ref<number | null>(null)
  let from = { x: 0, second: 0 }
  let down = false

  return {
    target,
    pointerdown(event: PointerEvent) {
      down = allowed() && Number.isFinite(video()?.duration)
      from = { x: event.clientX, second: video()?.currentTime ?? 0 }
    },
    pointermove(event: PointerEvent) {
      const element = video()
      const way = event.clientX - from.x
      if (!down || !element || (target.value === null && Math.abs(way) < 10)) return
      target.value = Math.min(element.duration, Math.max(0, from.second + way / element.clientWidth * element.duration))
    },
    pointerup() {
      if (down && target.value !== null) video()!.currentTime = target.value
      down = false
      target.value = null
    },
    pointercancel() {
      down = false
      target.value = null
    },
  }
}
