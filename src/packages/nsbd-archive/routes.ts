/*
 * Registers the archive pages: a map and a detail for each of four kinds, and one picker. Every
 * loader wraps its `import()` in a function, so a page's code is fetched when the loader runs and
 * not with this list. The four maps share one component, as do the four details.
 */
import type { PageRoute } from '@/platform/pages'

// Each of the two tells its kind by its route.
const map = () => import('./pages/ArchiveMap.vue')
const detail = () => import('./pages/ArchiveDetail.vue')

/**
 * `orderFields.ts` opens the picker by its literal path, so the two must change together.
 */
export default [
  { path: '/packages/nsbd-archive/pages/nsbdaRiverMapPage', title: '河流档案', load: map, menu: { menuUrl: '107301' } },
  { path: '/packages/nsbd-archive/pages/nsbdaReservoirMapPage', title: '水库档案', load: map, menu: { menuUrl: '107302' } },
  { path: '/packages/nsbd-archive/pages/nsbdaCanalMapPage', title: '干渠档案', load: map, menu: { menuUrl: '107303' } },
  { path: '/packages/nsbd-archive/pages/nsbdaHighStandardFarmlandMapPage', title: '高标准农田档案', load: map, menu: { menuUrl: '107304' } },
  { path: '/packages/nsbd-archive/pages/nsbdaRiverDetail', title: '河流详情', load: detail, needsOpener: true },
  { path: '/packages/nsbd-archive/pages/nsbdaReservoirDetail', title: '水库详情', load: detail, needsOpener: true },
  { path: '/packages/nsbd-archive/pages/nsbdaCanalDetail', title: '干渠详情', load: detail, needsOpener: true },
  { path: '/packages/nsbd-archive/pages/nsbdaHighStandardFarmlandDetail', title: '高标准农田详情', load: detail, needsOpener: true },
  { path: '/packages/nsbd-archive/pages/nsbdArchiveSelect', title: '选择档案', load: () => import('./pages/nsbdArchiveSelect.vue') },
] satisfies PageRoute[]
