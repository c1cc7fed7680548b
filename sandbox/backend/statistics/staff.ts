import { areasOf } from '../areas/areas.ts'
import { peopleIn } from '../people/duties.ts'
import type { Person } from '../people/people.ts'
import { gradeOf, sectionsOf } from '../roads/sections.ts'
import type { World } from '../world.ts'

export const subAreasOf = (world: World, areaid: unknown) => areasOf(world).filter(({ pAreaid }) => pAreaid === Number(areaid))

export const sectionsPatrolledBy = (world: World, userId: unknown) =>
  sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(Number(userId)))

/** The patrollers of an area and of those below it who have sections in their charge. */
export const patrollersOf = (world: World, areaid: unknown) =>
  peopleIn(world, areaid).filter(({ id }) => sectionsPatrolledBy(world, id).length)

/** The second patroller of an office leads its road squad. */
export const leadsSquad = ({ id, job }: Person) => job === '巡查员' && id % 100 === 3

const COUNTY = 990123
const isOfTown = ({ areaid }: Person) => Math.floor(areaid / 1000) === COUNTY

/** Those who go over roads without being patrollers: 4 of a town's office, 7 of the county's offices, 17 maintenance workers. */
export function categoryOf(person: Person) {
  if (person.areaid !== COUNTY && !isOfTown(person)) return undefined
  return person.job === '养护员' ? 17 : person.job !== '副主任' ? undefined : isOfTown(person) ? 4 : 7
}

/** What they go over once a month: the county's offices share the county roads; in a town, the office has the township roads, the worker the village roads. */
export function sectionsSupervisedBy(world: World, person: Person) {
  const category = categoryOf(person)
  if (!category) return []
  const letter = !isOfTown(person) ? 'X' : category === 4 ? 'Y' : 'C'
  return sectionsOf(world).filter(({ code, rdPathCode, townId }) => gradeOf(code).letter === letter
    && (isOfTown(person) ? townId === person.areaid : Number(rdPathCode.slice(1)) % 3 === person.officeId % 3))
}
