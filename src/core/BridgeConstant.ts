import { numberIn } from './text/codes'

/** Patrol kinds (`detailType`) of road inspections and of the patrols of bridges and culverts. */
export const DETAIL_TYPE_DAY = 101
export const DETAIL_TYPE_NIGHT = 102
export const DETAIL_TYPE_OFTEN = 201
/** By day or by night; it has no name, icon or colour of its own. */
export const DETAIL_TYPE_DAILY = 501

const looks = new Map<number | undefined, { name: string; icon: string; color: string }>([
  [DETAIL_TYPE_DAY, { name: '日间', icon: '/static/icons/dailyPatrol/icon_patrol_day.png', color: '#F9A34B' }],
  [DETAIL_TYPE_NIGHT, { name: '夜间', icon: '/static/icons/dailyPatrol/icon_patrol_night.png', color: '#2E5BFE' }],
  [DETAIL_TYPE_OFTEN, { name: '经常', icon: '/static/icons/dailyPatrol/icon_patrol_often.png', color: '#00B7CC' }],
])
const bridgeMenus = new Map<number | undefined, number>([[108821, DETAIL_TYPE_DAY], [108822, DETAIL_TYPE_NIGHT]])

/** Kinds and menu codes come as numbers or as their texts. */
export const BridgeConstant = {
  DETAIL_TYPE_DAY,
  DETAIL_TYPE_NIGHT,
  DETAIL_TYPE_OFTEN,
  getDetailTypeName: (kind: unknown) => looks.get(numberIn(kind))?.name ?? '',
  getDetailTypeIcon: (kind: unknown) => looks.get(numberIn(kind))?.icon ?? '',
  getDetailTypeColor: (kind: unknown) => looks.get(numberIn(kind))?.color ?? '#404040',
  /** The kind that a bridge patrol menu is fixed to; null where the user switches between day and night. */
  menuCodeToDetailType: (menuCode: unknown) => bridgeMenus.get(numberIn(menuCode)) ?? null,
}
