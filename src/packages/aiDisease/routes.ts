/*
 * Registers the same three components once for each edition, told apart by the `editionName` prop;
 * only the lists have a menu entry.
 */
import type { PageRoute } from '@/platform/pages'

/** Both editions are the same three pages; `editions.ts` says what they do differently. */
const pagesOf = (editionName: string, folder: string, menuUrl: string): PageRoute[] => [
  { path: `${folder}/diseaseList`, title: '道路病害', load: () => import('./pages/DiseaseList.vue'), props: { editionName }, menu: { menuUrl } },
  { path: `${folder}/diseaseDetail`, title: '病害详情', load: () => import('./pages/DiseaseDetail.vue'), props: { editionName }, needsOpener: true },
  { path: `${folder}/diseaseEventAdd`, title: '病害上报', load: () => import('./pages/DiseaseEventAdd.vue'), props: { editionName }, needsOpener: true },
]

/**
 * Each folder must equal the `folder` of its edition, because `openReport` builds its path from
 * that.
 */
export default [
  ...pagesOf('plain', '/packages/aiDisease/pages', '108306'),
  ...pagesOf('tq', '/packages/aiDisease-tq/pages', '108307'),
] satisfies PageRoute[]
