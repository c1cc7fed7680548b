/*
 * Checks the rules behind the map without opening a page: how codes become states, how points are
 * grouped and placed, and which ring of an area becomes its outline.
 */
import { expect, test } from 'vitest'
import type { DistrictAnswer } from '@/core/map/districts'
import { alarmTag, pointTag } from '../states'
import { groupsOf, placedIn } from './groups'
import { mainRing } from './outline'

test('here 1 is flooded, and a point without a known state is never called dry', () => {
  const codes = [1, '1', 2, 3, 0, null]
  expect(codes.map(isSubmersible => pointTag({ id: 1, isSubmersible }).name)).toEqual(['已漫水', '已漫水', '即将漫水', '未漫水', '未监测', '未监测'])
  expect(codes.map(statusType => alarmTag({ id: 1, statusType }).name)).toEqual(['已漫水', '已漫水', '即将漫水', '未漫水', '未漫水', '未漫水'])
})

test('points are drawn group by group, without the unmonitored and the misplaced', () => {
  const points = ([[0, 1, '118.1,24.1'], [1, 3, ' 118.2, 24.2'], [1, 4, '118.3,24.3'], [1, 1, '118.4,'], [null, 2, null], [1, 1, '118.6,24.6']] as const)
    .map(([hadEquild, isSubmersible, mapAxis], id) => ({ id, hadEquild, isSubmersible, mapAxis }))
  const groups = groupsOf(points)
  // Flooded, soon flooded and dry, first with equipment, then without. Point 2 has the unknown
  // state 4 and is in no group.
  expect(groups.map(group => group.points.map(({ id }) => id))).toEqual([[3, 5], [], [1], [0], [4], []])
  // Points 3 and 4 drop out here: one has half a position, the other none.
  expect(placedIn(groups).map(({ at }) => at)).toEqual([[118.6, 24.6], [118.2, 24.2], [118.1, 24.1]])
})

// The last two rings tie at three points, and the earlier one is kept.
test.each([
  ['1', '1,1;2,2|3,3;4,4;5,5|6,6;7,7;8,8', [[3, 3], [4, 4], [5, 5]]],
  ['0', '1,1;2,2;3,3', []],
  ['1', undefined, []],
])('the outline of status %s and %s', (status, polyline, ring) => {
  expect(mainRing({ status, districts: polyline ? [{ polyline }] : [] } as DistrictAnswer)).toEqual(ring)
})
