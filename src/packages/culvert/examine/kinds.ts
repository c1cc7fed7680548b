/*
 * Turns a detail type or a menu number into what the culvert pages need: the pair of types for a
 * query, the fixed kind of a menu, or a badge.
 */
import { BridgeConstant, DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { numberIn } from '@/core/text/codes'

export interface Kind { mainType: number; detailType: number }
/**
 * 201 gives main type 2, 102 gives 1.
 */
export const kindOf = (detailType: number): Kind => ({ mainType: detailType > 200 ? 2 : 1, detailType })

const menuKinds = new Map<number | undefined, number>([[108841, DETAIL_TYPE_DAY], [108842, DETAIL_TYPE_NIGHT], [108843, DETAIL_TYPE_OFTEN]])
/** The kind that a menu is fixed to; none where the user switches between day and night. */
export const menuKind = (menuUrl: unknown) => menuKinds.get(numberIn(menuUrl))

const badges = [
  { kinds: [DETAIL_TYPE_DAY, 301], picture: '/static/images/events/p_icon_r.png' },
  { kinds: [DETAIL_TYPE_NIGHT, 302], picture: '/static/images/events/p_icon_yj.png' },
  { kinds: [DETAIL_TYPE_OFTEN, 303], picture: '/static/images/events/p_icon_jc.png' },
]

export function badgeOf(detailType: unknown) {
  // `Number` lets the text '303' match; null becomes 0, which is in no list.
  const badge = badges.find(({ kinds }) => kinds.includes(Number(detailType)))
  if (!badge) return
  // Name and colour come from the first kind, so 302 looks like `DETAIL_TYPE_NIGHT`.
  const [kind] = badge.kinds
  return { picture: badge.picture, name: BridgeConstant.getDetailTypeName(kind), color: BridgeConstant.getDetailTypeColor(kind) }
}
