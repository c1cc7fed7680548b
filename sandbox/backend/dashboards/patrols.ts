/*
 * Counts road patrols for two dashboard figures: those begun by night or at a weekend, and
 * passages driven too fast. The first count is exported because the event dashboard's cards use it
 * too, which keeps card and ranking in agreement. Both start from the whole patrol history and
 * narrow it by section and period.
 */
import { dayText } from '../clock.ts'
import type { Feature } from '../feature.ts'
import { byRoute } from '../inspections/records.ts'
import { roadPatrolsOf } from '../patrols/history.ts'
import type { RoadPatrol } from '../patrols/records.ts'
import { sectionsIn } from '../roads/sections.ts'
import { askedSpan, ofArea, ranked } from '../statistics/asked.ts'
import { isTooFast } from '../statistics/patrolCounts.ts'
import { inSpan, type Span } from '../statistics/spans.ts'
import { subAreasOf } from '../statistics/staff.ts'
import type { World } from '../world.ts'

const NIGHT = 102
/**
 * dayText gives a plain date, which Date reads as midnight UTC, so getUTCDay returns that date's
 * weekday in whatever zone the server runs; 0 is Sunday and 6 Saturday. A night patrol on a
 * Saturday still counts once.
 */
const isAbnormal = ({ detailType, startTime }: RoadPatrol) => detailType === NIGHT || [0, 6].includes(new Date(dayText(startTime)).getUTCDay())

/** The patrols that began by night or on a weekend. Each counts to the area of its first section. */
export function abnormalPatrols(world: World, areaid: number, span: Span) {
  const ids = new Set(sectionsIn(world, areaid).map(({ id }) => id))
  // Looking at the first section alone keeps a patrol through two towns from counting in both, so
  // the towns' figures can add up to the county's.
  return roadPatrolsOf(world).filter(patrol => ids.has(patrol.sectionIds[0]) && inSpan(patrol.startTime, span) && isAbnormal(patrol)).length
}

export default {
  'road-inspect/areaStat/getWeekendNightAbnormal': ofArea((area, { world, input }) => ({
    subRegionAbnormalList: subAreasOf(world, area.areaid).map(({ areaid, name }) => {
      const [weekendCurrentCount, weekendPreCount] = [0, 1].map(ago => abnormalPatrols(world, areaid, askedSpan(input, ago)))
      return { areaName: name, weekendCurrentCount, weekendPreCount }
    }).sort((a, b) => b.weekendCurrentCount - a.weekendCurrentCount),
  })),

  // The ten routes with the most passages that were too fast.
  'road-inspect/areaStat/getRouteOverspeedRank': ofArea(({ areaid }, { world, input }) => {
    const span = askedSpan(input)
    // A passage is judged by its own start, not its patrol's, so a patrol across the period's edge
    // gives only the passages inside. Filtering here spares repeating it for each route.
    const tooFast = roadPatrolsOf(world).flatMap(({ passages }) => passages).filter(run => isTooFast(run) && inSpan(run.startTime, span))
    // Built from the sections of the asked area, so speeding on a route's sections elsewhere is
    // left out. The first section lends the route its name and area.
    const routes = byRoute(sectionsIn(world, areaid)).map(sections => ({
      rdPathName: sections[0].rdPathName, areaName: sections[0].areaName,
      overSpeedCount: tooFast.filter(({ sectionId }) => sections.some(({ id }) => id === sectionId)).length,
    }))
    // Routes without a fast passage are dropped first, so the list may hold fewer than ten or be
    // empty.
    return { routeRankList: ranked(routes.filter(route => route.overSpeedCount), route => route.overSpeedCount).slice(0, 10) }
  }),
} satisfies Feature
