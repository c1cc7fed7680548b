import type { EditionName } from '../editions'
import type { Chosen, OptionGroup } from '../pieces/filter'
import { isRoadChiefOffice } from '../states'
import type { OperateRecord } from '../types'
import { kinds, type KindName } from './kinds'

/** Whose list it is: everybody's, or one of the approver's two tabs. */
export type Mode = 'plain' | 'pending' | 'processed'
export interface View { edition: EditionName; kind: KindName; mode: Mode }
export type ActionName = 'report' | 'remove' | 'edit' | 'return' | 'pass'

export function optionGroups({ kind, mode }: View): OptionGroup[] {
  if (kind === 'upkeep' || mode === 'pending') return []
  // The query counts "已上报" and "未上报" the other way round than a record's `reState` does.
  const options: OptionGroup['options'] = mode === 'plain' ? { 被退回: 3, 已上报: 1, 未上报: 2, 审批通过: 4 } : { 被退回: 3, 审批通过: 4 }
  const state: OptionGroup = { title: '状态', field: 'appState', options }
  return kind === 'repair' ? [state, { title: '维修情况', field: 'isWx', options: { 全部: 0, 已维修: 1, 未维修: 2 } }] : [state]
}

const everyState: Record<Mode, number> = { plain: 0, pending: 6, processed: 7 }

export const selectionOf = ({ kind, mode }: View, chosen: Chosen) => ({
  operate: kinds[kind].operate,
  appState: chosen.appState ?? everyState[mode],
  ...kind === 'repair' && { isWx: chosen.isWx ?? null },
})

export const offersAdding = ({ kind, mode }: View) => mode === 'plain' && !(kind === 'repair' && isRoadChiefOffice())

/** Whether the approval page keeps a list for each tab, or builds one anew at every switch. */
export const keepsTabs = (edition: EditionName, kind: KindName) => kind === 'scrap' || (kind === 'repair' && edition === 'material')

const isAmong = ({ reState }: OperateRecord, ...states: number[]) => states.includes(Number(reState))
const isInOwnHands = (record: OperateRecord) => !isAmong(record, 2, 4, 6)

export function rowActions({ edition, kind, mode }: View, record: OperateRecord): ActionName[] {
  if (kind === 'upkeep') return ['remove', 'edit']
  if (mode === 'pending') return ['return', 'pass']
  if ((mode === 'processed' && kind !== 'repair') || (kind === 'transfer' && edition === 'equipment')) return []
  const reports = kind === 'scrap' ? isAmong(record, 1, 3, 5) : !isAmong(record, 2, 4, 5)
  return [...reports ? ['report'] as const : [], ...isInOwnHands(record) ? ['remove', 'edit'] as const : []]
}

/** `isApproval`: opened from the repairs that wait for this user. */
export function detailActions(edition: EditionName, kind: KindName, record: OperateRecord, isApproval = false): ActionName[] {
  if (isApproval) return ['return', 'pass']
  if (kind === 'scrap') return isInOwnHands(record) ? ['remove', 'edit', 'report'] : []
  const offered = rowActions({ edition, kind, mode: 'plain' }, record)
  const possible: ActionName[] = kind === 'transfer' ? ['remove', 'report'] : ['remove', 'edit', 'report']
  return possible.filter(action => offered.includes(action))
}
