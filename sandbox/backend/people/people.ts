import type { World } from '../world.ts'

export interface Person { id: number; name: string; job: string; officeId: number; areaid: number; phone: string }
export interface Office { id: number; name: string; areaid: number }

const surnames = '陈林周吴许宋丁卢程何罗苏陆叶方赵高韩沈江'
const givenNames = '静雨青越舟望澜朗亭晓希安嘉松禾宁明远川岚'

/** A name and a telephone number that are the same at every start. */
export function invented(id: number) {
  const dice = (id * 2654435761) >>> 0
  return {
    name: surnames[dice % 20] + givenNames[(dice >>> 5) % 20] + (dice % 4 ? givenNames[(dice >>> 10) % 20] : ''),
    phone: `000${String(dice % 1e8).padStart(8, '0')}`,
  }
}

const staffed: Record<number, { office: string; jobs: string[] }> = {
  0: { office: '公路事业发展中心', jobs: ['主任', '副主任', '科长', '科员'] },
  1: { office: '公路事业发展中心', jobs: ['主任', '副主任', '科长', '科员'] },
  2: { office: '路长办公室', jobs: ['主任', '副主任', '巡查员', '养护员'] },
  4: { office: '村路长室', jobs: ['村路长', '巡查员', '养护员'] },
}

/** The offices of every area: those of the county's records, and one for each area that has none there. */
export const officesOf = (world: World) => world.table('offices', ({ areas, offices }): Office[] => {
  const housed = new Set(offices.map(office => office.areaid))
  return [...offices, ...areas.filter(area => !housed.has(area.areaid) && staffed[area.level])
    .map((area, i) => ({ id: 100 + i, name: area.name + staffed[area.level].office, areaid: area.areaid }))]
})

/** Everybody who works in these offices. */
export const peopleOf = (world: World) => world.table('people', ({ areas, people }): Person[] => {
  const known = new Set(people.map(person => person.officeId))
  const levels = new Map(areas.map(area => [area.areaid, area.level]))
  return [...people, ...officesOf(world).filter(office => !known.has(office.id)).flatMap(({ id, areaid }) =>
    staffed[levels.get(areaid)!].jobs.map((job, i) => ({ id: id * 100 + i, ...invented(id * 100 + i), job, officeId: id, areaid })))]
})
