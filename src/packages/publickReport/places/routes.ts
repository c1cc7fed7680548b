/*
 * Registers the place picker, in its `publicReport` variant, and the place search under the public
 * reports' own paths, both loaded on demand.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  {
    path: '/packages/publickReport/pages/currentLocation/currentLocation', title: '选择位置',
    load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'publicReport' },
  },
  { path: '/packages/publickReport/pages/currentLocation/searchLocation', title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
] satisfies PageRoute[]
