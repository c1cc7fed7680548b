/*
 * Registers the list, detail and form of news, each loaded on first visit; only the list has a
 * menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/news/page/NewsPage', title: '新闻管理', bar: 'own', load: () => import('./page/NewsPage.vue'), menu: { menuUrl: '109103' } },
  { path: '/packages/news/page/NewsInfoPage', title: '详情', bar: 'own', load: () => import('./page/NewsInfoPage.vue') },
  { path: '/packages/news/page/NewsAddPage', title: '添加', bar: 'own', load: () => import('./page/NewsAddPage.vue') },
] satisfies PageRoute[]
