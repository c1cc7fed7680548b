import { toRaw } from 'vue'
import { deviceStore } from '@/core/deviceStore'
import { isMTByType } from '@/core/mode'
import { openOwnPage } from '@/core/openOwnPage'
import { h5HomeMenuClick, tellOnce } from '@/core/shell'
import { sameCode } from '@/core/text/codes'
import { toast } from '@/platform/messages'
import { openPage, switchTab } from '@/platform/pages'
import { menuKey } from './homeGrid'
import { moreMenu, queryText, routeOf, withTitle, type MenuNode } from './MenuNode'

const openInShell = (node: MenuNode) => tellOnce(() => h5HomeMenuClick(node), node)

async function openFeature(node: MenuNode, route: string) {
  const page = await openPage(withTitle(`${route.startsWith('/') ? '' : '/'}${route}`, node.meta?.title || node.menuName))
  page.emit('menuItem', toRaw(node))
}

/** Opens an entry of the home grid, the workbench or the search: a group, or a feature. */
export async function menuStart(node: MenuNode) {
  if (node.child) {
    // A new web view is a new document: the group travels through the device's store, if that keeps it.
    if (isMTByType() && deviceStore.keep('menuChildJson', JSON.stringify(node))) return void await openOwnPage('/pages/home/MenuChild')
    // After the forward key nobody sends it; the address then tells the group.
    const page = await openPage(`/pages/home/MenuChild?group=${queryText(menuKey(node))}`)
    return page.emit('menu', { menu: toRaw(node) })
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
