/*
 * Answers road lengths and patrol figures of an area or its sub-areas, split into county, township
 * and village roads. `network` tells what there is to patrol, and `patrolled` what was driven in
 * the asked month. Both go through `ruralGrades` and unpack the result by position, so the order
 * of that list decides which figure lands under which name.
 */
import { ok, type Call, type Feature } from '../feature.ts'
import { sectionsIn } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { coverage, lengthOfSections, ofGrade, ruralGrades, runsIn, runTotals } from './patrolCounts.ts'
import { monthAsked, sum, type Span } from './spans.ts'
import { patrollersOf, subAreasOf } from './staff.ts'

function network(world: World, areaid: unknown) {
  const [countyDistance, countryDistance, villageDistance] = ruralGrades.map(letter => lengthOfSections(ofGrade(sectionsIn(world, areaid), letter)))
  return { countyDistance, countryDistance, villageDistance, patrolCount: patrollersOf(world, areaid).length }
}

function patrolled(world: World, areaid: unknown, span: Span) {
  const [x, y, c] = ruralGrades.map((letter) => {
    const sections = ofGrade(sectionsIn(world, areaid), letter)
    // Runs are narrowed to the sections of this grade, and coverage is measured against the same
    // sections, so each rate is relative to its own grade's length.
    const runs = runsIn(world, { sections, span })
    return { ...runTotals(runs), coverage: coverage(sections, runs) }
  })
  return {
    xDistance: x.effeDistance, yDistance: y.effeDistance, cDistance: c.effeDistance,
    xDuration: x.duration, yDuration: y.duration, cDuration: c.duration, tDuration: sum([x, y, c], ({ duration }) => duration),
    xCoverRate: x.coverage, yCoverRate: y.coverage, cCoverRate: c.coverage,
  }
}

const subAreaPatrols = ({ world, input }: Call) =>
  ok(subAreasOf(world, input.areaid).map(({ areaid, name }) => ({ areaid, areaName: name, ...patrolled(world, areaid, monthAsked(input)) })))

export default {
  'home/getAccessMesg': ({ world, input, user }) => {
    const areaid = input.areaid ?? user.loginData.areaid
    const childStatisVO = subAreasOf(world, areaid).map(area => ({ areaName: area.name, ...network(world, area.areaid) }))
    // The area's own figures are worked out afresh instead of being added up from the rows of its
    // sub-areas.
    return ok({ ...network(world, areaid), childStatisVO })
  },
  'statis/town/inspect/getXYCDistance': ({ world, input }) => ok(patrolled(world, input.areaid, monthAsked(input))),
  'statis/town/inspect/getTownInspectMesg': subAreaPatrols,
  'road/oneMap/*/getTownInspectMesg': subAreaPatrols,
} satisfies Feature
