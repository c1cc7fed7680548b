/*
 * Compares staffing between areas: patrollers, road length per head, missing insurance and
 * turnover. One function works out the figures of an area, and the answer applies it to the asked
 * area, the areas below it and, above county level, the counties inside it. Only the leavers
 * depend on the asked period; the other figures show the present state.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import type { Feature } from '../feature.ts'
import { peopleIn } from '../people/duties.ts'
import { isInsured, leaversOf } from '../people/employment.ts'
import { sectionsIn } from '../roads/sections.ts'
import { askedSpan, ofArea } from '../statistics/asked.ts'
import { lengthOfSections } from '../statistics/patrolCounts.ts'
import { inSpan, percent, type Span } from '../statistics/spans.ts'
import { subAreasOf } from '../statistics/staff.ts'
import type { Area, World } from '../world.ts'

/**
 * People registered directly under this area are left out of the patrollers, though they lie
 * within it.
 */
const COUNTY = 990123

/** The patrollers of township and village roads: those of the county's own offices have the main roads. */
function staffOf(world: World, { areaid, name }: Area, span: Span) {
  const patrollers = peopleIn(world, areaid).filter(person => person.job === '巡查员' && person.areaid !== COUNTY)
  const kilometres = lengthOfSections(sectionsIn(world, areaid).filter(({ code }) => /^[YC]/.test(code))) / 1000
  // With no patrollers this gives 0 instead of dividing by zero, and toFixed still works. 45
  // kilometres for 6 patrollers give 7.5, shown as '7.50'.
  const avgAssignDistance = patrollers.length && kilometres / patrollers.length
  const within = areaWithin(world, areaid)
  // Turnover below is measured against those present plus those who left: 2 leavers beside 18
  // patrollers are 2 of 20, '10.0%'.
  const leaveCount = leaversOf(world).filter(leaver => within.has(leaver.areaid) && inSpan(leaver.leaveTime, span)).length
  return {
    areaName: name, patrolCount: patrollers.length, avgAssignDistance, avgAssignDistanceFormat: avgAssignDistance.toFixed(2),
    noInsuranceCount: patrollers.filter(person => !isInsured(person)).length,
    leaveCount, turnoverRate: `${percent(leaveCount, patrollers.length + leaveCount).toFixed(1)}%`,
  }
}

export default {
  'road-way/static/dashboard/getDashboard': ofArea((area, { world, input }) => {
    const figures = (one: Area) => staffOf(world, one, askedSpan(input))
    const within = areaWithin(world, area.areaid)
    // Filled only if the asked area stands above the counties. For a county or a town it is empty,
    // and so are both top lists.
    const counties = areasOf(world).filter(({ areaid, level }) => level === 2 && area.level < 2 && within.has(areaid)).map(figures)
    // Counties with a zero are dropped, so fewer than five may remain. The filter also makes a new
    // array, so sorting does not disturb the one shared by both lists.
    const topFive = (key: 'noInsuranceCount' | 'leaveCount') => counties.filter(county => county[key]).sort((a, b) => b[key] - a[key]).slice(0, 5)
    return {
      summaryData: figures(area), subAreaList: subAreasOf(world, area.areaid).map(figures),
      topInsuranceCounties: topFive('noInsuranceCount'), topTurnoverCounties: topFive('leaveCount'),
    }
  }),
} satisfies Feature
