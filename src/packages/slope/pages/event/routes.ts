import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/slope/pages/event/EventTabs', title: '重点事件', load: () => import('./EventTabs.vue'), menu: { menuUrl: '108303' } },
  { path: '/packages/slope/pages/event/EventRecordTabs', title: '事件记录', load: () => import('./EventRecordTabs.vue'), menu: { menuUrl: '108304' } },
  { path: '/packages/slope/pages/event/EventHandlePeople', title: '选择处理人', load: () => import('./EventHandlePeople.vue') },
  { path: '/packages/slope/pages/event/EventAdd', title: '事件上报', load: () => import('./EventAdd.vue'), needsOpener: true },
  { path: '/packages/slope/pages/event/EventType', title: '事件类型', load: () => import('./EventType.vue'), needsOpener: true },
] satisfies PageRoute[]
