import type { Ref } from 'vue'
import { onBackPress } from '@/platform/pages'

/** The back key closes what lies open over a page before it closes the page. */
export const closeOnBack = (show: Ref<boolean | undefined>) => onBackPress(({ from }) => {
  if (from !== 'user' || !show.value) return
  show.value = false
  return true
})
