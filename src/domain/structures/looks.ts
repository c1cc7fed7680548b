import { parseLngLat, type MapMarker } from '@/core/map/MapUtils'
import { TUNNEL } from '@/core/structures/records'
import { sameCode } from '@/core/text/codes'

export const pins = {
  bridge: '/static/icons/map/select_bridge.png',
  tunnel: '/static/icons/map/select_tunnel.png',
  /** Where a patrol was made, and the bridge on the location picker. */
  visit: '/static/icons/map/select_bridge2.png',
}

export const pinLook = (id: number | undefined, iconPath: string) => ({ id: id ?? 0, iconPath, width: 30, height: 40 })

/** The one marker of a place; none where the text is no point. */
export function pinAt(place: string | null | undefined, id: number | undefined, iconPath: string): MapMarker[] {
  const point = parseLngLat(place)
  return point ? [{ ...point, ...pinLook(id, iconPath) }] : []
}

export const categoryColors = { bridge: '#977cfa', tunnel: '#eeb53b' }
export const categoryColor = (category: unknown) => category === TUNNEL ? categoryColors.tunnel : categoryColors.bridge

export const isPatrolled = (state: unknown) => sameCode(state, 1)
export const isDangerous = ({ isDanger }: { isDanger?: number | null }) => sameCode(isDanger, 2)
export const patrolState = (state: unknown) => isPatrolled(state) ? { text: '已巡查', color: '#2E5BFE' } : { text: '未巡查', color: '#757575' }
