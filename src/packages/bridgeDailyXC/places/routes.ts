import type { PageRoute } from '@/platform/pages'

const base = '/packages/bridgeDailyXC/pages/currentLocation'

export default [
  { path: `${base}/currentLocation`, title: '选择位置', load: () => import('@/map/places/PlacePicker.vue'), props: { variant: 'submersible' } },
  { path: `${base}/searchLocation`, title: '搜索地点', load: () => import('@/map/places/PlaceSearch.vue') },
] satisfies PageRoute[]
