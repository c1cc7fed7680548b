/*
 * Declares the package's three pages, each loaded by a dynamic import when needed; two menu
 * entries lead to the same list page, the second with `isUrge=1`.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/sendFile/page/SendFilePage', title: '文件签收', bar: 'own', load: () => import('./page/SendFilePage.vue'),
    menu: [{ menuUrl: '109101' }, { menuUrl: '109102', query: 'isUrge=1' }],
  },
  { path: '/packages/sendFile/page/SendFileAddPage', title: '新增下发', bar: 'own', load: () => import('./page/SendFileAddPage.vue') },
  { path: '/packages/sendFile/page/SendFileInfoPage', title: '签收情况', bar: 'own', load: () => import('./page/SendFileInfoPage.vue') },
] satisfies PageRoute[]
