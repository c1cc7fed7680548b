/*
 * Declares the pages of the slope event area, each tying a path to a title and a component. Every
 * component comes in through a dynamic import, so its code is fetched when the page is first
 * loaded, not together with this table. The two tab pages carry a `menuUrl`; all the others are
 * marked `needsOpener` instead.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * `satisfies` checks each entry against `PageRoute` yet keeps the literal types. Two paths share
 * the title 事件详情, so a title does not identify a page; the path does.
 */
export default [
  { path: '/packages/slope/pages/event/EventTabs', title: '重点事件', load: () => import('./EventTabs.vue'), menu: { menuUrl: '108303' } },
  { path: '/packages/slope/pages/event/EventRecordTabs', title: '事件记录', load: () => import('./EventRecordTabs.vue'), menu: { menuUrl: '108304' } },
  { path: '/packages/slope/pages/event/EventHandlePeople', title: '选择处理人', load: () => import('./EventHandlePeople.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventDetail', title: '事件详情', load: () => import('./EventDetail.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventDetailCrowd', title: '事件详情', load: () => import('./EventDetailCrowd.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventFlowDetail', title: '流程记录', load: () => import('./EventFlowDetail.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventFeedbackDetail', title: '反馈详情', load: () => import('./EventFeedbackDetail.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventSubmitted', title: '事件报送', load: () => import('./EventSubmitted.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventDispatch', title: '事件派发', load: () => import('./EventDispatch.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventFeedback', title: '事件反馈', load: () => import('./EventFeedback.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventHandle', title: '事件归档', load: () => import('./EventHandle.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventAdd', title: '事件上报', load: () => import('./EventAdd.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventType', title: '事件类型', load: () => import('./EventType.vue'), needsOpener: true },
] satisfies PageRoute[]
