import { reactive } from 'vue'
import type { BlockId, PanelView } from '@/components/blocks/records'
import { useBlockCounts } from '@/components/blocks/useBlockCounts'

/** The responsibility blocks on a situation map: their panel, and those that are ticked there. */
export function useBlockMode() {
  const { total, subAreas, load } = useBlockCounts()
  const blocks = reactive({
    on: false, panelOpen: false, viewMode: 'list' as PanelView, areaid: 0, ticked: [] as BlockId[], total, subAreas,

    /** With every load of the layers. */
    follow(on: boolean, areaid: number) {
      if (!on || areaid !== blocks.areaid) blocks.ticked = []
      Object.assign(blocks, { on, panelOpen: on, areaid })
      if (on) void load(areaid)
    },
    /** Opens the list, or turns an open panel round. */
    turn() {
      blocks.viewMode = blocks.panelOpen && blocks.viewMode === 'list' ? 'stats' : 'list'
      blocks.panelOpen = true
    },
  })
  return blocks
}
