/*
 * Makes up the county's water objects from its places, people, river and lake. Small geometry
 * helpers draw the shapes, and `archive` turns short rows into full records by adding common
 * fields, then facts of the kind, then the row's own values. The result is grouped by kind, and
 * `waterObjectsOf` hands out one group from the world's table.
 */
import { DAY, timeText } from '../clock.ts'
import { axis, metres } from '../lines.ts'
import { pictures } from '../roadChiefs/common.ts'
import type { County, Point, World } from '../world.ts'

export interface WaterObject {
  id: number; name: string; code: string; roadName: string; actualCode: string
  areaid: number; areaName: string; townid: number; townName: string
  mapAxis: string | null; isNomaint: number; mainName: string | null; remark: string | null; picUrl: string
  alias?: string | null; level?: number
  /** The towns that it lies in or passes. */
  townIds: number[]
  /**
   * Opens the type for facts that belong to one kind alone, such as dam heights; they are read as
   * `unknown`.
   */
  [fact: string]: unknown
}

const round = (value: number, places = 1) => Number(value.toFixed(places))
const moved = ([x, y]: Point, east: number, north: number): Point => [round(x + east, 6), round(y + north, 6)]

/** A winding line between two points. */
const course = (from: Point, to: Point, bend: number) => Array.from({ length: 13 }, (_, step) => {
  // The sine runs through three half waves, so `aside` is zero at steps 0, 4, 8 and 12. The line
  // therefore starts and ends exactly on its two points and swings widest at steps 2, 6 and 10.
  const [part, aside] = [step / 12, Math.sin(step / 12 * Math.PI * 3) * bend]
  const [east, north] = [to[0] - from[0], to[1] - from[1]]
  // The sideways shift is at right angles to the direct line and grows with its length. From (0,
  // 0) to (1, 0) with a bend of 0.06, step 2 lands on (0.166667, 0.06).
  return moved(from, east * part - north * aside, north * part + east * aside)
})
const shore = (middle: Point, size: number) => Array.from({ length: 10 }, (_, step) => {
  // Ten steps of 36 degrees go round once without repeating the first point. The reach varies
  // between 0.75 and 1.25 times `size`, which makes the outline uneven.
  const [angle, reach] = [step / 5 * Math.PI, size * (1 + 0.25 * Math.sin(step * 2.3))]
  return moved(middle, Math.cos(angle) * reach * 1.3, Math.sin(angle) * reach)
})
const plot = (corner: Point, size: number) => [corner, moved(corner, size * 1.5, size / 5), moved(corner, size * 1.4, size), moved(corner, -size / 8, size * 0.9)]

