import { deviceManageApi, type RecordService } from './deviceManageApi'
import { deviceManageVlApi } from './deviceManageVlApi'
import type { OptionGroup } from './pieces/filter'

export type EditionName = 'equipment' | 'material'

const scrapped: OptionGroup = { title: '是否报废', field: 'gaveUp', columns: 3, options: { 全部: 0, 已报废: 1, 未报废: 2 } }
const inState = (options: OptionGroup['options']): OptionGroup => ({ title: '状态', field: 'state', options })

const equipment = {
  thing: '设备',
  /** Its routes begin so. */
  pages: '/packages/deviceManage/pages/',
  assets: {
    page: deviceManageApi.getEquipmentPage,
    detail: deviceManageApi.getEquipmentDetail,
    add: deviceManageApi.addEquipment,
    update: deviceManageApi.updateEquipment,
    remove: deviceManageApi.deleteEquipment,
  },
  records: deviceManageApi as RecordService,
  addRecord: deviceManageApi.addEquipmentOperate,
  updateRecord: deviceManageApi.upDateEquipmentOperate,
  ledgerFilter: [scrapped, inState({ 全部: 0, 正常: 1, 报废中: 2, 维修中: 3, 调拨中: 4 })],
  /** The tags of the asset picker, with the `state` that each asks for. */
  pickerTags: [
    { name: '全部', state: 0 }, { name: '正常', state: 1 }, { name: '维修中', state: 3 }, { name: '报废中', state: 2 }, { name: '调拨中', state: 4 },
  ],
}

const material: typeof equipment = {
  thing: '物资',
  pages: '/packages/deviceManageVL/pages/',
  assets: {
    page: deviceManageVlApi.getMaterialPage,
    detail: deviceManageVlApi.getMaterialDetail,
    add: deviceManageVlApi.addMaterial,
    update: deviceManageVlApi.updateMaterial,
    remove: deviceManageVlApi.deleteMaterial,
  },
  records: deviceManageVlApi,
  addRecord: deviceManageVlApi.addMaterialOperate,
  updateRecord: deviceManageVlApi.upDateMaterialOperate,
  ledgerFilter: [inState({ 全部: 0, 正常: 1 })],
  pickerTags: equipment.pickerTags.slice(0, 2),
}

/** Machines and materials are kept by the same pages, each through a service and under routes of its own. */
export const editions = { equipment, material }
