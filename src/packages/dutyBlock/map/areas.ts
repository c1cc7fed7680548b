import type { AreaId } from '@/core/areas'
import { readRings, type District } from '@/core/map/districts'
import { toPosition } from '@/core/map/places'
import { AreaLevel } from '@/core/user'
import type { AreaBlockCount } from '@/domain/blocks/records'
import type { Position } from '@/platform/map'

export function areaLevelOfId(areaId: AreaId): number | undefined {
  const id = String(areaId ?? '')
  if (/^\d{6}$/.test(id)) return id.endsWith('0000') ? AreaLevel.Province : id.endsWith('00') ? AreaLevel.City : AreaLevel.County
  return /^\d{9}$/.test(id) ? AreaLevel.Town : /^\d{12}$/.test(id) ? AreaLevel.Vill : undefined
}

export interface LevelLimits { currentLevel?: number; maxBoundaryLevel?: number }

/** Whether a sub-area gets an outline and a label. In a county the blocks themselves are shown instead. */
export function isOutlined(row: AreaBlockCount, { currentLevel, maxBoundaryLevel = Infinity }: LevelLimits) {
  const level = row.level ?? areaLevelOfId(row.areaId)
  return level === undefined || (level < maxBoundaryLevel && !(currentLevel === AreaLevel.County && level >= AreaLevel.Town))
}

export interface AreaShape { ring: Position[]; centre: Position }

/** A district's longest ring, and where its label stands; nothing when that ring encloses nothing. */
export function shapeOf({ polyline, center }: Partial<District>): AreaShape | undefined {
  const ring = readRings(polyline).reduce((longest, one) => one.length > longest.length ? one : longest, [])
  if (ring.length < 3) return
  const mean = (at: number) => ring.reduce((sum, point) => sum + point[at], 0) / ring.length
  return { ring, centre: toPosition(String(center).split(',')) ?? [mean(0), mean(1)] }
}
