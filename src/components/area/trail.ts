import { collectAreaChain, getAreaById, type AreaId, type AreaTreeNode, type P2VArea } from '@/core/areas'
import { areaNode, pickerTree, type AreaTreeSettings } from './areaTree'

/** The path that the area dialog starts with, and how many of its first entries lie above the start area. */
export function startTrail(areas: readonly P2VArea[], tree: AreaTreeNode[], { areaid, showSameLevel, miniLevel }: AreaTreeSettings, withAncestors: boolean) {
  const start = getAreaById(areas, areaid)
  // Neighbours are no path: they are offered below the area that they lie in.
  const root = start && showSameLevel ? getAreaById(areas, start.pAreaid) : start
  const own = !root || tree[0]?.areaid === root.areaid ? tree.slice(0, 1) : [areaNode(root, tree)]
  const above = withAncestors && tree.length ? collectAreaChain(areas, own[0].pAreaid) : []
  return { trail: [...above.map(area => areaNode(area, pickerTree(areas, { areaid: area.areaid, miniLevel }))), ...own], above: above.length }
}

/** The way from an area down to another one below it, both included; empty when it isn't there. */
export function wayTo(from: AreaTreeNode | undefined, areaid: AreaId): AreaTreeNode[] {
  if (!from) return []
  if (String(from.areaid) === String(areaid)) return [from]
  for (const child of from.children ?? []) {
    const way = wayTo(child, areaid)
    if (way.length) return [from, ...way]
  }
  return []
}
