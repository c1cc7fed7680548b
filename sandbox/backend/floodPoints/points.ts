import { areaWithin } from '../areas/areas.ts'
import { keepUploads } from '../files/files.ts'
import { peopleOf } from '../people/people.ts'
import type { World } from '../world.ts'

const kinds = ['漫水桥', '道路', '涵洞']

/** The county's flood-prone points, as the daily patrol, the special tasks and the monitoring all know them. */
export const floodPointsOf = (world: World) => world.table('floodPoints', ({ floodPoints, places }) =>
  floodPoints.map(({ id, name, code, townId, townName, rdPathCode, rdPathName, pile, point }) => {
    const away = ([x, y]: number[]) => Math.hypot(x - point[0], y - point[1])
    const [village] = places.filter(({ areaid }) => Math.floor(areaid / 1000) === townId).sort((a, b) => away(a.point) - away(b.point))
    const pileText = `K${pile.toFixed(3).replace('.', '+')}`
    return {
      id, bridgeName: name, subCode: code, submersibleType: kinds[(id - 1) % 3], areaid: village?.areaid ?? townId, townId, townName,
      rdPathCode, rdPathName, pileText, location: `${townName} ${rdPathName} ${pileText}`, mapAxis: point.join(','),
    }
  }))

export type FloodPoint = ReturnType<typeof floodPointsOf>[number]

export const floodPointOf = (world: World, id: unknown) => floodPointsOf(world).find(point => point.id === Number(id))

export function floodPointsIn(world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return floodPointsOf(world).filter(point => within.has(point.areaid))
}

/** Who looks after a point in the seeds: every third is the county's patroller's, the others are their town's. */
export function keeperOf(world: World, { id, townId }: FloodPoint) {
  const patrollerIn = (areaid: number) => peopleOf(world).find(person => person.job === '巡查员' && person.areaid === areaid)
  return (id % 3 !== 1 && patrollerIn(townId)) || patrollerIn(990123)!
}

/** The paths that a form has kept, followed by those of the files that it has sent. */
export const storedFiles = (world: World, kept: unknown, sent: Parameters<typeof keepUploads>[1]) =>
  [kept, keepUploads(world, sent)].filter(Boolean).join(';')
