/*
 * Tests the event dashboard, whose blocks load by themselves and share just the area and period.
 * Two blocks use the summary, so each load sends that request twice, while the counts and the
 * rates are asked for once. The tests follow a choice into the request bodies, compare figures,
 * bars and ring with the answers, and check that failures and late answers stay within their
 * block. Prepared answers serve the next requests for their path; after them the test client's
 * usual data returns.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { periodValue } from '@/components/date/period'
import { answerNext, holdNext } from '@/testing/client'
import { answers, barsOf, block, dimension, loaded, openDashboard, refuses, rowsOf, watchCalls } from '@/testing/dashboards'
import { button, said, shows, top } from '@/testing/screen'
import { categoryRing, coloursOf } from './categoryRing'

const [SUMMARY, STATS, RATES] = ['getSummaryCards', 'getEventStats', 'getSolveRate'].map(action => `road-event/dashboard/${action}`)
const open = (account = 'county-1', query = '') => openDashboard(account, `event/EventStatistics${query}`)

test('every block asks once at the opening and once for every choice, with the last day range in every dimension', async () => {
  // Set up before the opening, so that its requests are counted too.
  const sent = await Promise.all([SUMMARY, STATS, RATES].map(watchCalls))
  await open('county-1', '?title=事件看板')
  await shows('事件看板')
  await expect.element(top().getByRole('heading', { name: '事件看板' })).toBeVisible()
  for (const name of ['季度', '日']) {
    await dimension(name).click()
    await loaded()
  }
  // No day range is chosen in this test, so both bounds stay today, even for the month and the
  // quarter.
  const today = dayjs().format('YYYY-MM-DD')
  const [month, quarter, days] = [['M', periodValue(1, Date.now())], ['Q', periodValue(2, Date.now())], ['range', today]]
    .map(([timeType, timeKey]) => ({ paramAreaid: 990123, timeType, timeKey, startTime: today, endTime: today }))
  // Each body stands twice in the first list, for the block of totals and the ring.
  expect(await Promise.all(sent.map(bodies => bodies())))
    .toEqual([[month, month, quarter, quarter, days, days], [month, quarter, days], [month, quarter, days]])
})

test('a user below the county sees and sends the own area', async () => {
  const sent = await watchCalls(STATS)
  await open('town-4')
  await button('云溪镇').click()
  await expect.element(top().getByText('暂无可选区域')).toBeVisible()
  await button('确定').click()
  // Confirming without a choice loads again, so the same area is sent twice. It is polled because
  // the request follows the click with a delay.
  await expect.poll(async () => (await sent()).map(body => body.paramAreaid)).toEqual([990123101, 990123101])
  await loaded()
})

test('figures and ranks are shown as they were sent', async () => {
  const categoryDistribution = [{ name: '养护', value: 9 }, { name: '路政', value: 0 }]
  // The 2 makes this answer serve both blocks that ask for the summary.
  await answers(SUMMARY, { totalCount: 9, solvedCount: 6, unsolvedCount: 3, solveRate: 66.7, categoryDistribution }, 2)
  // Two rows share rank 4, which shows that the rank is taken from the answer and not counted from
  // the position.
  await answers(STATS, { currentLevel: [
    { rank: 4, regionName: '甲镇', totalCount: 3, solvedCount: 1, unsolvedCount: 2 },
    { rank: 4, regionName: '乙乡', totalCount: 7, solvedCount: 0, unsolvedCount: 7 },
  ] })
  await answers(RATES, { currentLevel: [{ rank: 2, regionName: '甲镇', solveRate: 33.33 }] })
  await open()
  await expect.element(block('事件总数')).toHaveTextContent('9件66.7%办结率●已解决6件●处理中3件●办结率66.7%')
  expect(barsOf(block('事件总数'))).toEqual([66.7, 66.7])
  await expect.element(block('事件类型').getByRole('img', { name: '养护 9，路政 0' })).toBeVisible()
  expect(rowsOf(block('事件统计'))).toEqual(['排名|地区|总数|已解决|未解决', '4|甲镇|3|1|2', '4|乙乡|7|0|7'])
  // Bars are shares of the largest total: 3 of 7 is 42.86, rounded up to 43.
  expect(barsOf(block('事件统计'))).toEqual([43, 100])
  // Here the bar is the rate itself. As a share of the largest, a single row would always be full.
  expect([rowsOf(block('解决率')), barsOf(block('解决率'))]).toEqual([['2|甲镇|33.33%'], [33.33]])
})

test('a category without events has no label on the ring', () => {
  const format = categoryRing([]).label!.formatMethod as (text: string, datum: object) => string
  // 66.67 is cut to one decimal. An empty text keeps the label of a zero slice off the ring.
  expect([format('', { value: 0, _percent_: 0 }), format('', { value: 2, _percent_: 66.67 })]).toEqual(['', '66.7%'])
})

test('long names and many categories leave the ring its size, its own place and a colour for each', async () => {
  // Twelve categories exceed the nine chosen gradients, so the last three get computed hues.
  const categoryDistribution = Array.from({ length: 12 }, (_, i) => ({ name: `第${i + 1}类路面坑槽及沉陷病害`, value: i + 1 }))
  await answers(SUMMARY, { categoryDistribution }, 2)
  await open()
  const ring = block('事件类型')
  // The canvas appears some time after the data, so its size can't be measured at once.
  await expect.poll(() => ring.element().querySelector('canvas')).not.toBeNull()
  const [canvas, legend] = ['canvas', 'ul'].map(part => ring.element().querySelector(part)!.getBoundingClientRect())
  expect(canvas.width).toBeGreaterThan(180)
  // The long legend must stand beside the ring without squeezing it; one pixel is allowed for
  // rounding.
  expect(legend.left).toBeGreaterThan(canvas.right - 1)
  // Only the index decides a colour, so empty entries will do. Each pair becomes a text first,
  // because a set would count equal arrays as different.
  expect(new Set(coloursOf(Array.from({ length: 40 })).map(String)).size).toBe(40)
})

// The same answer ends differently in two blocks: the totals show 0, while the ring can't do
// without its categories.
test('no rows are a success, but a summary without categories fails the ring', async () => {
  await answers(SUMMARY, { totalCount: 0 }, 2)
  await answers(STATS, { currentLevel: [] })
  await answers(RATES, { currentLevel: [] })
  await open()
  await expect.element(block('事件总数')).toHaveTextContent('0件0%')
  await expect.element(block('事件类型')).toHaveTextContent('发生了点问题 !')
  // The one row left is the head.
  expect(rowsOf(block('事件统计'))).toHaveLength(1)
  expect(block('解决率').element().textContent).toBe('解决率')
})

test('a block fails and comes back alone, without a toast', async () => {
  await refuses(STATS, 503)
  await answerNext({ path: RATES, drop: true })
  await open()
  await expect.element(block('事件统计')).toHaveTextContent('发生了点问题 503')
  await expect.element(block('事件总数')).toHaveTextContent('已解决')
  expect(said()).toBeUndefined()

  // Watched only from here on, so the requests of the opening don't count and the list must stay
  // empty.
  const summaries = await watchCalls(SUMMARY)
  await button('重新加载', block('事件统计')).click()
  await expect.element(block('事件统计')).toHaveTextContent('石塘镇')
  // The neighbour has failed as well, and must not be revived by this reload.
  await expect.element(block('解决率')).toHaveTextContent('发生了点问题 !')
  expect(await summaries()).toEqual([])
})

test('the answer for an earlier choice changes nothing when it comes late', async () => {
  await open()
  // Meant for the quarter, whose request is held next; the year then gets the usual data.
  await answers(STATS, { currentLevel: [{ rank: 1, regionName: '迟到镇', totalCount: 1 }] })
  const quarter = holdNext(STATS)
  await dimension('季度').click()
  // The quarter's request has to be out before the year is chosen, or there would be no late
  // answer to ignore.
  await quarter.asked
  await expect.element(block('事件统计')).toHaveTextContent('加载中...')
  await dimension('年').click()
  await loaded()
  // The older answer arrives last, and '石塘镇' from the year must still stand.
  await quarter.release()
  expect(block('事件统计').element().textContent).toContain('石塘镇')
})
