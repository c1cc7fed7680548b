/*
 * Registers the four pages of the water monitoring, each loaded on demand; only the first has a
 * menu entry, and the other three are flagged as needing the page that opened them.
 */
import type { PageRoute } from '@/platform/pages'

const pages = '/packages/mapCollection/pages'

export default [
  { path: `${pages}/WaterBridge`, title: '水位监测', load: () => import('./pages/WaterBridge.vue'), menu: { menuUrl: '108516' } },
  { path: `${pages}/WaterBridgeDetail`, title: '监测详情', needsOpener: true, load: () => import('./pages/WaterBridgeDetail.vue') },
  { path: `${pages}/WaterBridgePicHistory`, title: '历史图片', needsOpener: true, load: () => import('./pages/WaterBridgePicHistory.vue') },
  { path: `${pages}/WaterBridgeVideoReplay`, title: '视频回放', needsOpener: true, load: () => import('./pages/WaterBridgeVideoReplay.vue') },
] satisfies PageRoute[]
