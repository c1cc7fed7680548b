/*
 * Registers the road pickers; both route lists share one component, which the `report` prop tells
 * apart.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/pages/general/ChooseRoad', title: '选择路线', load: () => import('./ChooseRoad.vue') },
  { path: '/pages/general/ChooseRoadRepot', title: '选择路线', load: () => import('./ChooseRoad.vue'), props: { report: true } },
  { path: '/pages/general/ChooseRoadSection', title: '选择路段', load: () => import('./ChooseRoadSection.vue'), needsOpener: true },
] satisfies PageRoute[]
