/*
 * Binds each page path of the road package to its title and to a `load` function, whose component
 * is imported only when that function runs.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/road/road', title: '道路档案', load: () => import('./road.vue'), menu: { menuUrl: '107101' } },
  { path: '/packages/road/roadInfo', title: '道路档案', bar: 'own', load: () => import('./roadInfo.vue') },
  { path: '/packages/road/trajectoryCollection', title: '轨迹采集', load: () => import('./trajectoryCollection.vue'), needsOpener: true },
] satisfies PageRoute[]
