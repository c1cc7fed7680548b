/*
 * Gives each area its parent's name and answers the area requests, either as the flat list or as
 * nested trees. The trees and `areaWithin` both start from `areasOf` and follow `pAreaid` from an
 * area to those below it.
 */
import { ok, type Feature } from '../feature.ts'
import type { Area, World } from '../world.ts'

export const areasOf = (world: World) => world.table<Area[]>('areas', ({ areas }) =>
  areas.map(area => ({ ...area, pName: areas.find(({ areaid }) => areaid === area.pAreaid)?.name ?? null })))

/** The ids of an area and of everything below it. */
export function areaWithin(world: World, areaid: unknown): Set<number> {
  const within = new Set([Number(areaid)])
  // Parents stand before their children in the list.
  for (const area of areasOf(world)) if (within.has(area.pAreaid)) within.add(area.areaid)
  return within
}

type AreaNode = Pick<Area, 'areaid' | 'name' | 'level'> & { child: AreaNode[] }
/**
 * Each level filters the whole list again with a new test, so the caller's `isRoot` picks the top
 * nodes only. A leaf gets an empty `child` list.
 */
const treeOf = (world: World, isRoot: (area: Area) => boolean): AreaNode[] => areasOf(world).filter(isRoot)
  .map(({ areaid, name, level }) => ({ areaid, name, level, child: treeOf(world, ({ pAreaid }) => pAreaid === areaid) }))

export default {
  'district/getAreaAll': ({ world }) => ok(treeOf(world, ({ pAreaid }) => !pAreaid)),
  'district/getAllP2T': ({ world, input }) => ok(treeOf(world, ({ areaid }) => areaid === Number(input.areaid))),
  'district/getP2VList': ({ world }) => ok(areasOf(world)),
} satisfies Feature
