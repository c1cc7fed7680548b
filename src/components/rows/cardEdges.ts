interface Rules<Row> {
  shows: (row: Row) => boolean
  /** Whether two rows that follow each other share a card. */
  joined: (above: Row, below: Row) => boolean
  /** A row that only ends a card. */
  ends?: (row: Row) => boolean
}

/** Where each shown row stands in its card: "first", "last", both or neither. */
export function cardEdges<Row>(rows: readonly Row[], { shows, joined, ends }: Rules<Row>): string[] {
  const edges = rows.map(() => '')
  let above = -1
  let apart = true
  rows.forEach((row, at) => {
    if (ends?.(row)) apart = true
    if (!shows(row)) return
    if (apart || !joined(rows[above], row)) {
      if (above >= 0) edges[above] += ' last'
      edges[at] = 'first'
    }
    above = at
    apart = false
  })
  if (above >= 0) edges[above] += ' last'
  return edges.map(edge => edge.trim())
}
