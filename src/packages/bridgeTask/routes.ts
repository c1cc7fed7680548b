/*
 * Registers the pages of the special tasks, grouped into receiving, patrolling, approving and
 * statistics. A page is reached either from a menu, by its `menuUrl`, or from another page, marked
 * by `needsOpener`; each entry has exactly one of the two. The components are imported when `load`
 * is called.
 */
import type { PageRoute } from '@/platform/pages'

const receive = '/packages/bridgeTask/pages/taskReceive'
/**
 * `useReportPages` spells this folder out by itself and adds the page name, so a change here or in
 * the four names it accepts must be made there too.
 */
const patrol = '/packages/bridgeTask/pages/patrol'
const statistical = '/packages/bridgeTask/pages/statistical'

/**
 * Pages with `needsOpener` depend on the page before them: `useReportPages`, for one, emits the
 * task or report as messages once the page is open.
 */
export default [
  { path: `${receive}/TaskReceive`, title: '任务接收', load: () => import('./pages/taskReceive/TaskReceive.vue'), menu: { menuUrl: '108512' } },
  { path: `${receive}/TaskReceiveInfo`, title: '任务详情', needsOpener: true, load: () => import('./pages/taskReceive/TaskReceiveInfo.vue') },

  { path: `${patrol}/TaskPatrol`, title: '漫水点巡查', load: () => import('./pages/patrol/TaskPatrol.vue'), menu: { menuUrl: '108513' } },
  { path: `${patrol}/PatrolList`, title: '巡查列表', bar: 'own', needsOpener: true, load: () => import('./pages/patrol/PatrolList.vue') },
  { path: `${patrol}/TaskPatrolAdd`, title: '添加巡查填报', bar: 'own', needsOpener: true, load: () => import('./pages/patrol/TaskPatrolAdd.vue') },
  { path: `${patrol}/reportRecord`, title: '填报记录', bar: 'own', needsOpener: true, load: () => import('./pages/patrol/reportRecord.vue') },
  { path: `${patrol}/ReportInfo`, title: '填报详情', needsOpener: true, load: () => import('./pages/patrol/ReportInfo.vue') },

  {
    path: '/packages/bridgeTask/pages/approve/PatrolApprove', title: '巡查审批', bar: 'own', menu: { menuUrl: '108514' },
    load: () => import('./pages/approve/PatrolApprove.vue'),
  },
  {
    path: `${statistical}/TaskPatrolStatistical`, title: '专项巡查统计', menu: { menuUrl: '108515' },
    load: () => import('./pages/statistical/TaskPatrolStatistical.vue'),
  },
  {
    path: `${statistical}/TaskPatrolStatisticalInfo`, title: '统计详情', needsOpener: true,
    load: () => import('./pages/statistical/TaskPatrolStatisticalInfo.vue'),
  },
] satisfies PageRoute[]
