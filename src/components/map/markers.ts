import { pictureURL } from '@/core/assets'
import type { MapMarker } from '@/core/map/MapUtils'
import type { LiveMap, Marker } from '@/platform/map'

/** Stands where a marker's own picture can't be had. */
const dot = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 30"><circle cx="15" cy="15" r="9" fill="#2E5BFE" stroke="#fff" stroke-width="3"/></svg>')}`

/** A picture as marker content, built from values: what the server sent stays an attribute. */
export function markerPicture({ iconPath, width = 30, height = 30, title }: Pick<MapMarker, 'iconPath' | 'width' | 'height' | 'title'>) {
  const picture = new Image(width, height)
  picture.onerror = () => {
    picture.onerror = null
    picture.src = dot
  }
  picture.src = pictureURL(iconPath)
  picture.alt = title ?? '标记'
  picture.className = 'map-picture'
  return picture
}

interface Drawn { marker: Marker; look: string; turned: number }

/** Keeps the markers of a list on the map: those that stay are moved and turned, not made anew. */
export class MarkerSet {
  private drawn = new Map<string, Drawn>()

  constructor(private readonly live: LiveMap, private readonly tap: (marker: MapMarker) => void) {}

  draw(markers: MapMarker[]) {
    const before = this.drawn
    this.drawn = new Map()
    const seen = new Map<string, number>()
    for (const given of markers) {
      const longitude = Number(given.longitude), latitude = Number(given.latitude)
      if (!Number.isFinite(longitude) || !Number.isFinite(latitude)) continue
      // Ids may repeat: many markers are built with the id 0.
      const count = (seen.get(String(given.id)) ?? 0) + 1
      seen.set(String(given.id), count)
      const key = `${given.id}#${count}`
      const look = [given.iconPath, given.width, given.height, given.title, given.anchor].join()
      let one = before.get(key)
      if (one?.look === look) before.delete(key)
      else {
        const marker = new this.live.script.Marker({ position: [longitude, latitude], content: markerPicture(given), anchor: given.anchor ?? 'bottom-center' })
        marker.on('click', () => this.tap(marker.getExtData()))
        one = { marker, look, turned: 0 }
        this.live.map.add(marker)
      }
      one.marker.setExtData(given)
      const at = one.marker.getPosition()
      if (at.lng !== longitude || at.lat !== latitude) one.marker.setPosition([longitude, latitude])
      const turned = given.rotate ?? 0
      if (one.turned !== turned) one.marker.setAngle(one.turned = turned)
      this.drawn.set(key, one)
    }
    for (const { marker } of before.values()) this.live.map.remove(marker)
  }
}
