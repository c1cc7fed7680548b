/*
 * Groups the county's road sections into blocks and finds the structures that stand on them.
 * `blocksOf` goes through the sections town by town and adds each to the block of its manager,
 * which it opens when needed. Sections, bridges, tunnels and slopes are brought into the common
 * shape of `BlockObject`, whose `sectionId` ties them to a block.
 */
import { areaWithin } from '../areas/areas.ts'
import { metres } from '../lines.ts'
import { peopleOf } from '../people/people.ts'
import { gradeOf, lineOf, sectionsOf, type SectionRecord } from '../roads/sections.ts'
import { archivesOf } from '../slopes/archiveRecords.ts'
import { bridgesOf, tunnelsOf } from '../structures/archives.ts'
import type { World } from '../world.ts'

/** A block holds whole sections with everything that stands on them. It lies in one town and is counted in the first of its villages. */
export interface Block {
  id: number; gridCode: string; townId: number; townName: string; villageId: number
  sectionIds: number[]
  /** All who patrol its sections, its manager first. */
  userIds: number[]
}

/** The village that a section leads to; else the one nearest to its middle. */
export function villageOfSection(world: World, section: SectionRecord) {
  const line = lineOf(section)
  // The middle point by count, not by length: of 5 points the third.
  const middle = line[line.length >> 1]
  // The last village listed is the one it leads to. Otherwise the places of level 4 in the
  // section's town are compared; a village's id without its last three digits is that of the town.
  return section.villageIds.at(-1) ?? world.table('villagePlaces', ({ places }) => places.filter(({ level }) => level === 4))
    .filter(({ areaid }) => Math.floor(areaid / 1000) === section.townId)
    .sort((a, b) => metres(a.point, middle) - metres(b.point, middle))[0].areaid
}

/** The county's patroller answers for a main road, one of the town's for the others. */
function managerOf(world: World, { id, code, areaid, townId, adminUserIds }: SectionRecord) {
  const office = gradeOf(code).type > 3 ? townId : areaid
  const patrollers = adminUserIds.filter(userId => peopleOf(world).some(person => person.id === userId && person.areaid === office))
  // The section's id spreads the work and gives the same manager each time: id 7 with three
  // patrollers takes the second.
  return patrollers[id % patrollers.length]
}

/** One block for each manager in each town. */
export const blocksOf = (world: World) => world.table('blocks', () => {
  const blocks: Block[] = []
  // Sorting by town gives the blocks of a town consecutive ids. Within a town the sections keep
  // their order, on which the numbering depends.
  for (const section of sectionsOf(world).toSorted((a, b) => a.townId - b.townId)) {
    const { townId, townName } = section
    const manager = managerOf(world, section)
    const ofTown = blocks.filter(block => block.townId === townId)
    let block = ofTown.find(({ userIds }) => userIds[0] === manager)
    if (!block) {
      // The number starts again in each town: the second block of town 990123001 is QK99012300102.
      const gridCode = `QK${townId}${String(ofTown.length + 1).padStart(2, '0')}`
      // `Infinity` lets the first section's village win the `Math.min` below, which then keeps the
      // lowest id.
      block = { id: 501 + blocks.length, gridCode, townId, townName, villageId: Infinity, sectionIds: [], userIds: [manager] }
      blocks.push(block)
    }
    block.sectionIds.push(section.id)
    block.villageId = Math.min(block.villageId, villageOfSection(world, section))
    // A `Set` keeps the order of first insertion, so the manager stays first and nobody is listed
    // twice.
    block.userIds = [...new Set([...block.userIds, ...section.adminUserIds])]
  }
  return blocks
})

export function blocksIn(world: World, areaid: unknown) {
  // A block is found under its one village and the areas above that, so the counts of neighbouring
  // villages never include it twice.
  const within = areaWithin(world, areaid)
  return blocksOf(world).filter(({ villageId }) => within.has(villageId))
}

/**
 * `blocksOf` puts each section in exactly one block, so the id of an existing section finds its
 * block.
 */
export const blockOfSection = (world: World, sectionId: number) => blocksOf(world).find(({ sectionIds }) => sectionIds.includes(sectionId))!

export type ObjectKind = '公路' | '桥梁' | '隧道' | '边坡'
/** A section, bridge, tunnel or slope; its id is that of its archive. */
export interface BlockObject {
  id: number; code: string; sectionId: number; rdPathCode: string; rdPathName: string; mapAxis?: string | null
  name?: string; sizeClass?: string; startPosition?: string; endPosition?: string; startPile?: number; endPile?: number; centerPile?: number
}

/**
 * Bridges and tunnels have the same fields here, so one function serves both archives.
 */
const structures = (archive: typeof bridgesOf | typeof tunnelsOf) => (world: World) => archive(world)
  .map(({ id, code, name, sectionId, rdPathCode, rdPathName, mapAxis, centerPile, spanType }) =>
    ({ id, code, name, sectionId, rdPathCode, rdPathName, mapAxis, centerPile, sizeClass: spanType }))

/**
 * A section is its own `sectionId`, which lets it pass the same filter as the structures.
 */
const sections = (world: World) => sectionsOf(world)
  .map(({ id, code, rdPathCode, rdPathName, mapAxis, startPosition, endPosition, startPile, endPile }) =>
    ({ id, code, sectionId: id, rdPathCode, rdPathName, mapAxis, startPosition, endPosition, startPile, endPile }))

const slopes = (world: World) => archivesOf(world).map(({ id, slopeCode, name, rdPathCode, rdPathName, slopeAxis, startPile, endPile }) => {
  // The archive record is matched with its site by id to learn the section. The start and end
  // positions are those of that whole section, while the piles are the slope's own.
  const { sectionId } = world.table('slopeSites', county => county.slopes).find(slope => slope.id === id)!
  const { startPosition, endPosition } = sectionsOf(world).find(section => section.id === sectionId)!
  return { id, code: slopeCode, name, sizeClass: '边坡', sectionId, rdPathCode, rdPathName, mapAxis: slopeAxis, startPosition, endPosition, startPile, endPile }
})

const sources: Record<ObjectKind, (world: World) => BlockObject[]> = { 公路: sections, 桥梁: structures(bridgesOf), 隧道: structures(tunnelsOf), 边坡: slopes }

/**
 * A kind without a source gives an empty list and no error.
 */
export const objectsOfKind = (world: World, kind: ObjectKind) => sources[kind]?.(world) ?? []

export const objectsOfBlocks = (world: World, blocks: Block[], kind: ObjectKind) =>
  objectsOfKind(world, kind).filter(({ sectionId }) => blocks.some(({ sectionIds }) => sectionIds.includes(sectionId)))
