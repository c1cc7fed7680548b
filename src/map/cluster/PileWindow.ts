import { openPetalMapNavigation } from '@/core/shell'
import type { InfoWindow, LiveMap, LngLat, Marker, Position } from '@/platform/map'

/** Whatever a finger does on the button stays there; the map below would take it for a tap or a drag. */
const fingers = ['click', 'dblclick', 'mousedown', 'mouseup', 'touchstart', 'touchend', 'pointerdown', 'pointerup']

export interface PileOptions {
  /** Pixels between the point and the window's foot. */
  lift?: number
  /** Our coordinates of a point on a map that has others: there the way leads. */
  fromMap?: (longitude: number, latitude: number) => Position
}

/** A small window over a point. By itself a window would move the map until it is in view, and a move closes it. */
export const windowOver = ({ script }: LiveMap, content: HTMLElement, lift = 10) =>
  new script.InfoWindow({ content, isCustom: true, autoMove: false, anchor: 'bottom-center', offset: [0, -lift] })

/** The pile at a tapped point of a road: a ring on the line, and a small window with the way there. */
export class PileWindow {
  private marker?: Marker
  private window?: InfoWindow

  constructor(private readonly live: LiveMap, private readonly options: PileOptions = {}) {}

  open({ lng, lat }: LngLat, pile: string, colour = '#2980FF') {
    this.close()
    const { map, script } = this.live
    const ring = document.createElement('div')
    ring.className = 'map-pile'
    ring.style.color = colour
    const marker = this.marker = new script.Marker({ position: [lng, lat], content: ring, anchor: 'center' })
    map.add(marker)

    const content = document.createElement('div')
    content.className = 'map-window'
    const button = document.createElement('button')
    button.textContent = '导航'
    fingers.forEach(type => button.addEventListener(type, event => event.stopPropagation()))
    const goal: Position = this.options.fromMap?.(lng, lat) ?? [lng, lat]
    button.addEventListener('click', () => { openPetalMapNavigation(...goal, pile) })
    content.append(pile, button)
    const window = this.window = windowOver(this.live, content, this.options.lift)
    const show = () => window.open(map, [lng, lat])
    marker.on('click', show)
    show()
  }

  close() {
    this.window?.close()
    if (this.marker) this.live.map.remove(this.marker)
    this.window = this.marker = undefined
  }
}
