/*
 * Builds the route table of the feature from one list of pages used for both editions. `pagesOf`
 * gives the rows, worded for equipment or material, and `routesOf` turns them into routes with the
 * edition's folder, props and menu codes. The upkeep form and the squad picker are added once,
 * under the equipment folder.
 */
import type { PageRoute } from '@/platform/pages'
import type { EditionName } from './editions'
import type { KindName } from './records/kinds'

/**
 * Shared loaders: several routes open the same component and differ by their `kind` prop. The
 * import runs when a loader is called, not when the table is built.
 */
const list = () => import('./records/RecordList.vue')
const approval = () => import('./pages/RecordApproval.vue')
const form = () => import('./pages/RecordForm.vue')
const detail = () => import('./pages/RecordDetail.vue')

/** `menu` is the last digit of the page's menu code. */
type Row = [path: string, title: string, load: PageRoute['load'], more?: { kind?: KindName; menu?: number }]

/**
 * `thing` changes the asset titles alone: "设备" gives "设备台账", "物资" gives "物资台账". The paths are
 * identical in both editions, so the folder has to keep them apart.
 */
const pagesOf = (thing: string): Row[] => [
  ['asset/deviceManageAssetTable', `${thing}台账`, () => import('./pages/AssetLedger.vue'), { menu: 1 }],
  ['asset/deviceManageAssetAdd', `添加${thing}`, () => import('./pages/AssetForm.vue')],
  ['asset/deviceManageAssetDetail', `${thing}详情`, () => import('./pages/AssetDetail.vue')],
  ['deviceManageSelect', '选择资产', () => import('./pages/AssetPicker.vue')],

  ['upkeep/deviceManageUpkeepTable', '保养管理', list, { kind: 'upkeep', menu: 2 }],
  ['upkeep/deviceManageUpkeepDetail', '保养详情', detail, { kind: 'upkeep' }],

  ['maintain/deviceManageMaintainTable', '维修管理', list, { kind: 'repair', menu: 3 }],
  ['maintain/deviceManageMaintainApproval', '维修审批', approval, { kind: 'repair', menu: 4 }],
  ['maintain/deviceManageMaintainAdd', '添加维修管理', form, { kind: 'repair' }],
  ['maintain/deviceManageMaintainDetail', '维修详情', detail, { kind: 'repair' }],
  ['maintain/deviceManageMaintainWx', '维修情况', () => import('./pages/RepairResult.vue')],

  ['allot/deviceManageAllotTable', '调拨管理', list, { kind: 'transfer', menu: 5 }],
  ['allot/deviceManageAllotApproval', '调拨审批', approval, { kind: 'transfer', menu: 6 }],
  ['allot/deviceManageAllotAdd', '添加调拨管理', form, { kind: 'transfer' }],
  ['allot/deviceManageAllotDetail', '调拨详情', detail, { kind: 'transfer' }],

  ['scrap/deviceManageScrapTable', '报废管理', list, { kind: 'scrap', menu: 7 }],
  ['scrap/deviceManageScrapApproval', '报废审批', approval, { kind: 'scrap', menu: 8 }],
  ['scrap/deviceManageScrapAdd', '添加报废管理', form, { kind: 'scrap' }],
  ['scrap/deviceManageScrapDetail', '报废详情', detail, { kind: 'scrap' }],
]

/**
 * `menus` is the base to which a row's digit is added: 104100 and 3 give "104103" for the
 * equipment repairs. A row without a digit gets no menu, and one without a kind passes on just its
 * edition.
 */
const routesOf = (edition: EditionName, folder: string, menus: number, rows: Row[]) =>
  rows.map(([path, title, load, { kind, menu } = {}]): PageRoute => ({
    path: `/packages/${folder}/pages/${path}`,
    title,
    load,
    props: kind ? { edition, kind } : { edition },
    menu: menu ? { menuUrl: String(menus + menu) } : undefined,
  }))

export default [
  ...routesOf('equipment', 'deviceManage', 104100, [
    ...pagesOf('设备'),
    // The material edition has neither an upkeep form nor a squad picker of its own, and opens these.
    ['upkeep/deviceManageUpkeepAdd', '添加保养管理', form, { kind: 'upkeep' }],
  ]),
  { path: '/packages/deviceManage/pages/deviceManageDaoBan', title: '选择道班', load: () => import('./pages/SquadPicker.vue') },
  ...routesOf('material', 'deviceManageVL', 104200, pagesOf('物资')),
] satisfies PageRoute[]
