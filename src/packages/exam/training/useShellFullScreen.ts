import { computed, ref } from 'vue'
import { setFullscreen } from '@/core/shell'
import { onLeave } from '@/platform/pages'

/** The native shell's full screen, as a flag that tells the shell when it is set. It ends with the page. */
export function useShellFullScreen() {
  const on = ref(false)
  const full = computed({
    get: () => on.value,
    set(wanted) {
      if (wanted === on.value) return
      on.value = wanted
      setFullscreen(wanted)
      document.documentElement.classList.toggle('whole-width', wanted)
    },
  })
  onLeave(() => { full.value = false })
  return full
}
