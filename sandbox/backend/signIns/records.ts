import { areasOf, areaWithin } from '../areas/areas.ts'
import { DAY, HOUR, startOfDay } from '../clock.ts'
import { axis } from '../lines.ts'
import { peopleOf, type Person } from '../people/people.ts'
import { pileOfMetres } from '../piles.ts'
import { lineOf, sectionsOf, type SectionRecord } from '../roads/sections.ts'
import type { World } from '../world.ts'

export interface SignIn {
  userId: number
  displayName: string
  /** The user's own area. */
  areaid: number
  time: number
  address: string
  mapAxis: string
  rdPathName: string
  rdPathCode: string
  pile: string
  imageFile: string
}

const DAYS = 92
/** The person behind `county-3`, who has yet to sign in today. */
const LATE = 102

/** Who ought to sign in every day: the patrollers of counties and towns. */
export function patrollersIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  const due = new Set(areasOf(world).filter(area => area.level < 4 && within.has(area.areaid)).map(area => area.areaid))
  return peopleOf(world).filter(person => person.job === '巡查员' && due.has(person.areaid))
}

function placeOn(section: SectionRecord, dice: number) {
  const { rdPathName, rdPathCode, townName, startPile, endPile } = section
  const line = lineOf(section)
  const at = dice % line.length
  const metres = Math.round((startPile + (endPile - startPile) * at / (line.length - 1)) * 1000)
  const pile = pileOfMetres(metres)
  return { address: `澜江省临澜市云溪县${townName}${rdPathName}`, mapAxis: axis(line[at]), rdPathName, rdPathCode, pile }
}

const media = (name: string) => ['', `${name}-1.jpg`, `${name}-1.jpg;${name}-2.jpg`, '', `${name}.mp4;${name}-1.jpg;${name}-2.jpg`]

/** Most days once, some two or three times, and now and then not at all. */
function signInsOfPerson(world: World, { id, name, areaid }: Person): SignIn[] {
  const sections = sectionsOf(world).filter(({ adminUserIds }) => adminUserIds.includes(id))
  // The neighbouring counties have no roads here.
  const office = { address: `${areasOf(world).find(area => area.areaid === areaid)!.name}公路养护站`, mapAxis: '', rdPathName: '', rdPathCode: '', pile: '' }
  return Array.from({ length: DAYS }, (_, ago) => ago).flatMap((ago) => {
    const dice = (Math.imul(id * 97 + ago, 2654435761) >>> 8) % 1000
    const start = startOfDay() - ago * DAY
    const times = id === LATE && ago < 2 ? ago * 3 : [1, 1, 0, 2, 1, 1, 3, 1, 0][dice % 9]
    return Array.from({ length: times }, (_, n) => {
      const planned = (7 + n * 4) * HOUR + dice * 7000
      // Today's are drawn together into the hours that have passed.
      const time = start + Math.floor(ago ? planned : planned * Math.min(1, (Date.now() - start) / (18 * HOUR)))
      const place = sections.length ? placeOn(sections[(dice + n) % sections.length], dice) : office
      return { userId: id, displayName: name, areaid, time, ...place, imageFile: media(`/sign/${id}-${ago}-${n}`)[(dice + n * 2) % 5] }
    })
  })
}

/** All sign-ins, the oldest first; they begin with three months of every patroller. */
export const signInsOf = (world: World) => world.table('signIns', ({ areas: [root] }) =>
  patrollersIn(world, root.areaid).flatMap(person => signInsOfPerson(world, person)).sort((a, b) => a.time - b.time))

export function signInsIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return signInsOf(world).filter(sign => within.has(sign.areaid))
}
