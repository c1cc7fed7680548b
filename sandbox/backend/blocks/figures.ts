/*
 * Counts blocks, staff and patrollers' profiles for an area and those directly below it, and ranks
 * the managers by what they answer for. `perSubArea` turns a counting function into a request
 * handler, so the three tables differ in just that function. The ranking is built from the blocks
 * instead, with one row for each manager.
 */
import { areasOf } from '../areas/areas.ts'
import { fail, ok, type Call, type Feature } from '../feature.ts'
import { duties, onDuty, profileOf } from '../people/duties.ts'
import { peopleOf } from '../people/people.ts'
import { sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { blocksIn, objectsOfBlocks } from './records.ts'

const areaOf = (world: World, id: unknown) => areasOf(world).find(({ areaid }) => areaid === Number(id))

/** A row of figures for each area directly below the asked one, and its own as "合计". */
const perSubArea = (figures: (world: World, areaid: number) => object) => ({ world, input }: Call) => {
  const area = areaOf(world, input.paramAreaid)
  if (!area) return fail(400, '区域不存在')
  const below = areasOf(world).filter(({ pAreaid }) => pAreaid === area.areaid)
  // The last row is counted for the asked area itself and isn't the sum of the others. An area
  // with nothing below it gets this row alone.
  return ok([...below, { ...area, name: '合计' }].map(({ areaid, name }) => ({ areaId: areaid, areaName: name, ...figures(world, areaid) })))
}

/**
 * A duty's `counted` is the name of its column; duties without one appear in `allDict` at most.
 */
const personCounts = (world: World, areaid: number) => ({
  allDict: onDuty(world, areaid).length,
  ...Object.fromEntries(duties.flatMap(({ id, counted }) => counted ? [[counted, onDuty(world, areaid, [id]).length]] : [])),
})

const PATROLLER = 5
/**
 * Each fact with the columns for its values 1 and 2: a `gender` of 1 counts as `man`, of 2 as
 * `women`. Another value counts in neither.
 */
const pairs = [
  ['gender', 'man', 'women'], ['welfareJob', 'welfareJobCount', 'unWelfareJobCount'],
  ['socialCard', 'socialCardCount', 'unSocialCardCount'], ['sideline', 'sidelineCount', 'unSidelineCount'],
] as const

function profileCounts(world: World, areaid: number) {
  const profiles = onDuty(world, areaid, [PATROLLER]).map(profileOf)
  return Object.fromEntries(pairs.flatMap(([fact, ...names]) => names.map((name, i) => [name, profiles.filter(profile => profile[fact] === i + 1).length])))
}

/** What each manager answers for in an area. */
function managerRows(world: World, areaid: unknown) {
  const blocks = blocksIn(world, areaid)
  return peopleOf(world).flatMap((person) => {
    // The manager is the first user of a block. Somebody who only patrols there gets no row, and
    // somebody with several blocks gets one row for all of them.
    const own = blocks.filter(({ userIds }) => userIds[0] === person.id)
    if (!own.length) return []
    const sections = sectionsOf(world).filter(({ id }) => own.some(({ sectionIds }) => sectionIds.includes(id)))
    const [dutyBridge, dutyTunnel, dutySlope] = (['桥梁', '隧道', '边坡'] as const).map(kind => objectsOfBlocks(world, own, kind).length)
    // A distance of 12500 in all is shown as 12.5.
    const dutyDistanceFormat = sections.reduce((sum, { distance }) => sum + distance, 0) / 1000
    // The area is the one the manager belongs to, which may lie above the area asked for.
    return { areaName: areaOf(world, person.areaid)!.name, displayName: person.name, dutyDistanceFormat, dutyBridge, dutyTunnel, dutySlope }
  })
}

const sortedBy = { 1: 'dutyDistanceFormat', 2: 'dutyBridge', 3: 'dutyTunnel', 5: 'dutySlope' } as const

export default {
  'road-way/static/getStaticGridList': perSubArea((world, areaid) => ({ gridCount: blocksIn(world, areaid).length })),
  'road-way/static/getUserDictList': perSubArea(personCounts),
  'road-way/static/getStaticPatrolList': perSubArea(profileCounts),
  // The ten who answer for most.
  'road-way/intell/oneMap/getStaticDuty': ({ world, input }) => {
    const key = sortedBy[input.sortType as keyof typeof sortedBy]
    // An unknown sort type is refused. Sorting in place is harmless, as `managerRows` builds a new
    // list on each call.
    return key ? ok(managerRows(world, input.paramAreaid).sort((a, b) => b[key] - a[key]).slice(0, 10)) : fail(400, '排序类型有误')
  },
} satisfies Feature
