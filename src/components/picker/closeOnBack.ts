import { toValue, type MaybeRefOrGetter } from 'vue'
import { onBackPress } from '@/platform/pages'

/** The back key closes what lies open over a page before it closes the page; with `passOn`, the same press does both. */
export const closeOnBack = (show: MaybeRefOrGetter<boolean | undefined>, close: () => void, passOn = false) => onBackPress(({ from }) => {
  if (from !== 'user' || !toValue(show)) return
  close()
  return !passOn
})
