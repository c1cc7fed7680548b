/*
 * Translates the state codes of assets and records into names and colours, and answers the
 * questions that depend on them. Codes are compared through `sameCode` or turned into numbers
 * first. Some answers also depend on the signed-in user's type.
 */
import { sameCode } from '@/core/text/codes'
import { isUserAuthType, UserAuthType } from '@/core/user'
import type { EquipmentAsset, OperateRecord } from './types'

export interface State { name: string; color: string }

const [green, red, orange, blue, grey] = ['#00A25B', '#ED4837', '#F38F0D', '#2E5BFD', '#939393']

const assetStates: Record<number, State | undefined> = {
  1: { name: '正常', color: green },
  2: { name: '报废中', color: red },
  3: { name: '维修中', color: orange },
  4: { name: '调拨中', color: blue },
}
const recordStates: Record<number, State | undefined> = {
  1: { name: '未上报', color: grey },
  2: { name: '已上报', color: orange },
  3: { name: '被退回', color: red },
  4: { name: '审批通过', color: green },
  5: { name: '已退回', color: red },
}

export const isScrapped = ({ gaveUp }: Pick<EquipmentAsset, 'gaveUp'>) => sameCode(gaveUp, 1)
/**
 * A missing or unlisted code has no entry, so the result is undefined.
 */
export const assetState = ({ state }: EquipmentAsset) => assetStates[Number(state)]
/** Only for such an asset can a record be filed. */
export const isInUse = (asset: EquipmentAsset) => sameCode(asset.state, 1) && !isScrapped(asset)

export const isRoadChiefOffice = () => isUserAuthType(UserAuthType.ZLZBGS)

const isApproved = ({ reState }: OperateRecord) => sameCode(reState, 4)
export const isRepaired = ({ isWx }: OperateRecord) => sameCode(isWx, 1)
/**
 * The gap between approval and result: `reState` 4 while `isWx` is not 1. Before approval
 * `repairNote` stays empty.
 */
export const awaitsResult = (repair: OperateRecord) => isApproved(repair) && !isRepaired(repair)
export const repairNote = (repair: OperateRecord) => isRepaired(repair) ? '已维修' : awaitsResult(repair) ? '未维修' : ''

export function recordState(record: OperateRecord): State | undefined {
  // An approved record of a scrapped asset shows no state at all.
  if (isApproved(record) && isScrapped(record)) return
  // The office is the one that returns.
  if (sameCode(record.reState, 3) && isRoadChiefOffice()) return { name: '退回', color: red }
  // Null becomes 0 and finds no entry, and neither does state 6.
  return recordStates[Number(record.reState)]
}
