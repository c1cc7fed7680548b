import type { Component } from 'vue'

export interface TabEntry { set: string; order: number; text: string; icon: string }

/** A feature code of the backend's menus; `icon` is a picture below "/static", `query` what the page is opened with. */
export interface MenuCode { menuUrl: string; icon?: string; query?: string }

/** One page of the client. `own`: the page draws its bar itself; `arrow`: it has none, and a way out of the host's web view all the same. */
export interface PageRoute {
  path: string
  title: string
  bar?: 'default' | 'own' | 'arrow'
  load: () => Promise<{ default: Component }>
  props?: Record<string, unknown>
  /** The page lives on its opener's message. Without an opener it never starts, and `Expired` stands in its place. */
  needsOpener?: boolean
  /** Shown without waiting for the routes that come later. All other pages may rely on the whole table. */
  early?: boolean
  tab?: TabEntry
  /** The menu codes that open this page on the older home pages. */
  menu?: MenuCode | MenuCode[]
}

const table = new Map<string, PageRoute>()
export const addRoutes = (routes: PageRoute[]) => routes.forEach(route => table.set(route.path, route))

let later: (() => Promise<PageRoute[]>) | undefined
/** Routes that are fetched with the first page which isn't `early`. */
export const addRoutesLater = (fetch: () => Promise<PageRoute[]>) => { later = fetch }

/** Without a network it fails, and the next call tries again. */
export async function completeRoutes() {
  const routes = await later?.()
  if (routes && later) addRoutes(routes)
  later = undefined
}

export const findRoute = (path: string) => table.get(path)
/** It is in the table, or may be among the routes that haven't come yet. */
export const mayExist = (path: string) => table.has(path) || !!later
export const allRoutes = () => [...table.values()]

/** A page's route and its code; nothing where there is no such page. */
export async function fetchPage(path: string) {
  if (!table.has(path)) await completeRoutes()
  const route = table.get(path)
  if (!route) return
  const [code] = await Promise.all([route.load(), route.early || completeRoutes()])
  return { route, component: code.default }
}

/** Has the code of a page ready before somebody opens it. */
export const fetchAhead = (path: string) => void fetchPage(path).catch(() => {})
