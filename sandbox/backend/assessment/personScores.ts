/*
 * Scores people for a month and compares them with the maxima that `maximaOf` lists. `sharesOf`
 * gathers how much of each task was done, as shares, and `scoreOf` multiplies these by the maxima
 * and rounds them. The ranking scores everybody in a group and adds the mean scores of the area's
 * chiefs to each row, while the own score uses the same path for one person. The order of the
 * entries in `maximaOf` and `patrolParts` matters, because `scoreOf` reads them by position.
 */
import { areaWithin } from '../areas/areas.ts'
import { fail, ok, type Feature } from '../feature.ts'
import { peopleIn } from '../people/duties.ts'
import { peopleOf, type Person } from '../people/people.ts'
import { sectionsIn } from '../roads/sections.ts'
import { bridgesIn, bridgesPatrolledBy } from '../statistics/bridgeCounts.ts'
import { monthAsked, sum } from '../statistics/spans.ts'
import { leadsSquad, sectionsPatrolledBy } from '../statistics/staff.ts'
import { culvertsOf } from '../structures/archives.ts'
import type { World } from '../world.ts'
import { earned, eventShares, hasRecords, monthRecords, patrolKinds, patrolShares, total, type MonthRecords } from './performance.ts'

/** A maintenance worker of 柳湾镇 who is on leave and earns nothing. */
const ON_LEAVE = 1304

/**
 * Matches a part of the job's name, so 村路长 is a chief as well.
 */
const isChief = ({ job }: Person) => /主任|路长/.test(job)
const isWorker = ({ job }: Person) => job === '养护员'
/** The squads' leaders and the county's own workers look after machines. */
const hasMachines = (person: Person) => leadsSquad(person) || (isWorker(person) && person.areaid === 990123)

const entry = (name: string, score: number) => ({ name, score })
/**
 * These add up to the 40 points of 巡查得分: 15 + 15 + 2.5 + 2.5 + 5.
 */
const patrolParts = [entry('日间巡查里程', 15), entry('日间巡查路段', 15), entry('夜间巡查里程', 2.5), entry('夜间巡查路段', 2.5), entry('经常巡查路段', 5)]

/** The ten points for machines are taken from two other items, so that everybody can reach 100. */
const maximaOf = (machines: boolean) => [
  entry('使用APP得分', machines ? 10 : 15), { ...entry('巡查得分', 40), childrenTreeNodes: patrolParts }, entry('事件上报', machines ? 10 : 15),
  entry('事件处置得分', 15), entry('桥梁得分', 10), entry('涵洞得分', 5), ...machines ? [entry('机械管养得分', 10)] : [],
]

/** An item and its parts by day, by night and of the frequent patrol. */
const item = (field: string, parts: number[]) =>
  ({ [field]: total(parts), ...Object.fromEntries(parts.map((part, at) => [`${field}${at + 1}`, part])) })

/** A patroller answers for the own runs and reports, everybody else for what was done in the own area. */
function sharesOf({ world, month, events, runs, bridgeShare }: MonthRecords, { id, job, areaid }: Person) {
  // This one test decides whose work counts. For a patroller the runs are looked up by user id,
  // for others without one, and `patrolShares` then keeps those on the area's sections.
  const own = job === '巡查员'
  const sections = own ? sectionsPatrolledBy(world, id) : sectionsIn(world, areaid)
  const bridges = own ? bridgesPatrolledBy(world, id) : bridgesIn(world, areaid)
  // Culverts have no records of their own here: their share is that of the duties met on sections
  // with at least one culvert.
  const withCulverts = sections.filter(section => culvertsOf(world).some(({ sectionId }) => sectionId === section.id))
  const within = areaWithin(world, areaid)
  // One list of runs for each patrol kind, in the order of `patrolKinds`. The parts below are
  // taken apart in that same order.
  const byKind = patrolKinds.map(kind => runs(kind, own ? id : undefined))
  return {
    use: patrolShares(sections, byKind.flat(), month),
    patrols: byKind.map(ofKind => patrolShares(sections, ofKind, month)),
    events: eventShares(events.filter(event => own ? event.reporterId === id : event.areaIds.some(area => within.has(area))), own ? 2 : 8),
    bridges: patrolKinds.map(kind => bridgeShare(bridges, kind)),
    culverts: byKind.map(ofKind => patrolShares(withCulverts, ofKind, month).duties),
  }
}

