import { locate } from '@/core/map/locate'
import type { MapMarker, MapPoint } from '@/core/map/MapUtils'
import { isPLVByType } from '@/core/mode'
import { System } from '@/core/system'
import { toast } from '@/platform/messages'

const ownId = 112233

/** Size and own position for a page that shows one record on a plain map. */
export function useWMapHook() {
  const common = { width: '100%', transition: 'all 0.5s ease' }
  const small = { ...common, height: '250px' }
  // The page's bar takes 44 pixels, a notch another 46; 22 go below the rounded edge of what follows.
  const free = window.innerHeight - (isPLVByType() ? 0 : 44 - 22 + (System.getCurrentSystemInfo().safeAreaInsets.top ? 46 : 0))
  const full = { ...common, height: `${free}px`, position: 'relative' as const, top: 0, left: 0, zIndex: 300 }
  let current: typeof small | typeof full = small

  return {
    getMapStyle: () => current,
    /** Switches between small and full screen. */
    changeMapStyle: () => current = current === small ? full : small,
    /** Moves the map to the user and puts them among the page's markers, before the record's own. */
    async toGetLocation(mapContext: { moveToLocation(place: MapPoint): void } | null | undefined, holder: { covers?: MapMarker[] }) {
      try {
        const place = await locate()
        const mine: MapMarker = { id: ownId, ...place, iconPath: '/static/images/map_icon_location.png', width: 40, height: 40, anchor: 'center' }
        mapContext?.moveToLocation(place)
        const others = holder.covers ?? []
        holder.covers = others.some(({ id }) => id === ownId) ? others.map(marker => marker.id === ownId ? mine : marker) : [...others.slice(0, -1), mine, ...others.slice(-1)]
      } catch {
        toast('定位失败', { icon: 'error' })
      }
    },
  }
}
