import type { ApiResponse, Page } from '@/core/request'
import type { RecordAction, Steps } from '../actions'
import type { Target } from '../messages'
import type { AreaPageQuery, Counts } from '../requests'
import type { Tag } from '../texts'

type Value = string | null | undefined

/** What a row shows. The search word is marked in the title, and in the lines that say so. */
export interface Card {
  title: Value
  /** Right behind the title. */
  tags?: Tag[]
  /** At the end of the title's line. */
  state?: Tag
  lines: { label: string; value: Value; marked?: boolean }[]
  foot: { label: string; value: Value; time: Value }
}

export interface Tabs {
  names: string[]
  /** The counts of an area, whatever is searched for; `keys` finds each tab's among them. */
  counts: (areaid: number) => Promise<ApiResponse<Counts>>
  keys: string[]
}

/** One of the lists of this feature. */
export interface Register<Row> {
  placeholder: string
  /**
   * The manner of the vehicles and their checks: the query waits until the typing has settled, a refusal is an empty list,
   * and the counts have their place in the tabs from the start and are asked for after each page.
   */
  settles?: boolean
  tabs?: Tabs
  page: (query: AreaPageQuery, choice: { word: string; tab: number }) => Promise<ApiResponse<Page<Row>>>
  card: (row: Row) => Card
  detail: (row: Row) => Target
  /** Behind the row. */
  actions: (row: Row, steps: Steps) => RecordAction[]
  /** On the row. */
  button?: (row: Row, steps: Steps) => RecordAction | false
}

export function tabTitles({ names, keys }: Tabs, counts: Counts | undefined, settles?: boolean) {
  if (!counts && !settles) return names
  return names.map((name, at) => `${name}${settles ? ' ' : ''}(${counts ? counts[keys[at]] || 0 : '-'})`)
}

export const areaLine = ({ areaName }: { areaName?: Value }, marked = true) => ({ label: '行政区划', value: areaName, marked })
