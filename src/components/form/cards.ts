import type { AddDescriptor, FieldType } from './types'

/** Fields of one or two lines; all others are large. */
const rows: FieldType[] = [1, 2, 3, 5, 6, 7, 14, 25]

function joined(above: AddDescriptor, below: AddDescriptor) {
  // The checklists of a patrol task belong to the tabs above them.
  if (below.type === 24) return above.type === 22 || above.type === 24
  return rows.includes(above.type) && rows.includes(below.type)
}

/** Where each shown field stands in its card: "first", "last" or both; "end" is the last of all. Separators begin a new card. */
export function cardsOf(fields: readonly AddDescriptor[]): string[] {
  const shown = fields.flatMap((field, i) => field.hidden || field.type === 0 ? [] : i)
  const edges = fields.map(() => '')
  shown.forEach((at, i) => {
    const [above, below] = [shown[i - 1], shown[i + 1]]
    const ends = (from: number, to: number) => to !== from + 1 && fields.slice(from, to).some(field => field.type === 0)
    const first = above === undefined || ends(above, at) || !joined(fields[above], fields[at])
    const final = below === undefined || ends(at, below) || !joined(fields[at], fields[below])
    edges[at] = [first && 'first', final && 'last', below === undefined && 'end'].filter(Boolean).join(' ')
  })
  return edges
}
