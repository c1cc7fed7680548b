import type { World } from '../world.ts'
import type { FloodPoint } from './points.ts'

/** The monitoring counts the other way than the reports do. */
export const [FLOODED, RISING, DRY] = [1, 2, 3]

/** By the point's id; one that stands in neither list is not monitored. */
const equipped: Record<number, number> = { 1: FLOODED, 2: DRY, 4: RISING, 5: DRY, 6: FLOODED, 9: DRY, 10: RISING }
const unequipped: Record<number, number> = { 3: FLOODED, 7: RISING, 11: DRY, 12: DRY }
/** The water at this point rises with each refresh of a map, and falls again after a flood. */
const RESTLESS = 5

export const refreshesOf = (world: World) => world.table('floodRefreshes', () => ({ count: 0 }))
export const isEquipped = ({ id }: FloodPoint) => id in equipped

export function waterAt(world: World, { id }: FloodPoint): number | undefined {
  if (id === RESTLESS) return DRY - Math.max(refreshesOf(world).count - 1, 0) % 3
  return equipped[id] ?? unequipped[id]
}

/** What the gauge of a point reads while the water stands so; the road lies two metres above its zero. */
export function readingsOf({ id }: FloodPoint, state = DRY) {
  const liquid = [0, 2.3, 1.75, 0.6][state] + id / 100
  return { liquid: liquid.toFixed(2), tall: Math.max(2 - liquid, 0).toFixed(2), voltage: (12.9 - id / 10).toFixed(1), signalCode: -62 - id * 2 }
}

export const devicesAt = (point: FloodPoint) => isEquipped(point)
  ? [{ deviceid: `SW-${point.subCode}`, deviceName: `${point.bridgeName}水位计` }]
  : []

export const camerasAt = (point: FloodPoint) => (isEquipped(point) ? ['上游', '桥面'] : []).map((side, i) =>
  ({ id: 26000 + point.id * 10 + i, deviceId: `SX-${point.subCode}`, name: `${point.bridgeName}${side}摄像头`, model: i ? null : '球机 Q4' }))
