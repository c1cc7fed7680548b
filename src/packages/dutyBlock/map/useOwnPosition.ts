import { markerPicture } from '@/components/map/markers'
import { locate } from '@/core/map/locate'
import type { LiveMap, Marker, Position } from '@/platform/map'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** The user's position on a map: asked for once, and again only as long as it isn't known. */
export function useOwnPosition() {
  const page = usePage()
  let position: Position | undefined
  let marker: Marker | undefined

  async function show(live: LiveMap) {
    const found = await page.alive(locate()).catch(() => undefined)
    if (!found) return toast('定位失败')
    position = [found.longitude, found.latitude]
    const content = markerPicture({ iconPath: '/static/images/map_icon_location.png', width: 32, height: 32, title: '我的位置' })
    marker?.setMap(null)
    // It takes no taps: they are meant for the road or the label under it.
    marker = new live.script.Marker({ position, content, anchor: 'center', zIndex: 1100, clickable: false })
    marker.setMap(live.map)
  }

  async function moveTo(live: LiveMap, animate: boolean) {
    if (!position) await show(live)
    if (position) live.steer(map => map.setZoomAndCenter(15, position!, !animate, 300))
  }

  return { show, moveTo }
}
