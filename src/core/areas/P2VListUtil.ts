import { AreaLevel } from '@/core/user'

/** A row of the area list. The root's parent is 0. */
export interface P2VArea { areaid: number; pAreaid: number; name: string; level: number; /** The parent's name. */ pName?: string }

/** A copy of a row for the pickers. A node without areas below it has no `children` at all. */
export interface AreaTreeNode extends P2VArea {
  text: string
  value: number
  /** The name again, in nodes that a picker hands over. */
  label?: string
  areaName?: string
  children?: AreaTreeNode[]
}

/** Ids come as numbers and as their texts. */
export type AreaId = number | string | null | undefined
const same = (a: AreaId, b: AreaId) => String(a) === String(b)

/** Sorts the list once, down to a level, and then tells quickly what lies right below an area. */
export function areasByParent(areas: readonly P2VArea[], deepest: number = AreaLevel.Vill) {
  const below = new Map<string, P2VArea[]>()
  for (const area of areas) {
    if (Number(area.level) > deepest) continue
    const parent = String(area.pAreaid)
    const siblings = below.get(parent)
    if (siblings) siblings.push(area)
    else below.set(parent, [area])
  }
  return (parent: AreaId): readonly P2VArea[] => below.get(String(parent)) ?? []
}

/** The areas below the root area, down to a level; the root itself is no part of it. */
export function buildAreaTree(areas: readonly P2VArea[], root: AreaId, deepest?: number): AreaTreeNode[] {
  const below = areasByParent(areas, deepest)
  const nodesOf = (parent: AreaId): AreaTreeNode[] => below(parent).map((area) => {
    const node: AreaTreeNode = { ...area, text: area.name, value: area.areaid, children: nodesOf(area.areaid) }
    if (!node.children!.length) delete node.children
    return node
  })
  return nodesOf(root)
}

export const getAreaById = (areas: readonly P2VArea[], areaid: AreaId) => areas.find(area => same(area.areaid, areaid)) ?? null
export const getAreaByName = (areas: readonly P2VArea[], name: string) => areas.find(area => area.name === name) ?? null
export const findAreasById = (areas: readonly P2VArea[], areaid: AreaId) => [getAreaById(areas, areaid)].filter(area => area !== null)
export const findAreasByName = (areas: readonly P2VArea[], name: string) => [getAreaByName(areas, name)].filter(area => area !== null)
export const getChildAreas = (areas: readonly P2VArea[], parent: AreaId) => areas.filter(area => same(area.pAreaid, parent))

/** Adds the area's ancestors, the root first, and the area itself to `chain`. */
export function collectAreaChain(areas: readonly P2VArea[], areaid: AreaId, chain: P2VArea[] = []): P2VArea[] {
  const area = getAreaById(areas, areaid)
  if (!area) return chain
  collectAreaChain(areas, area.pAreaid, chain).push(area)
  return chain
}

export const getAreaPathText = (areas: readonly P2VArea[], areaid: AreaId) => collectAreaChain(areas, areaid).map(area => area.name).join('-')

export const getRootArea = (areas: readonly P2VArea[]): Partial<P2VArea> => areas.find(area => same(area.pAreaid, 0)) ?? {}
