import type { PageRoute } from '@/platform/pages'

const pages = '/packages/publickReport/pages'
const form = () => import('./pages/PublicReportForm.vue')

export default [
  { path: `${pages}/publickReportList`, title: '民众上报', bar: 'own', load: () => import('./pages/PublicReportList.vue'), menu: { menuUrl: '105202' } },
  { path: `${pages}/publickReportAdd`, title: '新增上报', load: form },
  { path: `${pages}/publickReportEdit`, title: '编辑上报', load: form, props: { edits: true }, needsOpener: true },
  { path: `${pages}/publickReportDetail`, title: '上报详情', load: () => import('./pages/PublicReportDetail.vue'), needsOpener: true },
  { path: `${pages}/publickReportToDeal`, title: '处理上报', load: () => import('./pages/PublicReportToDeal.vue'), needsOpener: true },
  { path: `${pages}/publickReportHadDeal`, title: '已解决详情', load: () => import('./pages/PublicReportHadDeal.vue'), needsOpener: true },
  { path: `${pages}/routeSelection/routeSelection`, title: '选择路段', load: () => import('./pages/PublicRouteSelection.vue') },
] satisfies PageRoute[]
