/*
 * Answers one row of road, bridge, tunnel and slope figures for an area and one for each area
 * directly below it. `figuresOf` gathers an area's records, and the small counters inside it sort
 * them into classes. The figures are worked out afresh at each request, so they follow the
 * archives without any upkeep.
 */
import { areasOf } from '../areas/areas.ts'
import { fail, ok, type Feature } from '../feature.ts'
import { archivesIn } from '../slopes/archiveRecords.ts'
import { bridgesOf, inArea, tunnelsOf } from '../structures/archives.ts'
import type { Area, World } from '../world.ts'
import { sectionsIn } from './sections.ts'

/** What the archives hold of an area. Its mileage is that of the rural roads: county, township and village. */
function figuresOf(world: World, { areaid, name }: Area) {
  // Adds up metres and divides once at the end: 1500 and 700 give 2.2. The first letter of the
  // code decides which sections count.
  const kilometres = (grades: RegExp) => sectionsIn(world, areaid).filter(({ code }) => grades.test(code)).reduce((sum, { distance }) => sum + distance, 0) / 1000
  const bridges = inArea(world, bridgesOf(world), areaid)
  const tunnels = inArea(world, tunnelsOf(world), areaid)
  const slopes = archivesIn(world, areaid)
  const bridgesOfSize = (size: string) => bridges.filter(({ spanType }) => spanType === size).length
  // Both bounds belong to the class, so lengths should be whole metres: 3000 is medium, 3001 is
  // long.
  const tunnelsBetween = (least: number, most: number) => tunnels.filter(({ length }) => length >= least && length <= most).length
  // Texts must match exactly; a slope with any other value counts only in `slopeTotalCount`.
  const slopesThatAre = (stability: string) => slopes.filter(({ code014 }) => code014 === stability).length
  return {
    areaid, areaName: name,
    totalMileage: kilometres(/^[XYC]/), countyRoad: kilometres(/^X/), townshipRoad: kilometres(/^Y/), villageRoad: kilometres(/^C/),
    bridgeTotalCount: bridges.length, extraLargeBridgeCount: bridgesOfSize('特大桥'), largeBridgeCount: bridgesOfSize('大桥'),
    mediumBridgeCount: bridgesOfSize('中桥'), smallBridgeCount: bridgesOfSize('小桥'),
    tunnelTotalCount: tunnels.length, longTunnelCount: tunnelsBetween(3001, Infinity),
    mediumTunnelCount: tunnelsBetween(1000, 3000), shortTunnelCount: tunnelsBetween(0, 999),
    slopeTotalCount: slopes.length, stableSlope: slopesThatAre('稳定'), basicallyStableSlope: slopesThatAre('基本稳定'),
    underStableSlope: slopesThatAre('欠稳定'), unstableSlope: slopesThatAre('不稳定'),
  }
}

export default {
  // The area's own totals come first.
  'road-way/infrastructure/statistics/getList': ({ world, input }) => {
    // An unreadable id becomes NaN, equals no area and ends in the 400.
    const area = areasOf(world).find(({ areaid }) => areaid === Number(input.paramAreaid))
    if (!area) return fail(400, '区域不存在')
    return ok([area, ...areasOf(world).filter(({ pAreaid }) => pAreaid === area.areaid)].map(one => figuresOf(world, one)))
  },
} satisfies Feature
