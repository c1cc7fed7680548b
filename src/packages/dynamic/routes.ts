/*
 * Declares the pages of the situation maps, of the online patrollers and of a plain map, each
 * imported when its `load` runs. The three maps with a bar of their own are also the ones with a
 * menu entry.
 */
import type { PageRoute } from '@/platform/pages'

export default [
  { path: '/packages/dynamic/pages/DynamicMap', title: '动态地图', bar: 'own', load: () => import('./pages/DynamicMap.vue'), menu: { menuUrl: '107201' } },
  { path: '/packages/dynamic/pages/DynamicMap-gis', title: '路网地图', bar: 'own', load: () => import('./pages/DynamicMapGis.vue'), menu: { menuUrl: '107202' } },
  { path: '/packages/dynamic/pages/DynamicMap-tdt', title: '影像地图', bar: 'own', load: () => import('./pages/DynamicMapTdt.vue'), menu: { menuUrl: '107203' } },
  { path: '/packages/dynamic/pages/DynamicOnline', title: '在线巡查员', load: () => import('./pages/DynamicOnline.vue'), needsOpener: true },
  { path: '/packages/dynamic/pages/GDMap', title: '地图', load: () => import('./pages/GDMap.vue') },
] satisfies PageRoute[]
