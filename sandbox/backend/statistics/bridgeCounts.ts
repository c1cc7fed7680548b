import { readTime } from '../clock.ts'
import { bridgesOf, inArea } from '../structures/archives.ts'
import { examinesAt, OFTEN, type Bridge } from '../structures/examineRecords.ts'
import { visitsAt } from '../structures/visitRecords.ts'
import type { World } from '../world.ts'
import { duePeriods } from './patrolCounts.ts'
import { inSpan, sum, type Span } from './spans.ts'
import { sectionsPatrolledBy } from './staff.ts'

export const bridgesIn = (world: World, areaid: unknown) => inArea(world, bridgesOf(world), areaid)

export function bridgesPatrolledBy(world: World, userId: unknown) {
  const own = new Set(sectionsPatrolledBy(world, userId).map(({ id }) => id))
  return bridgesOf(world).filter(({ sectionId }) => own.has(sectionId))
}

interface Timed { createTime: number | string }
export const timeOf = ({ createTime }: Timed) => typeof createTime === 'number' ? createTime : readTime(createTime)!

/** A bridge's patrols by day (101) or night (102), its frequent inspections (201), or without a kind its day and night patrols. */
export const bridgeRecords = (world: World, code: string, detailType?: unknown): Timed[] =>
  Number(detailType) === OFTEN ? examinesAt(world, code) : visitsAt(world, code, detailType)

/** A bridge is done for a period when anybody has patrolled it then. */
export function bridgeMonth(world: World, { code }: Bridge, month: Span, detailType?: unknown) {
  const times = bridgeRecords(world, code, detailType).map(timeOf).filter(time => inSpan(time, month))
  const periods = duePeriods(code, month)
  return { patrols: times.length, needed: periods.length, met: periods.filter(period => times.some(time => inSpan(time, period))).length }
}

/** How many bridges there are and were patrolled at all, how often they were due and how often that was met. */
export function bridgeTotals(world: World, bridges: Bridge[], month: Span, detailType?: unknown) {
  const months = bridges.map(bridge => bridgeMonth(world, bridge, month, detailType))
  return {
    count: bridges.length, patrolled: months.filter(({ patrols }) => patrols).length,
    needed: sum(months, ({ needed }) => needed), met: sum(months, ({ met }) => met),
  }
}
