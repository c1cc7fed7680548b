/*
 * Registers the pages of the statistics with the platform, each with its path, title and loader.
 * The first entry alone has a menu entry; the detail pages are marked `needsOpener`, since they
 * show what another page hands over. Each page is a dynamic import, so its code is fetched when
 * its loader runs and not with this list.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/statistics/pages/statistics'

/**
 * A path here is also the address by which other code opens the page, so both must change
 * together. The import paths are literals because the bundler has to read them at build time;
 * `satisfies` checks the entries without widening their type.
 */
export default [
  { path: `${pages}/Statistics`, title: '统计', load: () => import('./pages/statistics/Statistics.vue'), menu: { menuUrl: '110101' } },
  { path: `${pages}/ZGYStatistics`, title: '统计报表', bar: 'own', load: () => import('./pages/statistics/ZGYStatistics.vue') },
  {
    path: `${pages}/patrol/PatrolDetailZGY`, title: '巡查完成情况', needsOpener: true,
    load: () => import('./pages/statistics/patrol/PatrolDetailZGY.vue'),
  },
  {
    path: `${pages}/patrol/ZGYVLPatrolStatisticsDetail`, title: '路段完成情况', needsOpener: true,
    load: () => import('./pages/statistics/patrol/ZGYVLPatrolStatisticsDetail.vue'),
  },
  {
    path: `${pages}/patrol/ZGYPatrolStatisticsNotVL`, title: '巡查完成情况', needsOpener: true,
    load: () => import('./pages/statistics/patrol/ZGYPatrolStatisticsNotVL.vue'),
  },
  {
    path: `${pages}/patrol/ZGYPatrolStatisticsDetailNotVL`, title: '巡查完成情况', needsOpener: true,
    load: () => import('./pages/statistics/patrol/ZGYPatrolStatisticsDetailNotVL.vue'),
  },
  {
    path: `${pages}/patrol/PatrolDetailZGYSection`, title: '路段巡查记录', needsOpener: true,
    load: () => import('./pages/statistics/patrol/PatrolDetailZGYSection.vue'),
  },
  {
    path: `${pages}/bridge/BridgeDetailZGYSection`, title: '桥梁巡查记录', needsOpener: true,
    load: () => import('./pages/statistics/bridge/BridgeDetailZGYSection.vue'),
  },
  {
    path: `${pages}/event/EventStatisticsList`, title: '事件列表', needsOpener: true,
    load: () => import('./pages/statistics/event/EventStatisticsList.vue'),
  },
  {
    path: `${pages}/event/EventStatisticsDetail`, title: '事件详情', needsOpener: true,
    load: () => import('./pages/statistics/event/EventStatisticsDetail.vue'),
  },
] satisfies PageRoute[]
