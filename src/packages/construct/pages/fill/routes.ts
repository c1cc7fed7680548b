/*
 * Declares five pages, of which the list has a menu entry and the others need an opener. The paths
 * name no kind of log, since the same pages serve daily logs and monthly reports.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/fill'

export default [
  { path: `${base}/fillList`, title: '施工日志', load: () => import('./fillList.vue'), menu: { menuUrl: '103007' } },
  { path: `${base}/supervision`, title: '日志填报', load: () => import('./supervision.vue'), needsOpener: true },
  { path: `${base}/projectList`, title: '历史数据', load: () => import('./projectList.vue'), needsOpener: true },
  { path: `${base}/projectAdd`, title: '添加', load: () => import('./projectAdd.vue'), needsOpener: true },
  { path: `${base}/projectDetail`, title: '详情', load: () => import('./projectDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
