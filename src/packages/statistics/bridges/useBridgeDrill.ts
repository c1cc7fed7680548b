import { ref, shallowRef } from 'vue'
import { PatrolStatisticsApi } from '../PatrolStatisticsApi'
import { detailTypeOf, ownArea, thisMonth } from '../pieces/choices'
import { LOADING, useLoad } from '../pieces/useLoad'
import type { BridgeAreaRow, BridgeInspectStat } from '../records'

/** The way from the user's area down to one patroller's bridges, and back up. */
export function useBridgeDrill() {
  const area = shallowRef(ownArea())
  const month = ref(thisMonth())
  const tag = ref(0)
  const patroller = shallowRef<BridgeAreaRow>()
  const stat = shallowRef<BridgeInspectStat>({})
  /** Counts the areas that were reached by a row or by the back key. */
  const arrivals = ref(0)
  /** The rows that were drilled into, the deepest last. The picker adds none. */
  const stack: BridgeAreaRow[] = [ownArea()]

  const merge = (part: BridgeInspectStat | null | undefined) => stat.value = { ...stat.value, ...part }

  // One load for both, so that an area's late answer never lands on a patroller's bridges.
  let askedOf: BridgeAreaRow | undefined
  const { load, loading } = useLoad(async (answerTo) => {
    const kind = detailTypeOf(tag.value)
    const answer = await answerTo(askedOf
      ? PatrolStatisticsApi.getUserBridgeInspect(askedOf.adminUserAccount, askedOf.userId, month.value, kind)
      : PatrolStatisticsApi.getAreaBridgeInspect(area.value.areaid, month.value, kind))
    // What an answer leaves out is 0, and not still to come.
    if (answer) merge({ assignBridgeCount: stat.value.assignBridgeCount ?? 0, ...answer.data })
  }, { wait: 200, mask: LOADING })

  function loadArea() {
    askedOf = undefined
    load()
  }
  /** The selected patroller's bridges, else the area. */
  function loadSelected() {
    askedOf = patroller.value
    load()
  }

  function arriveAt({ areaid, areaName, level }: BridgeAreaRow) {
    patroller.value = undefined
    area.value = { areaid, areaName, level }
    arrivals.value++
    merge({ bridgeInspectAreaInfoVOList: [], bridgeInspectInfoVOList: [] })
    loadArea()
  }

  function descend(row: BridgeAreaRow) {
    // Nothing lies below a patroller: after a second tap, or a change of month, the next row takes their place.
    if (stack.at(-1)!.userId) stack.pop()
    stack.push(row)
    if (!row.userId) return arriveAt(row)
    patroller.value = row
    merge({ bridgeInspectInfoVOList: [] })
    loadSelected()
  }

  /** Tells whether there was a step to go up. */
  function climb() {
    if (stack.length < 2) return false
    stack.pop()
    arriveAt(stack.at(-1)!)
    return true
  }

  return { area, month, tag, patroller, stat, arrivals, loading, loadArea, loadSelected, descend, climb }
}
