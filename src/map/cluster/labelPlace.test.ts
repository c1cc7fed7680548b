/*
 * Checks where a road's label stands and how it is turned, which stretch of a line counts as in
 * view, and that differently written outlines give the same rings. Plain coordinates go in and
 * results are compared, with no map involved.
 */
import { expect, test } from 'vitest'
import { readRings } from '@/core/map/districts'
import type { Position } from '@/platform/map'
import { labelPlace, visibleRun } from './labelPlace'

// Angles are folded only beyond 100 degrees either way: north stays at -90, while a little west of
// it gives -101.31, which becomes 78.69.
test.each([
  ['east', [0, 0], [1, 0], 0],
  ['north', [0, 0], [0, 1], -90],
  ['south', [0, 0], [0, -1], 90],
  ['west', [0, 0], [-1, 0], 0],
  ['north-east', [0, 0], [1, 1], -45],
  ['south-west', [0, 0], [-1, -1], -45],
  ['a little west of north', [0, 0], [-0.2, 1], 78.69],
] as const)('a road running %s', (_, from, to, angle) => {
  const place = labelPlace([[...from], [...to]])
  expect(place.angle).toBeCloseTo(angle, 2)
  expect(place.at).toEqual([(from[0] + to[0]) / 2, (from[1] + to[1]) / 2])
})

// With four points the search starts at index 2. A step of 0.00001 degrees is about a metre, below
// the 4 metres that tell a direction; if no pair is far enough apart, the middle point itself is
// taken.
test.each([
  ['none', [], [0, 0], 0],
  ['one', [[3, 4]], [3, 4], 0],
  ['three: from the middle one on', [[0, 0], [1, 0], [1, 1]], [1, 0.5], -90],
  ['too close ones are passed over', [[0, 0], [1, 0], [1.00001, 0], [1, 1]], [1.000005, 0.5], -90],
  ['all too close', [[0, 0], [0.00001, 0], [0.00002, 0]], [0.00001, 0], 0],
  ['all in one place', [[5, 5], [5, 5], [5, 5]], [5, 5], 0],
] as [string, Position[], Position, number][])('points of a line: %s', (_, line, at, angle) => {
  const place = labelPlace(line)
  expect(place.at[0]).toBeCloseTo(at[0], 6)
  expect(place.at[1]).toBeCloseTo(at[1], 6)
  expect(place.angle).toBeCloseTo(angle, 2)
})

test('the longest run in view, the first of equal ones', () => {
  const xs = [1, 2, 9, 3, 4, 5, 9, 1, 2, 3, 9]
  const line = xs.map((x, i): Position => [x, i / 100])
  // Indexes 3 to 5 and 7 to 9 are equally long; only a strictly longer run replaces an earlier
  // one.
  expect(visibleRun(line, { lb: [0, 0], rt: [6, 1] })).toEqual(line.slice(3, 6))
  expect(visibleRun(line, { lb: [20, 0], rt: [30, 1] })).toEqual([])
})

test('an outline comes ring by ring, in whatever form', () => {
  const rings = [[[1, 2], [3, 4]], [[5, 6], [7, 8]]]
  expect(readRings('1,2;3,4|5,6;7,8')).toEqual(rings)
  expect(readRings(['1,2;3,4', '5,6;7,8'])).toEqual(rings)
  expect(readRings([[{ lng: 1, lat: 2 }, { lng: 3, lat: 4 }], [{ lng: 5, lat: 6 }, { lng: 7, lat: 8 }]])).toEqual(rings)
  expect(readRings([[1, 2], [3, 4]])).toEqual([rings[0]])
  expect(readRings(undefined)).toEqual([])
})
