import { nextTick, ref, shallowRef, type Ref } from 'vue'
import type { MapPoint } from '@/core/map/MapUtils'
import type PlainMap from './PlainMap.vue'
import { drawnZoom, pinchedZoom } from './zoom'

/** What a map view looks at: bound to its plain map, and moved by its buttons and its page. */
export function useMapView(map: Readonly<Ref<InstanceType<typeof PlainMap> | null>>, level: number) {
  const centre = shallowRef<MapPoint | null>(null)
  const drawn = ref(drawnZoom(level, 1))

  async function zoomTo(wanted: number) {
    drawn.value = drawnZoom(wanted, drawn.value.scale)
    // The map may have been taken elsewhere meanwhile, by fingers or a tapped bubble.
    await nextTick()
    map.value?.setZoom(drawn.value.zoom)
  }

  return {
    centre,
    drawn,
    zoomTo,
    reset(place: MapPoint | null, wanted: number) {
      centre.value = place
      drawn.value = drawnZoom(wanted, 1)
    },
    /** Moves there, also when the user has only dragged or pinched the map away from this very view. */
    async show(place: MapPoint, wanted?: number) {
      centre.value = place
      if (wanted) zoomTo(wanted)
      await nextTick()
      map.value?.moveToLocation(place, wanted && drawn.value.zoom)
    },
    moved(_place: MapPoint, zoom: number) {
      drawn.value = pinchedZoom(zoom, drawn.value.scale)
    },
  }
}
