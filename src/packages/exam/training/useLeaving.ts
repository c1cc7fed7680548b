import type { Ref } from 'vue'
import { leavePage } from '@/core/leavePage'
import { sendLock } from '@/platform/lock'
import { onBackPress, usePage } from '@/platform/pages'

/** The way out of a course, for the back key and the arrow alike: first out of full screen, then by saving. Gives the arrow's action. */
export function useLeaving({ full, unsaved, save }: { full: Ref<boolean>; unsaved: Readonly<Ref<boolean>>; save: () => Promise<void> }) {
  const page = usePage()
  const { once, sending } = sendLock()
  let confirmed = false

  /** Whether the page stays, as `onBackPress` is told. */
  function stays() {
    if (sending.value) return true
    if (full.value) {
      full.value = false
      return true
    }
    return unsaved.value && once(save).then(() => false)
  }
  onBackPress(() => !confirmed && stays())

  return async () => {
    if (confirmed || await stays()) return
    confirmed = true
    await leavePage(page)
    confirmed = false
  }
}
