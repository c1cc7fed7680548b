/*
 * Lists the notice pages as data for the app's page handling: path, title and a function that
 * imports the component when the page is first needed. Pages marked `needsOpener` get their record
 * in a message from the page below them.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Forwarding and reporting share this component; `variant` must be a key of `answerVariants`.
 */
const answer = () => import('./pages/NoticeManagerAnswer.vue')

/**
 * `satisfies` checks the entries without widening their types.
 */
export default [
  {
    path: '/packages/occasionPhoto/pages/NoticeManagerList', title: '通知管理',
    load: () => import('./pages/NoticeManagerList.vue'), menu: { menuUrl: '105101' },
  },
  { path: '/packages/occasionPhoto/pages/NoticeManagerAddEdit', title: '添加通知管理', load: () => import('./pages/NoticeManagerAddEdit.vue') },
  {
    path: '/packages/occasionPhoto/pages/NoticeManagerDetail', title: '通知管理详情', bar: 'own',
    load: () => import('./pages/NoticeManagerDetail.vue'), needsOpener: true,
  },
  { path: '/packages/occasionPhoto/pages/NoticeManagerReview', title: '通知审核', load: () => import('./pages/NoticeManagerReview.vue'), needsOpener: true },
  { path: '/packages/occasionPhoto/pages/NoticeManagerForward', title: '转发通知', load: answer, props: { variant: 'NoticeManagerForward' }, needsOpener: true },
  { path: '/packages/occasionPhoto/pages/NoticeManagerReport', title: '呈报通知', load: answer, props: { variant: 'NoticeManagerReport' }, needsOpener: true },
] satisfies PageRoute[]
