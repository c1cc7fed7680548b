/*
 * Checks the number and scope helpers directly, then the statistics page with prepared answers.
 * Each prepared answer serves one request of its path, so it is queued before the page is opened
 * or reloaded. The page tests cover the wording by level, calls that fail singly, and a load
 * overtaken by a newer one.
 */
import { expect, test } from 'vitest'
import { figureText } from '@/components/statistics/figures'
import { periodValue } from '@/components/date/period'
import { answerNext, calls, holdNext, lastBody, openClient } from '@/testing/client'
import { pull } from '@/testing/pull'
import { reads, root, top } from '@/testing/screen'
import { coveragePercent, percentText, rateText, twoDecimals, wholeNumber } from './numbers'
import { changedScope, normalLevel, type Scope } from './scope'

const [OVERVIEW, ONLINE, COVERAGE, OVERSPEED] =
  ['getOverview', 'getPatrolStat', 'getCoverageRank', 'getOverspeedRank'].map(name => `road-inspect/areaStat/${name}`)
const open = (account: string) => openClient(account, '/packages/patrolStatistics/page/PatrolStatistics')
const answerWith = (path: string, data: unknown) => answerNext({ path, body: { code: 200, data } })
const block = (name: string) => top().getByRole('region', { name })
/**
 * `exact` keeps longer texts that contain these words from matching.
 */
const loaded = () => expect.element(top().getByText('加载中...', { exact: true })).not.toBeInTheDocument()

test.each([
  ['1,234.5', '1,234.50', '1,235'], [-1234567.891, '-1,234,567.89', '-1,234,568'], [0, '0.00', '0'], ['', '--', '--'], [null, '--', '--'], ['暂无', '暂无', '0'],
])('the figure %s is shown as %s, or whole as %s', (value, decimals, whole) => {
  // '暂无' is no number: `twoDecimals` hands the text back, while `wholeNumber` goes through
  // `readNumber` and gives 0.
  expect([figureText(twoDecimals(value)), wholeNumber(value)]).toEqual([decimals, whole])
})

test('rates are read from numbers, texts and fractions', () => {
  expect([0, '12.50%', -3.25, undefined].map(rateText)).toEqual(['↑ 0%', '↑ 12.5%', '↓ 3.25%', '↑ 0%'])
  // The bare 1 counts as a fraction and gives 100%. '0.8%' keeps its value because of the sign,
  // while '0.8' becomes 80%.
  expect([0.856, 85.6, 1, '92.5%', '0.8%', '0.8', 0].map(rate => percentText(coveragePercent(rate))))
    .toEqual(['85.6%', '85.6%', '100%', '92.5%', '0.8%', '80%', '0%'])
})

test('a change keeps what it doesn\'t tell of the area, and an untold period is the present one', () => {
  // Undefined and 'x' become NaN, which fails `> 0` just as -1 and 0 do. Levels beyond the county,
  // such as 4, end at 2.
  expect([undefined, 'x', -1, 0, '1', 2, 4].map(normalLevel)).toEqual([0, 0, 0, 0, 1, 2, 2])
  const scope: Scope = { paramAreaid: '7', level: 1, timeType: 'month', timeValue: '2020-01', startTime: '', endTime: '' }
  // Type 2 is the quarter. The old '2020-01' must not survive, as it belongs to another kind of
  // period.
  expect(changedScope(scope, { type: 2 })).toEqual({ ...scope, timeType: 'quarter', timeValue: periodValue(2, Date.now()) })
  // With neither a type nor a name for the period, index 0 applies and gives the day.
  expect(changedScope(scope, { areaInfo: { areaCode: 8, level: 3 } })).toMatchObject({ paramAreaid: '8', level: 2, timeType: 'day' })
})

