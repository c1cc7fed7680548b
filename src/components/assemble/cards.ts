/** Rows in cards. A gap (type 0) stands between two cards, and a title begins a new one. */
export function cardsOf<Row extends { type: number }>(rows: readonly Row[], titles: readonly number[]): (Row | Row[])[] {
  const pieces: (Row | Row[])[] = []
  for (const row of rows) {
    const card = pieces.at(-1)
    if (row.type === 0) pieces.push(row)
    else if (Array.isArray(card) && !titles.includes(row.type)) card.push(row)
    else pieces.push([row])
  }
  return pieces
}
