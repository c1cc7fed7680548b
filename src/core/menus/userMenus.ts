import { HomeApi } from './HomeApi'
import { buildHomeMenu } from './homeGrid'
import { readAllMenu, readHomeMenu } from './menuCache'
import type { MenuNode } from './MenuNode'

const named = (nodes: MenuNode['child'], name: string) => (Array.isArray(nodes) ? nodes : []).find(node => node?.menuName === name)

/** The part of the backend's tree that belongs to this client. */
export const appRoot = (tree: MenuNode[] | undefined) => named(tree, '系统基础菜单(app)')
/** A fixed group of the root, such as "我的" or "关于APP". */
export const groupOf = (root: MenuNode | undefined, name: string) => named(root?.child, name)
/** The workbench's groups; each has sections, and each section entries. */
export const getCommonApps = (root: MenuNode | undefined) => groupOf(root, '常用应用')?.child ?? []
export const getTaskGroup = (root: MenuNode | undefined): MenuNode => groupOf(root, '待办事项') ?? {}

/** `none`: another code or an empty tree. `failed`: no answer, or a gateway's page; groups and grid are those of the last good load. */
export type UserMenus =
  | { outcome: 'good' | 'failed'; root?: MenuNode; groups: MenuNode[]; grid: MenuNode[] }
  | { outcome: 'none' }

/** Loads the user's menus and builds the home grid. With `needsRoot` a tree without our part counts as empty. */
export async function loadUserMenus({ needsRoot = false } = {}): Promise<UserMenus> {
  try {
    const { code, data, unreadable, desc } = await HomeApi.getUserMenuTree()
    if (unreadable || code === undefined) throw new Error(desc)
    if (code !== 200 || !Array.isArray(data) || !data.length) return { outcome: 'none' }
    const root = appRoot(data)
    if (needsRoot && !root) return { outcome: 'none' }
    const groups = getCommonApps(root)
    return { outcome: 'good', root, groups, grid: await buildHomeMenu(groups) }
  } catch (fault) {
    console.warn('菜单获取失败', fault)
    return { outcome: 'failed', groups: readAllMenu() ?? [], grid: readHomeMenu() ?? [] }
  }
}
