/*
 * Names the server calls for equipment and for the records filed on it. recordActions builds the
 * calls that differ only in their path prefix, and the material service reuses it with its own.
 * Callers get the whole response, whose data may be null in the reading calls.
 */
import { httpGet, httpPost, type Page } from '@/core/request'
import type {
  AssetDraft, AssetQuery, AssetRecordsQuery, Decision, EquipmentAsset, OperateRecord, RecordDraft, RecordQuery, RepairResult, Squad, SquadQuery,
} from './types'

export interface ById { id: number }

/** The record actions that both services name alike. */
export const recordActions = (prefix: string) => ({
  // The prefix is joined to the action as it is, so it must end with a slash.
  getOperatePage: (query: RecordQuery) => httpPost<Page<OperateRecord> | null>(`${prefix}getOperatePage`, query),
  getOperateList: (query: AssetRecordsQuery) => httpPost<Page<OperateRecord> | null>(`${prefix}getOperateList`, query),
  getOperateData: (query: ById) => httpGet<OperateRecord | null>(`${prefix}getOperateData`, query),
  deleteOperateData: (query: ById) => httpGet<unknown>(`${prefix}deleteOperateData`, query),
  toProgress: (query: ById) => httpGet<unknown>(`${prefix}toProgress`, query),
  toApp: (decision: Decision) => httpPost<unknown>(`${prefix}toApp`, decision),
  toWX: (result: RepairResult) => httpPost<unknown>(`${prefix}toWX`, result),
})
/**
 * Derived from the function, so an action added there is at once part of what the pages may call
 * on either service.
 */
export type RecordService = ReturnType<typeof recordActions>

/**
 * The keys follow the server's action names, including the spelling "upDate". Adding and updating
 * a record stand outside recordActions because their names contain the kind of asset.
 */
export const deviceManageApi = {
  getEquipmentPage: (query: AssetQuery) => httpPost<Page<EquipmentAsset> | null>('vl/equipment/getEquipmentPage', query),
  getEquipmentDetail: (query: ById) => httpGet<EquipmentAsset | null>('vl/equipment/getEquipmentDetail', query),
  addEquipment: (asset: AssetDraft) => httpPost<unknown>('vl/equipment/addEquipment', asset),
  updateEquipment: (asset: AssetDraft) => httpPost<unknown>('vl/equipment/updateEquipment', asset),
  deleteEquipment: (query: ById) => httpGet<unknown>('vl/equipment/deleteEquipment', query),
  getAdminUser: (query: SquadQuery) => httpPost<Page<Squad> | null>('vl/equipment/getAdminUser', query),
  addEquipmentOperate: (record: RecordDraft) => httpPost<unknown>('vl/equipment/operate/addEquipmentOperate', record),
  upDateEquipmentOperate: (record: RecordDraft) => httpPost<unknown>('vl/equipment/operate/upDateEquipmentOperate', record),
  ...recordActions('vl/equipment/operate/'),
}
