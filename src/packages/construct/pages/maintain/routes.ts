/*
 * Declares the list, which has a menu entry, and the detail page, which needs an opener.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/maintain'

export default [
  { path: `${base}/maintainList`, title: '养护工程', load: () => import('./maintainList.vue'), menu: { menuUrl: '103003' } },
  { path: `${base}/maintainDetail`, title: '工程详情', load: () => import('./maintainDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
