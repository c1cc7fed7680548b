import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/publickReport/pages/currentLocation/searchLocation', title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
] satisfies PageRoute[]
