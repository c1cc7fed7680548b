import { areasOf } from '../areas/areas.ts'
import { fail, ok, type Feature } from '../feature.ts'
import { archivesIn } from '../slopes/archiveRecords.ts'
import { bridgesOf, inArea, tunnelsOf } from '../structures/archives.ts'
import type { Area, World } from '../world.ts'
import { sectionsIn } from './sections.ts'

/** What the archives hold of an area. Its mileage is that of the rural roads: county, township and village. */
function figuresOf(world: World, { areaid, name }: Area) {
  const kilometres = (grades: RegExp) => sectionsIn(world, areaid).filter(({ code }) => grades.test(code)).reduce((sum, { distance }) => sum + distance, 0) / 1000
  return {
    areaid, areaName: name,
    totalMileage: kilometres(/^[XYC]/), countyRoad: kilometres(/^X/), townshipRoad: kilometres(/^Y/), villageRoad: kilometres(/^C/),
    bridgeTotalCount: inArea(world, bridgesOf(world), areaid).length,
    tunnelTotalCount: inArea(world, tunnelsOf(world), areaid).length,
    slopeTotalCount: archivesIn(world, areaid).length,
  }
}

export default {
  // The area's own totals come first.
  'road-way/infrastructure/statistics/getList': ({ world, input }) => {
    const area = areasOf(world).find(({ areaid }) => areaid === Number(input.paramAreaid))
    if (!area) return fail(400, '区域不存在')
    return ok([area, ...areasOf(world).filter(({ pAreaid }) => pAreaid === area.areaid)].map(one => figuresOf(world, one)))
  },
} satisfies Feature
