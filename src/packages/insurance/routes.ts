/*
 * Declares the four insurance pages: each component is imported only when its `load` runs, only
 * the list has a menu entry, and the detail and the type picker are marked as needing an opener.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/insurance/pages/InsuranceRecord', title: '灾毁保险管理', bar: 'own',
    load: () => import('./pages/InsuranceRecord.vue'), menu: { menuUrl: '111304' },
  },
  {
    path: '/packages/insurance/pages/InsuranceInfo', title: '灾毁事件详情', bar: 'own',
    load: () => import('./pages/InsuranceInfo.vue'), needsOpener: true,
  },
  { path: '/packages/insurance/pages/InsuranceReport', title: '灾毁事件上报', bar: 'own', load: () => import('./pages/InsuranceReport.vue') },
  {
    path: '/packages/insurance/pages/InsuranceTypeSelect', title: '选择灾毁类型', bar: 'own',
    load: () => import('./pages/InsuranceTypeSelect.vue'), needsOpener: true,
  },
] satisfies PageRoute[]
