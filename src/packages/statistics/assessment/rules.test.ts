/*
 * Checks the assessment's rules without opening a page: how scores, months and places are written,
 * which maximum ends up in a title, and how persons are ranked. Results are compared as finished
 * texts, so a changed title or unit shows up here too.
 */
import { expect, test } from 'vitest'
import type { ScoreItemConfig } from '../CheckScoreRankApi'
import { areaItems, personItems, type ScoreLine } from './items'
import { podiumOf, rankPersons } from './ranking'
import { fixedScore, monthNumber, monthText, placeText, receivedScore, shortScore } from './scores'

const said = (lines: ScoreLine[] = []) => lines.map(({ title, score }) => `${title} ${score}`)
/**
 * Reads the number back out of "(15分)". A title without a maximum in such brackets makes this
 * throw.
 */
const maxima = (lines: ScoreLine[]) => lines.map(({ title }) => Number(/\((.+)分\)/.exec(title)![1]))

// The columns are the short, the fixed and the received form. '7.50' loses its last zero only in
// the short one, and a text that is no number passes unchanged only through the received one.
test.each([
  [7.2, '7.2分', '7.20分', '7.2分'], ['7.50', '7.5分', '7.50分', '7.50分'], [null, '0分', '0.00分', '0分'], [undefined, '0分', '0.00分', '0分'],
  ['无', '0分', '0.00分', '无分'],
])('the three ways to show %s', (score, ...shown) => {
  expect([shortScore(score), fixedScore(score), receivedScore(score)]).toEqual(shown)
})

test('months and places', () => {
  expect([monthText('2024', '1'), monthNumber('2024-01'), monthNumber('2024-12')]).toEqual(['2024-01', 202401, 202412])
  expect([3, '12', 0, undefined].map(placeText)).toEqual(['排名：第三', '排名：第十二', '', ''])
})

const machines = { name: '机械管养得分', score: 8 }
/**
 * None of the usual maxima is 1, so a 1 in the result proves that the entry was read.
 */
const ones = (count: number) => Array.from({ length: count }, () => ({ score: 1 }))
// Position beats name: 涵洞得分 in fourth place sets the maximum of the fourth item, event handling. A
// seventh number appears only where the machines are shown.
test.each<[string, ScoreItemConfig[], number[]]>([
  ['none', [], [15, 40, 15, 15, 10, 5]],
  ['0, empty and missing entries', [{ score: 0 }, { score: 2.5 }, { score: '' }, { name: '涵洞得分', score: 9 }], [15, 2.5, 15, 9, 10, 5]],
  ['machines as the last of seven', [...ones(6), machines], [1, 1, 1, 1, 1, 1, 8]],
  ['machines among eight', [...ones(6), machines, ...ones(1)], [1, 1, 1, 1, 1, 1, 10]],
  ['machines at another position', [...ones(3), machines], [1, 1, 1, 8, 10, 5, 10]],
  ['machines first', [machines], [8, 40, 15, 15, 10, 5]],
])('maxima: %s', (_, config, expected) => {
  expect(maxima(personItems({}, config))).toEqual(expected)
})

test('a person\'s items open into their own parts', () => {
  // The two scores of 9 are for parts that are not shown and must not turn up. In the nested list,
  // 0, an empty entry and a missing one fall back to 15, 2.5 and 5.
  const [login, patrol, report, , bridge] = personItems({
    inspectDistanceScore1: 1, inspectSectionScore1: 2, inspectDistanceScore2: 3, inspectSectionScore2: 4, inspectDistanceScore3: 9, inspectSectionScore3: 5,
    eventReportScore1: 6, eventReportScore3: 9, bridgeScore2: 0.5, bridgeScore3: 2,
  }, [{}, { childrenTreeNodes: [{ score: 12 }, { score: 0 }, {}, { score: 4 }] }])
  expect(login).toEqual({ title: '使用 APP 得分 (15分)', score: '0分' })
  expect(patrol.blocks!.map(({ name, lines }) => [name, ...said(lines)])).toEqual([
    ['日间', '巡查里程得分 (12分) 1分', '巡查路段得分 (15分) 2分'], ['夜间', '巡查里程得分 (2.5分) 3分', '巡查路段得分 (4分) 4分'], ['经常', '巡查路段得分 (5分) 5分'],
  ])
  expect([said(report.columns), said(bridge.columns)]).toEqual([['日间 6分', '夜间 0分'], ['日间 0分', '夜间 0.5分', '经常 2分']])
})

test('an area\'s coverage is read by grade and patrol', () => {
  const items = areaItems({ yNightSectionScore: 1.5, cOftenDistanceScore: 0.5, flowNight: 2, eventDay: 7 })
  const lines = items[1].blocks!.flatMap(({ name, lines }) => said(lines).map(line => `${name} ${line}`))
  // The space before the 0 matters: without it, a score such as 10分 would be dropped too.
  expect(lines.filter(line => !line.endsWith(' 0分'))).toEqual(['乡道夜间巡查 路段得分 (2分) 1.5分', '村道经常巡查 里程得分 (1分) 0.5分'])
  // Three grades by three patrols, with two lines each.
  expect(lines).toHaveLength(18)
  expect([...said(items[2].columns), ...said(items[3].columns)])
    .toEqual(['日间事件上报（8分） 0分', '夜间事件上报（2分） 2分', '日间事件处置（8分） 7分', '夜间事件处置（2分） 0分'])
})

test('the nameless take no place, ties keep their order, and the podium is filled up', () => {
  // Scores come as text and as numbers. Compared as text, '9' would beat '80'; here it must come
  // last.
  const ranked = rankPersons([{ displayName: '甲', score: '9' }, { score: 99 }, { displayName: '乙', score: '80' }, { displayName: '丙', score: 80 }])
  expect(ranked.map(({ rank, name }) => rank + name)).toEqual(['1乙', '2丙', '3甲'])
  expect(podiumOf(ranked.slice(0, 2))).toMatchObject([{ name: '丙' }, { name: '乙' }, { id: 'number3', name: '', score: 0 }])
})
