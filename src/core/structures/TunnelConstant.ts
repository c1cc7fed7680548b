import { DETAIL_TYPE_DAY, DETAIL_TYPE_NIGHT, DETAIL_TYPE_OFTEN } from '@/core/BridgeConstant'
import { numberIn } from '@/core/text/codes'

const menus = new Map<number | undefined, number>([[108871, DETAIL_TYPE_DAY], [108872, DETAIL_TYPE_NIGHT], [108873, DETAIL_TYPE_OFTEN]])

export const TunnelConstant = {
  /** What the list of records shows when no menu has opened it. */
  TUNNEL_DETAIL_TYPE_DAY: DETAIL_TYPE_DAY,
  /** The patrol kind of a tunnel menu, whose code comes as a number or as its text; null for any other menu. */
  tunnelMenuCodeToDetailType: (menuUrl: unknown) => menus.get(numberIn(menuUrl)) ?? null,
}
