import { areasOf, areaWithin } from '../areas/areas.ts'
import { between, DAY, readTime } from '../clock.ts'
import { drop, fail, ok, put, type Call } from '../feature.ts'
import type { County, World } from '../world.ts'
import { withFiles } from './projects.ts'
import { projectsIn, projectView } from './records.ts'
import { CONSTRUCTION, type Fields } from './shapes.ts'

/** What the registers of the building sites have in common. */
export interface Entry extends Fields { id: number }
export const missing = fail(500, '记录不存在或已被删除')

export const areaNameOf = (world: World, areaid: unknown) => areasOf(world).find(area => area.areaid === Number(areaid))?.name ?? null
export function inArea<Row extends Fields>(world: World, rows: Row[], areaid: unknown) {
  const within = areaWithin(world, areaid)
  return areaid ? rows.filter(row => within.has(Number(row.areaid))) : rows
}
/** Keeps the rows that have each of these fields as the query names it. */
export const matching = (rows: Entry[], query: Fields, ...keys: string[]) =>
  rows.filter(row => keys.every(key => !query[key] || String(row[key]) === String(query[key])))
/** Keeps the rows whose time, a number or a text, lies in a span; without a span also those that have none. */
export const during = (rows: Entry[], key: string, from: unknown, to: unknown) => !from && !to
  ? rows
  : rows.filter(row => row[key] && between(typeof row[key] === 'number' ? row[key] : readTime(row[key])!, from, to))

/** What the server adds to a work or project that a form reports with `selectArea`. */
export const reported = ({ world, body, user }: Call) =>
  ({ areaid: Number(body.selectArea), areaName: areaNameOf(world, body.selectArea), displayName: user.loginData.displayName, createTime: Date.now() })

/** The library's construction works in an area, with all their stages. */
export const libraryIn = (world: World, query: Fields = {}) => projectsIn(world, { ...query, typeOne: CONSTRUCTION })
  .map((project): Entry => ({ ...project.early, ...project.build, ...projectView(world, project), id: project.id }))

interface Register {
  seed(county: County, world: World): Entry[]
  /** For each list of new files, the field of the paths that they join. */
  uploads?: Record<string, string>
  /** What the server works out from a saved record; `old` is what an edit has changed. */
  complete?(record: Fields, call: Call, old?: Entry): Fields
}

/** A table with the handlers that save and delete its records. An update merges. */
export function register(name: string, { seed, uploads = {}, complete }: Register) {
  const rowsOf = (world: World) => world.table<Entry[]>(name, county => seed(county, world))
  const find = (world: World, id: unknown) => rowsOf(world).find(row => row.id === Number(id))

  function save(call: Call, old?: Entry) {
    const record: Fields = { ...old, ...withFiles(call.world, call.body, uploads) }
    if (record.areaid) Object.assign(record, { areaid: Number(record.areaid), areaName: areaNameOf(call.world, record.areaid) })
    return put(rowsOf(call.world), { ...record, ...complete?.(record, call, old), id: old?.id })
  }
  return {
    rowsOf,
    find,
    add: (call: Call) => ok(save(call), '添加成功'),
    update(call: Call) {
      const old = find(call.world, call.body.id)
      return old ? ok(save(call, old), '修改成功') : missing
    },
    remove: ({ world, body }: Call) => drop(rowsOf(world), body.ids ?? body.id) ? ok(null, '删除成功') : missing,
  }
}

/** Seeds, the newest first: `make` gets each one's place and its time, `days` before the one in front. */
export const seeds = (count: number, days: number, make: (i: number, time: number) => Fields) =>
  Array.from({ length: count }, (_, i): Entry => ({ id: count - i, ...make(i, Date.now() - (1 + i * days) * DAY) }))
export const inTurn = <T>(list: readonly T[], i: number) => list[i % list.length]
export const photos = (folder: string, count: number) => Array.from({ length: count }, (_, n) => `/construct/${folder}/${n + 1}.jpg`).join(';')

/** A section of the county as the place of a work, with somebody who reported it. */
export function siteAt({ sections, people }: County, n: number, createTime: number) {
  const { rdPathName, rdPathCode, townId, townName, startPosition, startPile, endPile, line } = inTurn(sections, n)
  return {
    stretch: `${rdPathName}${startPosition}段`, startPile, endPile,
    fields: {
      rdPathName, rdPathCode, areaid: townId, areaName: townName, position: `云溪县${townName}${startPosition}`, mapAxis: String(line[0]),
      pathAxis: n % 2 ? line.slice(0, 2).join(';') : null, distance: (endPile - startPile).toFixed(1), displayName: inTurn(people, n).name, createTime,
    },
  }
}
