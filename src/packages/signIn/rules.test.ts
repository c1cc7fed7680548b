/*
 * Checks the date arithmetic and the badge letters without opening a page. The clock is fixed in
 * the one test that compares with the present.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isPast, moved, openingDay, spanOf } from './days'
import { badgeLetter, fetchPinyin } from './people'

// Otherwise a fixed clock would run on into the tests that follow.
afterEach(() => vi.useRealTimers())

test.each([
  ['2026-03-31', -1, '2026-02-28'], ['2024-03-31', -1, '2024-02-29'], ['2026-10-31', 1, '2026-11-30'], ['2026-01-15', -1, '2025-12-15'],
])('%s moved by %i month is %s', (day, by, reached) => expect(moved(day, by, 'month')).toBe(reached))

test('a span reaches from the first second to the last', () => {
  expect(spanOf('2024-02-10', 'month')).toEqual({ startTime: '2024-02-01 00:00:00', endTime: '2024-02-29 23:59:59' })
  expect(spanOf('2024-02-10', 'day')).toEqual({ startTime: '2024-02-10 00:00:00', endTime: '2024-02-10 23:59:59' })
})

test('the present month is told from the same month of another year', () => {
  // The month counts from 0, so this is 9 March 2026 at 08:00.
  vi.setSystemTime(new Date(2026, 2, 9, 8))
  expect([openingDay(2026, 3), openingDay(2025, 3), openingDay(2026, 4)]).toEqual(['2026-03-09', '2025-03-01', '2026-04-01'])
  expect(['2026-03-01', '2025-12-31', '2026-04-01'].map(day => isPast(day, 'month'))).toEqual([false, true, false])
  expect(['2026-03-08', '2026-03-09'].map(day => isPast(day, 'day'))).toEqual([true, false])
})

// The order matters: the table stays in module state once it is fetched. 曾 gives Z, as the surname
// zeng, not C as in ceng.
test('a badge shows the first character until the pinyin table is there, then its letter', async () => {
  expect(badgeLetter('陈静')).toBe('陈')
  await fetchPinyin()
  expect(['陈静', '曾明', '欧阳', 'amy', '3组', '', null].map(badgeLetter)).toEqual(['C', 'Z', 'O', 'A', '3', '', ''])
})
