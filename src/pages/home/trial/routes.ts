/*
 * Lists one trial page, whose code is imported when `load` is called.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/home/PLVJsTestPage', title: 'Pelvanojs测试', bar: 'own', load: () => import('./PLVJsTestPage.vue') },
] satisfies PageRoute[]
