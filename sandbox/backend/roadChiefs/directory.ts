/*
 * Answers a paged directory of roads with their leaders and offices, and takes additions, changes
 * and deletions. The table starts with one entry per road code, put together from sections, areas
 * and people. A page request narrows it by area, then by town name, then by keyword.
 */
import { areasOf, areaWithin } from '../areas/areas.ts'
import { drop, having, ok, page, put, type Feature } from '../feature.ts'
import { invented, peopleOf } from '../people/people.ts'
import { gradeOf, sectionsOf, type SectionRecord } from '../roads/sections.ts'
import type { World } from '../world.ts'
import { missing, recordOf } from './common.ts'

function seed(world: World, section: SectionRecord, id: number) {
  // The first person with that job in the area, or an empty string if there is none.
  const working = (areaid: number, job: string) => peopleOf(world).find(person => person.areaid === areaid && person.job === job)?.name ?? ''
  const village = areasOf(world).find(({ areaid }) => areaid === section.villageIds[0])
  const grade = gradeOf(section.code).type - 1
  // `roadJob` is looked up with the unaltered grade: an entry with id 3 and grade 4 is stored with
  // grade -1 but still gets 村委会主任.
  return {
    id, roadCode: section.rdPathCode, roadName: section.rdPathName,
    // Older entries of village roads have no grade of their own.
    grade: grade === 4 && id % 2 ? -1 : grade,
    areaid: 990100, areaName: '临澜市', regionId: 990123, regionName: '云溪县', townName: section.townName, villName: village?.name ?? '',
    roadLeader: invented(section.townId % 1000).name, roadOffice: working(section.townId, '主任'),
    villOffice: village ? working(village.areaid, '村路长') : '',
    roadLeaderName: invented(7000 + id).name, roadJob: ['副县长', '副县长', '副县长', '副镇长', '村委会主任'][grade],
    mileage: id % 9 ? section.distance / 1000 : 0,
  }
}
type Entry = ReturnType<typeof seed>

/**
 * A Map keeps the last value set for a key but the position of the first, so a road with three
 * sections yields one entry, described by its third section and placed where its first one stood.
 */
const entriesOf = (world: World) => world.table('roadLeaders', () =>
  [...new Map(sectionsOf(world).map(section => [section.rdPathCode, section])).values()].map((section, i) => seed(world, section, i + 1)))

/** An entry knows its city and district by id, its town and village by name alone. */
function inArea(world: World, areaid: unknown): (entry: Entry) => boolean {
  const area = areasOf(world).find(row => row.areaid === Number(areaid))
  // Cities and districts, and unknown areas too, are matched by id through `areaWithin`.
  if (!area || area.level < 3) {
    const within = areaWithin(world, areaid)
    return entry => within.has(entry.areaid) || within.has(entry.regionId)
  }
  // A village asks its town, which asks its district, so equal village names in different towns
  // stay apart. The areas are looked up once, before the returned test runs over the entries.
  const inParent = inArea(world, area.pAreaid)
  return entry => inParent(entry) && (area.level === 3 ? entry.townName : entry.villName).includes(area.name)
}

export default {
  'road/leader/getPage': ({ world, input }) => {
    const entries = having(entriesOf(world).filter(inArea(world, input.areaid)), input.townName, 'townName')
    return page(having(entries, input.keyWord, 'roadLeader', 'roadName'), input)
  },
  'road/leader/addRoadLeader': ({ world, body }) => {
    put(entriesOf(world), { ...body, id: undefined })
    return ok()
  },
  'road/leader/updateRoadLeader': ({ world, body }) => {
    if (!recordOf(entriesOf(world), body.id)) return missing()
    put(entriesOf(world), body)
    return ok()
  },
  'road/leader/deleteRoadLeader': ({ world, body }) => drop(entriesOf(world), body) ? ok() : missing(),
} satisfies Feature
