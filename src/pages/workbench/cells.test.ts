/*
 * Checks the arithmetic of both grid editors without a browser page. For the newer one it covers
 * where a dragged cell lands and how far it may go; for the older one, adding, moving and hitting
 * a cell. The expected numbers follow from cells of 80 px in four columns.
 */
import { expect, test } from 'vitest'
import { cellUnder, gridHeight, onGrid } from './cells'
import { copyAt, moved, targetOf, withEntry } from './chosenGrid'

// The neighbour's corner lies at x 80. From 33 the distance is 47 and counts; from 32 it is 48,
// which is no longer below the reach. At (40, 80) the cells 4 and 5 are both 40 away, and the
// earlier one stays.
test.each([
  ['onto the first cell', { x: 0, y: 0 }, 5, 6, 0],
  ['47 px short of a neighbour', { x: 33, y: 0 }, 0, 2, 1],
  ['48 px short of it', { x: 32, y: 0 }, 0, 2, -1],
  ['between two: the earlier', { x: 40, y: 80 }, 0, 6, 4],
  ['near its own place only', { x: 5, y: 4 }, 0, 1, -1],
])('an entry let go %s', (_, place, dragged, count, target) => {
  expect(cellUnder(place, dragged, count)).toBe(target)
})

test('cells stay on the grid, which has a row for every four', () => {
  // Five entries need two rows: 2 × 80 + 20 = 180. An empty grid keeps the 20.
  expect([0, 1, 4, 5].map(gridHeight)).toEqual([20, 100, 100, 180])
  // The lowest place is the height less one cell, 180 - 80 = 100.
  expect(onGrid({ x: -9, y: 500 }, 5)).toEqual({ x: 0, y: 100 })
  expect(onGrid({ x: 300, y: -1 }, 5)).toEqual({ x: 240, y: 0 })
})

test('the older grid takes each code once, and fourteen at most', () => {
  const grid = Array.from({ length: 13 }, (_, i) => ({ menuUrl: i }))
  // The text '3' and the number 3 are the same code.
  expect(withEntry(grid, { menuUrl: '3' })).toBe('已添加')
  const full = withEntry(grid, { menuUrl: 99 }) as object[]
  expect(full).toHaveLength(14)
  expect(withEntry(full, { menuUrl: 100 })).toBe('最多 14 个')
  // The target counts in the list without the entry: 'a' goes behind 'b' and 'c', to place 2.
  expect(moved(['a', 'b', 'c'], 0, 2)).toEqual(['b', 'c', 'a'])
  expect(moved(['a', 'b', 'c'], 2, 0)).toEqual(['c', 'a', 'b'])
})

test('a dragged copy lies on the cell under its middle and upper edge', () => {
  const size = { width: 60, height: 80 }
  const cells = [0, 1, 2, 3].map(i => ({ left: i % 2 * 60, top: Math.floor(i / 2) * 80, ...size }))
  expect(targetOf(copyAt(10, 10, size), cells)).toBe(0)
  // The copy starts at left 60 and top 90. Its middle, 90, lies in the second column and its top
  // in the second row, hence cell 3.
  expect(targetOf(copyAt(90, 130, size), cells)).toBe(3)
  // Here the middle is at 200, beyond the right edge at 120.
  expect(targetOf(copyAt(200, 130, size), cells)).toBe(-1)
})
