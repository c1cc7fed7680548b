import { getLngLatBounds, type CornerBounds } from '@/core/map/MapUtils'
import { toPosition } from '@/core/map/places'
import type { Line, LineOptions, LiveMap, LngLat, Marker, Position, TapEvent } from '@/platform/map'
import { labelPlace, visibleRun } from './labelPlace'

/** A line of the road network: the script's drawing options, and what we know of the section. */
export interface RoadLine extends LineOptions {
  path: Position[]
  /** Its normal colour, also of its label. */
  color?: string
  /** Text of its label; without one it has none. */
  text?: string
  data: { rdPathCode: string; areaid?: number | string; [more: string]: unknown }
  id?: number | string
}
interface Road { given: RoadLine; path: Position[]; box: CornerBounds; line: Line; label?: Label }
interface Label { marker: Marker; element: HTMLElement; road: Road }

const highlightColour = '#f5c442'
const colourOf = ({ color, strokeColor }: RoadLine) => color ?? strokeColor ?? '#3366FF'
/** Sections of one route share the first letters of its code. */
const routeOf = (road: Road) => String(road.given.data?.rdPathCode ?? '').slice(0, 4)

/** The road lines of a map with their labels, which turn with the road and stay on the part in view. */
export class RoadLines {
  highlighted: RoadLine | null = null
  private roads: Road[] = []
  private labels: Label[] = []
  /** By text; the last one with a text follows the view. */
  private readonly leading = new Map<string, Label>()

  constructor(private readonly live: LiveMap, private readonly tap: (place: LngLat, road: RoadLine, onLabel: boolean) => void) {}

  draw(lines: RoadLine[]) {
    const { map, script } = this.live
    this.clear()
    for (const given of lines) {
      const path = (given.path ?? []).map(toPosition).filter(point => point !== null)
      if (path.length < 2) continue
      const road: Road = { given, path, box: getLngLatBounds(path), line: new script.Polyline({ ...given, path }) }
      road.line.on('click', (event: TapEvent) => this.tap(event.lnglat, given, false))
      if (given.text) this.addLabel(road, given.text)
      this.roads.push(road)
    }
    map.add(this.roads.map(road => road.line))
    this.showLabels()
  }

  private addLabel(road: Road, text: string) {
    const element = document.createElement('div')
    element.className = 'map-road-label'
    element.textContent = text
    element.style.color = road.given.color ?? '#3366FF'
    const { at, angle } = labelPlace(road.path)
    // Below the points, which are smaller.
    const marker = new this.live.script.Marker({ position: at, angle, content: element, anchor: 'center', cursor: 'pointer', zIndex: 5 })
    const label: Label = { marker, element, road }
    marker.on('click', (event: TapEvent) => this.tap(event.lnglat, label.road.given, true))
    road.label = label
    this.labels.push(label)
    this.leading.set(text, label)
    this.live.map.add(marker)
  }

  clear() {
    this.live.map.remove([...this.roads.map(road => road.line), ...this.labels.map(label => label.marker)])
    this.roads = []
    this.labels = []
    this.leading.clear()
    this.highlighted = null
  }

  /** One line at a time stands out; none with `null`. */
  highlight(wanted: RoadLine | null) {
    if (this.highlighted === wanted) return
    const paint = (given: RoadLine | null, colour?: string) => {
      const road = this.roads.find(one => one.given === given)
      if (!road) return
      road.line.setOptions({ strokeColor: colour ?? colourOf(road.given) })
      if (road.label) road.label.element.style.color = colour ?? road.given.color ?? '#3366FF'
    }
    paint(this.highlighted)
    paint(this.highlighted = wanted, highlightColour)
  }

  private shown = true
  showLabels() {
    const wanted = this.live.map.getZoom() >= 13
    for (const { marker } of this.labels) marker[wanted ? 'show' : 'hide']()
    this.shown = wanted
  }

  /** After a move: each route's label goes to its longest piece in view. */
  placeLabels() {
    const zoom = this.live.map.getZoom()
    if (this.shown !== zoom >= 13) this.showLabels()
    if (!this.leading.size || zoom <= 14) return
    const view = this.live.view()
    const best = new Map<string, { road: Road; run: Position[] }>()
    for (const road of this.roads) {
      const { lb, rt } = road.box
      if (lb[0] > view.rt[0] || rt[0] < view.lb[0] || lb[1] > view.rt[1] || rt[1] < view.lb[1]) continue
      const run = visibleRun(road.path, view), route = routeOf(road), before = best.get(route)
      if (!before || run.length > before.run.length) best.set(route, { road, run })
    }
    for (const [route, { road, run }] of best) {
      const label = this.leading.get(route)
      if (!label) continue
      const { at, angle } = labelPlace(run)
      label.marker.setPosition(at)
      label.marker.setAngle(angle)
      if (label.road.label === label) label.road.label = undefined
      label.road = road
      road.label = label
    }
  }
}
