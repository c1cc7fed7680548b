import { toRaw } from 'vue'
import { isMTByType } from '@/core/mode'
import { h5HomeMenuClick, openNewWebview, writeObject } from '@/core/shell'
import { toast } from '@/platform/messages'
import { openPage, switchTab } from '@/platform/pages'
import { moreMenu, queryText, sameCode, withTitle, type MenuNode } from './MenuNode'

const routeOf = ({ path, routeLink, reserve1 }: MenuNode) => path || routeLink || reserve1

let lastTold = { what: '', at: -Infinity }
/** The shell takes a moment to open something, and the second of two quick taps would open it twice. */
function tellOnce(tell: () => void, what: unknown) {
  const told = { what: JSON.stringify(what), at: performance.now() }
  if (told.what === lastTold.what && told.at - lastTold.at < 600) return
  lastTold = told
  tell()
}
const openInShell = (node: MenuNode) => tellOnce(() => h5HomeMenuClick(node), node)

/** Opens a page of ours: inside the shell in a web view of its own, elsewhere on top of this page. */
export async function openOwnPage(url: string, { backNavType = 1, hidesStatusBar = true } = {}) {
  if (isMTByType()) tellOnce(() => openNewWebview(url, backNavType, hidesStatusBar), url)
  else return openPage(url)
}

async function openFeature(node: MenuNode, route: string) {
  const page = await openPage(withTitle(`${route.startsWith('/') ? '' : '/'}${route}`, node.meta?.title || node.menuName))
  page.emit('menuItem', toRaw(node))
}

/** Opens an entry of the home grid, the workbench or the search: a group, or a feature. */
export async function menuStart(node: MenuNode) {
  if (node.child) {
    // A new web view is a new document: the group travels through the device's store.
    if (isMTByType()) writeObject('menuChildJson', JSON.stringify(node))
    const page = await openOwnPage('/pages/home/MenuChild')
    return page?.emit('menu', { menu: toRaw(node) })
  }
  if (isMTByType()) return openInShell(node)
  if (sameCode(node.menuNo, moreMenu.menuNo)) return switchTab('/pages/workbench/WorkbenchApp')
  const route = routeOf(node)
  return route ? openFeature(node, route) : toast('路径为空')
}

const settingsUrl = (title?: string) => `/pages/setting/SettingApp?title=${queryText(title || '设置')}`

/** Opens an entry of the personal pages; one with a route opens as a page also inside the shell. */
export async function mineMenuStart(node: MenuNode) {
  if (node.child?.length && !node.reserve1) {
    const page = await openPage(settingsUrl(node.menuName))
    return page.emit('menu', { menu: toRaw(node) })
  }
  const route = routeOf(node)
  if (route) return openFeature(node, route)
  return isMTByType() ? openInShell(node) : toast('路径为空')
}

export const openSettings = (title = '设置') =>
  isMTByType() ? openInShell({ menuName: title, reserve1: settingsUrl(title) }) : openPage(settingsUrl(title))
