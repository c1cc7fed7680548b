/*
 * Registers the exam pages with the platform: the address, title and menu entries of each, and a
 * load function that imports the page's code only when it is called.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * The management page has two menu entries; the second adds manageType=1, which makes it ask other
 * endpoints for its exams and people. Only examErrorStart is marked as needing an opener. The
 * satisfies at the end checks the entries against PageRoute without widening their own types.
 */
export default [
  { path: '/packages/exam/pages/examCenter', title: '考试中心', bar: 'own', load: () => import('./pages/examCenter.vue'), menu: { menuUrl: '109202' } },
  { path: '/packages/exam/pages/examInfo', title: '考试详情', bar: 'own', load: () => import('./pages/examInfo.vue') },
  { path: '/packages/exam/pages/examStart', title: '考试', bar: 'own', load: () => import('./pages/examStart.vue') },
  { path: '/packages/exam/pages/examScore', title: '考试成绩', bar: 'own', load: () => import('./pages/examScore.vue') },
  { path: '/packages/exam/pages/examHistory', title: '历史答题情况', bar: 'own', load: () => import('./pages/examHistory.vue') },
  { path: '/packages/exam/pages/examError', title: '错题集', bar: 'own', load: () => import('./pages/examError.vue') },
  { path: '/packages/exam/pages/examErrorStart', title: '错题详情', bar: 'own', load: () => import('./pages/examErrorStart.vue'), needsOpener: true },
  {
    path: '/packages/exam/pages/examManage', title: '考试管理', bar: 'own', load: () => import('./pages/examManage.vue'),
    menu: [{ menuUrl: '109203' }, { menuUrl: '109204', query: 'manageType=1' }],
  },
  { path: '/packages/exam/pages/examCase', title: '考试情况', bar: 'own', load: () => import('./pages/examCase.vue') },
  { path: '/packages/exam/pages/training/trainingPage', title: '日常培训', bar: 'own', load: () => import('./pages/training/trainingPage.vue'), menu: { menuUrl: '109201' } },
  { path: '/packages/exam/pages/training/trainingInfoPage', title: '视频学习详情', bar: 'own', load: () => import('./pages/training/trainingInfoPage.vue') },
] satisfies PageRoute[]
