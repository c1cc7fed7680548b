import { collectAreaChain, type AreaTreeNode, type P2VArea } from '@/core/areas'
import type { AreaTreeSettings } from './areaTree'

/** One level of a walk down the area tree. */
export interface AreaTab { title: string; areas: AreaTreeNode[]; chosen?: AreaTreeNode; disabled?: boolean }

export const openTab = (areas: AreaTreeNode[]): AreaTab => ({ title: '请选择', areas })

/** The tabs that a picker starts with; `withAncestors` puts the areas down to the start area before them, where nothing can be chosen. */
export function firstTabs(areas: readonly P2VArea[], tree: AreaTreeNode[], { areaid, showSelf, showSameLevel }: AreaTreeSettings, withAncestors: boolean): AreaTab[] {
  if (!withAncestors) return [openTab(tree)]
  const above = collectAreaChain(areas, areaid).map(area => ({ title: area.name, areas: [{ text: '禁用' } as AreaTreeNode], disabled: true }))
  const own = showSelf && !showSameLevel ? tree.find(node => String(node.value) === String(areaid)) : undefined
  return [...above, openTab(own?.children ?? [])]
}

/** The tabs after an area of level `at` was tapped: its name there, and in a next tab the areas that it leads on to. */
export function walk(tabs: AreaTab[], at: number, area: AreaTreeNode, below: AreaTreeNode[] | null | undefined = area.children): AreaTab[] {
  const walked = [...tabs.slice(0, at), { ...tabs[at], title: area.text, chosen: area }]
  return below ? [...walked, openTab(below)] : walked
}
