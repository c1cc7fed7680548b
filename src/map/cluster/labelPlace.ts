import { getDistanceKm, type CornerBounds } from '@/core/map/MapUtils'
import type { Position } from '@/platform/map'

export interface LabelPlace { at: Position; angle: number }

/** Points closer than this (in km) don't tell a direction. */
const apart = 0.004

const middle = (a: Position, b: Position): Position => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]
/** On the screen, clockwise; folded so that no label stands on its head. */
function angle([fromLng, fromLat]: Position, [toLng, toLat]: Position) {
  const turned = -Math.atan2(toLat - fromLat, toLng - fromLng) * 180 / Math.PI
  return (turned > 100 ? turned - 180 : turned < -100 ? turned + 180 : turned) || 0
}

/** Where the name of a road stands on a piece of it: about its middle, turned along it. */
export function labelPlace(line: Position[]): LabelPlace {
  if (!line.length) return { at: [0, 0], angle: 0 }
  const m = line.length >> 1
  if (line.length === 2) return { at: middle(line[0], line[1]), angle: angle(line[0], line[1]) }
  for (let i = m; i >= 1; i--) {
    for (let j = i + 1; j < line.length; j++) {
      const [a, b] = [line[i], line[j]]
      if (getDistanceKm(a[1], a[0], b[1], b[0]) >= apart) return { at: middle(a, b), angle: angle(a, b) }
    }
  }
  return { at: line[m], angle: angle(line[Math.max(0, m - 1)], line[Math.min(line.length - 1, m + 1)]) }
}

/** The longest run of neighbouring points that are in view. */
export function visibleRun(line: Position[], { lb, rt }: CornerBounds): Position[] {
  let [from, length, start] = [0, 0, 0]
  line.forEach(([lng, lat], i) => {
    const inside = lng >= lb[0] && lng <= rt[0] && lat >= lb[1] && lat <= rt[1]
    if (!inside) start = i + 1
    else if (i + 1 - start > length) [from, length] = [start, i + 1 - start]
  })
  return line.slice(from, from + length)
}
