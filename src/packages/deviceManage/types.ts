import type { MediaUploadItem } from '@/components/media/useUploads'
import type { PageQuery } from '@/core/request'

type Text = string | null
type Code = number | null
type Time = number | string | null
type UserId = number | string | null

/** A machine or a material of the ledger. */
export interface EquipmentAsset {
  id: number
  equipName?: Text
  /** Operation records name their asset by it. */
  equipCode?: Text
  /** For an asset in a town or village, the area above it. */
  areaid?: Code
  areaName?: Text
  townId?: Code
  townName?: Text
  specs?: Text
  makerFactory?: Text
  releaseCode?: Text
  source?: Text
  originalValue?: Text
  /** Months, as "YYYY-MM". */
  releaseDate?: Text
  playTime?: Text
  arriveTime?: Text
  unitTime?: Text
  unit01Time?: Text
  /** The road squad that uses it, and a further unit. */
  unitName?: Text
  unitId?: Code
  unit01?: Text
  remark?: Text
  picUrl?: Text
  /** 1 normal, 2 being scrapped, 3 being repaired, 4 being transferred. */
  state?: Code
  /** 1: scrapped. */
  gaveUp?: Code
  /** Numbers of its upkeep, repair and transfer records. */
  num01?: Code
  num02?: Code
  num03?: Code
  /** 1: the user may delete it, and edit it until it is scrapped. */
  power?: Code
  createTime?: Time
  updateTime?: Time
}

/** One upkeep, repair, transfer or scrapping of one asset. */
export interface OperateRecord {
  id: number
  /** 1 upkeep, 2 repair, 3 transfer, 4 scrap. */
  operate?: number
  equipName?: Text
  equipCode?: Text
  areaName?: Text
  townName?: Text
  createUserName?: Text
  createUserId?: UserId
  remark?: Text
  picUrl?: Text
  /** 1 not reported, 2 with the approver, 3 and 5 returned, 4 approved. */
  reState?: Code
  gaveUp?: Code
  /** The returns so far; only in the answer for one record. */
  backList?: { createTime?: Time; backExplain?: Text }[] | null
  createTime?: Time
  updateTime?: Time
  /** What was done: the item of upkeep or repair. */
  changeType?: Text
  /** Why: the reason of a transfer or scrapping, the findings of an upkeep. */
  caption?: Text
  /** The place of a repair or scrapping; where a transferred asset was kept. */
  location01?: Text
  axis01?: Text

  useUserName?: Text
  useUserId?: UserId
  belongYear?: Text
  belongMonth?: Text
  supName?: Text

  repairMoney?: Text
  amount?: null
  /** 1: the result of the repair has been entered. */
  isWx?: Code
  wxState?: Text
  wxPicUrl?: Text

  /** Where a transfer goes. */
  location02?: Text
  axis02?: Text
  leaveUserName?: Text
  leaveUserId?: UserId
  arriveUserName?: Text
  arriveUserId?: UserId
}

export interface Squad { id: number; displayName?: Text }

/** A record as a form holds it; a new one has no id yet. */
type Draft<T> = Omit<T, 'id'> & { id?: Code; picFiles?: MediaUploadItem[] }
export type AssetDraft = Draft<EquipmentAsset>
/** `isApp`: 1 saves and reports up, 2 only saves. */
export type RecordDraft = Draft<OperateRecord> & { isApp?: 1 | 2; picUrls?: string[] }

export type RepairResult = Pick<RecordDraft, 'id' | 'equipName' | 'equipCode' | 'areaName' | 'isWx' | 'wxState' | 'wxPicUrl'> & {
  wxPicFiles: MediaUploadItem[]
}

/** `review`: 1 passes, 2 returns. */
export type Decision = { ids: number[]; review: 1 } | { ids: number[]; review: 2; backExplain: string }

export interface SearchQuery extends PageQuery { areaid?: number; keyWord: string; startTime?: Text; endTime?: Text }
export interface AssetQuery extends SearchQuery { gaveUp?: Code; state: Code }
export interface RecordQuery extends SearchQuery { operate: number; appState: number; isWx?: Code }
export interface AssetRecordsQuery extends PageQuery { operate: number; appState: 0; equipCode: string }
export interface SquadQuery extends SearchQuery { id: UserId }
