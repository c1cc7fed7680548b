import type { PageRoute } from '@/platform/pages'

export default [
  // The older menus know no patrolled line: their entry begins a record without one.
  { path: '/packages/ncgl/pages/ncgl102Add', title: '巡查记录', load: () => import('./pages/ncgl102Add.vue'), menu: { menuUrl: '108205', query: 'roadInfos=' } },
  { path: '/packages/ncgl/pages/ncgl102detail', title: '巡查记录详情', load: () => import('./pages/ncgl102detail.vue') },
] satisfies PageRoute[]
