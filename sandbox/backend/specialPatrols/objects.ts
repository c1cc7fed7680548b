import { areaWithin } from '../areas/areas.ts'
import type { County, Point, World } from '../world.ts'

/** 1 slope, 2 bridge, 3 tunnel. */
export type Kind = 1 | 2 | 3
type Structure = County['slopes' | 'bridges' | 'tunnels'][number]

/** A slope, bridge or tunnel of the county. Ids repeat between the kinds; `areaid` is its village. */
export type PatrolObject = Structure & { kind: Kind; areaid: number; isKeynote: 1 | 2 }

/** Which are key objects, here and in the archives: slopes at risk, bridges in poor condition, and two tunnels of three. */
export function isKeyObject(structure: Structure) {
  if ('risk' in structure) return structure.risk !== '低'
  return 'grade' in structure ? ['三类', '四类', '五类'].includes(structure.grade) : structure.id % 3 !== 0
}

const distance = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1])

export const objectsOf = (world: World) => world.table('specialObjects', ({ slopes, bridges, tunnels, areas, places }): PatrolObject[] => {
  const villageOf = ({ townId, point }: Structure) => places
    .filter(place => areas.some(area => area.areaid === place.areaid && area.pAreaid === townId))
    .sort((a, b) => distance(a.point, point) - distance(b.point, point))[0]?.areaid ?? townId
  return [slopes, bridges, tunnels].flatMap((structures: Structure[], i) => structures.map((structure): PatrolObject =>
    ({ ...structure, kind: i + 1 as Kind, areaid: villageOf(structure), isKeynote: isKeyObject(structure) ? 1 : 2 })))
})

/** The objects of one kind in an area and below it. */
export function objectsIn(world: World, areaid: unknown, kind: unknown, onlyKey = false) {
  const within = areaWithin(world, areaid)
  return objectsOf(world).filter(object => object.kind === Number(kind) && within.has(object.areaid) && (!onlyKey || object.isKeynote === 1))
}
