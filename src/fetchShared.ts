import { watch } from 'vue'
import { topPage } from '@/platform/pages'

/** The home page comes first, with its answers: it needs the line for about this long (ms). */
const HEAD_START = 1000

/**
 * The build puts the pieces that the features share into one file, and any one of them brings it.
 * It comes while the user signs in or reads the first page; without a network, the next page tries again.
 */
export function fetchSharedAhead() {
  const stop = watch(topPage, (page) => {
    // A host's sign-on is still under way.
    if (!page || page.route === '/pages/login/Splash') return
    setTimeout(() => import('@/components/list/PagedList.vue').then(() => stop(), () => {}), HEAD_START)
  })
}
