import { sameCode } from '@/core/text/codes'
import { usePage, type Page } from '@/platform/pages'
import { getHomeMenuList } from './homeEntries'
import { menuKey } from './homeGrid'
import { readAllMenu } from './menuCache'
import { routeOf, type MenuNode } from './MenuNode'

const flat = (nodes: MenuNode[] = []): MenuNode[] => nodes.flatMap(node => [node, ...flat(node.child ?? []), ...flat(node.children ?? [])])

/** The entry whose tap gives this page its address. */
function entryBehind({ route, query: { title, menuUrl } }: Page) {
  const leadsHere = (node: MenuNode) => routeOf(node)?.split('?')[0].replace(/^\/?/, '/') === route
  return flat([...readAllMenu() ?? [], ...getHomeMenuList()]).find(node =>
    leadsHere(node) && (node.meta?.title || node.menuName) === title && (!menuUrl || sameCode(node.menuUrl, menuUrl)))
}

/** Hears the menu entry that opens the page. The forward key sends none: then it is looked up, or the page would fall back to another kind of record. */
export function onMenuItem(take: (entry: MenuNode) => void) {
  const page = usePage()
  page.opener.on('menuItem', take)
  const entry = page.unopened && page.query.title && entryBehind(page)
  if (entry) take(entry)
}

/** The group that the page's address names, for a page that nobody sends it. */
export const groupBehind = ({ query }: Page) => flat(readAllMenu()).find(node => node.child && menuKey(node) === query.group)
