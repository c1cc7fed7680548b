/*
 * Declares the five pages of the quarterly examination, each with a dynamic import for its
 * component; the two lists also have a menu entry.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * useHandOver spells out this prefix and two of the page names again, so a rename must be made
 * there too.
 */
const pages = '/packages/quarterlyExamine/pages'

export default [
  { path: `${pages}/QuarterlyExamineList`, title: '季度考核', load: () => import('./pages/QuarterlyExamineList.vue'), menu: { menuUrl: '110203' } },
  { path: `${pages}/QuarterlyExamineRoadList`, title: '路线考核', load: () => import('./pages/QuarterlyExamineRoadList.vue'), menu: { menuUrl: '110204' } },
  { path: `${pages}/QuarterlyExamineDetail`, title: '考核详情', load: () => import('./pages/QuarterlyExamineDetail.vue'), needsOpener: true },
  { path: `${pages}/QuarterlyExamineAddEdit`, title: '考核评分', load: () => import('./pages/QuarterlyExamineAddEdit.vue') },
  { path: `${pages}/QuarterlyExamineDetailList`, title: '考核汇总', load: () => import('./pages/QuarterlyExamineDetailList.vue') },
] satisfies PageRoute[]
