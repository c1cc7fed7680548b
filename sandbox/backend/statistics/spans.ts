import { DAY, dayText, readTime } from '../clock.ts'

/** `until` is the first moment after it. */
export type Span = [from: number, until: number]
export const inSpan = (time: number, span?: Span) => !span || (time >= span[0] && time < span[1])

/** A month as "2026-03", "2026-3", "202603" or a moment in it; the present one without any. */
export function monthSpan(month?: unknown): Span {
  const named = /^(\d{4})-?(\d{1,2})$/.exec(String(month))
  // A device ahead of the county's time zone names a month by a midnight that here still belongs to the month before.
  const [year, nth] = named?.slice(1).map(Number) ?? dayText(month ? Number(month) + DAY / 2 : Date.now()).split('-').map(Number)
  return [readTime(`${year}-${nth}`)!, readTime(`${year}-${nth + 1}`)!]
}

/** The month of a request, under whichever of its three keys. */
export const monthAsked = (input: Record<string, unknown>) => monthSpan(input.yearMonth ?? input.yearmonth ?? input.yearMonthTime)

/** A month whole (1), in halves (2), in thirds (3) or in weeks (4); the last part runs to its end. */
export function partsOfMonth([from, until]: Span, count: number): Span[] {
  const start = (n: number) => n < count ? from + n * Math.floor(30 / count) * DAY : until
  return Array.from({ length: count }, (_, n) => [start(n), start(n + 1)])
}

export const hasBegun = ([from]: Span) => from <= Date.now()

export const sum = <T>(rows: T[], of: (row: T) => number) => rows.reduce((total, row) => total + of(row), 0)
/** To two decimals; 0 of nothing. */
export const percent = (part: number, whole: number) => whole ? Number((part / whole * 100).toFixed(2)) : 0
