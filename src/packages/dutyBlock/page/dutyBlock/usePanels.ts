import { shallowRef } from 'vue'
import { useBlockPanel } from '@/domain/blocks/useBlockPanel'
import type { FeatureData } from '../../features'

/** What stands at the foot of the block map: the list of a county's blocks, or the card of an object, never both. */
export function usePanels(inCounty: () => boolean) {
  const feature = shallowRef<FeatureData>()
  const list = useBlockPanel(() => inCounty() && !feature.value)
  list.open = inCounty()

  function closeList() {
    list.open = false
    list.view = 'list'
  }

  /** For another area. */
  function reset() {
    feature.value = undefined
    if (inCounty()) list.open = true
    else closeList()
  }

  function toggle() {
    list.turn()
    feature.value = undefined
  }

  return { feature, list, closeList, reset, toggle }
}
