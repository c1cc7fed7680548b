import { nextTick, ref, shallowRef, type Ref } from 'vue'
import type { MapPoint } from '@/core/map/MapUtils'
import type PlainMap from './PlainMap.vue'
import { drawnZoom } from './zoom'

/** What a map view looks at: bound to its plain map, and moved by its buttons and its page. */
export function useMapView(map: Readonly<Ref<InstanceType<typeof PlainMap> | null>>, level: number) {
  const centre = shallowRef<MapPoint | null>(null)
  const drawn = ref(drawnZoom(level, 1))

  function zoomTo(wanted: number) {
    drawn.value = drawnZoom(wanted, drawn.value.scale)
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
    /** The buttons go on from where the user's fingers left the map; pinching out takes an enlargement back. */
    moved(_place: MapPoint, zoom: number) {
      if (drawn.value.scale > 1) zoomTo(zoom)
      else drawn.value = { zoom, scale: 1 }
    },
  }
}
