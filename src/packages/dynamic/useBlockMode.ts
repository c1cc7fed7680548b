import { reactive } from 'vue'
import type { BlockId } from '@/domain/blocks/records'
import { useBlockCounts } from '@/domain/blocks/useBlockCounts'
import { useBlockPanel } from '@/domain/blocks/useBlockPanel'

/** The responsibility blocks on a situation map: their panel, and those that are ticked there. */
export function useBlockMode() {
  const { total, subAreas, load } = useBlockCounts()
  const panel = useBlockPanel()
  const blocks = reactive({
    on: false, areaid: 0, ticked: [] as BlockId[], total, subAreas,

    /** With every load of the layers. */
    follow(on: boolean, areaid: number) {
      if (!on || areaid !== blocks.areaid) blocks.ticked = []
      Object.assign(blocks, { on, areaid })
      panel.open = on
      if (on) void load(areaid)
    },
  })
  return { blocks, panel }
}
