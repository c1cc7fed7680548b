import { numberIn } from '@/core/text/codes'
import { allMenu, homeMenu, homeMenuEdited } from './menuCache'
import type { MenuNode } from './MenuNode'

/** The entries that can stand on the home grid: those without entries of their own, and groups with a place on it. */
export const flattenMenus = (list: MenuNode['child']): MenuNode[] => (Array.isArray(list) ? list : []).flatMap((node) => {
  if (!node) return []
  const below = flattenMenus(node.child)
  return !node.child?.length || numberIn(node.appSort) !== undefined ? [node, ...below] : below
})

/** Tells one entry from another, also in an older copy of the tree. */
export const menuKey = ({ id, menuName }: MenuNode) => id !== null && id !== undefined && String(id).trim() ? `id:${id}` : `menuName:${menuName ?? ''}`

/** Smaller numbers first, those without one last; equal ones keep their order. */
const sorted = <T>(list: T[], orderOf: (item: T) => number | undefined) =>
  list.map(item => ({ item, order: orderOf(item) ?? Infinity })).sort((a, b) => a.order === b.order ? 0 : a.order - b.order).map(({ item }) => item)

const asEdited = (list: MenuNode[]) => list.map((node, i) => ({ ...node, homeMenuEdited: true, homeMenuEditSort: i + 1 }))

/**
 * The home grid from the workbench's fresh groups, which are stored with it.
 * A grid that the user has edited keeps its order, but names, pictures and routes are the fresh ones.
 */
export async function buildHomeMenu(groups: MenuNode[]): Promise<MenuNode[]> {
  allMenu.write(groups)
  const all = flattenMenus(groups)
  const stored = homeMenu.read() ?? []
  const edited = stored.length > 0 && (homeMenuEdited.read() || stored.some(node => node?.homeMenuEdited === true))
  const grid = edited ? reordered(all, stored) : sorted(all.filter(node => numberIn(node.appSort) !== undefined), node => numberIn(node.appSort))
  homeMenu.write(grid)
  if (edited) homeMenuEdited.write()
  return grid
}

function reordered(all: MenuNode[], stored: MenuNode[]) {
  const fresh = new Map(all.map(node => [menuKey(node), node]))
  const pairs = stored.flatMap((old) => {
    const node = old && fresh.get(menuKey(old))
    return node ? [{ node, order: numberIn(old.homeMenuEditSort) ?? numberIn(node.appSort) }] : []
  })
  return asEdited(sorted(pairs, pair => pair.order).map(pair => pair.node))
}

/** Stores the user's own grid. Tells whether it was kept. */
export function saveEditedHomeMenu(list: MenuNode[]) {
  const kept = homeMenu.write(asEdited(list))
  if (kept) homeMenuEdited.write()
  return kept
}
