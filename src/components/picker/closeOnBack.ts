import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { onBackPress } from '@/platform/pages'
import { pageTurned } from '@/platform/pages/secondTaps'

/**
 * The back key closes what lies open over a page before it closes the page; with `passOn`, the same press does both.
 * The second half of the double tap that has opened or closed it hits neither what lies there nor what lies below.
 */
export function closeOnBack(show: MaybeRefOrGetter<boolean | undefined>, close: () => void, passOn = false) {
  watch(() => toValue(show), (open, was) => { if (open || was) pageTurned() }, { immediate: true })
  onBackPress(({ from }) => {
    if (from !== 'user' || !toValue(show)) return
    close()
    return !passOn
  })
}
