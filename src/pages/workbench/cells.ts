/** The editor's grid: four columns of square cells, in CSS pixels. */
export const CELL = 80
const COLUMNS = 4
/** A cell that is let go farther from every other centre returns to its place. */
const REACH = 48

export interface Place { x: number; y: number }

export const slotOf = (index: number): Place => ({ x: CELL * (index % COLUMNS), y: CELL * Math.floor(index / COLUMNS) })
export const gridHeight = (count: number) => CELL * Math.ceil(count / COLUMNS) + 20

/** Stays on the grid. */
export const onGrid = ({ x, y }: Place, count: number): Place => ({
  x: Math.min(Math.max(x, 0), CELL * (COLUMNS - 1)),
  y: Math.min(Math.max(y, 0), gridHeight(count) - CELL),
})

/** The cell whose place a dragged one takes when it is let go there: the nearest within reach, the earlier of two; or -1. */
export function cellUnder({ x, y }: Place, dragged: number, count: number) {
  let [found, nearest] = [-1, REACH]
  for (let i = 0; i < count; i++) {
    if (i === dragged) continue
    const slot = slotOf(i)
    const distance = Math.hypot(slot.x - x, slot.y - y)
    if (distance < nearest) [found, nearest] = [i, distance]
  }
  return found
}
