/*
 * Declares the pages for maintenance operations, each component imported only when its page is
 * loaded. Only the list has a menu entry; `satisfies` checks the entries without widening their
 * types.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/maintainManage/pages/mmList', title: '养护作业', load: () => import('./pages/mmList.vue'), menu: { menuUrl: '111301' } },
  { path: '/packages/maintainManage/pages/mmAdd', title: '新增养护作业', load: () => import('./pages/mmAdd.vue') },
  { path: '/packages/maintainManage/pages/mmDetail', title: '养护作业详情', load: () => import('./pages/mmDetail.vue') },
  { path: '/packages/maintainManage/pages/mmType', title: '养护类型', load: () => import('./pages/mmType.vue') },
] satisfies PageRoute[]
