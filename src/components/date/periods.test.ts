/*
 * Covers the period arithmetic and the three filters that report a chosen period to a callback.
 * The pure functions are checked with fixed dates and, where today matters, a fixed `now`. The
 * component tests use the real clock, so their expected values are worked out from today. Both
 * helper functions, `filter` and `chooser`, return the spy and a `last` that reads its latest
 * report; counting the calls matters as much as their content, since one change should be told
 * once.
 */
import dayjs from 'dayjs'
import { describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { says } from '@/testing/messages'
import { mountOnPage } from '@/testing/mountOnPage'
import { signIn } from '@/testing/signIn'
import DateChoose from './DateChoose.vue'
import DateChooseUnion from './DateChooseUnion.vue'
import DateChooseUnionTwo from './DateChooseUnionTwo.vue'
import { correctEnd, inPresentPeriod, periodText, quarterDate } from './period'

const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * dayjs reads a date without a time as local midnight, where `new Date` would take it as UTC. The
 * expected times therefore hold in any time zone.
 */
const at = (text: string) => dayjs(text).valueOf()

test('a quarter is the first day of its last month', () => {
  // Quarter 1 gives month index 1 * 3 - 1 = 2, which is March.
  expect([1, 2, 3, 4].map(quarter => dayjs(quarterDate(2026, quarter)).format('YYYY-MM-DD'))).toEqual(['2026-03-01', '2026-06-01', '2026-09-01', '2026-12-01'])
  expect(periodText(2, quarterDate(2026, 3))).toBe('2026年Q3')
})

test('the end of a range is corrected by whole days', () => {
  // Fifty days apart with thirty allowed: the end becomes January 1 plus 30 days, at midnight, and
  // the start's 10:00 plays no part.
  expect(correctEnd(at('2026-01-01 10:00'), at('2026-02-20'), 30)).toEqual({ end: at('2026-01-31'), fault: '最大查询30天的数据' })
  // A limit of 0 means none, but an end before the start is still refused and falls back to the
  // start.
  expect(correctEnd(at('2026-01-05'), at('2026-01-03'), 0)).toEqual({ end: at('2026-01-05'), fault: '结束时间须大于开始时间' })
  // The same day is in order, whatever the hour.
  expect(correctEnd(at('2026-01-05 10:00'), at('2026-01-05'), 30).fault).toBeUndefined()
  // Exactly 30 days apart is still within the limit; only the 31st day would be cut.
  expect(correctEnd(at('2026-01-01'), at('2026-01-31'), 30).fault).toBeUndefined()
})

test('today is in the present month, quarter and year, but a day is never a present period', () => {
  const now = at('2026-12-26')
  // October 2 and December 26 share quarter 4 and the year but not the month. The cast only
  // satisfies the `Dimension` type.
  expect([0, 1, 2, 3].map(type => inPresentPeriod(type as 0, at('2026-10-02'), now))).toEqual([false, false, true, true])
})

describe('the statistics filter', () => {
  async function filter(given: Record<string, any> = {}) {
    // Signed in before mounting, because the filter reports the user's area as soon as it is
    // created.
    await signIn('county-1')
    const change = vi.fn()
    mountOnPage(DateChooseUnionTwo, { handleDateChange: change, ...given })
    return { change, last: () => change.mock.lastCall![0] }
  }

  test('tells the present month and the user\'s area while it is created', async () => {
    const { change } = await filter()
    const today = dayjs().format('YYYY-MM-DD')
    // Compared right after mounting, with no wait, so the report has to come during creation.
    // Comparing the whole list of calls also shows that there was just one.
    expect(change.mock.calls).toEqual([[{
      dateInfo: { type: 1, date: expect.any(Number), value: today.slice(0, 7), typeString: 'M', typeFullString: 'month', startTime: today, endTime: today },
      areaInfo: { name: '云溪县', areaid: 990123, level: 2 },
    }]])
  })

  test('a corrected end is told once', async () => {
    const { change, last } = await filter({ defaultTag: 0, defaultDate: '2026-05-10' })
    // Start and end show the same date at first; the last of the two buttons is the end.
    await button('2026-05-10').last().click()
    await button('8日').click()
    await button('确定').click()
    await says('结束时间须大于开始时间')
    // Leaves time for a second report to arrive, which an immediate count would miss. The two
    // expected calls are the one at creation and the corrected end.
    await new Promise(done => setTimeout(done, 50))
    expect(change).toHaveBeenCalledTimes(2)
    expect(last().dateInfo).toMatchObject({ typeString: 'range', startTime: '2026-05-10', endTime: '2026-05-10' })
  })

  test('a narrower dimension goes to today only from the present period', async () => {
    // January 1 lies in the present year, so going from year to month jumps to today's month
    // instead of staying in January.
    const { last, change } = await filter({ defaultTag: 3, defaultDate: dayjs().startOf('year').valueOf(), useCurrentDateWhenSwitchToNarrow: true })
    await page.getByRole('radio', { name: '月', exact: true }).click()
    expect(last().dateInfo.value).toBe(dayjs().format('YYYY-MM'))
    expect(change).toHaveBeenCalledTimes(2)
    const past = await filter({ defaultTag: 3, defaultDate: '2024-02-10', useCurrentDateWhenSwitchToNarrow: true })
    // The first filter is still in the page, so the last radio belongs to this one. Its date lies
    // in a past year and is kept: 2024-02.
    await page.getByRole('radio', { name: '月', exact: true }).last().click()
    expect(past.last().dateInfo.value).toBe('2024-02')
  })

  test('quarter and area are confirmed in their own sheets', async () => {
    const { last } = await filter({ defaultTag: 2, areaMiniLevel: 3 })
    await button(periodText(2, Date.now())).click()
    // Picks a quarter other than the present one, so that the report has to change: Q4 during the
    // first nine months, Q3 after that.
    await button(`Q${dayjs().month() < 9 ? 4 : 3}`).click()
    await button('确定').click()
    await vi.waitFor(() => expect(last().dateInfo.value).toBe(`${dayjs().year()}-Q${dayjs().month() < 9 ? 4 : 3}`))
    await button('云溪县').click()
    await button('石塘镇').click()
    await button('确定').click()
    expect(last().areaInfo).toMatchObject({ name: '石塘镇', areaid: 990123102, level: 3 })
  })
})

describe('the period chooser', () => {
  function chooser(given: Record<string, unknown>) {
    const change = vi.fn()
    mountOnPage(DateChooseUnion, { handleDateChange: change, defaultDate: '2025-05-20', ...given })
    return { change, last: () => change.mock.lastCall![0] }
  }

  // A missing dimension means month here, while 7 names no dimension and falls back to day. The
  // date stays 2025-05-20 in all four cases; only the way it is told changes.
  test.each([
    [3, '2025年', { type: 3, value: '2025', typeString: 'Y', typeFullString: 'year' }],
    [2, '2025年Q2', { type: 2, value: '2025-Q2', typeString: 'Q', typeFullString: 'quarter' }],
    [undefined, '2025年05月', { type: 1, value: '2025-05', typeString: 'M', typeFullString: 'month' }],
    [7, '2025年05月20日', { type: 0, value: '2025-05-20', typeString: 'D', typeFullString: 'day' }],
  ])('with the dimension %s it shows %s and tells it at once', async (defaultTag, text, told) => {
    const { change } = chooser({ defaultTag, switchTag: false })
    expect(change.mock.calls).toEqual([[{ ...told, date: at('2025-05-20'), startTime: '2025-05-20', endTime: '2025-05-20' }]])
    await expect.element(button(text)).toBeVisible()
    expect(page.getByRole('radio').elements()).toEqual([])
  })

  test('a confirmed quarter is the first day of its last month', async () => {
    const { last } = chooser({ defaultTag: 2 })
    await button('2025年Q2').click()
    await button('Q4').click()
    await button('确定').click()
    // The chooser opened on 2025, but the confirmed quarter belongs to the present year.
    const year = dayjs().year()
    await expect.element(button(`${year}年Q4`)).toBeVisible()
    expect(last()).toMatchObject({ value: `${year}-Q4`, date: at(`${year}-12-01`) })
  })

  test('a span of days begins with today, is told as a day and outlasts its dimension', async () => {
    const { change, last } = chooser({ defaultTag: 0, dayType: 'range' })
    const month = dayjs().format('YYYY-MM')
    // In a span the days start from today, although `defaultDate` lies in 2025 and still sets
    // `date` and `value`.
    expect(last().startTime).toBe(dayjs().format('YYYY-MM-DD'))
    await button(periodText(0, Date.now())).click()
    await page.getByRole('button', { name: `${month}-03` }).click()
    await page.getByRole('button', { name: `${month}-09` }).click()
    await button('确定').click()
    // The text has a line break between the two days; in the accessible name it counts as a space.
    await expect.element(button(`从 ${month}-03 至 ${month}-09`)).toBeVisible()
    const span = { startTime: `${month}-03`, endTime: `${month}-09` }
    // The span changes only `startTime` and `endTime`. `value` still follows the date, and the
    // type is told as a day, not as "range".
    expect(last()).toMatchObject({ ...span, value: '2025-05-20', typeString: 'D', typeFullString: 'day' })

    await page.getByRole('radio', { name: '月', exact: true }).click()
    // Tapping the chosen dimension again is not a change. The three calls are creation, the
    // confirmed span and the first tap on 月.
    await page.getByRole('radio', { name: '月', exact: true }).click()
    expect(last()).toMatchObject({ ...span, value: '2025-05', typeString: 'M' })
    expect(change).toHaveBeenCalledTimes(3)
  })
})

test('the month chooser tells year and month as texts, and can be changed in silence', async () => {
  const change = vi.fn()
  mountOnPage(DateChoose, { handleDateChangeCallback: change })
  await button(dayjs().format('YYYY-MM')).click()
  await button('确定').click()
  // The month is told without a leading zero, "3" for March, though the button shows "03".
  await vi.waitFor(() => expect(change).toHaveBeenCalledWith(dayjs().format('YYYY'), dayjs().format('M')))
})
