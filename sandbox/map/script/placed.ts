import type L from 'leaflet'
import { Events } from './basics.ts'
import type { Map } from './map.ts'

/** What stands on one map at a time: a layer or an overlay. */
export abstract class Placed extends Events {
  layer: L.Layer | null = null
  protected map: Map | null = null

  /** Draws it on the map that it has come to, and has that map hold it. */
  protected abstract enter(map: Map): void
  protected abstract leave(map: Map): void

  setMap(map: Map | null) {
    if (map === this.map) return
    if (this.map) {
      this.layer?.remove()
      this.leave(this.map)
    }
    this.map = map
    if (map) this.enter(map)
  }
}
