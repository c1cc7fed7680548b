import { areaNode } from '@/components/area/areaTree'
import { openTab, walk, type AreaTab } from '@/components/area/tabs'
import { wayTo } from '@/components/area/trail'
import { buildAreaTree, getAreaById, type AreaId, type P2VArea } from '@/core/areas'

/**
 * The tabs of a walk from the start area down to the selected one, each step ticked; nothing where no way leads there.
 * On the start area itself there is one tab with the areas below it, and the first of them is ticked.
 */
export function buildSelectedAreaTabs(areas: readonly P2VArea[], startId: AreaId, selectedId: AreaId, miniLevel: number): AreaTab[] | undefined {
  const start = getAreaById(areas, startId)
  if (!start) return
  const below = buildAreaTree(areas, startId, miniLevel)
  const way = wayTo(areaNode(start, below), selectedId)
  if (!way.length) return
  if (way.length === 1) return [{ title: start.name, areas: below, chosen: below[0] }]
  return way.reduce((tabs, area, at) => walk(tabs, at, area, at < way.length - 1 ? area.children : null), [openTab([way[0]])])
}
