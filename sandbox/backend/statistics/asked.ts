import { areasOf } from '../areas/areas.ts'
import { DAY, HOUR, readTime, startOfDay } from '../clock.ts'
import { fail, ok, type Answer, type Call } from '../feature.ts'
import type { Area } from '../world.ts'
import { percent, type Span } from './spans.ts'

/** A handler for the area that `paramAreaid` names. */
export const ofArea = (answer: (area: Area, call: Call) => unknown) => (call: Call): Answer => {
  const area = areasOf(call.world).find(({ areaid }) => areaid === Number(call.input.paramAreaid))
  return area ? ok(answer(area, call)) : fail(400, '区域不存在')
}

const monthsOf: Record<string, number> = { M: 1, month: 1, Q: 3, quarter: 3, Y: 12, year: 12 }

/**
 * The asked period, or one that lies so many periods before it, in the words of the event, patrol or staff service.
 * `startTime` and `endTime` are always sent, but count only for a day range.
 */
export function askedSpan({ staticRange, timeType, timeKey, timeValue, startTime, endTime }: Call['input'], ago = 0): Span {
  const dimension = timeType ?? ['range', 'M', 'Q', 'Y'][staticRange]
  const period = timeKey ?? timeValue
  const months = monthsOf[dimension]
  if (!months) {
    const [from, last] = (dimension === 'range' ? [startTime, endTime] : [period, period]).map(day => readTime(day) ?? startOfDay())
    const length = last + DAY - from
    return [from - ago * length, from - (ago - 1) * length]
  }
  const [year, nth = 1] = String(period).match(/\d+/g)?.map(Number) ?? []
  const start = (n: number) => Date.UTC(year, (n - 1 - ago) * months) - 8 * HOUR
  return [start(nth), start(nth + 1)]
}

/** In per cent of the figure before; 0 where there was none. */
export const changeOf = (now: number, before: number) => percent(now - before, before)

/** The highest first, each with its `rank`; equal figures share one. */
export function ranked<Row>(rows: Row[], figure: (row: Row) => number) {
  const sorted = rows.toSorted((a, b) => figure(b) - figure(a))
  return sorted.map(row => ({ rank: sorted.findIndex(other => figure(other) === figure(row)) + 1, ...row }))
}
