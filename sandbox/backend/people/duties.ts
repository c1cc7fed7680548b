import { areasOf, areaWithin } from '../areas/areas.ts'
import type { World } from '../world.ts'
import { isInsured } from './employment.ts'
import { peopleOf, type Person } from './people.ts'

interface Duty {
  id: number; name: string; userAuthTypeStr: string
  /** Who carries it: those with this job, where a level is named only in an office of that level. */
  job: string; level?: number
  /** The field under which the statistics count one of the seven kinds of responsible persons. */
  counted?: string
}

/** The duties of the roster. Nobody is of two of the seven kinds; the last duty is none of them, and has no name but that of its role. */
export const duties: Duty[] = [
  { id: 2, name: '县路长', userAuthTypeStr: '路长', job: '主任', level: 2, counted: 'areaRoadDict' },
  { id: 3, name: '乡镇路长', userAuthTypeStr: '路长', job: '主任', level: 3, counted: 'countryRoadDict' },
  { id: 4, name: '村路长', userAuthTypeStr: '村路长', job: '村路长', counted: 'villRoadDict' },
  { id: 32, name: '县级交通专业技术人员', userAuthTypeStr: '技术人员', job: '副主任', level: 2, counted: 'techDict' },
  { id: 33, name: '市场化养护单位负责人', userAuthTypeStr: '养护公司', job: '养护员', counted: 'responDict' },
  { id: 5, name: '乡村道专管员', userAuthTypeStr: '巡查员', job: '巡查员', counted: 'patrolDict' },
  { id: 35, name: '保险风勘员', userAuthTypeStr: '风勘员', job: '副主任', level: 3, counted: 'bxDict' },
  { id: 8, name: '', userAuthTypeStr: '养护员', job: '养护员' },
]

export function dutiesOf(world: World, person: Person) {
  const own = areasOf(world).find(({ areaid }) => areaid === person.areaid)!.level
  return duties.filter(({ job, level = own }) => job === person.job && level === own)
}

export function peopleIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return peopleOf(world).filter(person => within.has(person.areaid))
}

/** The people of an area who have one of these duties; where none is named, any. */
export const onDuty = (world: World, areaid: unknown, dutyIds: number[] = []) =>
  peopleIn(world, areaid).filter(person => dutiesOf(world, person).some(({ id }) => !dutyIds.length || dutyIds.includes(id)))

export const workCodeOf = ({ id }: { id: number }) => `9901230${id}`

/** What the roster knows of a person: 1 is a man or "yes", 2 a woman or "no". */
export function profileOf(person: Person) {
  const { id } = person
  return { gender: id % 7 < 5 ? 1 : 2, sideline: id % 3 ? 2 : 1, socialCard: isInsured(person) ? 1 : 2, welfareJob: 1 + id % 2 }
}
