/*
 * Registers the pages for reporting an event: the form, its pickers for place, road section, type
 * and handler, and a video player. Each component comes through its own dynamic import, so it is
 * fetched only when its `load` runs.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * Pages are opened by these exact paths, so odd spellings such as `videoPalyer` must stay as they
 * are.
 */
export default [
  { path: '/packages/events/eventAdd/currentLocation/currentLocation', title: '选择位置', load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'events' } },
  { path: '/packages/events/eventAdd/currentLocation/searchLocation', title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
  { path: '/packages/events/eventAdd/routeSelection/routeSelection', title: '选择路段', load: () => import('@/domain/roads/RouteSelection.vue') },
  { path: '/packages/events/eventAdd/videoPalyer/videoPalyer', title: '视频播放', load: () => import('./VideoPlayer.vue'), needsOpener: true },
  { path: '/packages/events/eventAdd/eventType/eventType', title: '事件类型', load: () => import('./EventType.vue') },
  { path: '/packages/events/eventAdd/eventType/eventHandlePeople', title: '选择处理人', load: () => import('./EventHandlePeople.vue'), needsOpener: true },
  { path: '/packages/events/eventAdd/eventAdd', title: '事件上报', load: () => import('./EventAdd.vue') },
] satisfies PageRoute[]
