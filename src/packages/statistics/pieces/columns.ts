type Shown = string | number | null | undefined

/** A column of a `FigureTable`. */
export interface Column<Row> {
  title: string
  /** Its part of the width, against the 1 of the others. */
  share?: number
  /** A tap on the head tells this; the head carries a sign for it unless `unsigned`. */
  hint?: string
  unsigned?: boolean
  /** An empty one is shown as "-"; several stand one under the other. */
  value?(row: Row): Shown | Shown[]
  /** Marks the value, or each of them, as met or as missed. */
  met?(row: Row): boolean | boolean[]
  /** The slot that draws the cell in place of a value. */
  slot?: string
}
