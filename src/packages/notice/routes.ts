/*
 * Registers the list, detail and form of notices, each loaded on first visit; the list alone is
 * reached from a menu.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/notice/page/NoticePage', title: '公告通知', bar: 'own', load: () => import('./page/NoticePage.vue'), menu: { menuUrl: '109104' } },
  { path: '/packages/notice/page/NoticeInfoPage', title: '详情', bar: 'own', load: () => import('./page/NoticeInfoPage.vue') },
  { path: '/packages/notice/page/NoticeAddPage', title: '添加', bar: 'own', load: () => import('./page/NoticeAddPage.vue') },
] satisfies PageRoute[]
