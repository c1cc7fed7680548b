/*
 * Maps the point pages' paths to titles and components imported on demand; the list alone has its
 * own bar and a menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/points/pages/pointList', title: '信息采集', bar: 'own', load: () => import('./pages/pointList.vue'), menu: { menuUrl: '107102' } },
  { path: '/packages/points/pages/pointTypes', title: '选择类型', load: () => import('./pages/pointTypes.vue') },
  { path: '/packages/points/pages/pointAdd', title: '添加信息点', load: () => import('./pages/pointAdd.vue') },
] satisfies PageRoute[]
