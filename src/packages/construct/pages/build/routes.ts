/*
 * Declares the three ledger pages, each imported only when its `load` is called; the list alone
 * has menu entries, and the form and detail pages need an opener.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/construct/pages/build/buildList', title: '项目台账', load: () => import('./buildList.vue'),
    menu: ['103011', '103012'].map(menuUrl => ({ menuUrl, query: `menuUrl=${menuUrl}` })),
  },
  { path: '/packages/construct/pages/build/buildAdd', title: '添加项目', load: () => import('./buildAdd.vue'), needsOpener: true },
  { path: '/packages/construct/pages/build/buildDetail', title: '项目详情', load: () => import('./buildDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
