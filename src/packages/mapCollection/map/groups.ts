import { isValidMapAxis } from '@/core/piles/WGPSUtil'
import { sameCode } from '@/core/text/codes'
import type { Position } from '@/platform/map'
import type { Measured, MonitoredPoint } from '../records'
import { stateOf, states } from '../states'

/** The monitored points of one state, with or without equipment. The unmonitored ones are a seventh group, which is not drawn. */
export interface Group { id: string; equipped: boolean; state: Measured; points: MonitoredPoint[] }
export interface Placed { point: MonitoredPoint; state: Measured; at: Position }

export const isEquipped = (point: MonitoredPoint) => sameCode(point.hadEquild, 1)

export const groupsOf = (points: MonitoredPoint[]): Group[] => [true, false].flatMap(equipped => states.map(state =>
  ({ id: `${equipped}-${state}`, equipped, state, points: points.filter(point => isEquipped(point) === equipped && stateOf(point) === state) })))

export const sumOf = (groups: Group[]) => groups.reduce((sum, { points }) => sum + points.length, 0)

export function positionOf({ mapAxis }: MonitoredPoint): Position | undefined {
  if (!isValidMapAxis(mapAxis)) return
  const [longitude, latitude] = mapAxis!.replace(/\s/g, '').split(/[,;]/).map(Number)
  return [longitude, latitude]
}

/** What of these groups can be drawn. */
export function placedIn(groups: Group[]): Placed[] {
  const placed = groups.flatMap(({ state, points }) => points.flatMap((point) => {
    const at = positionOf(point)
    return at ? [{ point, state, at }] : []
  }))
  const skipped = sumOf(groups) - placed.length
  if (skipped) console.log(`跳过 ${skipped} 个坐标无效的漫水点`)
  return placed
}

/** Tells a point again in a later answer. */
export const codeOf = ({ subCode, id }: MonitoredPoint) => subCode || `#${id}`
