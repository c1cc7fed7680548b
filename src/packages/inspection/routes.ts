/*
 * Lists the pages of the inspection package with their titles, menus and loaders. The full and the
 * simple variant share the entry, detail and completion pages through `inBoth`, but each has its
 * own choice and map. Components are imported on opening, so the table itself stays light.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Both entry pages load this component; the `layout` prop tells it which of them to be.
 */
const entry = () => import('./pages/EntryPage.vue')
const full = '/packages/inspection/pages'
const simple = '/packages/inspection/simple'
/**
 * Turns ['108102'] into [{ menuUrl: '108102' }], one entry for each menu that leads to the page.
 */
const menus = (codes: string[]) => codes.map(menuUrl => ({ menuUrl }))

/** The same pages in both variants; they find their neighbours by relative routes. */
const inBoth = (folder: string, dailyMenus: string[], pageMenus: string[]): PageRoute[] => [
  { path: `${folder}/DailyInspection`, title: '日常巡查', bar: 'own', load: entry, props: { layout: 'DailyInspection' }, menu: menus(dailyMenus) },
  { path: `${folder}/InspectionPage`, title: '道路巡检', bar: 'own', load: entry, props: { layout: 'InspectionPage' }, menu: menus(pageMenus) },
  { path: `${folder}/DaiyInspectionDetail`, title: '路线巡查详情', load: () => import('./pages/DaiyInspectionDetail.vue'), needsOpener: true },
  {
    path: `${folder}/InspectionRoadSectionSituation`, title: '路段巡查情况', needsOpener: true,
    load: () => import('./pages/InspectionRoadSectionSituation.vue'),
  },
  { path: `${folder}/InspectionCompleteMore`, title: '完成情况', load: () => import('./pages/InspectionCompleteMore.vue') },
]

/**
 * One component serves both reports, told apart by `edition`. Only the reduced one needs an
 * opener, since the full one can also find its record by `uid`.
 */
const report = () => import('./report/InspectionReport.vue')

export default [
  ...inBoth(full, ['108811', '108812', '108813', '108814'], ['108101']),
  { path: `${full}/InspectionRoadChoice`, title: '选择路线', load: () => import('./pages/InspectionRoadChoice.vue'), needsOpener: true },
  { path: `${full}/InspectionMap`, title: '道路巡查', bar: 'own', load: () => import('./pages/InspectionMap.vue'), needsOpener: true },

  ...inBoth(simple, ['108102'], ['108103']),
  { path: `${simple}/InspectionRoadChoice`, title: '选择路线', load: () => import('./simple/InspectionRoadChoice.vue'), needsOpener: true },
  { path: `${simple}/InspectionMap`, title: '道路巡查', bar: 'own', load: () => import('./simple/InspectionMap.vue'), needsOpener: true },

  { path: '/packages/nurture/pages/inspectionReport', title: '巡检报告', load: report, props: { edition: 'full' } },
  { path: '/packages/bridgeDailyXC/pages/inspectionReport', title: '巡检报告', load: report, props: { edition: 'reduced' }, needsOpener: true },
] satisfies PageRoute[]
