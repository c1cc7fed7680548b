import { DAY, HOUR, SEEDED_DAYS, startOfDay } from '../clock.ts'
import { flowEventsOf } from '../events/commonFlowRecords.ts'
import { driveOver, type Manner } from '../inspections/history.ts'
import { lengthOf, passageOver, trackOf, type Fix } from '../inspections/passages.ts'
import { seededPeriodsOf } from '../inspections/periods.ts'
import { byRoute, shiftAt } from '../inspections/records.ts'
import { axis } from '../lines.ts'
import { peopleOf, type Person } from '../people/people.ts'
import { sectionsOf, type SectionRecord } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { isRoadPatrol, ROAD, type Patrol, type RoadPatrol, type StructureCheck } from './records.ts'
import { checkItemsOf, findings, structureKinds, structuresOf, type Structure, type StructureKind } from './structures.ts'

/** The person behind `county-10` patrols for a contractor. */
const CONTRACTOR = 104
const manners: Manner[] = ['whole', 'whole', 'fast', 'whole', 'whole', 'astray', 'whole']

const doneBy = ({ id, name }: Person, startTime: number) =>
  ({ id: 0, adminUserId: id, userName: name, intellDictIds: id === CONTRACTOR ? '33' : '5', detailType: shiftAt(startTime), startTime })

/** Sections of one route; those of others that lie between them are driven through and count for nothing. */
function drive(world: World, person: Person, sections: SectionRecord[], startTime: number, dice: number): RoadPatrol {
  const track: Fix[] = []
  const way = sectionsOf(world).filter(({ id, rdPathCode }) => rdPathCode === sections[0].rdPathCode && id >= sections[0].id && id <= sections.at(-1)!.id)
  const passages = way.flatMap((section, i) => {
    const fixes = driveOver(section, track.at(-1)?.time ?? startTime, manners[(dice + i) % manners.length])
    track.push(...fixes)
    return sections.includes(section) ? [passageOver(section, fixes)] : []
  })
  const endTime = track.at(-1)!.time
  return {
    ...doneBy(person, startTime), inspectType: ROAD, endTime, duration: (endTime - startTime) / 1000, eventIds: '', passages,
    distance: Math.round(lengthOf(track)), mapAxis: trackOf(track), sectionIds: sections.map(({ id }) => id),
  }
}

function check(person: Person, inspectType: StructureKind, structure: Structure, startTime: number, dice: number): StructureCheck {
  const { name, code, point, townName, rdPathName, sectionId } = structure
  const checkItems = checkItemsOf(inspectType).map((item, i) => dice % 11 === i
    ? { ...item, isAbnormal: 1, description: findings[inspectType][i][1] }
    : { ...item, isAbnormal: 0, description: null })
  return {
    ...doneBy(person, startTime), inspectType, endTime: startTime + (6 + dice % 9) * 60_000, sectionIds: [sectionId], name, code, checkItems,
    mapAxis: axis(point), longitude: Number((point[0] + 0.0012).toFixed(6)), latitude: Number((point[1] - 0.0005).toFixed(6)),
    address: `云溪县${townName}${rdPathName}${name}附近`, photoUrls: `/patrol/${code}-1.jpg;/patrol/${code}-2.jpg`,
  }
}

/** A start in each period of a route that has a day behind it: mostly by day, now and then by night as well. */
const visits = (world: World, route: string, seed: number) => seededPeriodsOf(world, route).flatMap(({ start, end }, n, periods) => {
  const dice = seed + n * 5
  const days = Math.round((Math.min(end, startOfDay()) - start) / DAY)
  const hours = days < 1 ? [] : dice % 3 ? [7 + dice % 8] : [7 + dice % 8, 19]
  const ago = periods.filter(later => later.start > start).length
  return hours.map(hour => ({ dice, ago, startTime: start + dice % days * DAY + hour * HOUR + dice * 7 % 50 * 60_000 }))
})

/** Every third route, the first among them, is still to be done in the present period. */
const rounds = (world: World, person: Person, sections: SectionRecord[]) => byRoute(sections).flatMap((route, place) =>
  visits(world, route[0].rdPathCode, person.id + place * 3)
    .filter(({ ago }) => ago || place % 3)
    .map(({ startTime, dice }) => drive(world, person, route, startTime, dice)))

/** Of four structures, one is still to be checked, and one was missed in the last period too. */
const checks = (world: World, person: Person, sections: SectionRecord[]) => structureKinds.flatMap(kind => structuresOf(world, kind)
  .filter(({ sectionId }) => sections.some(({ id }) => id === sectionId))
  .flatMap((structure, place) => visits(world, structure.rdPathCode, person.id + structure.id)
    .filter(({ ago }) => ago >= [1, 0, 0, 2][place % 4])
    .map(({ startTime, dice }) => check(person, kind, structure, startTime, dice))))

/** Two county roads on whose first section the patroller is in a hurry, every second and every fourth day. */
const hurried = (world: World) => byRoute(sectionsOf(world).filter(({ code }) => code.startsWith('X'))).slice(-2).flatMap(([section], place) => {
  const person = peopleOf(world).find(({ id }) => id === section.adminUserIds.at(-1))!
  const every = [2, 4][place]
  return Array.from({ length: SEEDED_DAYS / every }, (_, n) =>
    drive(world, person, [section], startOfDay() - (1 + n * every) * DAY + 16 * HOUR, manners.indexOf('fast')))
})

/** The patrols during which the events of the common flow were reported. */
const withEvents = (world: World) => flowEventsOf(world).flatMap(({ id, subCode, createTime, detailList: [report] }) => {
  const person = peopleOf(world).find(({ id }) => id === report?.fromUserId)
  const section = sectionsOf(world).find(({ code }) => code === subCode)
  return person && section && createTime < Date.now() - HOUR ? [{ ...drive(world, person, [section], createTime - 120_000, 0), eventIds: String(id) }] : []
})

/** Road patrols and structure checks, the newest first; they begin with three months of every patroller. */
export const patrolsOf = (world: World) => world.table('patrols', (): Patrol[] => {
  const regular = peopleOf(world).flatMap((person): Patrol[] => {
    if (person.id === CONTRACTOR) return rounds(world, person, sectionsOf(world).filter(({ code }) => code.startsWith('S')))
    const own = sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(person.id))
    return [...rounds(world, person, own), ...checks(world, person, own)]
  })
  return [...regular, ...hurried(world), ...withEvents(world)].sort((a, b) => b.endTime - a.endTime).map((patrol, i, all) => ({ ...patrol, id: all.length - i }))
})

export const roadPatrolsOf = (world: World) => patrolsOf(world).filter(isRoadPatrol)