function seed({ places, people, river, lake }: County): Record<number, WaterObject[]> {
  const towns = places.filter(({ level }) => level === 3)
  // Matches by the start of the name and asserts a hit. A row naming a town that the county lacks
  // would fail as soon as its `point` or `areaid` is read.
  const town = (name: string) => towns.find(found => found.name.startsWith(name))!
  // The town with the nearest point stands in for the one whose ground this is; no borders are
  // consulted.
  const townAt = (point: Point) => towns.reduce((best, next) => metres(next.point, point) < metres(best.point, point) ? next : best)
  const near = (name: string, east: number, north: number) => moved(town(name).point, east, north)
  // Ends at the nearest point of the river's own line, so that the stream joins it.
  const toRiver = (from: Point) => course(from, river.reduce((best, next) => metres(next, from) < metres(best, from) ? next : best), 0.06)
  const kilometres = (line: Point[]) => round(line.slice(1).reduce((sum, point, i) => sum + metres(line[i], point), 0) / 1000)

  type Row = [name: string, town: string, shape: Point[], own?: Partial<WaterObject>]
  // Ids follow the order of the rows, and codes, pictures and creation times follow the ids. The
  // second river is 2, HL0002 and 990123HL0002; inserting a row in the middle would renumber those
  // after it.
  const archive = (letters: string, rows: Row[], facts: (id: number, row: Row) => object = () => ({})) => rows.map((row, at): WaterObject => {
    const [name, townName, shape, own] = row
    const [id, home] = [at + 1, town(townName)]
    const code = `${letters}${String(id).padStart(4, '0')}`
    // The order of the spreads matters: `facts` replace the common fields, and `own` replaces
    // both. The home town is put into `townIds` first, so an object without a shape still belongs
    // somewhere.
    return {
      id, name, code, roadName: `${home.name}${name}`, actualCode: `990123${code}`,
      areaid: 990123, areaName: `云溪县-${home.name}`, townid: home.areaid, townName: home.name,
      townIds: [...new Set([home, ...shape.map(townAt)].map(({ areaid }) => areaid))],
      mapAxis: axis(...shape) || null, isNomaint: 1, mainName: people.filter(({ areaid }) => areaid === home.areaid).at(-1)?.name ?? null,
      remark: !shape.length ? '坐标待测绘后补录。' : id % 2 ? '汛期每日巡查一次，非汛期每周巡查一次。' : null,
      picUrl: shape.length ? pictures(`water/${letters}`, id, id % 3) : '', createTimeStr: timeText(Date.now() - (400 + id) * DAY),
      ...facts(id, row), ...own,
    }
  })

  const rivers = archive('HL', [
    ['澜江', '云溪', river, { level: 0, alias: '云溪干流', cityNames: '北屏市、临澜市、云溪县', totalLong: 286.4, totalArea: 5120 }],
    ['石塘溪', '石塘', toRiver(near('石塘', 0.02, 0.03)), { level: 1, alias: '东溪' }],
    ['青坪溪', '青坪', toRiver(near('青坪', 0, 0.02)), { level: 2 }],
    ['望岭溪', '望岭', toRiver(near('望岭', -0.01, -0.02)), { level: 2, alias: '西坑', isNomaint: 2 }],
    ['松坪溪', '松坪', toRiver(near('松坪', -0.02, -0.01)), { level: 3 }],
    ['南渡涧', '南渡', [near('南渡', 0.01, -0.012)], { level: 4 }],
    ['枫林坑', '枫林', [], { level: 4 }],
  ], (_, [, home, shape]) => {
    // A single point or an empty shape measures 0, which becomes null here, and the `long &&`
    // below carries that null into the derived figures. A length of 10 gives a `manLong` of 8 and
    // areas of 60.
    const long = kilometres(shape) || null
    return {
      proName: '澜江省', cityNames: '临澜市、云溪县', alias: null,
      townNames: [...new Set([...shape.map(townAt), town(home)].map(({ name }) => name))].join('、'),
      totalLong: long, throughLong: long, manLong: long && round(long * 0.8), totalArea: long && round(long * 6), manArea: long && round(long * 6),
    }
  })

  const reservoirs = archive('SK', [
    ['云溪湖水库', '柳湾', lake],
    ['石塘水库', '石塘', shore(near('石塘', 0.02, 0.03), 0.013)],
    ['望岭水库', '望岭', shore(near('望岭', -0.01, -0.02), 0.015), { isNomaint: 2 }],
    ['松坪水库', '松坪', shore(near('松坪', -0.02, -0.01), 0.011), { villageEntityList: [] }],
    ['白鹭山塘', '白鹭', [near('白鹭', 0.015, 0.012)], { villageEntityList: null, isNomaint: 2 }],
    ['沙溪镇上游村饮用水源及灌溉调节水库', '沙溪', [near('沙溪', 0.02, 0.015)]],
    ['枫林水库', '枫林', []],
  ], (id, [, home]) => {
    // Capacity falls with the square of the id: 2860, 715, 317.8 and so on. Every third reservoir
    // has no side dams, and their height and length are then null instead of 0.
    const [water, capacity, sideDams] = [62 + id * 11.5, round(2860 / id ** 2), id % 3]
    // A village's id begins with that of its town, which is how the two are matched.
    const villages = places.filter(({ level, areaid }) => level === 4 && String(areaid).startsWith(String(town(home).areaid))).slice(0, 3)
    return {
      onArea: round(86 / id), checkLevel: water + 3, designLevel: water + 2, floodLevel: water - 1, normalLevel: water, deadLevel: water - 14,
      totalCapacity: capacity, normalCapacity: round(capacity * 0.8), floodCapacity: round(capacity * 0.7), facility: `${town(home).name}中心小学、卫生院`,
      damHeight: 38 - id * 3, damLong: 320 - id * 30, damCrestHeight: water + 4.5, damCrestWigth: 6,
      auxiliaryNum: sideDams, auxiliaryHeight: sideDams ? 8.5 : null, auxiliaryLong: sideDams ? sideDams * 46 : null,
      spillwayHeigth: water, spillwayWigth: 26 - id * 2, spillwayMax: round(410 / id), culvertHeigth: water - 15, culvertMax: round(12 / id),
      villageEntityList: villages.map(({ name }, at) => ({ village: name, num: 420 + id * 37 + at * 215, transfer: `${name}${at % 2 ? '小学操场' : '文化礼堂'}` })),
    }
  })

  // The fixed indexes need a river line of at least 101 points. No `facts` are passed, so canals
  // get just the common fields and their own.
  const canals = archive('GQ', [
    ['云溪湖东干渠', '沙溪', course(lake[0], near('青坪', -0.02, -0.02), 0.02)],
    ['南渡干渠', '南渡', course(river[72], near('南渡', -0.04, -0.02), 0.02)],
    ['白鹭干渠', '白鹭', course(river[100], near('白鹭', 0.06, 0.01), 0.02)],
    ['望岭干渠', '望岭', course(near('望岭', 0.01, -0.02), near('望岭', 0.08, 0.01), 0.02), { isNomaint: 2 }],
    ['松坪引水渠', '松坪', [near('松坪', 0.01, 0.015)]],
    ['枫林干渠', '枫林', []],
  ])

  const farmland = archive('NT', [
    ['云溪镇北湾片高标准农田', '云溪', plot(near('云溪', -0.05, 0.035), 0.022)],
    ['白鹭洋高标准农田', '白鹭', plot(near('白鹭', -0.02, -0.025), 0.02)],
    ['柳湾河谷高标准农田', '柳湾', plot(near('柳湾', 0.01, -0.04), 0.018)],
    ['南渡坂高标准农田', '南渡', plot(near('南渡', 0.01, -0.03), 0.018), { isNomaint: 2 }],
    ['青坪梯田', '青坪', [near('青坪', 0.02, 0.01)]],
    ['枫林垄高标准农田', '枫林', []],
  ])

  // These keys are the kinds that `waterObjectsOf` looks up; another number gives an empty list.
  return { 1: rivers, 2: reservoirs, 3: canals, 4: farmland }
}

/** By `stateTypeInt`: 1 rivers, 2 reservoirs, 3 canals, 4 farmland. */
export const waterObjectsOf = (world: World, kind: unknown) => world.table('waterObjects', seed)[Number(kind)] ?? []
