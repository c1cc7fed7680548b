/*
 * Offers for materials the same calls, with the same argument and result types, as the equipment
 * service has for machines. The matching signatures let editions.ts put either service behind one
 * set of pages, so a change to a signature here has to be made there as well. Only paths and
 * method names differ.
 */
import { httpGet, httpPost, type Page } from '@/core/request'
import { recordActions, type ById } from './deviceManageApi'
import type { AssetDraft, AssetQuery, EquipmentAsset, RecordDraft } from './types'

/** The server writes "material" for the assets and "Material" for their records. */
export const deviceManageVlApi = {
  getMaterialPage: (query: AssetQuery) => httpPost<Page<EquipmentAsset> | null>('vl/material/getMaterialPage', query),
  getMaterialDetail: (query: ById) => httpGet<EquipmentAsset | null>('vl/material/getMaterialDetail', query),
  addMaterial: (asset: AssetDraft) => httpPost<unknown>('vl/material/addMaterial', asset),
  updateMaterial: (asset: AssetDraft) => httpPost<unknown>('vl/material/updateMaterial', asset),
  deleteMaterial: (query: ById) => httpGet<unknown>('vl/material/deleteMaterial', query),
  addMaterialOperate: (record: RecordDraft) => httpPost<unknown>('vl/Material/operate/addMaterialOperate', record),
  upDateMaterialOperate: (record: RecordDraft) => httpPost<unknown>('vl/Material/operate/upDateMaterialOperate', record),
  ...recordActions('vl/Material/operate/'),
}