function scoreOf(records: MonthRecords, person: Person) {
  const { use, patrols: [day, night, often], events, bridges, culverts } = sharesOf(records, person)
  // The gap skips 巡查得分, whose points come from `patrolParts`. Without machines there is no seventh
  // entry, and 0 makes that item earn nothing.
  const [login, , report, handle, bridge, culvert, machines = 0] = maximaOf(hasMachines(person)).map(({ score }) => score)
  // All points pass through here, so a person on leave gets 0 in each part and in the total.
  const points = (most: number, share: number) => person.id === ON_LEAVE ? 0 : earned(most, share)
  // Splits a maximum by weights. Events have no third share, so it becomes 0. A patroller without
  // machines who sent one report by day and one by night gets 6, 3 and 0 of 15: half of 12, as two
  // are expected by day, and all of 3, as the share of 2 is cut to 1.
  const spread = (most: number, weights: number[], shares: number[]) => weights.map((weight, at) => points(most * weight, shares[at] ?? 0))
  // The mileage of the frequent patrol earns nothing, which is why `inspectDistanceScore3` is a
  // fixed 0 below.
  const patrol = [day.mileage, day.duties, night.mileage, night.duties, often.duties].map((share, at) => points(patrolParts[at].score, share))
  const parts = {
    eventReportScore: spread(report, [0.8, 0.2, 0], events.map(({ reported }) => reported)),
    eventHandleScore: spread(handle, [0.8, 0.2, 0], events.map(({ handled }) => handled)),
    bridgeScore: spread(bridge, [0.6, 0.2, 0.2], bridges),
    culvertScore: spread(culvert, [0.6, 0.2, 0.2], culverts),
  }
  // The points for machines follow the share of duties met in all patrol kinds together.
  const [loginScore, equipmentScore] = [points(login, use.mileage), points(machines, use.duties)]
  return {
    id: person.id, userId: person.id, displayName: person.name as string | null,
    score: total([loginScore, equipmentScore, ...patrol, ...Object.values(parts).flat()]),
    loginScore, equipmentScore, inspectScore: total(patrol),
    inspectDistanceScore1: patrol[0], inspectSectionScore1: patrol[1], inspectDistanceScore2: patrol[2], inspectSectionScore2: patrol[3],
    inspectDistanceScore3: 0, inspectSectionScore3: patrol[4],
    ...Object.fromEntries(Object.entries(parts).flatMap(([field, values]) => Object.entries(item(field, values)))),
  }
}

/** The mean score of the road chiefs of an area: all of them, its own, its towns' and its villages'. */
function chiefScores(records: MonthRecords, areaid: number) {
  // Chiefs are scored like everybody else, for their own area, whichever group the ranking was
  // asked for.
  const chiefs = peopleIn(records.world, areaid).filter(({ job }) => job === '主任' || job === '村路长')
    .map(chief => ({ area: chief.areaid, score: scoreOf(records, chief).score }))
  const mean = (counts: (area: number) => boolean) => {
    const counted = chiefs.filter(({ area }) => counts(area))
    // Nobody to count gives 0 instead of a division by zero. `total` is used on a single number to
    // round it.
    return counted.length && total([sum(counted, ({ score }) => score) / counted.length])
  }
  // The length of the id tells the level: nine digits for a town, twelve for a village.
  return {
    masterScore: mean(() => true), areaidMasterScore: mean(area => area === areaid),
    townMasterScore: mean(area => String(area).length === 9), vilMasterScore: mean(area => String(area).length === 12),
  }
}

const groups: Record<number, (person: Person) => boolean> = { 7: isChief, 303: isWorker, 304: leadsSquad }
const personOf = (world: World, userId: unknown) => peopleOf(world).find(({ id }) => id === Number(userId))

export default {
  'road-examine/ex/user/app/score/getList': ({ world, input }) => {
    const month = monthAsked(input)
    // `userAuthType` goes before `authTypeDetail`. A code that isn't in `groups` leaves everybody
    // in.
    const people = peopleIn(world, input.areaid).filter(groups[input.userAuthType ?? input.authTypeDetail] ?? (() => true))
    // The check for nobody has to come before the rows, as the deleted account's row borrows its
    // scores from the first of them.
    if (!hasRecords(month) || !people.length) return ok(null, '该月暂无考核数据')
    const records = monthRecords(world, month)
    const rows = people.map(person => scoreOf(records, person))
    // Somebody whose account has been deleted since keeps a row, without a name.
    const deleted = { ...rows[0], id: 0, userId: 0, displayName: null }
    // Worked out once, since the means are the same for all rows.
    const chiefs = chiefScores(records, Number(input.areaid))
    return ok([deleted, ...rows].map(row => ({ ...row, ...chiefs })))
  },
  'road-examine/ex/user/app/score/getSelf': ({ world, input, user }) => {
    const person = personOf(world, user.loginData.userId)
    if (!person) return fail(400, '该账号不参与考核')
    const month = monthAsked(input)
    return hasRecords(month) ? ok(scoreOf(monthRecords(world, month), person)) : ok(null, '该月未生成考核')
  },
  'road-examine/ex/customManage/getUserCustom': ({ world, input }) => {
    const person = personOf(world, input.userId)
    // An id that belongs to nobody gets the maxima without machines.
    return ok(maximaOf(!!person && hasMachines(person)))
  },
} satisfies Feature
