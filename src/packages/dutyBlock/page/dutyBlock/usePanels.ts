import { computed, ref, shallowRef } from 'vue'
import type { PanelView } from '@/components/blocks/records'
import type { FeatureData } from '../../features'

/** What stands at the foot of the block map: the list of a county's blocks, or the card of an object, never both. */
export function usePanels(inCounty: () => boolean) {
  const feature = shallowRef<FeatureData>()
  const wanted = ref(inCounty())
  const view = ref<PanelView>('list')
  const listShown = computed(() => inCounty() && wanted.value && !feature.value)

  function closeList() {
    wanted.value = false
    view.value = 'list'
  }

  /** For another area. */
  function reset() {
    feature.value = undefined
    if (inCounty()) wanted.value = true
    else closeList()
  }

  /** Brings the list, and from then on changes between it and the figures. */
  function toggle() {
    view.value = listShown.value && view.value === 'list' ? 'stats' : 'list'
    feature.value = undefined
    wanted.value = true
  }

  return { feature, view, listShown, closeList, reset, toggle }
}
