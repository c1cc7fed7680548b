import { DAY, SEEDED_DAYS } from '../clock.ts'
import type { SectionRecord } from '../roads/sections.ts'
import { isSolved, type CountedEvent } from '../statistics/eventCounts.ts'
import { coverage, runsIn, standardsOf, type RunFilter, type Standards } from '../statistics/patrolCounts.ts'
import { hasBegun, sum, type Span } from '../statistics/spans.ts'
import type { World } from '../world.ts'

/** By day, by night, frequent. */
export const patrolKinds = [101, 102, 201]
const NIGHT_EVENT = 108832

export const hasRecords = (month: Span) => hasBegun(month) && month[1] > Date.now() - SEEDED_DAYS * DAY

/** A share of a maximum, to two decimals. */
export const earned = (most: number, share: number) => Number((most * Math.min(share, 1)).toFixed(2))
export const total = (parts: number[]) => Number(sum(parts, part => part).toFixed(2))
export const shareMet = ({ met, needed }: Standards) => needed ? met / needed : 0

/** The share of the sections' length that was driven, and that of their duties which were met. */
export function patrolShares(world: World, sections: SectionRecord[], month: Span, filter: RunFilter) {
  const runs = runsIn(world, { ...filter, sections, span: month })
  return { mileage: coverage(sections, runs) / 100, duties: shareMet(standardsOf(sections, runs, month)) }
}

/** Reports count against how many are expected by day (a quarter of that by night); handling is the share that was solved. */
export function eventShares(events: CountedEvent[], expected: number) {
  return [false, true].map((byNight) => {
    const own = events.filter(({ eventTypeCode }) => (eventTypeCode === NIGHT_EVENT) === byNight)
    return { reported: own.length / (byNight ? expected / 4 : expected), handled: own.length && own.filter(isSolved).length / own.length }
  })
}
