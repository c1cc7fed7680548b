/*
 * Declares the detail page of an information point, loaded on demand.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/dynamic/pages/PointInfoDetail', title: '信息点详情', load: () => import('./PointInfoDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
