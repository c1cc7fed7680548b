/*
 * Checks the scores and examinations through the app's own API classes, signed in as a county
 * user. The first two tests share `expectSound`, which adds up the lines that the app would show
 * and compares them with the totals sent. The last one tries to save an examination whose day is
 * over.
 */
import { expect, test } from 'vitest'
import { QuarterlyExamineApi } from '@/packages/quarterlyExamine/QuarterlyExamineApi'
import { areaItems, personItems, type ScoreItem, type ScoreLine } from '@/packages/statistics/assessment/items'
import { monthNumber } from '@/packages/statistics/assessment/scores'
import { CheckAreaScoreApi } from '@/packages/statistics/CheckAreaScoreApi'
import { CheckScoreRankApi } from '@/packages/statistics/CheckScoreRankApi'
import { countyMonth } from '@/packages/statistics/statistics.fixture'
import { signIn } from '@/testing/signIn'

const month = countyMonth(1)
/**
 * Scores are texts here, and `parseFloat` reads the leading number and ignores what follows it.
 */
const sum = (lines: ScoreLine[]) => lines.reduce((total, { score }) => total + Number.parseFloat(score), 0)

function expectSound(items: ScoreItem[], total: unknown) {
  expect(sum(items)).toBeCloseTo(Number(total))
  for (const item of items) {
    // An item is split into columns or into the lines of its blocks. One with neither stands for
    // itself, so just its maximum is really tested.
    const parts = item.columns ?? item.blocks?.flatMap(({ lines }) => lines) ?? [item]
    expect(sum(parts)).toBeCloseTo(sum([item]))
    // The maximum is read from the end of the title: "40分)" gives 40. A title without it makes the
    // test fail.
    expect(sum([item])).toBeLessThanOrEqual(Number(/([\d.]+)分\)/.exec(item.title)![1]))
  }
}

test('a person\'s parts add up within the maxima, and the ranking has the own score', async () => {
  await signIn('county-3')
  const rows = (await CheckScoreRankApi.getUserScoreList(monthNumber(month), 990123, 2)).data!
  const own = (await CheckScoreRankApi.getSelfScore(monthNumber(month))).data!
  expect(own.score).toBeGreaterThan(0)
  expect(rows.find(({ userId }) => userId === own.userId)).toMatchObject(own)
  // The list has to contain a row without a name, one with zero points and one with points for
  // machines, so that these cases stay covered.
  expect([rows.some(row => !row.displayName), rows.some(row => row.score === 0), rows.some(row => row.equipmentScore)]).toEqual([true, true, true])
  // The backend puts the nameless row first, and its user id belongs to nobody, so the check
  // starts at the second.
  for (const row of rows.slice(1, 11)) {
    expectSound(personItems(row, (await CheckScoreRankApi.getUserCustom(monthNumber(month), row.userId)).data!), row.score)
  }
  expect((await CheckScoreRankApi.getSelfScore(monthNumber(countyMonth(6)))).data).toBeNull()
})

test('the towns are ranked by totals that add up', async () => {
  await signIn('county-1')
  const towns = (await CheckAreaScoreApi.getAreaScoreList(month, 990123)).data!
  const totals = towns.map(({ totalScore }) => Number(totalScore))
  // `toSorted` copies, so the order received is compared with a sorted one and not with itself.
  expect(totals).toEqual(totals.toSorted((a, b) => b - a))
  for (const town of towns) expectSound(areaItems(town), town.totalScore)
  expect((await CheckAreaScoreApi.getAreaScoreApp(month, towns[3].areaid)).data).toEqual(towns[3])
  expect((await CheckAreaScoreApi.getAreaScoreApp(countyMonth(6), towns[3].areaid)).data).toBeNull()
})

test('an examination is refused after its day', async () => {
  await signIn('county-1')
  const { rows } = await QuarterlyExamineApi.getQuarterPage({ regionId: 990123, assessStatus: '', checkStatus: '', belongYear: '2025', isPending: '' })
  // The newest quarter comes first, so the last row is from the first quarter of 2025, which is
  // long signed.
  const { id } = rows!.at(-1)!
  const detail = (await QuarterlyExamineApi.getQuarterDetail(id)).data!
  expect(await QuarterlyExamineApi.saveQuarterScore({ ...detail, id, quarterId: id, groups: detail.details })).toMatchObject({ desc: '已过考核当天，无法修改' })
})
