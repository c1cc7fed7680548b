/*
 * Registers the pages of the daily patrol, each with a loader that imports its component on
 * demand. `useRecordActions` opens the edit and detail pages by the last part of their paths, so
 * renaming one here means changing it there.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/bridgeDailyXC/pages'
/**
 * Adding and editing share this component; the `edits` prop tells them apart.
 */
const form = () => import('./pages/bridgeDailyForm.vue')

export default [
  { path: `${pages}/bridgeDaily`, title: '漫水点日常巡查', bar: 'own', load: () => import('./pages/bridgeDaily.vue'), menu: { menuUrl: '108511' } },
  { path: `${pages}/bridgeRecord`, title: '巡查记录', load: () => import('./pages/bridgeRecord.vue') },
  { path: `${pages}/bridgeDailyAdd`, title: '新增巡查', load: form },
  { path: `${pages}/bridgeDailyEdit`, title: '编辑巡查', load: form, props: { edits: true }, needsOpener: true },
  { path: `${pages}/manshuidianList`, title: '选择漫水点', load: () => import('./pages/manshuidianList.vue'), needsOpener: true },
  { path: `${pages}/bridgeDailyXCDetail`, title: '漫水点详情', load: () => import('./pages/bridgeDailyXCDetail.vue'), needsOpener: true },
  { path: `${pages}/bridgeDailyXCDetailTwo`, title: '巡查详情', load: () => import('./pages/bridgeDailyXCDetailTwo.vue'), needsOpener: true },
] satisfies PageRoute[]
