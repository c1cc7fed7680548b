/*
 * Lists the daily report's pages for the router; each component is imported only when its `load`
 * is called, which keeps it out of the first download.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/eventsNew/pages/EventTabs', title: '日常上报', load: () => import('./pages/EventTabs.vue'), menu: { menuUrl: '108302' } },
  { path: '/packages/eventsNew/pages/EventAdd', title: '事件上报', load: () => import('./pages/EventAdd.vue') },
  { path: '/packages/eventsNew/pages/EventType', title: '事件类型', load: () => import('./pages/EventType.vue'), needsOpener: true },
] satisfies PageRoute[]
