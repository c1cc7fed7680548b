import type { PageQuery } from '@/core/request'

export interface RowsPage<T> {
  list: T[] | null
  /** How many rows the server has in all. */
  total?: number | string | null
  totalPage?: number | string | null
  /** Whether more pages exist, where the query knows better than the number of rows tells (it left some out). */
  more?: boolean
}

/** A page of rows, or the server's answer as it came. `false` or another code than 200: the load failed. */
export type RowsAnswer<T> = T[] | RowsPage<T> | { code: number; data?: T[] | RowsPage<T> | null } | false | null

/** Tells the rows and whether more pages exist; nothing when the load failed. */
export function readAnswer<T>(answer: RowsAnswer<T>, { pageNo, pageSize }: PageQuery): { rows: T[]; more: boolean } | undefined {
  if (!answer || typeof answer !== 'object') return
  if (Array.isArray(answer)) return { rows: answer, more: answer.length >= pageSize }
  if ('list' in answer) {
    const { total, totalPage, more } = answer
    const list = answer.list ?? []
    if (!Array.isArray(list)) return
    // A server that knows no pages sends all rows at once.
    const told = Math.max(pageNo * pageSize, list.length)
    const goesOn = () => Number(totalPage) > 0 ? pageNo < Number(totalPage) : Number(total) > 0 ? told < Number(total) : list.length >= pageSize
    return { rows: list, more: more ?? (list.length > 0 && goesOn()) }
  }
  if (!('code' in answer) || answer.code !== 200) return
  const data = answer.data ?? []
  // A bare list is everything the server has: asking on would bring the same rows again.
  if (Array.isArray(data)) return { rows: data, more: false }
  return typeof data === 'object' ? readAnswer({ ...data, list: data.list }, { pageNo, pageSize }) : undefined
}
