import type { Figure } from '@/components/statistics/figures'
import { numberOrZero } from '@/core/text/codes'

/** One column of a `FigureTable`. */
export interface Column<Row> {
  head?: string
  /** A smaller line beneath the head. */
  note?: string
  /** The colour of a dot before the head. */
  dot?: string
  /** In layout units; columns without one share the rest. */
  width?: number
  left?: boolean
  value: (row: Row, position: number) => Figure
  color?: (row: Row) => string | undefined
  bold?: boolean
  /** The first three positions stand on a badge. */
  badge?: boolean
  /** The button "催办" follows the value. */
  urge?: boolean
  bar?: Bar<Row>
}

export interface Bar<Row> {
  /** How far the bar of each row is filled, in per cent. */
  percents: (rows: Row[]) => number[]
  color?: string
  /** The bar follows the value; otherwise it leads. */
  trailing?: boolean
  /** The room kept for the value, in layout units, so that the bars of all rows are equally long. */
  figureWidth?: number
}

/** Rounded up, so that the smallest count still shows. Multiplied first: 7 / 100 * 100 is a little more than 7. */
function shares(entries: Figure[], baseOf: (numbers: number[]) => number) {
  const numbers = entries.map(numberOrZero)
  const base = baseOf(numbers)
  return numbers.map(number => base > 0 ? Math.ceil(number * 100 / base) : 0)
}

export const shareOfMaximum = <Row>(entry: (row: Row) => Figure) => (rows: Row[]) =>
  shares(rows.map(entry), numbers => Math.max(0, ...numbers))
export const shareOfTotal = <Row>(entry: (row: Row) => Figure) => (rows: Row[]) =>
  shares(rows.map(entry), numbers => numbers.reduce((sum, number) => sum + number, 0))

/** The server's own rank, which need not be the row's position. */
export const rankColumn: Column<{ rank?: Figure }> = { head: '排名', width: 76, value: row => row.rank }
