/*
 * Tells how far the bridges of an area were patrolled in the asked month, as a total and as rows
 * beneath it. Totals and rows both go through `bridgeFigures`, so they follow the same month and
 * patrol kind.
 */
import { areasOf } from '../areas/areas.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import type { Bridge } from '../structures/examineRecords.ts'
import { bridgesIn, bridgesPatrolledBy, bridgeTotals } from './bridgeCounts.ts'
import { monthAsked, percent } from './spans.ts'
import { patrollersOf, subAreasOf } from './staff.ts'

const TOWN = 3

/** The asked month and patrol kind of these bridges. The client lays one answer over the last, so both lists are always told. */
export function bridgeFigures({ world, input }: Call, bridges: Bridge[]) {
  const { count, patrolled, met, needed } = bridgeTotals(world, bridges, monthAsked(input), input.detailType)
  // The rate counts due periods, not bridges: 3 met of 4 needed give "75%", even if every bridge
  // was visited at some time.
  return {
    assignBridgeCount: count, alreadyInspect: patrolled, unInspect: count - patrolled, completeRate: `${percent(met, needed)}%`,
    bridgeInspectAreaInfoVOList: null, bridgeInspectInfoVOList: null,
  }
}

export default {
  'road-inspect/assign/getAreaBridgeInspect': (call) => {
    const { world, input } = call
    const area = areasOf(world).find(({ areaid }) => areaid === Number(input.paramAreaid))
    if (!area) return fail(400, '区域不存在')
    const row = (bridges: Bridge[]) => {
      const { assignBridgeCount, alreadyInspect, unInspect, completeRate } = bridgeFigures(call, bridges)
      return { bridgeCount: assignBridgeCount, alreadyInspect, unInspect, completeRate }
    }
    // Above town level the rows are sub-areas, and those without bridges stay in. From town level
    // down they are patrollers, and those without bridges are dropped.
    const rows = area.level < TOWN
      ? subAreasOf(world, area.areaid).map(({ areaid, name, level }) => ({ areaid, areaName: name, level, ...row(bridgesIn(world, areaid)) }))
      : patrollersOf(world, area.areaid)
          .map(({ id, name, phone, areaid }) => ({ userId: id, displayName: name, adminUserAccount: phone, areaid, ...row(bridgesPatrolledBy(world, id)) }))
          .filter(({ bridgeCount }) => bridgeCount)
    // The list must follow the spread, which brings a null under the same name.
    return ok({ ...bridgeFigures(call, bridgesIn(world, area.areaid)), bridgeInspectAreaInfoVOList: rows })
  },
} satisfies Feature
