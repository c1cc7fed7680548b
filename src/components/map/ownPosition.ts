import { locate } from '@/core/map/locate'
import type { MapPoint } from '@/core/map/MapUtils'
import type { LiveMap, Marker } from '@/platform/map'

/** A dot where the device is. */
export function ownDot(live: LiveMap, { longitude, latitude }: MapPoint): Marker {
  const dot = document.createElement('div')
  dot.className = 'map-own'
  dot.setAttribute('role', 'img')
  dot.setAttribute('aria-label', '我的位置')
  return new live.script.Marker({ position: [longitude, latitude], content: dot, anchor: 'center', zIndex: 900, clickable: false })
}

export const showOwnPosition = (live: LiveMap) =>
  locate().then(place => live.whenComplete(() => live.map.add(ownDot(live, place))), fault => console.log('定位失败', fault))
