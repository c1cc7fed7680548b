import { cellOf } from './cells'
import type { DetailDescriptor, RowType } from './types'

const headers: RowType[] = [5, 51, 52]
/** Large pieces that stand in a card of their own. */
const alone: RowType[] = [15, 20]

function joined(above: DetailDescriptor, below: DetailDescriptor) {
  if (headers.includes(below.type)) return headers.includes(above.type)
  return !alone.includes(above.type) && !alone.includes(below.type) && below.type !== 17
}

/** Whether each shown row begins its card, ends it, or both. A header begins a new card. */
export function cardsOf(rows: readonly DetailDescriptor[]): string[] {
  const shown = rows.flatMap((row, i) => row.hidden || !cellOf(row.type) ? [] : i)
  const edges = rows.map(() => '')
  shown.forEach((at, i) => {
    const first = !i || !joined(rows[shown[i - 1]], rows[at])
    const last = i === shown.length - 1 || !joined(rows[at], rows[shown[i + 1]])
    edges[at] = [first && 'first', last && 'last'].filter(Boolean).join(' ')
  })
  return edges
}
