import { DAY, dayText, SEEDED_DAYS, startOfDay } from '../clock.ts'
import type { World } from '../world.ts'

/** Each section is inspected once in a period. On a world's first day the periods have so many days `left`. */
const rules: Record<string, { days: number; left: number; timeTypeName: string; gradeType: number; gradeTypeName: string }> = {
  G: { days: 7, left: 0, timeTypeName: '每周一次', gradeType: 3, gradeTypeName: '重点' },
  S: { days: 7, left: 2, timeTypeName: '每周一次', gradeType: 3, gradeTypeName: '重点' },
  X: { days: 14, left: 6, timeTypeName: '两周一次', gradeType: 2, gradeTypeName: '较重' },
  Y: { days: 14, left: 1, timeTypeName: '两周一次', gradeType: 1, gradeTypeName: '一般' },
  C: { days: 30, left: 12, timeTypeName: '每月一次', gradeType: 1, gradeTypeName: '一般' },
}
export const ruleOf = (code: string) => rules[code[0]] ?? rules.C

export const firstDayOf = (world: World) => world.table('inspectionsBegan', () => startOfDay())

/** `end` is its last second. */
export interface Period { start: number; end: number }

/** The periods of a route that reach into the last two months, the present one last. */
export function periodsOf(world: World, code: string): Period[] {
  const { days, left } = ruleOf(code)
  const length = days * DAY
  const firstEnd = firstDayOf(world) + (left + 1) * DAY
  const periods: Period[] = []
  for (let end = firstEnd + (Math.floor((Date.now() - firstEnd) / length) + 1) * length; end > Date.now() - 55 * DAY; end -= length) {
    periods.unshift({ start: end - length, end: end - 1000 })
  }
  return periods
}

/** The periods that records are seeded for: those above, then the earlier ones. A period's place among them varies its records. */
export function seededPeriodsOf(world: World, code: string) {
  const periods = periodsOf(world, code).map((period, n, all) => ({ ...period, isPresent: n === all.length - 1 }))
  const length = ruleOf(code).days * DAY
  for (let end = periods[0].start; end > Date.now() - SEEDED_DAYS * DAY; end -= length) {
    periods.push({ start: end - length, end: end - 1000, isPresent: false })
  }
  return periods
}

export const periodTexts = ({ start, end }: Period) =>
  ({ dateSec: `${dayText(start)} 00:00:00//${dayText(end)} 23:59:59`, dateShort: `${dayText(start).slice(5)}~${dayText(end).slice(5)}` })
