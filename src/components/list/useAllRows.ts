import type { RowsAnswer } from './answer'
import { usePagedRows } from './usePagedRows'

/** Rows that come in one answer, for a part of a page that draws them and their loading and failed state by itself. */
export function useAllRows<T>(ask: () => Promise<RowsAnswer<T>>) {
  const { rows, loading, failed, load, show } = usePagedRows<T>({ query: () => ask, pageSize: () => Infinity, whole: () => true, wait: () => 0 })
  return { rows, loading, failed, show, load: () => load('reload') }
}
