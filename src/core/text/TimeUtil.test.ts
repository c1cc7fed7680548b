/*
 * Checks the duration, clock and calendar helpers of TimeUtil, mostly through one table whose rows
 * give a function's name, its arguments and the expected result. Moments are built from local
 * calendar parts, so the results don't hang on the machine's time zone. What depends on today runs
 * apart under a fixed clock, and the real one is put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import * as TimeUtil from './TimeUtil'

/**
 * TIME_FORMAT is a text, so it is taken out before the rest is typed as functions to be called by
 * name.
 */
const { TIME_FORMAT, ...functions } = TimeUtil
const operations: Record<string, (...args: any[]) => unknown> = functions
/**
 * Months count from 1 here, as in the texts under test: `local(2025, 3, 1)` is the first of March.
 */
const local = (...parts: [number, number, ...number[]]) => new Date(parts[0], parts[1] - 1, ...parts.slice(2) as []).getTime()
afterEach(() => { vi.useRealTimers() })

test.each<[name: string, args: unknown[], result: unknown]>([
  ['formatDuration', [0], ' 0分00秒'],
  ['formatDuration', [65], ' 1分05秒'],
  ['formatDuration', [3661.9], ' 1时01分'],
  ['formatDuration', [90061], ' 1天01时'],
  ['formatDurationNoSeconds', [59], ' 0分'],
  ['formatDurationNoSeconds', [36000], '10时00分'],
  ['formatClockHMS', [90061], '01:01:01'],
  ['formatClockMS', [3725], '02:05'],
  ['formatElapsed', [59], '00:59'],
  ['formatElapsed', [59.5], '00:60'],
  ['formatElapsed', [3600], '01:00:00'],
  ['formatElapsed', [90000], '25:00:00'],
  ['formatElapsed', [125, true], '02分05秒'],
  ['formatElapsed', [3725, true], '01时02分05秒'],
  ['formatTimestamp', [0, 'YYYY'], ''],
  ['formatTimestamp', [null, 'YYYY'], ''],
  ['formatTimestamp', [local(2025, 3, 1, 8, 30), 'yyyy-MM-DD HH:mm:ss'], '2025-03-01 08:30:00'],
  ['formatTimestamp', [String(local(2024, 12, 30, 20)), 'YYYY年MM月DD日 HH时'], '2024年12月30日 20时'],
  ['formatTimestamp', [local(2025, 3, 1, 8, 30), 'Day DD at HH:mm [Z]'], 'Day 01 at 08:30 [Z]'],
  ['formatRelativeDay', [String(local(2020, 3, 7, 9, 5))], '3-7 09:05'],
  ['formatTimestamp', ['no time', 'YYYY'], ''],
  ['parseDateTime', ['2025-03-01 08:30:00'], local(2025, 3, 1, 8, 30)],
  ['parseDateTime', ['2025/3/1'], local(2025, 3, 1)],
  ['parseDateTime', ['2024-02-29T08:30:01.5'], local(2024, 2, 29, 8, 30, 1, 500)],
  ['parseDateTime', ['2025-03'], local(2025, 3, 1)],
  ['parseDateTime', ['2025-13-01'], Number.NaN],
  ['parseDateTime', ['2025-02-30'], Number.NaN],
  ['parseDateTime', ['2025-03-01 25:00:00'], Number.NaN],
  ['parseDateTime', ['昨天'], Number.NaN],
  ['parseDateTime', [''], ''],
  ['getMonthRange', [2024, 2], { start: local(2024, 2, 1), end: local(2024, 2, 29, 23, 59, 59) }],
  ['getMonthRangeOf', [local(2025, 12, 31, 23)], { start: local(2025, 12, 1), end: local(2025, 12, 31, 23, 59, 59) }],
])('%s(%j)', (name, args, expected) => {
  // Ranges are compared by their content, and NaN counts as equal to NaN.
  expect(operations[name](...args)).toEqual(expected)
})

test('reads the clock for what depends on today', () => {
  vi.useFakeTimers()
  // On the first of March yesterday lies in another month, so subtracting day numbers would not be
  // enough.
  vi.setSystemTime(local(2025, 3, 1, 7, 59))
  expect(TimeUtil.formatNow('yyyy-MM-DD HH:mm')).toBe('2025-03-01 07:59')
  // Midnights are compared, not hours: 23:59 is only eight hours back but counts as yesterday. The
  // 26th is 3 days ago and the 2nd of March is -1, so neither finds a word and both show their
  // date.
  expect([local(2025, 3, 1, 0, 5), local(2025, 2, 28, 23, 59), local(2025, 2, 27, 9), local(2025, 2, 26, 9, 5), local(2025, 3, 2, 1)].map(TimeUtil.formatRelativeDay))
    .toEqual(['今天 00:05', '昨天 23:59', '前天 09:00', '2-26 09:05', '3-2 01:00'])
  expect(TimeUtil.getCurrentMonthRange()).toEqual(TimeUtil.getMonthRange(2025, 3))
  // The four times stand on both sides of each bound: 8:00 is day already, 20:00 is night.
  expect([[7, 59], [8, 0], [19, 59], [20, 0]].map(([hour, minute]) => {
    vi.setSystemTime(local(2025, 3, 1, hour, minute))
    return TimeUtil.isNightTime()
  })).toEqual([true, false, false, true])
})
