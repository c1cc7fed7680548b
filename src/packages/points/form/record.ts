import { pileFormat, recordPile } from '@/core/piles/PileUtil'
import type { RoadPoint, SentPoint } from '@/domain/points/records'
import { pileBoxes } from '@/domain/roads/useRoadPlace'

const keys = [
  'pointTypeId', 'typeCode', 'rdSectionCode', 'rdPathCode', 'rdPathId', 'name', 'townCode', 'townName', 'mapAxis', 'address',
  'picture', 'base64List', 'picUrl', 'adminUserId', 'code', 'rdPathName', 'mileage', 'status', 'id',
] as const

/** The server wants all of these keys and no others, the empty ones as null. */
export const formRecord = (point: Partial<RoadPoint>): SentPoint => Object.fromEntries(keys.map(key => [key, point[key] ?? null]))

export const NO_PILE = { km: '0', metres: '0' }
export const boxesOf = (pile: unknown) => pileBoxes(recordPile(pile)) ?? NO_PILE

/** The pile that was looked up or stored, unless the user has changed its boxes. */
export function mileageOf({ pile, km, metres }: { pile: string; km: string; metres: string }) {
  const known = boxesOf(pile)
  return km === known.km && metres === known.metres ? pile : pileFormat(`K${km || 0}+${metres || 0}`)
}

/** The first of the entries that is missing. Route id and photos are looked at after these. */
export function missingEntry({ id, name, typeCode, rdPathCode, rdSectionCode, address }: SentPoint) {
  if (!name?.trim()) return '请填写信息点名称'
  if (!typeCode) return '请选择类型'
  // Older points know their route only.
  if (!(id ? rdPathCode : rdSectionCode)) return '请选择所在路段'
  if (!address) return '请检查定位权限'
}
