import { markerPicture } from '@/components/map/markers'
import { getLngLatBounds } from '@/core/map/MapUtils'
import { toPosition } from '@/core/map/places'
import { drawClusters, type LiveMap, type Marker, type Position } from '@/platform/map'

/** One of the many typed points of a map. */
export interface ClusterPoint {
  /** Longitude and latitude, numbers or numeric texts. */
  lnglat: (number | string)[]
  /** Tells the picture. */
  type: string
  /** The page's own record. */
  data?: any
  /** A chosen point stays chosen when all points are drawn anew, as long as one has its id. */
  id?: number | string | null
  [more: string]: unknown
}
interface Chosen { point: ClusterPoint; marker: Marker }

const chosenPicture = '/static/icons/map/dituxianshi.png'
const otherwise = '/static/logo.png'
const car = 'vehicle808'

/** A pill hardly wider than its cell of the grid lies over no other. A picture for each of thirty types would run off the screen. */
const MOST_PICTURES = 2

type Size = [width: number, height: number]
const box = (iconPath: string, [width, height]: Size) => markerPicture({ iconPath, width, height })
const whole: Size = [32, 32]
const carSize: Size = [13, 26]

export interface PointOptions {
  /** Where a place of ours lies on a map that has other coordinates. */
  toMap?: (longitude: number, latitude: number) => Position
  /** Only the first points move the map; later ones leave it where the user has put it. */
  fitOnce?: boolean
  /** The types whose lone points have a size of their own. */
  sizes?: Record<string, Size>
  smallPills?: boolean
}

/** Sets the map to points with a quarter of their span around them; a single one leaves it where it is. `closer`: to part points in one place. */
export function fitToPoints(live: LiveMap, positions: Position[], closer = 0) {
  if (positions.length < 2) return
  const { lb, rt } = getLngLatBounds(positions)
  const [spareLng, spareLat] = [(rt[0] - lb[0]) / 4, (rt[1] - lb[1]) / 4]
  // Several things in one place have no span to fit to.
  if (!spareLng && !spareLat) live.steer(map => map.setZoomAndCenter(Math.min(19, Math.max(17, map.getZoom() + closer)), lb, true))
  else live.fit({ lb: [lb[0] - spareLng, lb[1] - spareLat], rt: [rt[0] + spareLng, rt[1] + spareLat] })
}

/** The typed points of a map: close ones in a pill with the pictures of their first types, and one of them chosen by a tap. */
export class TypedPoints {
  private chosen: Chosen | null = null
  private remove = () => {}
  private fitted = false

  constructor(
    private readonly live: LiveMap,
    private readonly pictureOf: (type: string) => string | undefined,
    private readonly tap: (point: ClusterPoint, marker: Marker) => void,
    private readonly options: PointOptions = {},
  ) {}

  draw(points: ClusterPoint[]) {
    this.remove()
    this.remove = () => {}
    const { toMap, fitOnce } = this.options
    const placed = points.flatMap((point) => {
      const at = toPosition(point.lnglat)
      return at ? [{ point, at: toMap?.(...at) ?? at }] : []
    })
    if (!placed.length) return
    if (!fitOnce || !this.fitted) fitToPoints(this.live, placed.map(({ at }) => at))
    this.fitted = true
    this.remove = drawClusters(this.live, placed, ({ at }) => at, {
      gridSize: 60,
      onPoint: true,
      drawOne: ({ point }, marker) => {
        const isChosen = point.id != null && String(this.chosen?.point.id) === String(point.id)
        if (isChosen) this.chosen = { point, marker }
        const size = point.type === car ? carSize : isChosen ? whole : this.size(point)
        marker.setContent(box(isChosen ? chosenPicture : this.picture(point), size))
        marker.setExtData(point.data)
      },
      drawMany: (members, marker) => {
        marker.setContent(this.pill(members.map(({ point }) => point)))
        // Its first picture stands where a lone point has its own.
        marker.setAnchor('top-left')
        marker.setOffset([-16, -16])
      },
      tapOne: ({ point }, marker) => {
        this.restore()
        marker.setContent(box(chosenPicture, whole))
        this.chosen = { point, marker }
        this.tap(point, marker)
      },
      tapMany: members => fitToPoints(this.live, members.map(({ at }) => at), 2),
    }).remove
  }

  /** No point is chosen any more. */
  restore() {
    if (this.chosen) this.chosen.marker.setContent(box(this.picture(this.chosen.point), this.size(this.chosen.point)))
    this.chosen = null
  }

  private picture(point: ClusterPoint) {
    return this.pictureOf(point.type) || otherwise
  }

  private size(point: ClusterPoint) {
    return this.options.sizes?.[point.type] ?? whole
  }

  private pill(members: ClusterPoint[]) {
    const types = [...new Map(members.map(point => [point.type, point])).values()].slice(0, MOST_PICTURES)
    const pill = document.createElement('div')
    const side = this.options.smallPills ? 20 : 22
    pill.className = this.options.smallPills ? 'map-pill small' : 'map-pill'
    types.forEach((point, i) => {
      const picture = box(this.picture(point), [side, side])
      // The second begins 12 pixels after the first.
      picture.style.marginLeft = i ? `${12 - side}px` : '0'
      pill.append(picture)
    })
    pill.append(String(members.length))
    return pill
  }
}
