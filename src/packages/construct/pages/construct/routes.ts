/*
 * Declares two lazily loaded pages under one base path; the list carries a menu entry, the
 * progress page needs an opener.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/construct'

export default [
  { path: `${base}/constructList`, title: '在建项目', load: () => import('./constructList.vue'), menu: { menuUrl: '103001' } },
  { path: `${base}/constructSubList`, title: '工程进度', load: () => import('./constructSubList.vue'), needsOpener: true },
] satisfies PageRoute[]
