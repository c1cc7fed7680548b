import { ref } from 'vue'
import { usePage } from '@/platform/pages'

/** Whole seconds that run down with the calling page. */
export function useCountdown(ended: () => void) {
  const page = usePage()
  const remaining = ref(0)

  function start(seconds: number) {
    remaining.value = seconds
    const stop = page.interval(() => {
      if (--remaining.value > 0) return
      stop()
      ended()
    }, 1000)
  }

  return { remaining, start }
}
