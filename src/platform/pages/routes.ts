import type { Component } from 'vue'

export interface TabEntry { set: string; order: number; text: string; icon: string }

/** A feature code of the backend's menus; `icon` is a picture below "/static", `query` what the page is opened with. */
export interface MenuCode { menuUrl: string; icon?: string; query?: string }

/** One page of the client. `own`: the page draws its bar itself. */
export interface PageRoute {
  path: string
  title: string
  bar?: 'default' | 'own'
  load: () => Promise<{ default: Component }>
  props?: Record<string, unknown>
  /** The page lives on its opener's message. Without an opener it never starts, and `Expired` stands in its place. */
  needsOpener?: boolean
  tab?: TabEntry
  /** The menu codes that open this page on the older home pages. */
  menu?: MenuCode | MenuCode[]
}

const table = new Map<string, PageRoute>()
export const addRoutes = (routes: PageRoute[]) => routes.forEach(route => table.set(route.path, route))

export const findRoute = (path: string) => table.get(path)
/** Has the code of a page ready before somebody opens it. */
export const fetchAhead = (path: string) => void findRoute(path)?.load().catch(() => {})
export const allRoutes = () => [...table.values()]
