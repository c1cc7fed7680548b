import type { Ref } from 'vue'
import { onBackPress } from '@/platform/pages'

/** The back key closes what lies open over a page before it closes the page; with `passOn`, the same press does both. */
export const closeOnBack = (show: Readonly<Ref<boolean | undefined>>, close: () => void, passOn = false) => onBackPress(({ from }) => {
  if (from !== 'user' || !show.value) return
  close()
  return !passOn
})
