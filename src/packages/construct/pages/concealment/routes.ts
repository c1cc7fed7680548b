/*
 * Registers the list of concealed works, reached from the menu by its code.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/construct/pages/concealment/concealmentList', title: '隐蔽工程', load: () => import('./concealmentList.vue'), menu: { menuUrl: '103004' } },
] satisfies PageRoute[]
