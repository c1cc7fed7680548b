/*
 * Describes the bridge pages as plain data: each entry ties a path to a title and a loader, and
 * some also name the menu numbers that lead to them. A page's code is imported when its loader is
 * called, not when this list is read. `satisfies` checks the entries while keeping their exact
 * types.
 */
import type { PageRoute } from '@/platform/pages'

const daily = '/packages/bridge/pages/daily'
const often = '/packages/bridge/pages/often'
const file = '/packages/bridge/pages/file'

/** The form and the detail of a patrol are editions of the sign-in's, and stand in its routes. */
export default [
  {
    path: `${daily}/BridgeDailyPatrol`, title: '桥梁日常巡查', bar: 'own', load: () => import('./pages/daily/BridgeDailyPatrol.vue'),
    menu: [{ menuUrl: '108821' }, { menuUrl: '108822' }, { menuUrl: '108824' }],
  },
  { path: `${daily}/BridgeDailySelect`, title: '选择桥梁', load: () => import('./pages/daily/BridgeDailySelect.vue') },
  {
    path: `${daily}/BridgeDailyPatrolCompleteRecord`, title: '桥梁巡查情况', needsOpener: true,
    // The import path is written out, although `daily` holds a similar prefix, because the bundler
    // has to recognise the module at build time.
    load: () => import('./pages/daily/BridgeDailyPatrolCompleteRecord.vue'),
  },
  {
    path: `${often}/BridgeOftenPatrol`, title: '桥梁经常检查', bar: 'own', load: () => import('./pages/often/BridgeOftenPatrol.vue'),
    menu: { menuUrl: '108823' },
  },
  {
    path: `${often}/BridgeOftenPatrolAdd`, title: '添加桥梁经常检查', bar: 'own', needsOpener: true,
    // Serves new and stored records alike; for an edit the title shown becomes 编辑桥梁经常检查.
    load: () => import('./pages/often/BridgeOftenPatrolAdd.vue'),
  },
  {
    path: `${often}/BridgeOftenDamageTypeSelect`, title: '缺损类型', needsOpener: true,
    load: () => import('./pages/often/BridgeOftenDamageTypeSelect.vue'),
  },
  { path: `${often}/BridgeOftenPatrolInfo`, title: '桥梁经常检查详情', needsOpener: true, load: () => import('./pages/often/BridgeOftenPatrolInfo.vue') },
  {
    path: `${often}/BridgeOftenPatrolCompleteRecord`, title: '桥梁检查情况', needsOpener: true,
    load: () => import('./pages/often/BridgeOftenPatrolCompleteRecord.vue'),
  },
  {
    path: `${file}/BridgeFile`, title: '桥梁档案', bar: 'own', load: () => import('./pages/file/BridgeFile.vue'),
    menu: [{ menuUrl: '108403' }, { menuUrl: '108404', query: 'isSigin=1' }],
  },
  { path: `${file}/BridgeFileInfo`, title: '桥梁信息', bar: 'own', load: () => import('./pages/file/BridgeFileInfo.vue') },
] satisfies PageRoute[]
