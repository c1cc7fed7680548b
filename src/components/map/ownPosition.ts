import { shallowRef, watch } from 'vue'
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

/** Looks once where the device is. The dot then follows `latestFix`, where the page takes fixes of its own. */
export function showOwnPosition(live: LiveMap, latestFix: () => MapPoint | undefined) {
  const found = shallowRef<MapPoint>()
  locate().then((place) => { found.value = place }, fault => console.log('定位失败', fault))

  let dot: Marker | undefined
  watch(() => latestFix() ?? found.value, place => place && live.whenComplete(() => {
    if (dot) dot.setPosition([place.longitude, place.latitude])
    else live.map.add(dot = ownDot(live, place))
  }), { immediate: true })
}
