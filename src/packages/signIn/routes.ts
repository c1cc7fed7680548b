/*
 * Maps the sign-in pages to their titles and loaders; a page's component is imported when its
 * `load` is called. Three entries carry a menu code, and the other three are marked as needing the
 * page that opens them.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * `satisfies` checks the entries against PageRoute yet keeps their own narrower type.
 */
export default [
  { path: '/packages/signIn/pages/signMenuPage', title: '巡查签到', load: () => import('./pages/signMenuPage.vue'), menu: { menuUrl: '1025' } },
  { path: '/packages/signIn/pages/signIn', title: '巡查', load: () => import('./pages/signIn.vue'), menu: { menuUrl: '102501' } },
  { path: '/packages/signIn/pages/signDetail', title: '巡查详情', load: () => import('./pages/signDetail.vue'), needsOpener: true },
  { path: '/packages/signIn/pages/signStatistics', title: '巡查管理', load: () => import('./pages/signStatistics.vue'), menu: { menuUrl: '102502' } },
  { path: '/packages/signIn/pages/signRecord', title: '巡查记录', load: () => import('./pages/signRecord.vue'), needsOpener: true },
  { path: '/packages/signIn/pages/signRank', title: '巡查次数排行', load: () => import('./pages/signRank.vue'), needsOpener: true },
] satisfies PageRoute[]
