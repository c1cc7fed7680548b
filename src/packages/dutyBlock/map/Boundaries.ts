import type { AreaId } from '@/core/areas'
import { getLngLatBounds } from '@/core/map/MapUtils'
import type { AreaBlockCount } from '@/domain/blocks/records'
import type { LineOptions, LiveMap, Overlay } from '@/platform/map'
import { isOutlined, shapeOf, type AreaShape, type LevelLimits } from './areas'
import { PACE, type OutlineSource, type Wait } from './districtOutlines'

interface NamedArea { id?: AreaId; name?: string }
interface Helpers { outlineOf: OutlineSource; wait: Wait; tapLabel: (row: AreaBlockCount) => void }

const solid: LineOptions = { strokeWeight: 3, strokeStyle: 'solid' }
const dashed: LineOptions = { strokeWeight: 2, strokeStyle: 'dashed', strokeDasharray: [10, 5] }
const FREE_PIXELS = 60

function labelOf({ gridCount, areaName }: AreaBlockCount) {
  const label = Object.assign(document.createElement('button'), { className: 'block-count-label' })
  label.append(Object.assign(document.createElement('b'), { textContent: `${gridCount ?? 0}个` }), areaName)
  return label
}

/** The outlines on the block map: the area in view, the areas below it with their counts, and a patroller's county as the focus. */
export class Boundaries {
  /** Each drawing has its number; one that finds a higher number has been overtaken and stops. */
  private version = 0
  private drawn: Overlay[] = []
  /** The area that the view was fitted to. Its counts may come much later, and must not take the view from the user again. */
  private fitted?: AreaId
  private focus: { area: NamedArea; polygon?: Overlay } = { area: {} }

  constructor(private readonly live: LiveMap, private readonly helpers: Helpers) {}

  get begun() {
    return this.version > 0
  }

  async draw(current: NamedArea, rows: AreaBlockCount[], limits: LevelLimits) {
    this.clear()
    if (current.id !== this.fitted) this.fitted = undefined
    const { version } = this
    const overtaken = () => version !== this.version

    const own = current.id && current.name ? await this.shape(current) : undefined
    if (overtaken()) return
    if (own) this.drawn.push(this.polygon(own, solid))
    if (own && !this.focus.area.id && !this.fitted) {
      this.fit(own)
      this.fitted = current.id
    }

    for (const [at, row] of rows.entries()) {
      if (!isOutlined(row, limits)) continue
      if (at) await this.helpers.wait(PACE)
      if (overtaken()) return
      const shape = await this.shape({ id: row.areaId, name: row.areaName })
      if (overtaken()) return
      if (shape) this.drawn.push(this.polygon(shape, dashed), this.label(shape, row))
    }
  }

  /** While there is a focus, the view is fitted to it and to no other area. */
  async drawFocus(area: NamedArea) {
    this.focus.polygon?.setMap(null)
    this.focus = { area }
    const shape = area.id && area.name ? await this.shape(area) : undefined
    if (!shape || this.focus.area !== area) return
    this.focus.polygon = this.polygon(shape, solid)
    this.fit(shape)
  }

  /** Takes away all but the focus, and stops a drawing under way. */
  clear() {
    this.version++
    for (const overlay of this.drawn.splice(0)) overlay.setMap(null)
  }

  /** The map is about to go with all that is on it: nothing more may be drawn. */
  end() {
    this.version++
    this.focus = { area: {} }
  }

  private shape({ id, name }: NamedArea) {
    return this.helpers.outlineOf(id, name).then(shapeOf, fault => void console.warn(fault))
  }

  private fit({ ring }: AreaShape) {
    this.live.fit(getLngLatBounds(ring), FREE_PIXELS)
  }

  private polygon({ ring }: AreaShape, look: LineOptions) {
    const polygon = new this.live.script.Polygon({ path: ring, fillOpacity: 0, strokeColor: '#2980FF', strokeOpacity: 1, bubble: true, ...look })
    polygon.setMap(this.live.map)
    return polygon
  }

  private label({ centre }: AreaShape, row: AreaBlockCount) {
    const marker = new this.live.script.Marker({ position: centre, content: labelOf(row), anchor: 'bottom-center', zIndex: 1000, bubble: false })
    marker.on('click', () => this.helpers.tapLabel(row))
    marker.setMap(this.live.map)
    return marker
  }
}
