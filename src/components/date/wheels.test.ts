/*
 * Checks the functions behind the date wheels without drawing them. A time is handled as six
 * fields: year, month counted from 1, day, hour, minute and second. Turning and settling work on
 * these fields, `columnsOf` derives the entries that limits leave, and `timeOf` leads back to
 * milliseconds.
 */
import { expect, test } from 'vitest'
import { columnsOf, kindOf, settle, startAt, timeOf, toTime, turn } from './wheels'

/**
 * Callers add a clock time, since a date alone would be read as UTC and not as local time.
 */
const at = (text: string) => new Date(text).getTime()

test('a time is read from what records hold', () => {
  expect(toTime('2026-12-26 09:12:40')).toBe(at('2026-12-26T09:12:40'))
  expect(toTime('2026年12月')).toBe(at('2026-12-01T00:00'))
  expect(toTime('2026')).toBe(at('2026-01-01T00:00'))
  // A clock time names no day, so only the time part is compared.
  expect(new Date(toTime('09:12')).toTimeString()).toMatch(/^09:12:00/)
  expect(toTime(5)).toBe(5)
  // Empty values mean now; the tolerance covers the time that passes between the two readings.
  for (const none of [null, undefined, '', Number.NaN]) expect(Math.abs(toTime(none) - Date.now())).toBeLessThan(1000)
})

test('the kind follows the pattern', () => {
  expect(['YYYY', 'YYYY年MM月', 'yyyy-MM-dd', 'YYYY-MM-DD HH:mm', 'YYYY-MM-DD HH:mm:ss', 'HH:mm'].map(kindOf))
    .toEqual(['year', 'year-month', 'date', 'datetime', 'datetime-second', 'time'])
})

test('the day follows the month, and a finer field starts anew', () => {
  expect(settle([2026, 2, 31, 0, 0, 0], {})).toEqual([2026, 2, 28, 0, 0, 0])
  // Fields finer than the turned wheels go back to their lowest value, day 1 and 00:00:00. With
  // the clock wheels below, the date stays and only the seconds are reset.
  expect(turn('year-month', [2026, 1, 31, 9, 30, 12], [2024, 2], {})).toEqual([2024, 2, 1, 0, 0, 0])
  expect(turn('time', [2026, 1, 31, 9, 30, 12], [8, 5], {})).toEqual([2026, 1, 31, 8, 5, 0])
})

test('limits narrow the wheels only where they meet them', () => {
  const limits = { min: at('2026-03-10T08:20'), max: at('2026-12-26T09:12') }
  const texts = (fields: number[]) => columnsOf('datetime', fields, limits).map(column => [column[0].text, column.at(-1)!.text])
  // December 26 at 9 o'clock meets `max` in each field, so days, hours and minutes end early.
  // March 10 at 8 meets `min`, and they begin late instead.
  expect(texts([2026, 12, 26, 9, 0, 0])).toEqual([['2026年', '2026年'], ['3月', '12月'], ['1日', '26日'], ['0时', '9时'], ['0分', '12分']])
  expect(texts([2026, 3, 10, 8, 30, 0])).toEqual([['2026年', '2026年'], ['3月', '12月'], ['10日', '31日'], ['8时', '23时'], ['20分', '59分']])
  // A time outside the limits moves to the nearer one.
  expect(timeOf(startAt(at('2030-01-01T00:00'), limits))).toBe(limits.max)
  expect(timeOf(startAt(at('2020-06-01T00:00'), limits))).toBe(limits.min)
})
