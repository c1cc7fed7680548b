/*
 * Checks the month arithmetic as plain functions first, then the calendar and the two sheets built
 * around it in a browser page. Days travel as "YYYY-MM-DD" texts throughout, so they compare in
 * date order and serve as button names. The component tests change props after mounting, as an
 * owner would, and look at both the page and the events.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mountOnPage } from '@/testing/mountOnPage'
import CalendarSheet from './CalendarSheet.vue'
import { monthPlaces, tapSpan } from './month'
import MonthCalendar from './MonthCalendar.vue'
import RangeSheet from './RangeSheet.vue'

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

test('a month begins on its weekday', () => {
  // 2026-02-01 is a Sunday, so no empty places precede it; 2024-02-01 is a Thursday and has four.
  expect(monthPlaces('2026-02')).toEqual(Array.from({ length: 28 }, (_, i) => `2026-02-${String(i + 1).padStart(2, '0')}`))
  expect(monthPlaces('2024-02').slice(0, 5)).toEqual([null, null, null, null, '2024-02-01'])
  expect(monthPlaces('2024-02').at(-1)).toBe('2024-02-29')
})

test('a span grows from its first day, starts anew with the third tap, and may be one day', () => {
  const taps = ['2026-03-05', '2026-03-09', '2026-03-07', '2026-03-01', '2026-03-01']
  const spans: string[][] = []
  // Each tap works on the span left by the one before. The 7th meets a finished span and starts
  // anew; the 1st lies before the waiting 7th and replaces it; the 1st again closes a span of one
  // day.
  for (const day of taps) spans.push(tapSpan(spans.at(-1) ?? [], day))
  expect(spans).toEqual([['2026-03-05'], ['2026-03-05', '2026-03-09'], ['2026-03-07'], ['2026-03-01'], ['2026-03-01', '2026-03-01']])
})

test('the calendar in the page marks days, tells months and days, and follows its owner', async () => {
  const pick = vi.fn()
  const turn = vi.fn()
  // Marks come as texts or objects, repeated and without leading zeros, and `min` is unpadded too.
  const { props } = mountOnPage(MonthCalendar, {
    'month': '2026-01', 'marks': ['2026-01-08', { date: '2026-01-08' }, { date: '2026-1-9' }], 'min': '2000-1-1', 'max': '2026-02-10', 'onPick': pick, 'onSwitch': turn,
  } as Record<string, any>)
  await expect.element(page.getByText('2026年1月')).toBeVisible()
  expect(page.getByRole('button', { pressed: true }).elements()).toHaveLength(0)
  // Three marks but two days: the 8th is given twice, and "2026-1-9" counts as 2026-01-09.
  expect(button(/有记录/).elements()).toHaveLength(2)
  await button('2026-01-09 有记录').click()
  expect(pick).toHaveBeenCalledWith({ year: '2026', month: '01', date: '09', fulldate: '2026-01-09' })
  await button('下个月').click()
  // A turn tells numbers with months counted from 1, while a picked day tells padded texts.
  expect(turn).toHaveBeenCalledWith({ year: 2026, month: 2 })
  await expect.element(button('2026-02-11')).toBeDisabled()
  // `max` lies in February, so days after the 10th and the way to March are both closed.
  await expect.element(button('下个月')).toBeDisabled()
  // A day given from outside takes the view to its month, even though `month` still says January.
  props.day = '2025-12-24'
  await expect.element(page.getByText('2025年12月')).toBeVisible()
  await expect.element(button('2025-12-24')).toHaveAttribute('aria-pressed', 'true')
})

test('sheets hand over what was confirmed, and forget what was not', async () => {
  const confirm = vi.fn()
  const one = mountOnPage(CalendarSheet, { 'show': true, 'day': null, 'month': '2026-03', 'onConfirm': confirm, 'onUpdate:show': (show: boolean) => one.props.show = show } as Record<string, any>)
  // Without a day there is nothing to hand over, so confirming waits for the first tap.
  await expect.element(button('确定')).toBeDisabled()
  await button('2026-03-09').click()
  await button('确定').click()
  expect(confirm).toHaveBeenCalledWith(expect.objectContaining({ fulldate: '2026-03-09' }))
  expect(one.props.show).toBe(false)
  // Both sheets have a 确定 button; with the first one left in the page the name would no longer be
  // unique.
  one.unmount()

  const range = vi.fn()
  const span = mountOnPage(RangeSheet, { 'show': true, 'span': ['2026-03-02', '2026-03-04'], 'onConfirm': range, 'onUpdate:show': (show: boolean) => span.props.show = show } as Record<string, any>)
  // The given span is complete, so this tap starts a new one. Cancelling drops it, and the next
  // confirmation tells the old span.
  await button('2026-03-20').click()
  await button('取消').click()
  span.props.show = true
  await button('确定').click()
  expect(range).toHaveBeenLastCalledWith('2026-03-02', '2026-03-04')
  span.props.show = true
  await button('2026-03-20').click()
  await button('确定').click()
  // A start that still waits for its end is confirmed as a span of one day.
  expect(range).toHaveBeenLastCalledWith('2026-03-20', '2026-03-20')
})
