import { cardEdges } from '@/components/rows/cardEdges'
import type { AddDescriptor, FieldType } from './types'

/** Fields of one or two lines; all others are large. */
const rows: FieldType[] = [1, 2, 3, 5, 6, 7, 14, 25]

function joined(above: AddDescriptor, below: AddDescriptor) {
  // The checklists of a patrol task belong to the tabs above them.
  if (below.type === 24) return above.type === 22 || above.type === 24
  return rows.includes(above.type) && rows.includes(below.type)
}

/** Where each shown field stands in its card. Separators begin a new one. */
export const cardsOf = (fields: readonly AddDescriptor[]) => cardEdges(fields, { shows: field => !field.hidden && field.type !== 0, joined, ends: field => field.type === 0 })
