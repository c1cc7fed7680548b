/*
 * Mounts a map in a host that fills the window, hands it generated points in one call and times
 * from that call to the next painted frame. Mounting and a settling pause come before the clock
 * starts, so neither counts.
 */
import 'virtual:uno.css'
import '../../src/styles/theme.css'
import { createPinia } from 'pinia'
import { createApp, h, type ComponentPublicInstance } from 'vue'
import KvMapCluster from '../../src/map/cluster/KvMapCluster.vue'
import { kvmapclusterTdt } from '../../src/map/situation/grounds'
import SituationView from '../../src/map/situation/SituationView.vue'
import { settings } from '../../src/settings'
import county from '../../sandbox/county.json'

type View = ComponentPublicInstance & { addCluster(points: object[]): void }
/**
 * A frame callback runs before the browser paints; the timeout set inside it fires after that,
 * normally once the frame is out.
 */
const painted = () => new Promise(done => requestAnimationFrame(() => setTimeout(done)))

/** A clustered map with that many points along the county's roads; tells how long they took until they were painted. `onTiles`: each is converted first. */
export async function drawPoints(count: number, onTiles = false) {
  settings.tileKey = '0'.repeat(32)
  const places = county.sections.flatMap(section => section.line)
  const points = Array.from({ length: count }, (_, id) => {
    // Steps of seven wrap round the list, so `count` may exceed it: with 10 places, ids 0, 1, 2
    // take places 0, 7, 4.
    const [lng, lat] = places[id * 7 % places.length]
    return { id, type: ['bridge', 'event', 'well'][id % 3], lnglat: [lng + Math.sin(id) / 150, lat + Math.cos(id * 3) / 150], data: { id } }
  })
  const host = document.createElement('div')
  host.style.cssText = 'position: fixed; inset: 0'
  document.body.replaceChildren(host)
  let view: View | undefined
  await new Promise((complete) => {
    // Vue calls a function ref with null on unmount; `??=` keeps the first instance.
    const props = { ref: (found: unknown) => { view ??= found as View }, onMapComplete: complete }
    createApp({ render: () => onTiles ? h(SituationView, { ...props, ground: kvmapclusterTdt }) : h(KvMapCluster, props) }).use(createPinia()).mount(host)
  })
  await new Promise(done => setTimeout(done, 500))
  const begun = performance.now()
  view!.addCluster(points)
  await painted()
  return performance.now() - begun
}

export { watchFrames } from './frames'
