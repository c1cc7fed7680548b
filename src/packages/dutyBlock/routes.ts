/*
 * Registers the package's two pages by path; each component is imported when its load function is
 * first called.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/dutyBlock/page/dutyBlock/DutyBlockPage', title: '区块地图', bar: 'own', load: () => import('./page/dutyBlock/DutyBlockPage.vue') },
  { path: '/packages/dutyBlock/page/dutyPeople/DutyPeoplePage', title: '七类责任人员', bar: 'own', load: () => import('./page/dutyPeople/DutyPeoplePage.vue') },
] satisfies PageRoute[]
