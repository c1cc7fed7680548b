/*
 * Registers the patrol pages of the slope package as an array of route entries. Each entry pairs a
 * path and title with a `load` function, whose `import()` runs only when it is called.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * `satisfies` checks the entries against `PageRoute` and still keeps their own narrower types for
 * importers.
 */
export default [
  { path: '/packages/slope/pages/dailyPatrol/dailPatrolTab', title: '日常巡查', bar: 'own', load: () => import('./dailPatrolTab.vue'), menu: { menuUrl: '108504' } },
  { path: '/packages/slope/pages/dailyPatrol/dailyPatrolRecordTab', title: '巡查记录', bar: 'own', load: () => import('./dailyPatrolRecordTab.vue') },
  { path: '/packages/slope/pages/dailyPatrol/dailPatrolAdd', title: '边坡巡查', load: () => import('./dailPatrolAdd.vue') },
  { path: '/packages/slope/pages/dailyPatrol/dailPatrolSubDetail', title: '边坡详情', load: () => import('./dailPatrolSubDetail.vue'), needsOpener: true },
  { path: '/packages/slope/pages/dailyPatrol/dailyPatrolRecordDetail', title: '巡查详情', load: () => import('./dailyPatrolRecordDetail.vue'), needsOpener: true },
  { path: '/packages/slope/pages/dailyPatrol/slopeSelect', title: '选择边坡', load: () => import('./slopeSelect.vue') },
] satisfies PageRoute[]
