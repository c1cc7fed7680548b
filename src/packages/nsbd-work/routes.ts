/*
 * Registers the work order pages: the centre with its menu entry, the form, and the type chooser,
 * which needs a page that opened it.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/nsbd-work/pages/nsbdWorkCenter', title: '工单中心', bar: 'own',
    load: () => import('./pages/nsbdWorkCenter.vue'), menu: { menuUrl: '107305' },
  },
  { path: '/packages/nsbd-work/pages/nsbdWorkAdd', title: '新增工单', load: () => import('./pages/nsbdWorkAdd.vue') },
  { path: '/packages/nsbd-work/pages/nsbdWorkType', title: '工单类型', load: () => import('./pages/nsbdWorkType.vue'), needsOpener: true },
] satisfies PageRoute[]
