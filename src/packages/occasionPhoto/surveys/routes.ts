/*
 * Declares the survey pages as routes: one list that five menu entries share, each passing its own
 * code on as `type`, so 10461 opens it with `type=10461`, then a detail and a form.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/occasionPhoto/pages/SpecialRepairList', title: '专项采集', load: () => import('./pages/SpecialRepairList.vue'),
    menu: ['10461', '10462', '10463', '10464', '10465'].map(menuUrl => ({ menuUrl, query: `type=${menuUrl}` })),
  },
  {
    path: '/packages/occasionPhoto/pages/SpecialRepairDetail', title: '采集详情', bar: 'own',
    load: () => import('./pages/SpecialRepairDetail.vue'), needsOpener: true,
  },
  { path: '/packages/occasionPhoto/pages/SpecialRepairAddEdit', title: '专项采集', load: () => import('./pages/SpecialRepairAddEdit.vue') },
] satisfies PageRoute[]
