import { areasOf, areaWithin } from '../areas/areas.ts'
import { drop, fail, ok, put, type Answer, type Call, type Handler } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { World } from '../world.ts'

export interface Entry extends Record<string, any> {
  id: number
  paramAreaid: number
  createUserId: number
  createUserName: string
  /** Milliseconds; vehicles and checks hand it out as a text. */
  createdAt: number
  /** Taken over from the traffic police: nobody changes it here. */
  imported?: boolean
}

/** Stored path and upload list of each photo slot. */
export type Slots = [path: string, uploads: string][]
export const numbered = (...numbers: string[]): Slots => numbers.map(number => [`picUrl${number}`, `file${number}List`])

export interface Rules {
  rows: (world: World) => Entry[]
  /** What a form may write; all else that it sends back is the server's own. */
  fields: string[]
  required?: Record<string, string>
  slots?: Slots
  /** The record with all that is worked out for this user. */
  view: (entry: Entry, call: Call) => Record<string, unknown>
  mayChange: (entry: Entry, call: Call) => boolean
  /** Completes a record after each save. */
  saved?: (entry: Entry) => void
}

/** A patroller changes his own records, everybody else those of his area. */
export function isWithinRights(entry: Entry, { user: { loginData }, world }: Call) {
  if (entry.imported) return false
  if (entry.createUserId === loginData.userId) return true
  return loginData.userAuthType !== 3 && areaWithin(world, loginData.areaid).has(entry.paramAreaid)
}

export const flag = (allowed: boolean) => allowed ? 1 : 0
export const countOf = (entries: Entry[], test: (entry: Entry) => unknown) => entries.filter(test).length

export function inArea(entries: Entry[], world: World, areaid: unknown) {
  const within = areaWithin(world, areaid)
  return entries.filter(entry => within.has(entry.paramAreaid))
}

/** What every register answers alike. */
export function register({ rows, fields, required = {}, slots = [], view, mayChange, saved }: Rules) {
  function shown(entry: Entry, call: Call) {
    const { createdAt, imported, ...record } = entry
    const areaName = areasOf(call.world).find(({ areaid }) => areaid === entry.paramAreaid)?.name ?? ''
    return { ...record, areaName, createTime: createdAt, ...view(entry, call) }
  }

  /** Does `step` to a record that exists and that the user may change. */
  function changing(id: unknown, call: Call, step: (entry: Entry) => Answer, may = mayChange) {
    const entry = rows(call.world).find(row => row.id === Number(id))
    if (!entry) return fail(500, '数据不存在或已删除')
    return may(entry, call) ? step(entry) : fail(500, '无权操作该数据')
  }

  function save({ body, world }: Call, known: Partial<Entry>) {
    const missing = Object.entries({ paramAreaid: '所属地', ...required }).find(([key]) => !body[key])
    if (missing) return fail(500, `${missing[1]}不能为空`)
    const written = Object.fromEntries(fields.filter(key => key in body).map(key => [key, body[key]]))
    // A slot holds the paths that were sent and the new photos behind them.
    for (const [path, uploads] of slots) written[path] = [body[path], keepUploads(world, body[uploads])].filter(Boolean).join(';')
    const entry = put(rows(world), { ...known, ...written, paramAreaid: Number(body.paramAreaid) })
    saved?.(entry)
    return ok(entry.id)
  }

  const add: Handler = (call) => {
    const { userId, displayName } = call.user.loginData
    return save(call, { createUserId: userId, createUserName: displayName, createdAt: Date.now() })
  }
  const update: Handler = call => changing(call.body.id, call, ({ id }) => save(call, { id }))
  const remove: Handler = call => changing(call.body.ids?.[0], call, ({ id }) => ok(drop(rows(call.world), [id])))

  return {
    shown,
    changing,
    /** The records of an area and of those below it. */
    of: ({ world }: Call, areaid: unknown) => inArea(rows(world), world, areaid),
    writes: (name: string) => ({ [`road-pool/da/${name}/add`]: add, [`road-pool/da/${name}/update`]: update, [`road-pool/da/${name}/delete`]: remove }),
  }
}
