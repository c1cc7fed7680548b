/*
 * Lists the pages for special cases. `Lost` is imported directly, unlike the other two, so that it
 * can still be shown when the network is gone.
 */
import type { PageRoute } from '@/platform/pages'
import Lost from './Lost.vue'

export default [
  { path: '/pages/other/PLVTip', title: 'Veltrada', bar: 'own', load: () => import('./PLVTip.vue') },
  { path: '/pages/other/Other', title: '暂无内容', load: () => import('./Other.vue') },
  // Needed when nothing can be fetched.
  { path: '/pages/other/Lost', title: '', early: true, load: async () => ({ default: Lost }) },
] satisfies PageRoute[]
