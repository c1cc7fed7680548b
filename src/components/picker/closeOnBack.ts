import type { Ref } from 'vue'
import { onBackPress } from '@/platform/pages'

/** The back key closes what lies open over a page before it closes the page. */
export const closeOnBack = (show: Readonly<Ref<boolean | undefined>>, close: () => void) => onBackPress(({ from }) => {
  if (from !== 'user' || !show.value) return
  close()
  return true
})
