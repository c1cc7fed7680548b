/*
 * Lists the monitoring pages for the platform; dynamic imports defer their code, and only the
 * device list has a menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/slopeMontoring/pages/SlopeMontoringPage', title: '边坡监测', bar: 'own', load: () => import('./pages/SlopeMontoringPage.vue'),
    menu: { menuUrl: '108501' },
  },
  { path: '/packages/slopeMontoring/pages/SlopeMontoringInfoPage', title: '设备详情', bar: 'own', load: () => import('./pages/SlopeMontoringInfoPage.vue') },
] satisfies PageRoute[]
