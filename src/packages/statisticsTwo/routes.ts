/*
 * Ties each statistics page to its path, title, menu entry and loader. The loaders wrap dynamic
 * imports, so this table does not pull in a page's component until its loader is called.
 * `satisfies` checks the entries without widening their types.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/statisticsTwo/pages/basic/BasicFacility', title: '基础设施', bar: 'own', menu: { menuUrl: '110102' },
    load: () => import('./pages/basic/BasicFacility.vue'),
  },
  {
    path: '/packages/statisticsTwo/pages/event/EventStatistics', title: '事件统计', bar: 'own', menu: { menuUrl: '110103' },
    load: () => import('./pages/event/EventStatistics.vue'),
  },
  {
    path: '/packages/statisticsTwo/pages/road/RoadState', title: '路面技术状况评定', bar: 'own', menu: { menuUrl: '110104' },
    load: () => import('./pages/road/RoadState.vue'),
  },
  {
    path: '/packages/statisticsTwo/pages/warning/WarningOverview', title: '预警总览', bar: 'own', menu: { menuUrl: '110105' },
    load: () => import('./pages/warning/WarningOverview.vue'),
  },
] satisfies PageRoute[]
