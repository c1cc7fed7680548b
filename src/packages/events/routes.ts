/*
 * Declares the pages of one package as data. Each entry pairs a path with a load function that
 * imports its component when called, so listing a page here does not load its module.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Wraps each code as an object, so '108301' becomes { menuUrl: '108301' }. Only the first route
 * carries the list.
 */
const menu = ['108301', '108831', '108832', '108833', '108834'].map(menuUrl => ({ menuUrl }))

export default [
  { path: '/packages/events/event', title: '待办', load: () => import('./list/EventTabs.vue'), menu },
  { path: '/packages/events/eventDetail/eventDetail', title: '事件详情', load: () => import('./eventDetail/EventDetail.vue'), needsOpener: true },
  { path: '/packages/events/eventDetail/eventFlowDetail', title: '流程记录', load: () => import('./eventDetail/EventFlowDetail.vue'), needsOpener: true },
  { path: '/packages/events/eventDetail/eventDispatch', title: '事件派发', load: () => import('./eventDetail/EventDispatch.vue'), needsOpener: true },
  { path: '/packages/events/eventDetail/eventFeedback', title: '事件反馈', load: () => import('./eventDetail/EventFeedback.vue'), needsOpener: true },
  { path: '/packages/events/eventDetail/eventHandle', title: '事件归档', load: () => import('./eventDetail/EventHandle.vue'), needsOpener: true },
] satisfies PageRoute[]
