/*
 * Declares the slope archive, map and alarm pages, each loaded on demand. Two can be reached from
 * the menu, and the detail page needs an opener.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * The main page is the one entry with `bar: 'own'`; the map and alarm pages have neither menu nor
 * opener mark.
 */
export default [
  { path: '/packages/slope/pages/manage/archiveMainPage', title: '边坡档案', bar: 'own', load: () => import('./archiveMainPage.vue'), menu: { menuUrl: '108502' } },
  { path: '/packages/slope/pages/manage/archivePage', title: '边坡预警', load: () => import('./archivePage.vue'), menu: { menuUrl: '108503' } },
  { path: '/packages/slope/pages/manage/archiveMapPage', title: '边坡地图', load: () => import('./archiveMapPage.vue') },
  { path: '/packages/slope/pages/manage/archiveAlarmPage', title: '警报信息', load: () => import('./archiveAlarmPage.vue') },
  { path: '/packages/slope/pages/manage/archiveDetail', title: '边坡详情', load: () => import('./archiveDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
