/*
 * Answers patrol statistics for an area: totals compared with the span before, patrollers online,
 * and rankings of its sub-areas. totalsOf is the base of totals and rankings alike: it measures
 * counties and towns by the passages on their sections and adds up the levels above. No totals are
 * kept here, so each request goes through the patrols again.
 */
import { DAY, HOUR, startOfDay } from '../clock.ts'
import type { Feature } from '../feature.ts'
import { runningOf } from '../inspections/running.ts'
import { sectionsIn } from '../roads/sections.ts'
import { patrollersIn, signInsIn } from '../signIns/records.ts'
import { askedSpan, changeOf, ofArea } from '../statistics/asked.ts'
import { inSpan, sum, type Span } from '../statistics/spans.ts'
import { subAreasOf } from '../statistics/staff.ts'
import type { Area, World } from '../world.ts'
import { roadPatrolsOf } from './history.ts'

/** Metres and seconds patrolled, passages that were too fast, and the metres of road that were covered of all there are. */
interface Totals { metres: number; seconds: number; overspeed: number; covered: number; length: number }

/** A neighbouring county has no roads here: it does so much on each day of the last two months. */
function invented({ areaid }: Area, [from, until]: Span): Totals {
  // The overlap of the span with today and the sixty days before it, in days, never below 0.
  const days = Math.max(0, Math.min(until, startOfDay() + DAY) - Math.max(from, startOfDay() - 60 * DAY)) / DAY
  const metres = days * (60_000 + areaid % 7 * 9_130)
  const length = 400_000
  // With areaid 990124, seven days give 547,820 metres, 2 overspeeds and 379,200 metres covered,
  // the cap of 94.8% of the length; four days stay under the cap with 313,040.
  return { metres, seconds: metres / 9, overspeed: Math.floor(days / (2 + areaid % 3)), covered: Math.min(metres, length * (0.8 + areaid % 5 * 0.037)), length }
}

function totalsOf(world: World, area: Area, span: Span): Totals {
  // Lengths are added before a rate is taken, so a county with more road weighs more in its city's
  // coverage. Going down stops at level 2, where passages are counted.
  if (area.level < 2) {
    const parts = subAreasOf(world, area.areaid).map(part => totalsOf(world, part, span))
    const all = (key: keyof Totals) => sum(parts, part => part[key])
    return { metres: all('metres'), seconds: all('seconds'), overspeed: all('overspeed'), covered: all('covered'), length: all('length') }
  }
  const sections = sectionsIn(world, area.areaid)
  // Holds for counties alone; a town without sections goes on and gets zeros.
  if (area.level === 2 && !sections.length) return invented(area, span)
  const ids = new Set(sections.map(({ id }) => id))
  // The section decides, not the patroller's own area, and a passage belongs to the span in which
  // it began.
  const passages = roadPatrolsOf(world).flatMap(patrol => patrol.passages)
    .filter(({ sectionId, startTime }) => ids.has(sectionId) && inSpan(startTime, span))
  // A set, because a section covered twice still adds its length once, while metres grows with
  // both passages.
  const done = new Set(passages.filter(({ standard }) => standard === 1).map(({ sectionId }) => sectionId))
  return {
    metres: sum(passages, ({ distance }) => distance), seconds: sum(passages, ({ duration }) => duration),
    overspeed: passages.filter(({ standard }) => standard === 3).length,
    covered: sum(sections, ({ id, distance }) => done.has(id) ? distance : 0), length: sum(sections, ({ distance }) => distance),
  }
}

const rounded = (value: number, decimals: number) => Number(value.toFixed(decimals))
/**
 * 1,234,567 metres become the text '1,234.6', and 9,000 seconds the number 2.5.
 */
const patrolled = ({ metres, seconds }: Totals) =>
  ({ mileage: rounded(metres / 1000, 1).toLocaleString('en-US'), duration: rounded(seconds / 3600, 2) })

/** The sub-areas by a figure, the highest first, under the key of their level. */
const ranking = (figure: (totals: Totals) => number, told: (value: number, area: Area) => object) => ofArea((area, { world, input }) => ({
  [['cityRankList', 'countyRankList'][area.level] ?? 'townRankList']: subAreasOf(world, area.areaid)
    .map(part => ({ part, value: figure(totalsOf(world, part, askedSpan(input))) }))
    .sort((a, b) => b.value - a.value)
    .map(({ part, value }) => ({ areaid: part.areaid, areaName: part.name, ...told(value, part) })),
}))

export default {
  'road-inspect/areaStat/getOverview': ofArea((area, { world, input }) => {
    const [now, before] = [0, 1].map(ago => totalsOf(world, area, askedSpan(input, ago)))
    return {
      ...patrolled(now), mileageRate: `${changeOf(now.metres, before.metres)}%`, durationRate: changeOf(now.seconds, before.seconds),
      subRegionList: subAreasOf(world, area.areaid).map(part => ({ regionName: part.name, ...patrolled(totalsOf(world, part, askedSpan(input))) })),
    }
  }),

  // Online is who has an inspection running, or has signed in within the last hours.
  'road-inspect/areaStat/getPatrolStat': ofArea(({ areaid }, { world }) => {
    const seen = new Set(signInsIn(world, areaid).filter(({ time }) => time > Date.now() - 4 * HOUR).map(({ userId }) => userId))
    const patrollers = patrollersIn(world, areaid)
    // Starting from the area's patrollers keeps out others who signed in there, and somebody both
    // running and signed in counts once.
    return { onlineCount: patrollers.filter(({ id }) => seen.has(id) || runningOf(world).has(id)).length, patrolTotal: String(patrollers.length) }
  }),

  // Towns report fractions, counties and cities texts in per cent.
  'road-inspect/areaStat/getCoverageRank': ranking(
    ({ covered, length }) => length ? covered / length : 0,
    (rate, { level }) => ({ coverageRate: level > 2 ? rounded(rate, 3) : `${rounded(rate * 100, 1)}%` }),
  ),
  'road-inspect/areaStat/getOverspeedRank': ranking(({ overspeed }) => overspeed, overspeedCount => ({ overspeedCount })),
} satisfies Feature
