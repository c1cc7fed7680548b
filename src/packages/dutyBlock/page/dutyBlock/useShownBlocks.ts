/*
 * Keeps which area the block map is on and turns it, together with the ticked blocks, into the
 * conditions that narrow the map's layer. Each later change of area goes through moveTo, which
 * replaces the area and loads its counts. The conditions are computed, so they follow the area,
 * the ticks and a patroller's own ids without a call.
 */
import { computed, ref, shallowRef } from 'vue'
import { useApplication } from '@/core/session'
import { getUserInfo, isPatroller } from '@/core/user'
import { DutyBlockApi } from '@/domain/blocks/DutyBlockApi'
import type { BlockId } from '@/domain/blocks/records'
import { useBlockCounts } from '@/domain/blocks/useBlockCounts'
import { usePage } from '@/platform/pages'
import { areaConditions, focusOf, patrollerBlocks, readOwnIds, type ShownArea } from './conditions'

/** The area that the block map shows, at first the user's own, with its counts and the blocks that are wanted of it. */
export function useShownBlocks() {
  const page = usePage()
  const application = useApplication()
  const user = getUserInfo()
  const patroller = isPatroller()

  const area = shallowRef<ShownArea>({ id: Number(user.areaid), name: user.areaName ?? '', level: Number(user.level) })
  const { total, subAreas, load } = useBlockCounts()
  const selectedIds = ref<BlockId[]>([])
  const ownIds = ref<string[]>([])

  async function begin() {
    if (patroller) {
      // A failed request or another code leaves ownIds empty, and patrollerBlocks then gives the
      // id that no block has.
      const answer = await page.alive(DutyBlockApi.getCurrentUserGridIds()).catch(() => undefined)
      if (answer?.code === 200) ownIds.value = readOwnIds(answer.data)
    }
    await load(area.value.id)
  }
  void begin()

  function moveTo({ id, name, level }: Partial<ShownArea>) {
    const before = area.value
    // An id that is missing, zero or not a number keeps the area before, while level is taken as
    // given.
    area.value = { id: Number(id) || before.id, name: name || before.name, level }
    // Blocks of the area before would leave this one's map empty.
    if (area.value.id !== before.id) selectedIds.value = []
    void load(area.value.id)
  }

  return {
    area, total, subAreas, selectedIds, moveTo,
    focus: patroller ? focusOf(user) : undefined,
    conditions: computed(() => ({
      ...areaConditions(area.value, application.p2vList?.data ?? [], user.countyId),
      gridIdList: patroller ? patrollerBlocks(ownIds.value, selectedIds.value) : selectedIds.value,
    })),
  }
}
