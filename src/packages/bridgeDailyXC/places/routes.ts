/*
 * Registers the pages for picking a place and for searching one, both served by shared map
 * components that are imported on demand.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/bridgeDailyXC/pages/currentLocation/currentLocation', title: '选择位置', load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'submersible' } },
  { path: '/packages/bridgeDailyXC/pages/currentLocation/searchLocation', title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
] satisfies PageRoute[]
