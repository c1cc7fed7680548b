import type { ApiResponse } from '@/core/request'
import type { Page } from '@/platform/pages'
import type { EventTypeFilter, Id } from '../records'
import type { Column } from './columns'

/** What a tab tells the panel under it. */
export interface StatisticsPanelFilter extends EventTypeFilter { areaid?: Id; level?: Id; yearMonth: string }

/** One table for an area and a month. */
export interface Panel<Row = object> {
  rows(filter: StatisticsPanelFilter): Promise<ApiResponse<Row[] | null | undefined>>
  columns(filter: StatisticsPanelFilter): Column<Row>[]
  /** Where a row leads. */
  open?(row: Row, filter: StatisticsPanelFilter, page: Page): void
  /** When the server worked a row out. Such a panel tells that, and offers to have it done anew. */
  updatedAt?(row: Row): number | string | null | undefined
}

export interface SubTabItem { id: string; name: string; content: Panel }

/** The same answer with the rows that lie somewhere in its data. */
export async function rowsIn<Data, Row>(request: Promise<ApiResponse<Data | null>>, rowsOf: (data: Data) => Row[] | null | undefined) {
  const answer = await request
  return { ...answer, data: answer.data ? rowsOf(answer.data) : [] }
}
