/*
 * Registers the place picker and the place search, two map components shared across packages, in
 * their common variants.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/common/page/currentLocation', title: '选择位置', load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'common' } },
  { path: '/packages/common/page/searchLocation', title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue'), props: { common: true } },
] satisfies PageRoute[]
