import { toRaw } from 'vue'
import { useApplication, useToken } from '@/core/session'
import { numberIn, sameCode } from '@/core/text/codes'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { allRoutes, openPage, openPages } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { queryText, withoutGaps, withTitle, type MenuNode } from './MenuNode'

/*
 * The older home pages: the menu tree that came with the login says what a user may do,
 * the pages of this client say which of them each feature code opens.
 */

/** A node of the login's menu tree, completed with what opens it. */
export type HomeMenuEntry = MenuNode

const subPage = '/pages/home/SubPage'
/** What the workbench's own grid holds at most. */
export const GRID_LIMIT = 14

const builtInRows = () => new Map(allRoutes().flatMap(({ path, menu = [] }) =>
  [menu].flat().map(({ menuUrl, icon, query }) => [Number(menuUrl), { routeLink: query ? `${path}?${query}` : path, ...(icon && { icon }) }])))

export function getHomeMenuList(): HomeMenuEntry[] {
  const rows = builtInRows()
  const complete = (nodes: MenuNode[]): HomeMenuEntry[] => nodes.map((node) => {
    const row = rows.get(numberIn(node.menuUrl) ?? Number.NaN)
    if (node.child?.length) return { ...node, ...row, child: complete(node.child), routeLink: subPage }
    return { ...node, ...(row ?? { routeLink: '/pages/other/Other' }) }
  })
  return complete(withoutGaps(useToken().loginData.menuTree)[0]?.child ?? [])
}

const flat = (nodes: MenuNode[]): MenuNode[] => nodes.flatMap(node => [node, ...flat(node.child ?? [])])

/** The user's entry with this feature code, at whatever depth. */
export const findHomeEntry = (menuUrl: number | string) => flat(getHomeMenuList()).find(entry => sameCode(entry.menuUrl, menuUrl))

const savedUnder = () => {
  const { userId } = useToken().loginData
  return userId === undefined ? undefined : `${userId}_home_menu`
}

/** Puts the user's saved grid in force, without the entries that have left the tree. */
export function restoreHomeMenu(tree: HomeMenuEntry[], holder?: { value: HomeMenuEntry[] }) {
  try {
    const key = savedUnder()
    const text = key && storage.get<string>(key)
    if (!text) return
    const saved: HomeMenuEntry[] = JSON.parse(text)
    const known = flat(tree)
    // What opens an entry may have changed since it was saved.
    const kept = saved.flatMap(entry => known.filter(node => sameCode(node.menuUrl, entry.menuUrl)).map(({ routeLink, child }) => ({ ...entry, routeLink, child })))
    useApplication().homeMenuList = kept
    if (holder) holder.value = kept
  } catch (fault) {
    console.warn('首页菜单恢复失败', fault)
  }
}

export function saveHomeMenu(list: HomeMenuEntry[]) {
  const key = savedUnder()
  if (key) storage.set(key, JSON.stringify(list))
}

const { once } = sendLock()

/** Opens a group as a page of entries, and an entry as its feature's page. */
export const openHomeEntry = (entry: HomeMenuEntry) => once(async () => {
  const { child, routeLink, menuName, menuUrl } = entry
  if (child) return openGroup(child, menuName)
  if (!routeLink) return toast('路径为空')
  const page = await openPage(withTitle(routeLink, menuName, `&menuUrl=${queryText(menuUrl)}`))
  page.emit('menuItem', toRaw(entry))
})

const openSubPages = () => openPages().filter(({ route }) => `/${route}` === subPage).length

/** Each open page of entries has its list in the store, in their order. */
async function openGroup(child: HomeMenuEntry[], menuName?: string) {
  const { homeSubGridList } = useApplication()
  homeSubGridList.push(child)
  await openPage(withTitle(subPage, menuName))
  // Not opened, as without a network: nobody else would take the list away.
  homeSubGridList.splice(openSubPages())
}

const groupNamed = (name: string | undefined, nodes: HomeMenuEntry[]): HomeMenuEntry | undefined => {
  for (const node of nodes) {
    const found = node.child && (node.menuName === name ? node : groupNamed(name, node.child))
    if (found) return found
  }
}

/** What the page of entries that opens just now shows. When the forward key opens it nobody has put a list there, and its title tells the group. */
export function subPageEntries(title?: string) {
  const { homeSubGridList } = useApplication()
  const place = Math.max(0, openSubPages() - 1)
  const entries: HomeMenuEntry[] = homeSubGridList[place] ??= groupNamed(title, getHomeMenuList())?.child ?? []
  return { entries, drop: () => void homeSubGridList.splice(place) }
}
