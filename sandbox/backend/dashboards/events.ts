/*
 * Works out the event figures of the dashboards, for one area or as a ranking of the areas
 * directly below it. The period is read from the request, the events in it are counted afresh, and
 * nothing is stored. Summary and rankings share the same counting function, so a county's total
 * and those of its towns follow one rule.
 */
import { DAY } from '../clock.ts'
import type { Feature } from '../feature.ts'
import { askedSpan, changeOf, ofArea, ranked } from '../statistics/asked.ts'
import { eventsIn, eventTotals, type CountedEvent, type EventKind } from '../statistics/eventCounts.ts'
import { percent, type Span } from '../statistics/spans.ts'
import { subAreasOf } from '../statistics/staff.ts'
import type { World } from '../world.ts'
import { abnormalPatrols } from './patrols.ts'

/**
 * Typed by EventKind, so the compiler demands a label for each kind. Without one, its events would
 * be in the total but in no category.
 */
const categories: Record<EventKind, string> = {
  event_facilities: '养护', event_property: '路政', event_insurance: '灾毁保险',
  event_pollute: '大气污染防治', event_manshui: '漫水桥', event_others: '其他',
}

function counts(world: World, areaid: number, span: Span) {
  const { total, solved, unsolved } = eventTotals(eventsIn(world, { areaid, span }))
  // toFixed rounds to one decimal but returns text. Number turns it back into a figure, which the
  // ranking by solveRate needs.
  return { totalCount: total, solvedCount: solved, unsolvedCount: unsolved, solveRate: Number(percent(solved, total).toFixed(1)) }
}

/** A stock: the events that had waited more than 30 days when the period ended, or have by now. */
function overdue(world: World, areaid: number, [from, until]: Span) {
  // Without this, a period that has not begun would show today's stock, because the moment below
  // is capped at now.
  if (from > Date.now()) return 0
  const at = Math.min(until, Date.now())
  // The period's start plays no part. For a period that ended on 31 May, events created up to 1
  // May count if they are unsolved or were solved after 31 May.
  return eventsIn(world, { areaid, span: [0, at - 30 * DAY] }).filter(({ solvedTime }) => solvedTime === null || solvedTime > at).length
}

/**
 * Exactly ten minutes still counts. The null check is needed because null would be reckoned as 0,
 * making the difference negative and an open event quick.
 */
const isQuick = ({ createTime, solvedTime }: CountedEvent) => solvedTime !== null && solvedTime - createTime <= 10 * 60_000

/** The areas directly below the asked one, by one of their figures. */
const ranking = <Key extends string>(key: Key, figures: (world: World, areaid: number, span: Span) => Record<Key, number>) =>
  ofArea((area, { world, input }) => ({
    currentLevel: ranked(
      subAreasOf(world, area.areaid).map(({ areaid, name }) => ({ regionName: name, ...figures(world, areaid, askedSpan(input)) })),
      row => row[key],
    ),
  }))

export default {
  'road-event/dashboard/getSummaryCards': ofArea(({ areaid }, { world, input }) => {
    const span = askedSpan(input)
    const events = eventsIn(world, { areaid, span })
    const categoryDistribution = Object.entries(categories).map(([kind, name]) => ({ name, value: events.filter(event => event.kind === kind).length }))
    return { ...counts(world, areaid, span), categoryDistribution }
  }),
  'road-event/dashboard/getEventStats': ranking('totalCount', counts),
  'road-event/dashboard/getSolveRate': ranking('solveRate', counts),
  'road-event/dashboard/getLegacyRanking': ranking('overdueCount', (world, areaid, span) => ({ overdueCount: overdue(world, areaid, span) })),
  'road-event/dashboard/getQuickArchiveRanking': ranking('quickCount', (world, areaid, span) =>
    ({ quickCount: eventsIn(world, { areaid, span }).filter(isQuick).length })),

  'road-event/flowstats/query/getDashboardCards': ofArea(({ areaid }, { world, input }) => {
    // Both functions take world, area and span and return a count, so one loop serves them. The
    // order of the array decides which result gets which name.
    const [legacyEvent, weekendCount] = [overdue, abnormalPatrols].map((count) => {
      // 0 asks for the chosen period and 1 for the one before it, against which the change is
      // measured.
      const [value, before] = [0, 1].map(ago => count(world, areaid, askedSpan(input, ago)))
      return { value, change: changeOf(value, before) }
    })
    return { legacyEvent, weekendCount }
  }),
} satisfies Feature
