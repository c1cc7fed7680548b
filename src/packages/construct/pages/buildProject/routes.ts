/*
 * Declares the routes of the project library and of progress reporting, with components imported
 * on demand. The two lists are reached through menu codes, while the other pages are marked as
 * needing an opener.
 */
import type { PageRoute } from '@/platform/pages'

const base = '/packages/construct/pages/buildProject'
/**
 * One list page can serve several menu entries and tell them apart by the query: '103085' becomes
 * { menuUrl: '103085', query: 'menuUrl=103085' }.
 */
const codes = (...menuUrls: string[]) => menuUrls.map(menuUrl => ({ menuUrl, query: `menuUrl=${menuUrl}` }))

export default [
  { path: `${base}/buildProjectList`, title: '项目库', load: () => import('./buildProjectList.vue'), menu: codes('103081', '103082', '103083', '103084', '103091') },
  { path: `${base}/buildProjectAdd`, title: '添加', load: () => import('./buildProjectAdd.vue'), needsOpener: true },
  { path: `${base}/buildProjectDetail`, title: '详情', bar: 'own', load: () => import('./buildProjectDetail.vue'), needsOpener: true },
  { path: `${base}/buildProgressAdd`, title: '进度上报', load: () => import('./buildProgressAdd.vue'), needsOpener: true },
  { path: `${base}/progressList`, title: '项目进度', load: () => import('./progressList.vue'), menu: codes('103085', '103092') },
  { path: `${base}/progressDetail`, title: '进度详情', load: () => import('./progressDetail.vue'), needsOpener: true },
] satisfies PageRoute[]
