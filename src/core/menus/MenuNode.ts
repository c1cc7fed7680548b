/** One entry or group of a menu that the backend builds for the user. */
export interface MenuNode {
  id?: number | string
  menuName?: string
  /** Feature code, as a number or its text; pages switch modes on it. */
  menuUrl?: number | string
  menuNo?: number | string
  child?: MenuNode[] | null
  /** How the backend names entries and title on groups that open a page of their own. */
  children?: MenuNode[] | null
  meta?: { title?: string }
  /** Place on the home grid; entries without a number are not on it. */
  appSort?: number | string | null
  path?: string
  routeLink?: string
  reserve1?: string
  /** On the file server. */
  iconFile?: string
  /** A whole address. */
  iconUrl?: string | null
  /** Below "/static". */
  icon?: string
  describeStr?: string
  /** Names the counter of a to-do entry. */
  completeUrl?: string
  homeMenuEdited?: boolean
  homeMenuEditSort?: number | string
  [other: string]: any
}

/** The backend leaves a null where an entry was taken away; no page gets to see one, at any depth. */
export const withoutGaps = (list: unknown): MenuNode[] => (Array.isArray(list) ? list : []).filter(Boolean).map((node: MenuNode) => ({
  ...node,
  ...node.child && { child: withoutGaps(node.child) },
  ...node.children && { children: withoutGaps(node.children) },
}))

export const routeOf = ({ path, routeLink, reserve1 }: MenuNode) => path || routeLink || reserve1

export interface WeatherCast {
  date: string
  /** "1" to "7"; "7" is Sunday. */
  week: string
  dayweather: string
  nightweather: string
  daytemp: string
  nighttemp: string
  daypower: string
  nightpower: string
}
export interface WeatherData { province: string; city: string; casts: WeatherCast[] }

/** The entry that leads from the home grid to the workbench. */
export const moreMenu: MenuNode = { menuName: '查看更多', menuNo: 100000000001 }

/** The address with the entry's name behind it, so that the opened page can show it as its title. */
export const withTitle = (route: string, title = '', more = '') =>
  `${route}${route.includes('?') ? '&' : '?'}title=${queryText(title)}${more}`

/** Names go into an address as they are; only what would end or change them there is written as a code. */
export const queryText = (text: unknown) => String(text ?? '').replace(/[%&#]/g, encodeURIComponent)
