/*
 * Declares the list, form and detail of the road directory. The list alone has a menu entry, and
 * the detail alone is marked `needsOpener`; the form also opens without a record, for a new entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/occasionPhoto/pages/RoadDirectoryList', title: '路长名录',
    load: () => import('./pages/RoadDirectoryList.vue'), menu: { menuUrl: '105104' },
  },
  { path: '/packages/occasionPhoto/pages/RoadDirectoryAddEdit', title: '添加名录', load: () => import('./pages/RoadDirectoryAddEdit.vue') },
  { path: '/packages/occasionPhoto/pages/RoadDirectoryDetail', title: '名录详情', load: () => import('./pages/RoadDirectoryDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
