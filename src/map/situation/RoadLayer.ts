import type { Layer, LiveMap, Position } from '@/platform/map'
import type { Page } from '@/platform/pages'
import { queryFeatures } from '../wms'
import { asksForRoads, type WmsDatas } from './filters'
import type { Ground } from './grounds'
import { proxied, type SectionProperties } from './proxy'

/** A map that has only just come is still being fitted: its first roads wait that long. */
const FIRST_PAUSE = 1000

/** The roads that the map server draws over a map, and what it knows at a place. */
export class RoadLayer {
  private wanted?: WmsDatas
  private layer?: Layer
  private paused = false
  private nudged = false
  private endPause = () => {}

  constructor(private readonly live: LiveMap, private readonly ground: Ground, private readonly page: Page) {}

  /** Replaces the layer; without an argument by one of the same roads. */
  initWms(wanted = this.wanted) {
    this.endPause()
    this.layer?.setMap(null)
    this.layer = undefined
    this.wanted = wanted
    const source = this.source()
    if (!asksForRoads(source.filter ?? '')) return
    if (this.paused) {
      this.layer = this.ground.addRoads(this.live, source)
      this.nudge()
    } else {
      this.paused = true
      this.endPause = this.page.timeout(() => this.live.whenComplete(() => this.initWms()), FIRST_PAUSE)
    }
  }

  queryFeatureInfo(place: Position) {
    return queryFeatures<SectionProperties>(this.live, place, this.source())
  }

  private source() {
    return proxied(this.ground.layers, this.wanted ? this.ground.buildCQLFilter(this.wanted, this.live.map.getZoom()) : '')
  }

  private nudge() {
    if (!this.ground.needsNudge || this.nudged) return
    this.nudged = true
    // A map in the user's hand is drawn anew anyway.
    if (!this.live.inHand) this.live.steer(map => map.setZoom(map.getZoom(), true))
  }
}
