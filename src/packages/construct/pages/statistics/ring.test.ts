/*
 * Checks the geometry of the ring without a canvas: which sector a touch hits, where labels come
 * to stand, and how a colour is faded.
 */
import { expect, test } from 'vitest'
import { faded, labelsOf, ringOf, sectorAt, sectorsOf } from './ring'

/**
 * Gives the centre (170, 100), a radius of 76 and a band from 61.56 to 90.44, which is why
 * distances of 20 and 95 miss below.
 */
const ring = ringOf(340, 200)
const sectors = (...values: (number | string)[]) => sectorsOf(values.map((value, i) => ({ label: String(i), value, color: '#000' })))
/** The point of the ring at so many o'clock. */
const at = (hour: number, distance = ring.radius) => ({ x: 170 + distance * Math.sin(hour * Math.PI / 6), y: 100 - distance * Math.cos(hour * Math.PI / 6) })

// Values 1, '1', 0 and 2 make 25, 25, 0 and 50 per cent: the first sector ends at three o'clock,
// the second at six, and the last fills the left half.
test.each([
  [[1, '1', 0, 2], at(1), 0], [[1, 1, 0, 2], at(4), 1], [[1, 1, 0, 2], at(11), 3],
  [[0, 5], at(2), 1], [[0, 5], at(10), 1], [[0, 0], at(2), -1], [[1, 1], at(2, 20), -1], [[1, 1], at(2, 95), -1],
])('of %j a touch at %j hits %i', (values, point, expected) => expect(sectorAt(ring, sectors(...values), point)).toBe(expected))

test.each([[[1, 1, 1, 1]], [[45, 4, 6, 45]], [[1, 1, 1, 97]], [[97, 1, 1, 1]], [[46, 1, 1, 52]], [[0, 7, 0, 0]], [[0, 0, 0, 0]]])(
  'the labels of %j stand beside the ring on their own side, apart and within the canvas', (values) => {
    const labels = labelsOf(ring, sectors(...values))
    expect(labels).toHaveLength(values.filter(Boolean).length)
    for (const label of labels) {
      const side = Math.cos(label.sector.midAngle) >= 0 ? 1 : -1
      expect(side * (label.text.x - 170)).toBeGreaterThan(ring.outerRadius)
      expect(label.text.y).toBeGreaterThanOrEqual(10)
      expect(label.text.y).toBeLessThanOrEqual(200)
      // Labels are set 32 apart, and a label's two lines lie 16 apart.
      for (const other of labels.filter(one => one !== label && one.right === label.right)) expect(Math.abs(other.text.y - label.text.y)).toBeGreaterThan(28)
    }
  },
)

test.each([['#2E5BFE', '#2E5BFE66'], ['#f80', '#ff880066'], ['red', '#00000066']])('%s fades to %s', (color, expected) => expect(faded(color)).toBe(expected))
