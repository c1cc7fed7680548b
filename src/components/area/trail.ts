import { buildAreaTree, collectAreaChain, getAreaById, type AreaId, type AreaTreeNode, type P2VArea } from '@/core/areas'
import type { AreaTreeSettings } from './areaTree'

const node = (area: P2VArea, children: AreaTreeNode[]): AreaTreeNode => ({ ...area, text: area.name, label: area.name, value: area.areaid, children })

/** The path that the area dialog starts with, and how many of its first entries lie above the start area. */
export function startTrail(areas: readonly P2VArea[], tree: AreaTreeNode[], { areaid, miniLevel }: AreaTreeSettings, withAncestors: boolean) {
  if (!tree.length) return { trail: [], above: 0 }
  const parent = getAreaById(areas, tree[0].pAreaid)
  // Neighbours are no path: they are offered below the area that they lie in.
  const own = String(tree[0].areaid) === String(areaid) && tree.length === 1 || !parent ? tree.slice(0, 1) : [node(parent, tree)]
  const ancestors = withAncestors ? collectAreaChain(areas, own[0].pAreaid).map(area => node(area, buildAreaTree(areas, area.areaid, miniLevel))) : []
  return { trail: [...ancestors, ...own], above: ancestors.length }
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
