/*
 * Registers one page, imported on demand, with a menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/construct/pages/statistics/statistics', title: '统计报表', bar: 'own', load: () => import('./statistics.vue'), menu: { menuUrl: '103008' } },
] satisfies PageRoute[]
