import { cardEdges } from '@/components/rows/cardEdges'
import { cellOf } from './cells'
import type { DetailDescriptor, RowType } from './types'

const headers: RowType[] = [5, 51, 52]
/** Large pieces that stand in a card of their own. */
const alone: RowType[] = [15, 20]

function joined(above: DetailDescriptor, below: DetailDescriptor) {
  if (headers.includes(below.type)) return headers.includes(above.type)
  return !alone.includes(above.type) && !alone.includes(below.type) && below.type !== 17
}

/** Where each shown row stands in its card. A header begins a new one. */
export const cardsOf = (rows: readonly DetailDescriptor[]) => cardEdges(rows, { shows: row => !row.hidden && !!cellOf(row.type), joined })
