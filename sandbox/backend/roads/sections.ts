/*
 * Turns a world's raw road sections into archive records and answers questions about them: which
 * lie in an area, which a user patrols, which is nearest to a point. sectionsOf joins each section
 * with its grade, end villages, patrollers and construction data, and the lookups filter or
 * measure the list they are given from it. The letter of the code decides the grade, and the grade
 * decides both the construction data and who patrols. Geometry travels as text in mapAxis, which
 * lineOf turns back into points.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { axis, nearestOn } from '../lines.ts'
import { peopleOf, type Person } from '../people/people.ts'
import type { Point, Section, World } from '../world.ts'

/** Administrative grades; a route's code begins with the letter. */
export const grades = [
  { type: 1, name: '国道', letter: 'G' }, { type: 2, name: '省道', letter: 'S' }, { type: 3, name: '县道', letter: 'X' },
  { type: 4, name: '乡道', letter: 'Y' }, { type: 5, name: '村道', letter: 'C' },
]
/**
 * A code that begins with none of the five letters counts as 村道, so callers always get a grade.
 */
export const gradeOf = (code: string) => grades.find(({ letter }) => code.startsWith(letter)) ?? grades[4]

/**
 * Indexed directly by a route's technicalGrade; the empty entry at 0 makes grade 1 land on 一级公路.
 */
const techGrades = ['', '一级公路', '二级公路', '三级公路', '四级公路']
/**
 * Spread into each record by grade: types 1 and 2 take main, 3 takes county, 4 and 5 take village.
 * A key that a set lacks, such as rebuild for village, is absent from the record too.
 */
const build: Record<string, Record<string, unknown>> = {
  main: { surfaceType: '沥青混凝土', thickness: 18, bedWidth: 12, surfaceWidth: 9, laneType: '双车道', speed: 60, aadt: 6240, dhtv: 810, newlyBuilt: '2009', rebuild: '2019', recentRepairs: '2023' },
  county: { surfaceType: '沥青混凝土', thickness: 16, bedWidth: 7.5, surfaceWidth: 6.5, laneType: '双车道', speed: 40, aadt: 1850, dhtv: 240, newlyBuilt: '2012', rebuild: '2021' },
  village: { surfaceType: '水泥混凝土', thickness: 20, bedWidth: 4.5, surfaceWidth: 3.5, laneType: '单车道', speed: 20, aadt: 320, newlyBuilt: '2014' },
}

/** A section as the road archive holds it. */
export interface SectionRecord {
  id: number; code: string; rdPathCode: string; rdPathName: string; startPosition: string; endPosition: string
  areaid: number; areaName: string; townId: number; townCode: string; townName: string; startPile: number; endPile: number
  mapAxis: string; startAxis: string; endAxis: string; distance: number
  /** Who patrols it, and as the archive writes them. */
  adminUserIds: number[]; displayName: string
  /** The villages where it begins or ends. */
  villageIds: number[]
  [archive: string]: unknown
}

/** County patrollers share the main roads, towns and villages look after their own. */
function patrollersOf({ id, code, townId }: Section, villageIds: number[], people: Person[]) {
  const working = (areaid: number) => people.filter(person => person.areaid === areaid && person.job === '巡查员')
  const town = working(townId)
  const county = working(990123)
  // Types 4 and 5 take the patrollers of their end villages, possibly none. Other types take one
  // county patroller: odd ids index 0, even ids index 1 to 5, so id 12 gives 1 + 6 % 5 = 2. The
  // county list must therefore hold six people.
  const village = gradeOf(code).type > 3 ? villageIds.flatMap(working) : [county[id % 2 ? 0 : 1 + id / 2 % 5]]
  // The spread covers the whole conditional: ids divisible by 3 get all town patrollers, others
  // just the one at index 0 or 1.
  return [...village, ...id % 3 ? [town[id % 2]] : town]
}

export const sectionsOf = (world: World) => world.table('sections', ({ sections, routes }): SectionRecord[] => sections.map(({ line, ...section }) => {
  const { type, name } = gradeOf(section.code)
  // Positions are stored without the suffix 村, and the parent check keeps out villages of the same
  // name in other towns.
  const villageIds = areasOf(world).filter(({ pAreaid, name: village }) => pAreaid === section.townId
    && (village === `${section.startPosition}村` || village === `${section.endPosition}村`)).map(({ areaid }) => areaid)
  const patrollers = patrollersOf({ ...section, line }, villageIds, peopleOf(world))
  // Rounding to metres drops floating-point residue: piles 10.1 and 12.345 give 2.245 here and a
  // distance of 2245.
  const kilometres = Number((section.endPile - section.startPile).toFixed(3))
  return {
    ...section, areaid: 990123, areaName: '云溪县', townCode: String(section.townId), villageIds,
    mapAxis: axis(...line), startAxis: axis(line[0]), endAxis: axis(line.at(-1)!), distance: Math.round(kilometres * 1000),
    adminUserId: patrollers[0].id, adminUserIds: patrollers.map(({ id }) => id),
    displayName: patrollers.map(person => `${person.name} ${person.phone} ${person.job}`).join('、'),
    type, adminGrade: name, techGrade: techGrades[routes.find(({ code }) => code === section.rdPathCode)!.technicalGrade],
    ...build[type < 3 ? 'main' : type === 3 ? 'county' : 'village'],
    isTraffic: '是', isCgSec: '否', isThroughCity: '否', isBroSec: '否', isHighSpeed: '否', feeNature: '非收费', landform: type > 3 ? '山岭' : '重丘',
    management: '云溪县公路养护中心', rdMaintName: '云溪县公路养护中心', maintainUnit: '云溪县公路养护中心', maintenance: '经常性养护', maintTypeTime: '常年养护', maintTypeMoney: '财政拨款',
    maintDistance: kilometres, canGreenDistance: Number((kilometres * 0.8).toFixed(3)), greeningDistance: Number((kilometres * 0.6).toFixed(3)),
    trafficDate: '2014-10-01', isReport: '是', isNomaint: '否', isRoadwork: '否', collected: '是', culCount: 0,
  }
}))

export const lineOf = ({ mapAxis }: { mapAxis: string }) => mapAxis.split(';').map(point => point.split(',').map(Number) as Point)

/** The sections of an area; without one, all. */
export function sectionsIn(world: World, areaid: unknown) {
  if (!areaid) return sectionsOf(world)
  const within = areaWithin(world, areaid)
  // A road between two villages is found under either of them, as well as under its town.
  return sectionsOf(world).filter(({ townId, villageIds }) => within.has(townId) || villageIds.some(id => within.has(id)))
}

/** The sections that a user patrols. Who is no patroller has all of the own area. */
export function sectionsOfUser(world: World, userId: unknown, { areaid, userAuthType }: Record<string, any>) {
  const own = sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(Number(userId)))
  // The condition groups as (own.length || type 3): a user of type 3 without sections gets an
  // empty list, not the area's.
  return own.length || Number(userAuthType) === 3 ? own : sectionsIn(world, areaid)
}

/** The section nearest to a point, with the pile there. */
export function nearestSection(sections: SectionRecord[], point: Point) {
  let best: { section: SectionRecord; distance: number; pile: number } | null = null
  for (const section of sections) {
    const { distance, part } = nearestOn(lineOf(section), point)
    // The strict comparison keeps the earlier section on a tie. The pile is interpolated: from 10
    // to 12 with part 0.25 it is 10.5. An empty list leaves null.
    if (!best || distance < best.distance) best = { section, distance, pile: Number((section.startPile + part * (section.endPile - section.startPile)).toFixed(3)) }
  }
  return best
}
