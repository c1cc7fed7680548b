import { DAY, HOUR, SEEDED_DAYS, startOfDay } from '../clock.ts'
import { oldEventsOf } from '../events/oldEvents.ts'
import { metres } from '../lines.ts'
import { peopleOf, type Person } from '../people/people.ts'
import { lineOf, sectionsOf, type SectionRecord } from '../roads/sections.ts'
import { sectionsSupervisedBy } from '../statistics/staff.ts'
import { World, type Point } from '../world.ts'
import { creditedPassage, passageOver, type Fix } from './passages.ts'
import { firstDayOf, seededPeriodsOf } from './periods.ts'
import { byRoute, inspectionOn, type Inspection } from './records.ts'

/** How a route is driven in a period: not at all, whole, half of its sections, too fast, or beside the road. */
export type Manner = 'none' | 'whole' | 'half' | 'fast' | 'astray'
/** The present period of a patroller's routes, in their order: the first is still to be done. */
const presentManners: Manner[] = ['none', 'half', 'whole', 'fast', 'whole', 'astray', 'none']
const pastManners: Manner[] = ['whole', 'whole', 'half', 'whole', 'whole', 'fast', 'whole', 'whole', 'astray']

export function driveOver(section: SectionRecord, start: number, manner: Manner): Fix[] {
  const line = lineOf(section)
  const metresASecond = manner === 'fast' ? 26 : 8 + section.id % 4
  let time = start
  return line.map(([x, y], i) => {
    if (i) time += Math.round(metres(line[i - 1], line[i]) / metresASecond) * 1000
    const beside = manner === 'astray' && i > line.length / 4 ? 0.0015 : i % 9 === 8 ? 0.0006 : 0.0001
    return { point: [x - beside, y + beside].map(degrees => Number(degrees.toFixed(6))) as Point, time }
  })
}

function drive(person: Person, sections: SectionRecord[], detailType: number, startTime: number, manner: Manner) {
  let endTime = startTime
  const passages = sections.slice(0, manner === 'half' ? Math.ceil(sections.length / 2) : undefined).map((section) => {
    const fixes = driveOver(section, endTime, manner)
    endTime = fixes.at(-1)!.time
    return passageOver(section, fixes)
  })
  return inspectionOn(sections, { adminUserId: person.id, displayName: person.name, detailType, startTime, endTime, passages })
}

/** One round of each route in each period by day, and now and then one by night or a frequent inspection. */
function rounds(world: World, person: Person, routes: SectionRecord[][]) {
  return routes.flatMap((sections, place) => seededPeriodsOf(world, sections[0].rdPathCode).flatMap(({ start, end, isPresent }, n) => {
    const dice = person.id + place * 3 + n * 5
    const manner = isPresent ? presentManners[place % presentManners.length] : pastManners[dice % pastManners.length]
    const pastDays = Math.round((Math.min(end, startOfDay()) - start) / DAY)
    if (manner === 'none' || pastDays < 1) return []
    const at = (later: number, hour: number) => start + (dice + later) % pastDays * DAY + hour * HOUR + dice * 7 % 50 * 60_000
    return [
      drive(person, sections, dice % 4 ? 101 : 501, at(0, 7 + place % 4), manner),
      ...dice % 3 === 0 ? [drive(person, sections, 102, at(1, 19), manner)] : [],
      ...dice % 3 === 1 ? [drive(person, sections, 201, at(2, 14), manner)] : [],
    ]
  }))
}

/** A patroller's last three routes at once, five weeks ago. */
function severalAtOnce(person: Person, routes: SectionRecord[][]) {
  const sections = routes.slice(-3).flat()
  const startTime = startOfDay() - 35 * DAY + 8 * HOUR
  const passages = sections.map((section, i) => creditedPassage(section, startTime + i * 900_000, 900))
  const endTime = startTime + sections.length * 900_000
  return inspectionOn(sections, { adminUserId: person.id, displayName: person.name, detailType: null, startTime, endTime, passages })
}

/** Those who supervise routes go over them about once a month, and leave one out now and then. */
const supervisions = (world: World, person: Person) => byRoute(sectionsSupervisedBy(world, person)).flatMap((sections, place) => {
  const dice = Math.floor(person.id / 100) + place * 5
  return [0, 1, 2].map(n => 13 + dice % 17 + n * 30).filter((daysAgo, n) => daysAgo < SEEDED_DAYS && (dice + n) % 4)
    .map(daysAgo => drive(person, sections, 101, startOfDay() - daysAgo * DAY + 15 * HOUR + dice * 60_000, 'whole'))
})

/** The inspections during which patrollers reported their events. */
const withEvents = (world: World) => oldEventsOf(world)
  .filter(({ eventLevel, gatherId, createTime }) => eventLevel === 1 && !gatherId && createTime < startOfDay())
  .map(({ eventId, applyUserId, sectionId, eventTypeCode, createTime }) => {
    const person = peopleOf(world).find(({ id }) => id === applyUserId)!
    const sections = sectionsOf(world).filter(({ id }) => id === sectionId)
    const kind = eventTypeCode === 108832 ? 102 : eventTypeCode === 108833 ? 201 : 101
    return { ...drive(person, sections, kind, createTime - 60_000, 'whole'), eventIds: [eventId] }
  })

function threeMonths(world: World): Inspection[] {
  const regular = peopleOf(world).flatMap((person) => {
    const routes = byRoute(sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(person.id)))
    return [...rounds(world, person, routes), ...routes.length > 2 ? [severalAtOnce(person, routes)] : [], ...supervisions(world, person)]
  })
  return [...regular, ...withEvents(world)]
    .sort((a, b) => b.endTime - a.endTime)
    .map((inspection, i, all) => ({ ...inspection, id: all.length - i }))
    // Most frequent and daily inspections have their form 102.
    .map(inspection => Number(inspection.detailType) > 200 && inspection.id % 5 ? { ...inspection, ncglId102: inspection.id } : inspection)
}

/** Driving all those tracks takes a second: the worlds that begin on the same day share their passages, which never change. */
let driven: { day: number; inspections: Inspection[] } | undefined

/** The finished inspections, the newest first; they begin with three months of every patroller. */
export function inspectionsOf(world: World) {
  const table = world.table('inspections', (): { rows?: Inspection[] } => ({}))
  if (!table.rows) {
    const day = firstDayOf(world)
    if (driven?.day !== day) driven = { day, inspections: threeMonths(new World('untouched')) }
    table.rows = driven.inspections.map(inspection => ({ ...inspection }))
  }
  return table.rows
}
