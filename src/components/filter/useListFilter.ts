import { reactive } from 'vue'
import { keptForPages } from '@/components/list/keptForPages'
import type { P2VArea } from '@/core/areas'
import type { PageQuery } from '@/core/request'
import type { FilterOptionGroup } from './options'

/** Two days of a filter, each sent under its key while it is chosen. Their order is not checked. */
export interface DayRange {
  title: string
  keys: [start: string, end: string]
  /** Sent as bare days; otherwise from "00:00:00" to "23:59:59". */
  plain?: boolean
  /** The chosen days, "YYYY-MM-DD". */
  start?: string
  end?: string
}

/** A single choice, sent under its key while it is made. */
export interface KeyedOptions extends FilterOptionGroup {
  key: string
  index: number
  /** What is sent for each option of `list`. */
  values: readonly unknown[]
}

/** A month, "YYYY-MM", sent under its key while it is chosen. */
export interface KeyedMonth { title: string; key: string; value?: string }

export interface ListFilter {
  word: string
  /** Absent until the user has chosen one. */
  area?: P2VArea
  groups: KeyedOptions[]
  ranges: DayRange[]
  month?: KeyedMonth
}

/** What a filter asks for at one moment; `keys` holds its chosen options, days and month. */
export interface ListChoice { word: string; area?: P2VArea; keys: Record<string, unknown> }

function keysOf({ groups, ranges, month }: ListFilter) {
  const keys: ListChoice['keys'] = {}
  for (const { key, index, values } of groups) if (index >= 0) keys[key] = values[index]
  for (const { keys: [from, to], plain, start, end } of ranges) {
    if (start) keys[from] = plain ? start : `${start} 00:00:00`
    if (end) keys[to] = plain ? end : `${end} 23:59:59`
  }
  if (month?.value) keys[month.key] = month.value
  return keys
}

/**
 * What a `ListHeader` shows and writes into, and the query of the list under it:
 *
 *   const { filter, paged } = useListFilter({ ranges: [{ title: '日期', keys: ['startTime', 'endTime'] }] })
 *   const query = paged((page, { word, keys }) => NewsApi.page({ ...page, title: word, ...keys }))
 */
export function useListFilter({ groups = [], ranges = [], month }: Partial<Pick<ListFilter, 'groups' | 'ranges' | 'month'>> = {}) {
  const filter: ListFilter = reactive({ word: '', groups, ranges, month })

  function paged<Rows>(ask: (page: PageQuery, choice: ListChoice) => Rows) {
    const choice = keptForPages((): ListChoice => ({ word: filter.word, area: filter.area, keys: keysOf(filter) }))
    return (page: PageQuery) => ask(page, choice(page))
  }
  return { filter, paged }
}
