import type { PageRoute } from '@/platform/pages'

const pages = '/packages/snv/pages'

export default [
  { path: `${pages}/SNVOccasionPhotoList`, title: '县级上报', load: () => import('./pages/SNVOccasionPhotoList.vue'), menu: { menuUrl: '105203' } },
  { path: `${pages}/SNVOccasionPhotoAddEdit`, title: '新增上报', load: () => import('./pages/SNVOccasionPhotoAddEdit.vue') },
  { path: `${pages}/SNVOccasionPhotoDetail`, title: '上报详情', load: () => import('./pages/SNVOccasionPhotoDetail.vue'), needsOpener: true },
  { path: `${pages}/SNVChooseRoad`, title: '选择路线', load: () => import('./pages/SNVChooseRoad.vue') },
] satisfies PageRoute[]