test.each([['province-1', '全省', '各市', '临澜市'], ['city-1', '全市', '各县', '云溪县'], ['county-1', '全县', '各乡镇', '石塘镇']])(
  '%s sees %s and %s, after one load', async (account, whole, parts, part) => {
    // Taken before opening, so that `before + 1` proves a single load, even if the filter reports
    // its first state.
    const before = (await calls(OVERVIEW)).length
    await open(account)
    await expect.element(block(`${parts}巡查概况`)).toHaveTextContent(part)
    await expect.element(block(`${parts}巡查覆盖率`)).toHaveTextContent(new RegExp(`${part}[\\d.]+%`))
    await expect.element(block(`${whole}巡查概况`)).toHaveTextContent(/[\d,]+\.\d\d公里较上月[↑↓]/)
    expect(await calls(OVERVIEW)).toHaveLength(before + 1)
    expect(await lastBody(OVERSPEED)).toEqual(await lastBody(OVERVIEW))
    // The online figures are asked for by area alone, without the period.
    expect(await lastBody(ONLINE)).toEqual({ paramAreaid: expect.stringMatching(/^990\d{3}$/) })
  },
)

test('a call that fails empties only its own block, until the next load', async () => {
  await answerWith(OVERVIEW, { mileage: '1,234.5', mileageRate: '-12.5%', durationRate: 0, subRegionList: [{ mileage: 2000 }] })
  await answerNext({ path: ONLINE, drop: true })
  await answerWith(COVERAGE, { townRankList: [{ regionName: '石塘镇', coverageRate: 0.856 }, { areaName: '柳湾镇', coverageRate: 130 }] })
  await open('town-1')
  await reads('部分统计数据加载失败')
  // The missing duration and the row without a name show '--'. The dropped call leaves '-- / --',
  // while the other blocks keep their figures.
  await reads(/1,234\.50公里.*--小时.*-- \/ --人在线率0\.00%.*--2,000\.00--共 1 条数据/)
  await expect.element(top().getByText('↓ 12.5%')).toHaveStyle({ color: '#E54857' })
  await expect.element(top().getByText('↑ 0%')).toHaveStyle({ color: '#60BD58' })
  // The rate of 130 fills the bar to 100 and no further.
  expect(block('各乡镇巡查覆盖率').getByRole('progressbar').elements().map(bar => Number(bar.ariaValueNow).toFixed(1))).toEqual(['85.6', '100.0'])

  await answerWith(ONLINE, { onlineCount: '1,200', patrolTotal: 1600 })
  // Null with code 200 is an accepted answer: the block empties, yet no failure may be reported
  // below.
  await answerWith(OVERVIEW, null)
  // A town account reads `townRankList`, so a list of cities leaves its ranking empty.
  await answerWith(COVERAGE, { cityRankList: [{ areaName: '临澜市' }] })
  await pull(root(), 200)
  await reads(/1,200 \/ 1,600人在线率75\.00%.*共 0 条数据.*暂无数据/)
  expect(root().textContent).not.toContain('加载失败')
})

test('an overtaken load neither shows its figures nor ends the loading', async () => {
  await answerWith(OVERVIEW, { mileage: 111 })
  const first = holdNext(OVERVIEW)
  await open('county-1')
  // The first request must be under way before the next answer is queued, or it could take the 222
  // meant for the second.
  await first.asked
  await answerWith(OVERVIEW, { mileage: 222 })
  const second = holdNext(OVERVIEW)
  await top().getByRole('radio', { name: '日' }).click()
  await second.asked
  await first.release()
  // The older answer has arrived by now, yet the page must still be loading and show no mileage.
  await reads(/加载中\.\.\..*--公里/)
  await second.release()
  await reads('222.00公里较上期')
  await loaded()
  const today = periodValue(0, Date.now())
  // Choosing the day goes out as a range from today to today, hence '较上期' above and not '较昨日'.
  expect(await lastBody(OVERVIEW)).toEqual({ paramAreaid: '990123', timeType: 'range', timeValue: today, startTime: today, endTime: today })
})
