/*
 * Registers the county report's pages for the router, each fetched by a dynamic import once it is
 * opened. Only the list has a menu entry, and only the detail is marked `needsOpener`.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/snv/pages/SNVOccasionPhotoList', title: '县级上报',
    load: () => import('./pages/SNVOccasionPhotoList.vue'), menu: { menuUrl: '105203' },
  },
  { path: '/packages/snv/pages/SNVOccasionPhotoAddEdit', title: '新增上报', load: () => import('./pages/SNVOccasionPhotoAddEdit.vue') },
  { path: '/packages/snv/pages/SNVOccasionPhotoDetail', title: '上报详情', load: () => import('./pages/SNVOccasionPhotoDetail.vue'), needsOpener: true },
  { path: '/packages/snv/pages/SNVChooseRoad', title: '选择路线', load: () => import('./pages/SNVChooseRoad.vue') },
] satisfies PageRoute[]
