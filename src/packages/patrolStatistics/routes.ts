/*
 * Registers the patrol statistics page, its code split off by a dynamic import.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/patrolStatistics/page/PatrolStatistics', title: '巡查统计', bar: 'own', menu: { menuUrl: '108208' },
    load: () => import('./page/PatrolStatistics.vue'),
  },
] satisfies PageRoute[]
