import type { PageRoute } from '@/platform/pages'

const base = '/packages/events/eventAdd'

export default [
  { path: `${base}/currentLocation/currentLocation`, title: '选择位置', load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'events' } },
  { path: `${base}/currentLocation/searchLocation`, title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
  { path: `${base}/routeSelection/routeSelection`, title: '选择路段', load: () => import('@/components/roads/RouteSelection.vue') },
  { path: `${base}/videoPalyer/videoPalyer`, title: '视频播放', load: () => import('./VideoPlayer.vue') },
  { path: `${base}/eventType/eventType`, title: '事件类型', load: () => import('./EventType.vue') },
] satisfies PageRoute[]
