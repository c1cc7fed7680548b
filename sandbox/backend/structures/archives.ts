/*
 * Turns the county's bridges, tunnels and culverts into archive rows and answers requests for them
 * as lists, by distance, by id or as a QR code. `archived` lays out the fields the kinds share and
 * adds the facts of each kind. The handlers come from small factories that take an archive
 * function, so the kinds share one way of searching.
 */
import { fail, having, ok, type Call, type Feature } from '../feature.ts'
import { qrCode } from '../files/qr.ts'
import { ruleOf } from '../inspections/periods.ts'
import { axis, metres, readPoint } from '../lines.ts'
import { gradeOf, sectionsIn, sectionsOf } from '../roads/sections.ts'
import type { County, World } from '../world.ts'
import { bridgeFacts, culvertFacts, tunnelFacts } from './facts.ts'

type Structure = County['bridges' | 'culverts' | 'tunnels'][number]

/** Of each kind, the last one on a county road has never been surveyed: the archive has no position for it. */
function archived<T extends Structure, Facts>(structures: T[], factsOf: (structure: T) => Facts) {
  // The result is compared by identity inside the map, so it must come from the same array. When
  // no code starts with X, it is undefined and every row keeps its position.
  const unsurveyed = structures.findLast(({ code }) => code.startsWith('X'))
  return structures.map((structure) => {
    const { id, name, code, rdPathCode, rdPathName, sectionId, townId, townName, pile, point } = structure
    // The facts are spread last, so a fact with the name of a shared field would replace it.
    return {
      id, name, code, rdPathCode, rdPathName, sectionId, areaid: 990123, townCode: String(townId), townName, centerPile: pile,
      mapAxis: structure === unsurveyed ? null : axis(point), gradeTypeName: ruleOf(code).gradeTypeName, ...factsOf(structure),
    }
  })
}

/**
 * The section has to exist: a structure whose `sectionId` matches none would throw here.
 */
const villageAt = (world: World, { sectionId }: Structure) => `${sectionsOf(world).find(({ id }) => id === sectionId)!.startPosition}村`

/**
 * Bridges alone need the world for their facts, because the village is read from the section.
 */
export const bridgesOf = (world: World) =>
  world.table('bridgeArchive', ({ bridges }) => archived(bridges, bridge => bridgeFacts(bridge, villageAt(world, bridge))))
export const tunnelsOf = (world: World) => world.table('tunnelArchive', ({ tunnels }) => archived(tunnels, tunnelFacts))
export const culvertsOf = (world: World) => world.table('culvertArchive', ({ culverts }) => archived(culverts, culvertFacts))

export type Archived = ReturnType<typeof archived<Structure, object>>[number]
type Archive = (world: World) => Archived[]

/** The bridges or the tunnels, by the word that patrols name them with. */
export const archiveOf = (world: World, category: unknown): Archived[] =>
  category === '桥梁' ? bridgesOf(world) : category === '隧道' ? tunnelsOf(world) : []

/** The rows that stand in an area. */
export function inArea<T extends { sectionId: number }>(world: World, rows: T[], areaid: unknown) {
  // The ids are gathered once in a set, so each row costs one lookup instead of a search through
  // the sections.
  const sections = new Set(sectionsIn(world, areaid).map(({ id }) => id))
  return rows.filter(({ sectionId }) => sections.has(sectionId))
}

/** By area (the user's county where none is named), search word and road grades. */
export function searched(rows: Archived[], { world, input, user: { loginData } }: Call) {
  // Without a `typeList` the array is empty, and the filter below lets all grades through.
  const grades: number[] = (input.typeList ?? []).map(Number)
  return having(inArea(world, rows, input.areaid ?? loginData.countyId ?? loginData.areaid), input.keyWord, 'name', 'code')
    .filter(({ code }) => !grades.length || grades.includes(gradeOf(code).type))
}

/**
 * In metres, the unit of the distances it is compared with; a structure at exactly this distance
 * still counts as near.
 */
const REACH = 10_000

/**
 * Rows without a position get an infinite distance, which keeps them out of the answer and spares
 * `readPoint` a null. The distance stands beside the row, so sorting does not measure again and
 * the answer carries only the row.
 */
const near = (archive: Archive) => ({ world, input }: Call) => ok(archive(world)
  .map(row => ({ row, distance: row.mapAxis ? metres(readPoint(row.mapAxis), readPoint(input.point)) : Infinity }))
  .filter(({ distance }) => distance <= REACH)
  .sort((a, b) => a.distance - b.distance)
  .map(({ row }) => row))

const list = (archive: Archive) => (call: Call) => ok(searched(archive(call.world), call))
/**
 * An id that matches nothing is still answered with `ok`, without a row.
 */
const byId = (archive: Archive) => ({ world, input }: Call) => ok(archive(world).find(({ id }) => id === Number(input.id)))

/** The backend's encoder breaks its lines. */
const qrOf = (archive: Archive, kind: string) => ({ world, input }: Call) => {
  const row = archive(world).find(({ code }) => code === input[`${kind}Code`])
  if (!row) return fail(400, '未找到该编码')
  // A line break follows each full 76 characters: a text of 160 gets two, with the last 8
  // characters after the second. Readers of the image have to cope with these breaks.
  return ok({ name: row.name, imgBase64: qrCode(`https://road.example/${kind}/${row.code}`).replace(/.{76}/g, '$&\r\n') })
}

export default {
  'road/bridge/getRoadBridgeList': list(bridgesOf),
  'road/tunnel/getRoadTunnelList': list(tunnelsOf),
  'road/culver/getRoadCulvertList': list(culvertsOf),
  'road/bridge/getNearBridge': near(bridgesOf),
  'road/tunnel/getNearTunnel': near(tunnelsOf),
  'road-way/intell/getBridgeInfoById': byId(bridgesOf),
  'road-way/intell/getTunnelInfoById': byId(tunnelsOf),
  'road/qrcode/bridge/getQRCodeAndMesg': qrOf(bridgesOf, 'bridge'),
  'road/qrcode/tunnel/getQRCodeAndMesg': qrOf(tunnelsOf, 'tunnel'),
} satisfies Feature
