import { locate } from '@/core/map/locate'
import { recordPile } from '@/core/piles/PileUtil'
import { RoadAPI } from '@/core/roads/RoadAPI'
import { latestOnly } from '@/platform/latest'
import type { InfoWindow, LiveMap, Marker, Position } from '@/platform/map'
import { windowOver } from '../cluster/PileWindow'
import { ownMarker } from '../cluster/useClusterMap'
import type { RoadLayer } from './RoadLayer'

export interface OwnPosition {
  /** `unasked`: the map looks for the user by itself, and then leaves a view alone that they have chosen meanwhile. */
  find(atOnce: boolean, unasked?: boolean): Promise<void>
}

const ownPlace = () => locate().then(({ longitude, latitude }): Position => [longitude, latitude], fault => console.log('定位失败', fault))

const FLIGHT = 200

/** Goes close to the user, at once or in a short flight, and tells the pile of the road that they stand on. */
export class PositionWithPile implements OwnPosition {
  private marker?: Marker
  private window?: InfoWindow
  private readonly newest = latestOnly()

  constructor(private readonly live: LiveMap, private readonly roads: RoadLayer) {}

  async find(atOnce: boolean, unasked = false) {
    const at = await ownPlace()
    if (!at) return
    this.live.whenComplete(() => {
      this.window?.close()
      this.window = undefined
      this.marker?.setMap(null)
      this.marker = ownMarker(this.live, at, true)
      this.marker.on('click', () => this.window?.open(this.live.map, at))
      this.marker.setMap(this.live.map)
      // The map server can only be asked about a place in view.
      if (unasked && this.live.touched) return
      this.live.steer(map => map.setZoomAndCenter(15, at, atOnce, FLIGHT))
      void this.tellPile(at, atOnce)
    })
  }

  private async tellPile(at: Position, arrived: boolean) {
    try {
      if (!arrived) await this.newest(new Promise(done => setTimeout(done, FLIGHT)))
      const pile = await this.newest(this.pileAt(at))
      const content = Object.assign(document.createElement('div'), { className: 'map-window plain', textContent: pile || '无桩号' })
      this.live.whenComplete(() => (this.window = windowOver(this.live, content)).open(this.live.map, at))
    } catch (fault) {
      console.error('获取桩号数据失败:', fault)
    }
  }

  private async pileAt([lngVal, latVal]: Position) {
    const road = (await this.roads.queryFeatureInfo([lngVal, latVal]))?.features?.[0]?.properties
    return road && recordPile((await RoadAPI.searchPathPile({ rdPathCode: road.rd_path_code, latVal, lngVal, areaid: road.areaid })).data)
  }
}

/** The pause between two fixes of a gliding position, and so the time of each glide. */
export const FIX_PAUSE = 2000

/** A marker that glides to each new fix. The map follows only when it is told to. */
export class GlidingPosition implements OwnPosition {
  private marker?: Marker
  private asked = 0
  private shown = 0

  constructor(private readonly live: LiveMap, private readonly toMap?: (...place: Position) => Position) {}

  async find(centre: boolean, unasked = false) {
    const turn = ++this.asked
    const place = await ownPlace()
    if (!place) return
    const at = this.toMap?.(...place) ?? place
    this.live.whenComplete(() => {
      if (centre && !(unasked && this.live.touched)) this.live.steer(map => map.setCenter(at, true))
      // Fixes may take longer than their pause: each counts, unless a newer one is there already.
      if (turn < this.shown) return
      this.shown = turn
      if (this.marker) this.marker.moveTo(at, { duration: FIX_PAUSE, autoRotation: false })
      else this.live.map.add(this.marker = ownMarker(this.live, at))
    })
  }
}
