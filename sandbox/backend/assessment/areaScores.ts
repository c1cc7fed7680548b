/*
 * Scores areas for a month out of their patrols, active patrollers, handled events and bridges.
 * `monthRecords` loads the month once and `scoreOf` turns it into one row for an area. The list
 * request ranks the areas that `subAreasOf` names, while the app request scores the one area asked
 * for.
 */
import { areasOf } from '../areas/areas.ts'
import { fail, ok, type Feature } from '../feature.ts'
import { sectionsIn } from '../roads/sections.ts'
import { bridgesIn } from '../statistics/bridgeCounts.ts'
import { eventsIn } from '../statistics/eventCounts.ts'
import { ofGrade, ruralGrades } from '../statistics/patrolCounts.ts'
import { monthAsked } from '../statistics/spans.ts'
import { patrollersOf, subAreasOf } from '../statistics/staff.ts'
import type { Area } from '../world.ts'
import { earned, eventShares, hasRecords, monthRecords, patrolKinds, patrolShares, shareMet, total, type MonthRecords } from './performance.ts'

/** In the order of the patrol kinds, with the maxima for mileage and for sections. */
const patrols = [['Day', 10, 4], ['Night', 2, 2], ['Often', 1, 1]] as const

function scoreOf({ world, month, runs, bridgeShare }: MonthRecords, { areaid, name }: Area) {
  const sections = sectionsIn(world, areaid)
  // Each grade letter gives six fields, a mileage and a section score for each patrol kind. Their
  // maxima add up to 20 for a grade: 10 + 4, 2 + 2 and 1 + 1.
  const coverage = Object.fromEntries(ruralGrades.flatMap(letter => patrols.flatMap(([kind, forMileage, forSections], at) => {
    const { mileage, duties } = patrolShares(ofGrade(sections, letter), runs(patrolKinds[at]), month)
    const field = letter.toLowerCase() + kind
    return [[`${field}DistanceScore`, earned(forMileage, mileage)], [`${field}SectionScore`, earned(forSections, duties)]] as const
  })))
  const patrollers = patrollersOf(world, areaid)
  // One run of whatever kind in the month makes a patroller active.
  const active = patrollers.filter(({ id }) => runs(undefined, id).length)
  // With 8 reports expected by day and 2 by night, each report is worth one point: 5 by day give
  // 5/8 of 8, and a ninth adds nothing.
  const [day, night] = eventShares(eventsIn(world, { areaid, span: month }), 8)
  const parts = {
    baseUse1: earned(5, patrolShares(sections, runs(), month).mileage),
    baseUse2: earned(5, shareMet({ met: active.length, needed: patrollers.length })),
    flowDay: earned(8, day.reported), flowNight: earned(2, night.reported),
    eventDay: earned(8, day.handled), eventNight: earned(2, night.handled),
  }
  const items = {
    baseUseScore: total([parts.baseUse1, parts.baseUse2]), inspectScore: total(Object.values(coverage)),
    flow: total([parts.flowDay, parts.flowNight]), event: total([parts.eventDay, parts.eventNight]),
    bridgeScore: earned(10, bridgeShare(bridgesIn(world, areaid))),
  }
  // The total is taken from the items alone, since `parts` and `coverage` are already summed in
  // them and would count twice.
  return { areaid, areaName: name, totalScore: total(Object.values(items)), ...items, ...parts, ...coverage }
}

export default {
  'custom/area/getAreaScoreList': ({ world, input }) => {
    const month = monthAsked(input)
    const { pageNo = 1, pageSize = 20 } = input
    const records = monthRecords(world, month)
    const rows = hasRecords(month) ? subAreasOf(world, input.areaid).map(area => scoreOf(records, area)) : []
    // Sorting comes before the cut, so that the ranking runs on across pages: page 2 of 20 takes
    // rows 20 to 39.
    return ok(rows.sort((a, b) => b.totalScore - a.totalScore).slice((pageNo - 1) * pageSize, pageNo * pageSize))
  },
  'custom/area/getAreaScoreApp': ({ world, input }) => {
    const area = areasOf(world).find(({ areaid }) => areaid === Number(input.areaid))
    if (!area) return fail(400, '区域不存在')
    const month = monthAsked(input)
    return hasRecords(month) ? ok(scoreOf(monthRecords(world, month), area)) : ok(null, '该月未生成考核')
  },
} satisfies Feature
