/*
 * Declares the patrol list and event record pages with their menu codes; a page's component is
 * imported only when its `load` is called.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/nurture/pages/nurture', title: '养护巡检', load: () => import('./pages/nurture.vue'), menu: { menuUrl: '108206' } },
  { path: '/packages/nurture/pages/nurtureEventRecord', title: '事件记录', load: () => import('./pages/nurtureEventRecord.vue'), menu: { menuUrl: '108207' } },
] satisfies PageRoute[]
