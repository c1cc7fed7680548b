import type { AreaTreeNode } from '@/core/areas'

/** One level of a walk down the area tree. */
export interface AreaTab { title: string; areas: AreaTreeNode[]; chosen?: AreaTreeNode; disabled?: boolean }

export const openTab = (areas: AreaTreeNode[]): AreaTab => ({ title: '请选择', areas })

/** The tabs after an area of level `at` was tapped: its name there, and in a next tab the areas that it leads on to. */
export function walk(tabs: AreaTab[], at: number, area: AreaTreeNode, below: AreaTreeNode[] | null | undefined = area.children): AreaTab[] {
  const walked = [...tabs.slice(0, at), { ...tabs[at], title: area.text, chosen: area }]
  return below ? [...walked, openTab(below)] : walked
}
