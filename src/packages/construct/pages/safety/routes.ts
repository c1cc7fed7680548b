/*
 * Registers one list page, whose component is imported only on demand.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/construct/pages/safety/safetyList', title: '质量安全', load: () => import('./safetyList.vue'), menu: { menuUrl: '103005' } },
] satisfies PageRoute[]
