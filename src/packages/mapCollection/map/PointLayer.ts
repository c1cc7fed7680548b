import { markerPicture } from '@/components/map/markers'
import { getLngLatBounds } from '@/core/map/MapUtils'
import { drawClusters, type LiveMap, type Marker } from '@/platform/map'
import type { MonitoredPoint } from '../records'
import { looks } from '../states'
import { codeOf, type Placed } from './groups'

/** The states of its points in the order in which they first occur, and their number. */
function clusterBox(members: Placed[]) {
  const box = Object.assign(document.createElement('div'), { className: 'map-count' })
  box.style.cssText = 'border: 1px solid #777777; border-radius: 15px; color: #333333'
  const present = [...new Set(members.map(({ state }) => state))].map(state => looks[state])
  box.append(...present.map(({ symbol, name }) => markerPicture({ iconPath: symbol, width: 15, height: 12, title: name })), String(members.length))
  return box
}

/** The points on the map, in clusters, one of them selected. Drawing them anew never moves the view. */
export class PointLayer {
  private clusters?: { remove: () => void }
  /** The markers that stand for a single point. */
  private readonly singles = new Map<Marker, Placed>()
  private selected?: string

  constructor(private readonly live: LiveMap, private readonly tap: (point: MonitoredPoint) => void) {}

  draw(placed: Placed[]) {
    this.remove()
    if (!placed.length) return
    this.clusters = drawClusters(this.live, placed, ({ at }) => at, {
      gridSize: 60,
      drawOne: (one, marker) => {
        this.singles.set(marker, one)
        this.dress(marker, one)
      },
      drawMany: (members, marker) => {
        this.singles.delete(marker)
        marker.setContent(clusterBox(members))
      },
      tapOne: ({ point }) => this.tap(point),
      tapMany: members => this.live.fit(getLngLatBounds(members.map(({ at }) => at)), 100),
    })
  }

  select(code?: string) {
    const changing = [this.selected, code]
    this.selected = code
    for (const [marker, one] of this.singles) if (changing.includes(codeOf(one.point))) this.dress(marker, one)
  }

  remove() {
    this.clusters?.remove()
    this.clusters = undefined
    this.singles.clear()
  }

  /** At either size the tip of the pin stands on its point. */
  private dress(marker: Marker, { point, state }: Placed) {
    const look = looks[state]
    const isSelected = codeOf(point) === this.selected
    const picture = isSelected ? { iconPath: look.selected, width: 50, height: 70 } : { iconPath: look.marker, width: 30, height: 40 }
    marker.setAnchor('bottom-center')
    marker.setzIndex(isSelected ? 200 : 100)
    marker.setContent(markerPicture({ ...picture, title: `${point.bridgeName || point.location || '漫水点'} ${look.name}` }))
  }
}
