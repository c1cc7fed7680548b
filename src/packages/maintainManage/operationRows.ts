/*
 * Turns one maintenance operation into the pieces that pages show: a title, tags, road rows and
 * the full list of detail descriptors, which is assembled from the other pieces. The table of long
 * texts is also mapped over by the form in `useOperationFields`, so an entry added there appears
 * in both the detail and the form. Nothing here keeps state.
 */
import type { DetailDescriptor } from '@/components/detail/types'
import type { MaintenanceOperation } from './mainManageApi'

/**
 * `||` catches empty strings as well as null, so a record without road type and section reads
 * 【-】-.
 */
export const titleOf = ({ roadType, sectionName }: MaintenanceOperation) => `【${roadType || '-'}】${sectionName || '-'}`
export const tagsOf = ({ eventTypeName, faultFile }: MaintenanceOperation) => [eventTypeName, faultFile].filter(tag => !!tag) as string[]

export const roadRows = ({ sectionCode, pathName, pathCode }: MaintenanceOperation) => [
  { title: '编码', value: sectionCode },
  { title: '所在路线', value: pathName },
  { title: '路线编码', value: pathCode },
]

/**
 * `as const` keeps the keys literal, which lets `item[key]` type-check against an operation.
 */
export const longTexts = [
  { label: '现场描述', key: 'sceneDesc' },
  { label: '养护内容', key: 'maintenanceContent' },
  { label: '应急措施', key: 'emergencyMeasure' },
  { label: '备注', key: 'remark' },
] as const

/**
 * The order of the array is the order on the page.
 */
export const detailContent = (item: MaintenanceOperation): DetailDescriptor[] => [
  { type: 51, label: titleOf(item), tags: tagsOf(item).map(name => ({ name, color: '#2E5BFD', type: 'solid' })) },
  { type: 1, label: '养护人员', value: item.maintenancePerson },
  { type: 1, label: '养护时间', value: item.maintenanceDate },
  ...roadRows(item).map(({ title, value }): DetailDescriptor => ({ type: 1, label: title, value })),
  { type: 1, label: '所在位置', value: item.locationDesc },
  { type: 1, label: '养护类型', value: item.eventTypeName },
  { type: 1, label: '所在桩号', value: item.faultFile },
  { type: 1, label: '养护人员', value: item.maintenancePerson },
  { type: 1, label: '养护日期', value: item.maintenanceDate },
  ...longTexts.map(({ label, key }): DetailDescriptor => ({ type: 2, label, value: item[key] })),
  { type: 3, label: '现场图片', value: item.imagePaths },
  { type: 3, label: '现场视频', value: item.videoPaths, isVideo: true },
  { type: 1, label: '创建人员', value: item.createUserName },
  { type: 1, label: '创建时间', value: item.createTime },
]
