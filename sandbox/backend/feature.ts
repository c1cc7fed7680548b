import type { IncomingHttpHeaders } from 'node:http'
import type { User, World } from './world.ts'

/** One request to the backend as a handler sees it; `input` is the query and the body in one record. */
export interface Call {
  path: string
  /** What stands in the path where the handler's has a "*", in order. */
  ids: string[]
  /** By their names in small letters. */
  headers: IncomingHttpHeaders
  query: Record<string, string>
  body: any
  input: Record<string, any>
  user: User
  world: World
  /** The absolute address of this world's backend, as the client called it; ends in "/". */
  backend: string
}
export interface Answer { code: number; desc?: string; msg?: string; data?: unknown }
/** What another server has answered behind a proxy: it is handed on as it is. */
export interface Relayed { status: number; type: string; body: Uint8Array }
type Reply = Answer | Uint8Array | Relayed
export type Handler = ((call: Call) => Reply | Promise<Reply>) & { open?: boolean }
/** The server paths that a file plays. A piece "*", at the end or in the middle, stands for an id. */
export type Feature = Record<string, Handler>

export const ok = (data: unknown = null, desc = '操作成功'): Answer => ({ code: 200, desc, msg: desc, data })
export const fail = (code: number, desc: string): Answer => ({ code, desc, msg: desc, data: null })

/** A handler that answers without a session. */
export const open = (handler: Handler): Handler => Object.assign((call: Call) => handler(call), { open: true })

/** One page of rows, as every paged path answers it. */
export function page<T>(rows: T[], { pageNo = 1, pageSize = 10 }: { pageNo?: number | string; pageSize?: number | string }): Answer {
  const from = (Number(pageNo) - 1) * Number(pageSize)
  return ok({ list: rows.slice(from, from + Number(pageSize)), total: rows.length, totalPage: Math.ceil(rows.length / Number(pageSize)), pageNo: Number(pageNo), pageSize: Number(pageSize) })
}

/** Keeps the rows in which one of the fields holds the word; an empty word keeps all. */
export function having<T>(rows: T[], word: unknown, ...fields: (keyof T)[]) {
  const text = String(word ?? '').trim()
  return text ? rows.filter(row => fields.some(field => String(row[field] ?? '').includes(text))) : rows
}

/** Replaces the record with the same id, or adds it with a new one. */
export function put<T extends { id: number }>(rows: T[], record: Partial<T>): T {
  const old = rows.find(row => row.id === Number(record.id))
  if (old) return Object.assign(old, record, { id: old.id })
  const added = { ...record, id: rows.reduce((most, row) => Math.max(most, row.id), 0) + 1 } as T
  rows.unshift(added)
  return added
}

/** Removes the records with these ids and tells how many there were. */
export function drop<T extends { id: number }>(rows: T[], ids: unknown): number {
  const gone = new Set((Array.isArray(ids) ? ids : String(ids).split(',')).map(Number))
  const before = rows.length
  rows.splice(0, before, ...rows.filter(row => !gone.has(row.id)))
  return before - rows.length
}
