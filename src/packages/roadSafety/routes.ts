/*
 * Declares the road safety pages: the path, title and component of each, and for some the props,
 * the menu codes and the need for an opener. The components are given as functions that import
 * them, so a page's code is requested only when its `load` is called. Tricycles and minibuses
 * share their list, detail and form components and are told apart by the `kind` prop alone.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * These six loaders are named because two routes use each of them, once per kind of vehicle. A
 * change to one of the components therefore shows on the tricycle page and the minibus page alike.
 */
const vehicleList = () => import('./vehicles/VehicleList.vue')
const vehicleDetail = () => import('./vehicles/VehicleDetail.vue')
const vehicleForm = () => import('./vehicles/VehicleAddEdit.vue')
const checkList = () => import('./checks/SiteCheckList.vue')
const checkDetail = () => import('./checks/SiteCheckDetail.vue')
const checkForm = () => import('./checks/SiteCheckAddEdit.vue')

const tricycle = { kind: 'tricycle' }
const minibus = { kind: 'minibus' }

/**
 * `satisfies` checks each entry against `PageRoute` without widening the type of the list. A
 * `menu` may be one entry or several: the statistics page has three, which differ in the query
 * that `kindOf` reads, so no `type` counts tricycles, `type=1` minibuses and `type=2` sales.
 */
export default [
  { path: '/packages/roadSafety/pages/VehicleList', title: '三轮车', load: vehicleList, props: tricycle, menu: { menuUrl: '106101' } },
  { path: '/packages/roadSafety/pages/VehicleDetail', title: '三轮车详情', load: vehicleDetail, props: tricycle },
  { path: '/packages/roadSafety/pages/VehicleAddEdit', title: '三轮车登记', load: vehicleForm, props: tricycle, menu: { menuUrl: '106110' } },
  { path: '/packages/roadSafety/pages/CarVehicleList', title: '面包车', load: vehicleList, props: minibus, menu: { menuUrl: '106104' } },
  { path: '/packages/roadSafety/pages/CarVehicleDetail', title: '面包车详情', load: vehicleDetail, props: minibus, needsOpener: true },
  { path: '/packages/roadSafety/pages/CarVehicleAddEdit', title: '面包车登记', load: vehicleForm, props: minibus, menu: { menuUrl: '106111' } },

  { path: '/packages/roadSafety/pages/SiteCheckList', title: '三轮车核查', load: checkList, props: tricycle, menu: { menuUrl: '106102' } },
  { path: '/packages/roadSafety/pages/SiteCheckDetail', title: '核查详情', load: checkDetail, props: tricycle, needsOpener: true },
  { path: '/packages/roadSafety/pages/SiteCheckAddEdit', title: '三轮车现场核查', load: checkForm, props: tricycle, menu: { menuUrl: '106103' } },
  { path: '/packages/roadSafety/pages/CarSiteCheckList', title: '面包车核查', load: checkList, props: minibus, menu: { menuUrl: '106105' } },
  { path: '/packages/roadSafety/pages/CarSiteCheckDetail', title: '核查详情', load: checkDetail, props: minibus, needsOpener: true },
  { path: '/packages/roadSafety/pages/CarSiteCheckAddEdit', title: '登记面包车核查', load: checkForm, props: minibus, menu: { menuUrl: '106106' } },

  {
    path: '/packages/roadSafety/pages/tricycle/tricycleList', title: '销售记录',
    // The `tricycle/` folder in a path belongs to sales; the register of tricycles is
    // `VehicleList`. Other modules write the ends of these paths as plain text, as `saleDetail`
    // and `saleFormPage` do, so a path that changes here has to change there too.
    load: () => import('./sales/SaleList.vue'), menu: { menuUrl: '106109' },
  },
  { path: '/packages/roadSafety/pages/tricycle/saleinformation', title: '销售详情', load: () => import('./sales/SaleDetail.vue'), needsOpener: true },
  {
    path: '/packages/roadSafety/pages/tricycle/salecarregister', title: '销售登记',
    load: () => import('./sales/SaleAddEdit.vue'), menu: { menuUrl: '106108' },
  },

  {
    path: '/packages/roadSafety/pages/use/informationList', title: '人员名单',
    load: () => import('./persons/PersonList.vue'), menu: { menuUrl: '106202' },
  },
  { path: '/packages/roadSafety/pages/use/informationDetail', title: '人员详情', load: () => import('./persons/PersonDetail.vue'), needsOpener: true },
  {
    path: '/packages/roadSafety/pages/use/carregister', title: '人员登记',
    load: () => import('./persons/PersonAddEdit.vue'), menu: { menuUrl: '106201' },
  },

  {
    path: '/packages/roadSafety/pages/pitfall/recordList', title: '隐患记录',
    load: () => import('./dangers/DangerList.vue'), menu: { menuUrl: '106205' },
  },
  {
    path: '/packages/roadSafety/pages/pitfall/carregister', title: '隐患登记',
    // `carregister` ends two paths: under `use/` it opens the form for persons, under `pitfall/`
    // the one for hidden dangers. Only the folder tells them apart.
    load: () => import('./dangers/DangerAddEdit.vue'), menu: { menuUrl: '106204' },
  },
  { path: '/packages/roadSafety/pages/pitfall/handle', title: '隐患处理', load: () => import('./dangers/DangerHandling.vue'), needsOpener: true },
  {
    path: '/packages/roadSafety/pages/pitfall/unresolvedrecords', title: '隐患详情',
    // This route and the next share a title but load different components, one for a pending
    // danger and one for a handled danger, so the title does not identify the page.
    load: () => import('./dangers/PendingDanger.vue'), needsOpener: true,
  },
  { path: '/packages/roadSafety/pages/pitfall/resolvedrecords', title: '隐患详情', load: () => import('./dangers/HandledDanger.vue'), needsOpener: true },

  {
    path: '/packages/roadSafety/pages/AreaVehicleList', title: '车辆摸排', bar: 'own',
    load: () => import('./survey/AreaVehicleList.vue'), menu: { menuUrl: '106107' },
  },
  {
    path: '/packages/roadSafety/pages/AreaVehicleDetailList', title: '摸排车辆',
    load: () => import('./survey/AreaVehicleDetailList.vue'), needsOpener: true,
  },
  {
    path: '/packages/roadSafety/pages/use/information', title: '人员摸排', bar: 'own',
    load: () => import('./survey/PersonSurvey.vue'), menu: { menuUrl: '106203' },
  },
  {
    path: '/packages/roadSafety/pages/Statistics', title: '安全统计', load: () => import('./statistics/Statistics.vue'),
    menu: [{ menuUrl: '106206' }, { menuUrl: '106207', query: 'type=1' }, { menuUrl: '106208', query: 'type=2' }],
  },
] satisfies PageRoute[]
