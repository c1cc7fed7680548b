import { DAY, SEEDED_DAYS } from '../clock.ts'
import type { Passage } from '../inspections/passages.ts'
import type { SectionRecord } from '../roads/sections.ts'
import { bridgeMonth } from '../statistics/bridgeCounts.ts'
import { eventsIn, isSolved, type CountedEvent } from '../statistics/eventCounts.ts'
import { coverage, runsIn, standardsOf, type Standards } from '../statistics/patrolCounts.ts'
import { hasBegun, sum, type Span } from '../statistics/spans.ts'
import type { Bridge } from '../structures/examineRecords.ts'
import type { World } from '../world.ts'

/** By day, by night, frequent. */
export const patrolKinds = [101, 102, 201]
const NIGHT_EVENT = 108832

export const hasRecords = (month: Span) => hasBegun(month) && month[1] > Date.now() - SEEDED_DAYS * DAY

/** A share of a maximum, to two decimals. */
export const earned = (most: number, share: number) => Number((most * Math.min(share, 1)).toFixed(2))
export const total = (parts: number[]) => Number(sum(parts, part => part).toFixed(2))
export const shareMet = ({ met, needed }: Standards) => needed ? met / needed : 0

/** What was recorded in a month. A ranking asks it for hundreds of people, so nothing is looked up twice. */
export function monthRecords(world: World, month: Span) {
  const kept = new Map<string, unknown>()
  function once<T>(key: string, find: () => T) {
    if (!kept.has(key)) kept.set(key, find())
    return kept.get(key) as T
  }
  return {
    world, month, events: eventsIn(world, { span: month }),
    runs: (detailType?: number, userId?: number) => once(`runs ${detailType} ${userId}`, () => runsIn(world, { span: month, detailType, userId })),
    bridgeShare(bridges: Bridge[], detailType?: number) {
      const months = bridges.map(bridge => once(`${bridge.code} ${detailType}`, () => bridgeMonth(world, bridge, month, detailType)))
      return shareMet({ met: sum(months, ({ met }) => met), needed: sum(months, ({ needed }) => needed) })
    },
  }
}
export type MonthRecords = ReturnType<typeof monthRecords>

/** The share of the sections' length that was driven, and that of their duties which were met. */
export function patrolShares(sections: SectionRecord[], runs: Passage[], month: Span) {
  const ids = new Set(sections.map(({ id }) => id))
  const there = runs.filter(({ sectionId }) => ids.has(sectionId))
  return { mileage: coverage(sections, there) / 100, duties: shareMet(standardsOf(sections, there, month)) }
}

/** Reports count against how many are expected by day (a quarter of that by night); handling is the share that was solved. */
export function eventShares(events: CountedEvent[], expected: number) {
  return [false, true].map((byNight) => {
    const own = events.filter(({ eventTypeCode }) => (eventTypeCode === NIGHT_EVENT) === byNight)
    return { reported: own.length / (byNight ? expected / 4 : expected), handled: own.length && own.filter(isSolved).length / own.length }
  })
}
