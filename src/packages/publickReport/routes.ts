/*
 * Registers the pages for public reports, from the list to the page for resolved ones, each loaded
 * on demand. Adding and editing share one form, which learns from `edits` that it has a record to
 * change. The form for editing, both details and the handling page are marked as needing an
 * opener, while the list, adding and the route choice are not.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Shared so that both routes load the same component; the path alone doesn't tell it which mode it
 * is in.
 */
const form = () => import('./pages/PublicReportForm.vue')

export default [
  {
    path: '/packages/publickReport/pages/publickReportList', title: '民众上报', bar: 'own',
    load: () => import('./pages/PublicReportList.vue'), menu: { menuUrl: '105202' },
  },
  { path: '/packages/publickReport/pages/publickReportAdd', title: '新增上报', load: form },
  { path: '/packages/publickReport/pages/publickReportEdit', title: '编辑上报', load: form, props: { edits: true }, needsOpener: true },
  {
    path: '/packages/publickReport/pages/publickReportDetail', title: '上报详情',
    load: () => import('./pages/PublicReportDetail.vue'), needsOpener: true,
  },
  {
    path: '/packages/publickReport/pages/publickReportToDeal', title: '处理上报',
    load: () => import('./pages/PublicReportToDeal.vue'), needsOpener: true,
  },
  {
    path: '/packages/publickReport/pages/publickReportHadDeal', title: '已解决详情',
    load: () => import('./pages/PublicReportHadDeal.vue'), needsOpener: true,
  },
  { path: '/packages/publickReport/pages/routeSelection/routeSelection', title: '选择路段', load: () => import('./pages/PublicRouteSelection.vue') },
] satisfies PageRoute[]
