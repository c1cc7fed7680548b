/*
 * Declares the photo report pages for the page platform, each with a lazy import, so a page's
 * component loads on demand. Adding and editing are two paths to one form. Pages that show or
 * change an existing record are marked as needing the page that opened them.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Shared by the add and edit routes, which differ in title, `edits` and `needsOpener`.
 */
const form = () => import('./pages/OccasionPhotoForm.vue')

export default [
  {
    path: '/packages/occasionPhoto/pages/OccasionPhotoList', title: '爱路护路', bar: 'own',
    load: () => import('./pages/OccasionPhotoList.vue'), menu: { menuUrl: '105201' },
  },
  { path: '/packages/occasionPhoto/pages/OccasionPhotoAdd', title: '随手拍', load: form },
  { path: '/packages/occasionPhoto/pages/OccasionPhotoEdit', title: '编辑随手拍', load: form, props: { edits: true }, needsOpener: true },
  {
    path: '/packages/occasionPhoto/pages/OccasionPhotoDetail', title: '随手拍详情',
    load: () => import('./pages/OccasionPhotoDetail.vue'), needsOpener: true,
  },
  {
    path: '/packages/occasionPhoto/pages/OccasionPhotoToDeal', title: '办结',
    load: () => import('./pages/OccasionPhotoToDeal.vue'), needsOpener: true,
  },
  {
    path: '/packages/occasionPhoto/pages/OccasionPhotoHadDeal', title: '已解决详情',
    load: () => import('./pages/OccasionPhotoHadDeal.vue'), needsOpener: true,
  },
] satisfies PageRoute[]
