import { areasOf } from '../backend/areas/areas.ts'
import { blockOfSection, objectsOfKind, villageOfSection, type BlockObject, type ObjectKind } from '../backend/blocks/records.ts'
import { pileOfKilometres } from '../backend/piles.ts'
import { gradeOf, lineOf, sectionsOf, type SectionRecord } from '../backend/roads/sections.ts'
import type { World } from '../backend/world.ts'
import type { Shape } from './picture.ts'
import type { MapFeature } from './wms.ts'

const roadTypes: Record<string, number> = { G: 100, S: 101, X: 105, Y: 102, C: 103 }
/** A few village roads stand outside the annual report. */
const roadTypeOf = ({ id, code }: SectionRecord) => code.startsWith('C') && id % 11 === 0 ? 108 : roadTypes[gradeOf(code).letter]

/** Blocks that follow each other lie in the same town, so neighbours differ. */
const blockColours = ['#E6432F', '#12A06B', '#8B46D9', '#F08A00', '#0E9BC4', '#D9368F', '#6C8F12']

const kinds: { kind: ObjectKind; name: string; symbol?: Shape; colour?: string }[] = [
  { kind: '公路', name: 'section' },
  { kind: '边坡', name: 'slope', symbol: 'triangle', colour: '#A8621B' },
  { kind: '桥梁', name: 'bridge', symbol: 'disc', colour: '#1F4FE0' },
  { kind: '隧道', name: 'tunnel', symbol: 'arch', colour: '#3A4459' },
]

function propertiesOf(world: World, object: BlockObject) {
  const section = sectionsOf(world).find(({ id }) => id === object.sectionId)!
  const parentOf = (id: number) => areasOf(world).find(({ areaid }) => areaid === id)!.pAreaid
  const city = parentOf(section.areaid)
  const own = object.name
    ? { name: object.name, type: object.sizeClass, stake_no: pileOfKilometres(object.centerPile ?? object.startPile!), road_name: section.rdPathName }
    : { type: roadTypeOf(section), start_position: section.startPosition, end_position: section.endPosition, start_pile: section.startPile, end_pile: section.endPile }
  return {
    code_id: object.id, code: object.code, rd_path_code: section.rdPathCode, rd_path_name: section.rdPathName, ...own,
    prov_code: parentOf(city), city, areaid: section.areaid, area_name: section.areaName, town_code: section.townId, town_name: section.townName,
    villageid: villageOfSection(world, section), grid_id: String(blockOfSection(world, section.id).id),
  }
}

/**
 * The county's sections, slopes, bridges and tunnels as a map server holds them: ids like "section.4" and "bridge.12",
 * sections in the colour of their block. What was never surveyed has no place on a map.
 */
export const roadFeatures = (world: World) => world.table('roadFeatures', () => kinds.flatMap(({ kind, name, symbol, colour }) =>
  objectsOfKind(world, kind).flatMap(({ mapAxis, ...object }): MapFeature[] => !mapAxis ? [] : [{
    id: `${name}.${object.id}`, points: lineOf({ mapAxis }), symbol,
    colour: colour ?? blockColours[blockOfSection(world, object.sectionId).id % blockColours.length],
    properties: propertiesOf(world, object),
  }])))
