import dayjs from 'dayjs'
import { TIME_FORMAT } from '@/core/text/TimeUtil'

export type DateKind = 'year' | 'year-month' | 'date' | 'datetime' | 'datetime-second' | 'time' | 'time-second'

/** Year, month, day, hour, minute, second; the month counts from 1. */
export type Fields = number[]

const units = ['年', '月', '日', '时', '分', '秒']
const first = [1900, 1, 1, 0, 0, 0]
const last = [2099, 12, 31, 23, 59, 59]

const kinds: Record<DateKind, { from: number; to: number; format: string }> = {
  'year': { from: 0, to: 0, format: 'YYYY' },
  'year-month': { from: 0, to: 1, format: 'YYYY-MM' },
  'date': { from: 0, to: 2, format: 'YYYY-MM-DD' },
  'datetime': { from: 0, to: 4, format: 'YYYY-MM-DD HH:mm' },
  'datetime-second': { from: 0, to: 5, format: TIME_FORMAT },
  'time': { from: 3, to: 4, format: 'HH:mm' },
  'time-second': { from: 3, to: 5, format: 'HH:mm:ss' },
}

export const kindFormat = (kind: DateKind) => kinds[kind].format

/** The kind that fits a pattern, for a field that only tells how its text looks. */
export function kindOf(format: string): DateKind {
  const time = /s/.test(format) ? '-second' : ''
  if (!/y/i.test(format)) return `time${time}`
  if (/h/i.test(format)) return `datetime${time}`
  return /d/i.test(format) ? 'date' : /M/.test(format) ? 'year-month' : 'year'
}

export function fieldsOf(time: number): Fields {
  const date = dayjs(time)
  return [date.year(), date.month() + 1, date.date(), date.hour(), date.minute(), date.second()]
}

export const timeOf = ([year, month, day, hour, minute, second]: Fields) => new Date(year, month - 1, day, hour, minute, second).getTime()

/** Milliseconds of a time, of a text such as "2026-12-26 09:12", "2026年12月" or "09:12", or of now when there is none. */
export function toTime(value: number | string | null | undefined): number {
  if (typeof value === 'number' && Number.isFinite(value)) return value
  const digits = String(value ?? '').match(/\d+/g)?.map(Number)
  if (!digits) return Date.now()
  const today = fieldsOf(Date.now())
  const given = digits[0] > 99 ? digits : [...today.slice(0, 3), ...digits]
  return timeOf(first.map((low, i) => given[i] ?? low))
}

export interface Limits { min?: number; max?: number }

/** Where the wheels stand when they open on a time. */
export const startAt = (time: number, limits: Limits) =>
  settle(fieldsOf(Math.max(limits.min ?? -Infinity, Math.min(limits.max ?? Infinity, time))), limits)

/** The lowest and highest value of one field, the larger fields being what they are. */
function span(fields: Fields, at: number, { min, max }: Limits): [low: number, high: number] {
  const bound = (limit: number | undefined, natural: number) => {
    if (limit === undefined) return natural
    const edge = fieldsOf(limit)
    return edge.slice(0, at).every((value, i) => value === fields[i]) ? edge[at] : natural
  }
  const days = at === 2 ? new Date(fields[0], fields[1], 0).getDate() : last[at]
  return [bound(min, first[at]), bound(max, days)]
}

/** Brings every field within its limits, the largest first: 31 January becomes 28 February. */
export function settle(fields: Fields, limits: Limits): Fields {
  const settled = [...fields]
  for (const at of settled.keys()) {
    const [low, high] = span(settled, at, limits)
    settled[at] = Math.max(low, Math.min(high, settled[at]))
  }
  return settled
}

/** What the wheels of a kind show, with their units. */
export function columnsOf(kind: DateKind, fields: Fields, limits: Limits) {
  const { from, to } = kinds[kind]
  return units.slice(from, to + 1).map((unit, i) => {
    const [low, high] = span(fields, from + i, limits)
    return Array.from({ length: Math.max(high - low + 1, 0) }, (_, n) => ({ text: `${low + n}${unit}`, value: low + n }))
  })
}

export const wheelsOf = (kind: DateKind, fields: Fields) => fields.slice(kinds[kind].from, kinds[kind].to + 1)

/** The fields after the wheels have moved; what is finer than the kind starts anew. */
export function turn(kind: DateKind, fields: Fields, wheels: number[], limits: Limits): Fields {
  const { from, to } = kinds[kind]
  return settle(fields.map((value, at) => at < from ? value : at > to ? first[at] : wheels[at - from] ?? value), limits)
}
