import type { LiveMap } from './liveMap'
import type { ClusterContext, Marker, Position } from './types'

export interface ClusterLook<T> {
  gridSize?: number
  maxZoom?: number
  /** Stands on one of its points, which keeps it clear of its neighbours; the middle of all may lie close to theirs. */
  onPoint?: boolean
  /** Gives the marker of a lone point its look. */
  drawOne: (item: T, marker: Marker) => void
  drawMany: (items: T[], marker: Marker) => void
  tapOne?: (item: T, marker: Marker) => void
  tapMany?: (items: T[], marker: Marker) => void
}

/**
 * Draws points as one clustered layer and gives back how to remove it. The map must have the plug-in MarkerCluster.
 * The script hands its members over as copies, so they carry their place in the caller's list.
 */
export function drawClusters<T>(live: LiveMap, items: T[], placeOf: (item: T) => Position, look: ClusterLook<T>) {
  const shown = new WeakMap<Marker, T[]>()
  const take = ({ marker, data, clusterData }: ClusterContext) => {
    const members = (clusterData ?? data ?? []).map(({ at }) => items[at])
    if (!members.length) return
    // A marker may be drawn again, for other members, and must not hear its taps twice.
    if (!shown.has(marker)) {
      marker.on('click', () => {
        const now = shown.get(marker)!
        if (now.length > 1) look.tapMany?.(now, marker)
        else look.tapOne?.(now[0], marker)
      })
    }
    shown.set(marker, members)
    // Whatever the script starts with: a look stands on its point unless it says otherwise.
    marker.setAnchor('center')
    marker.setOffset([0, 0])
    if (members.length > 1) look.drawMany(members, marker)
    else look.drawOne(members[0], marker)
  }
  const layer = new live.script.MarkerCluster(live.map, items.map((item, at) => ({ lnglat: placeOf(item), at })), {
    gridSize: look.gridSize ?? 60,
    minZoom: 3,
    maxZoom: look.maxZoom ?? 18,
    averageCenter: !look.onPoint,
    // What a tap does is told by the look; the script would zoom as well.
    zoomOnClick: false,
    renderMarker: take,
    renderClusterMarker: take,
  })
  return { layer, remove: () => layer.setMap(null) }
}
