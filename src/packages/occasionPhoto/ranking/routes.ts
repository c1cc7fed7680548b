/*
 * Declares the red and black list, its add form and its detail; the detail alone needs the page
 * that opened it.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/occasionPhoto/pages/RedBlackList', title: '红黑榜', load: () => import('./pages/RedBlackList.vue'), menu: { menuUrl: '105105' } },
  { path: '/packages/occasionPhoto/pages/RedBlackAdd', title: '添加红黑榜', load: () => import('./pages/RedBlackAdd.vue') },
  {
    path: '/packages/occasionPhoto/pages/RedBlackDetail', title: '红黑榜详情', bar: 'own',
    load: () => import('./pages/RedBlackDetail.vue'), needsOpener: true,
  },
] satisfies PageRoute[]
