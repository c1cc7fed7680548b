/*
 * Checks that a computed pile is rounded to metres before it is split, so 12.9996 km carries over
 * to 13 and 0.
 */
import { expect, test } from 'vitest'
import { roundedBoxes } from './pileAlongLine'

test.each([
  [12.3, { km: '12', metres: '300' }],
  [12.0296, { km: '12', metres: '30' }],
  [12.9996, { km: '13', metres: '0' }],
  [0, { km: '0', metres: '0' }],
  [-0.0002, { km: '0', metres: '0' }],
  [-0.25, { km: '-1', metres: '750' }],
  [undefined, undefined],
  [Number.NaN, undefined],
])('%s km fill the boxes with %j', (pile, boxes) => {
  expect(roundedBoxes(pile)).toEqual(boxes)
})
