/*
 * Declares the patrol pages to the platform: address, title, menu entries and a loader. Each
 * component sits behind a dynamic `import()`, so its code is fetched when `load` is called. The
 * addresses are also written out elsewhere, as in `openRecord` and the browser tests, and must
 * change together with them.
 */
import type { PageRoute } from '@/platform/pages'

/**
 * One page can serve several menu entries that differ only in their query. For the bridge list,
 * `inspectType` 4, 5 and 6 are the values of `InspectType` for bridge, culvert and tunnel, so the
 * two places must agree.
 */
export default [
  {
    path: '/packages/dailyPatrol/page/PatrolDaily', title: '日常巡查', bar: 'own', load: () => import('./page/PatrolDaily.vue'),
    menu: [{ menuUrl: '108201' }, { menuUrl: '108202', query: 'patrolMenu=zyxc' }, { menuUrl: '108203', query: 'isAll=1' }],
  },
  {
    path: '/packages/dailyPatrol/page/PatrolNoSubmitPage', title: '未上报巡查', bar: 'own', load: () => import('./page/PatrolNoSubmitPage.vue'),
    menu: { menuUrl: '108204' },
  },
  { path: '/packages/dailyPatrol/page/PatrolNoSubmitInfoPage', title: '未上报巡查', bar: 'own', load: () => import('./page/PatrolNoSubmitInfoPage.vue') },
  { path: '/packages/dailyPatrol/page/PatrolDailyRecordInfo', title: '日常巡查详情', bar: 'own', load: () => import('./page/PatrolDailyRecordInfo.vue') },
  { path: '/packages/dailyPatrol/page/PatrolDetails', title: '路段巡查明细', load: () => import('./page/PatrolDetails.vue'), needsOpener: true },
  {
    path: '/packages/dailyPatrol/page/bridge/PatrolDaily', title: '桥梁日常巡查', bar: 'own', load: () => import('./page/bridge/PatrolDaily.vue'),
    menu: [{ menuUrl: '108401', query: 'inspectType=4' }, { menuUrl: '108410', query: 'inspectType=5' }, { menuUrl: '108405', query: 'inspectType=6' }],
  },
  { path: '/packages/dailyPatrol/page/bridge/BridgeCheckAdd', title: '日常巡查', load: () => import('./page/bridge/BridgeCheckAdd.vue') },
  { path: '/packages/dailyPatrol/page/bridge/BridgeCheckSelect', title: '选择桥梁', load: () => import('./page/bridge/BridgeCheckSelect.vue') },
  { path: '/packages/dailyPatrol/page/bridge/BridgeCheckInfo', title: '巡查详情', load: () => import('./page/bridge/BridgeCheckInfo.vue'), needsOpener: true },
] satisfies PageRoute[]
