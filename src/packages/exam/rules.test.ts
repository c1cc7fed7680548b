/*
 * Pins down the exam rules that need no page or server: clock text, the time of a paper, the
 * answer card, marks and the practice of one question. Inputs go in as plain objects and the
 * results are compared whole, so a changed order or a missing field fails too. Only practice has
 * an order of calls: taps come first, then `answered` is set, and after that the verdicts are
 * read.
 */
import { expect, test } from 'vitest'
import { afterTap, allowedSeconds, cardItems } from './answering/answerCard'
import { clockText } from './clock'
import { bestAttempt, passes, pointsByType, windowText } from './marks'
import { isCorrect, labelsOf, select, toPractise, verdictOn } from './practice/practice'
import { questionType } from './questionTypes'

// Minutes are not folded into hours, and a fraction of a second is dropped: 4000.9 is 66 × 60 +
// 40.
test.each([[3600, '60:00'], [307, '05:07'], [7200, '120:00'], [4000.9, '66:40'], [-3, '00:00'], [NaN, '00:00']])('%d seconds read %s', (seconds, text) => {
  expect(clockText(seconds)).toBe(text)
})

test('a paper without a time runs for an hour', () => {
  expect([{}, { totalTime: 0 }, { totalTime: 20 }].map(allowedSeconds)).toEqual([3600, 3600, 1200])
})

test('questions are answered by their sort, equals in the order single, multiple, judge', () => {
  const items = cardItems({
    judgeList: [{ quId: 'j', quType: 3, sort: 1 }, { quId: 'first', quType: 9, sort: 0, answered: true }],
    multiList: [{ quId: 'm', quType: 2, sort: 1 }],
    radioList: [{ quId: 's', quType: 1, sort: 1 }],
  })
  // An unknown code such as 9 is handled as a single choice but named '未知'. The index counts from
  // 1 after sorting.
  expect(items.map(({ index, quId, type, typeName, answered }) => [index, quId, type, typeName, answered])).toEqual([
    [1, 'first', 'single', '未知', true], [2, 's', 'single', '单选题', false], [3, 'm', 'multi', '多选题', false], [4, 'j', 'judge', '判断题', false],
  ])
  expect(cardItems({})).toEqual([])
})

// Types 1 and 3 keep exactly the tapped option, so tapping the chosen one changes nothing. Type 2
// toggles it.
test.each([
  [1, 0, [true, false]], [1, 1, [false, true]], [3, 1, [false, true]], [2, 0, [false, false]], [2, 1, [true, true]],
])('type %d with the first option chosen: a tap on option %d', (quType, tapped, checked) => {
  expect(afterTap([{ id: 1, checked: true }, { id: 2 }], tapped, questionType(quType)).map(option => option.checked)).toEqual(checked)
})

test('the pass mark itself passes, and the first of equal attempts is the best', () => {
  expect([59, 60, null].map(userScore => passes({ userScore, qualifyScore: 60 }))).toEqual([false, true, false])
  expect(bestAttempt([{ id: 1 }, { id: 2, userScore: 80 }, { id: 3, userScore: 80 }, { id: 4, userScore: 9 }])?.id).toBe(2)
  expect([windowText({ id: 1 }), windowText({ id: 1, endTime: '明天' })]).toEqual(['不限时', '- ~ 明天'])
})

test('points are summed for each type, in the order of the codes', () => {
  // In floating point 0.1 + 0.2 is slightly more than 0.3, so the sum has to be rounded. An
  // `actualScore` without `isRight` earns nothing.
  expect(pointsByType([
    { id: 1, quType: 3, score: 0.1, isRight: true }, { id: 2, quType: 3, score: 0.2, isRight: true },
    { id: 3, quType: 1, score: 5, actualScore: 2 }, { id: 4, quType: 1, isRight: true },
  ])).toEqual([{ typeName: '单选题', obtained: 0, possible: 5 }, { typeName: '判断题', obtained: 0.3, possible: 0.3 }])
})

// In the fourth row the second tap on 1 takes B away again. In the last, E replaces A and is not
// enough, since both are right.
test.each([
  [2, [0], 'A', false], [2, [4, 0], 'A,E', true], [2, [0, 1, 4], 'A,B,E', false], [2, [0, 1, 4, 1], 'A,E', true], [1, [0, 4], 'E', false],
])('practice of type %d, where A and E are right: taps on %j', (quType, taps, given, correct) => {
  const question = toPractise({ quType, answerList: [true, false, false, false, true].map((isRight, id) => ({ id, isRight })) })
  for (const at of taps) select(question, question.options[at])
  expect(question.options.map(option => verdictOn(question, option)).filter(Boolean)).toEqual([])
  question.answered = true
  // A tap after answering must change nothing: C is missing from every expected answer.
  select(question, question.options[2])
  expect([labelsOf(question, 'isRight'), labelsOf(question, 'selected'), isCorrect(question)]).toEqual(['A,E', given, correct])
  expect(question.options.slice(0, 3).map(option => verdictOn(question, option))).toEqual(['right', given.includes('B') ? 'wrong' : undefined, undefined])
})
