/*
 * Lists the pages of this package for the router, each with a dynamic import, so that a page's
 * code stays out of the table itself.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/beautifulVill/pages/BeautifulVillRecord', title: '美丽乡村', bar: 'own',
    load: () => import('./pages/BeautifulVillRecord.vue'), menu: { menuUrl: '107104' },
  },
  {
    path: '/packages/beautifulVill/pages/BeautifulVillInfo', title: '美丽乡村', bar: 'own',
    load: () => import('./pages/BeautifulVillInfo.vue'), needsOpener: true,
  },
  {
    path: '/packages/beautifulVill/pages/BeautifulVillReport', title: '添加美丽乡村', bar: 'own',
    // Adding opens this page without a record, so unlike its neighbours for one record it does not
    // demand an opener.
    load: () => import('./pages/BeautifulVillReport.vue'),
  },
  {
    path: '/packages/beautifulVill/pages/BeautifulVillUpdate', title: '更新进展', bar: 'own',
    load: () => import('./pages/BeautifulVillUpdate.vue'), needsOpener: true,
  },
] satisfies PageRoute[]
