/*
 * Checks the training rules as plain functions, over the many forms the server's values can take:
 * states, priorities, shares, file names, rows, cards, the course record and the measure of
 * watching. Each table row or literal holds one form next to its expected reading. No page or
 * player is involved, so a failure here points to a rule itself.
 */
import { expect, test } from 'vitest'
import type { RowsReply } from '../TrainingApi'
import { categoryChoices, courseCard, rowsIn } from './courseList'
import { allowsSkipping, courseIn } from './courseRecord'
import { fileBadge, getLearningStatus, getPriorityLevel, lengthText, requiredPercent, stateTag } from './courses'
import { isJump, percentOf, progressBody } from './watching'

// The rows follow the order of precedence: the flag, a numeric status, a known word, then the
// percent. Status 7 has no tag of its own and reads as waiting despite its 35 percent.
test.each([
  [{ completedFlag: '1', status: 0 }, 0, '已学习'], [{ status: 0 }, 35, '待学习'], [{ status: '1' }, 0, '学习中'], [{ status: '已完成' }, 0, '已学习'],
  [{ status: '学习中' }, 0, '学习中'], [{ status: 7 }, 35, '待学习'], [{ status: 'ENABLED' }, 35, '学习中'], [{}, undefined, '待学习'],
])('%j with %s percent watched reads %s', (course, watched, name) => {
  expect(stateTag(getLearningStatus(course, watched)).name).toBe(name)
})

test('priorities, required shares and lengths come in several forms', () => {
  expect([1, '2', '紧急', 4, null].map(getPriorityLevel)).toEqual([1, 2, 3, 0, 0])
  // A missing share means 100, but an unreadable one such as 'x' means 0.
  expect([0, undefined, '49.5', 140, 'x'].map(requiredPercent)).toEqual([100, 100, 50, 100, 0])
  // A ready text of '00:00' says nothing, so the 95 seconds are used.
  expect([lengthText('12:05', 1), lengthText('00:00', 95), lengthText(null, undefined)]).toEqual(['12:05', '01:35', '00:00'])
  expect(['是', true, 1, '1', 'true', 0, undefined].map(allowSkip => allowsSkipping({ allowSkip }))).toEqual([true, true, true, false, false, false, false])
})

test.each([
  ['plan.xlsx', 'XLSX', 'excel'], ['a.b.PPTX', 'PPTX', 'ppt'], ['a.pdf', 'PDF', 'pdf'], ['notes', 'NOTE', 'doc'], ['a.', 'FILE', 'doc'], [null, 'DOC', 'doc'],
])('the file %s wears %s', (name, text, style) => {
  expect(fileBadge(name)).toEqual({ text, style })
})

test('rows are found wherever the answer holds them, whatever its code', () => {
  // The second body has a failing code and `records: null`, yet its `items` are found. The fourth
  // keeps its rows beside an empty `data`.
  const bodies = [{ data: [1] }, { code: 500, data: { records: null, items: [1] } }, { list: [1] }, { data: {}, rows: [1] }, { data: 'ok' }]
  expect(bodies.map(body => rowsIn(body as RowsReply<number>))).toEqual([[1], [1], [1], [1], []])
  expect(categoryChoices([{ name: '甲', status: 'DISABLED' }, { status: '' }, { name: '乙', status: 'ENABLED' }]).map(({ value }) => value)).toEqual(['', '未命名分类', '乙'])
})

test('a card reads the dates of its tab, and shows progress for an unfinished video only', () => {
  // Both spellings of each date are present, so the expected values show which one a tab prefers.
  const course = { dueDate: '2030-01-02 10:00', deadlineAt: '2030-03-04 10:00', publishTime: '甲', publishedAt: '乙', priorityLevel: 3, priority: 1, watchPercent: 35 }
  expect(courseCard(course, 1)).toMatchObject({ deadline: '2030-01-02', published: '甲', priority: 3, progress: { strong: '35% / 100%', action: '继续学习', percent: 35 } })
  expect(courseCard(course, 2)).toMatchObject({ deadline: '2030-03-04', published: '乙', progress: undefined })
  // Status 0 shows the demanded share and 0 percent, although 9 were watched.
  expect(courseCard({ status: 0, watchPercent: 9 }, 1)).toMatchObject({ deadline: '长期有效', published: '-', progress: { strong: '观看 100%', percent: 0 } })
  expect(courseCard({ completedFlag: 1 }, 1).progress).toBeUndefined()
})

test('the course is found in the answer and filled from its other names', () => {
  // The empty title gives way to `name`, while `resumeSecond: 0` is a real value that
  // `watchedSeconds` must not replace.
  const sent = { id: 1, title: '', name: '课.mp4', resumeSecond: 0, watchedSeconds: 9, progressPercent: 30, canSkip: 1, priority: 2 }
  // The first wrapper has an id of its own and the last answer is itself the course; all five must
  // give the same record.
  for (const reply of [{ code: 200, data: { id: 9, data: sent } }, { code: 0, data: sent }, { result: { data: sent } }, { data: [], result: sent }, { ...sent, code: null }]) {
    expect(courseIn(reply, 2)).toMatchObject({ id: 1, title: '课.mp4', videoFileName: '课.mp4', resumeSecond: 0, progress: 30, requiredPercent: 100, allowSkip: 1, dataType: 2, priority: 2 })
  }
  expect(courseIn({ data: { id: 1, type: 0 } }, 2)?.dataType).toBe(1)
  // A failing code hides even a complete course, and a name alone doesn't make one.
  expect([courseIn({ code: 500, data: sent }, 1), courseIn({ code: 200, data: { name: '课' } }, 1)]).toEqual([undefined, undefined])
})

test('watching is measured by the furthest second', () => {
  // With 150 as the furthest second and a slack of 2, position 152 still passes and 152.5 is a
  // jump.
  const watch = { current: 120, furthest: 150, length: 600 }
  expect([isJump(watch, 152), isJump(watch, 152.5)]).toEqual([false, true])
  // 57 × 100 / 200 is exactly 28.5 and rounds to 29; dividing first would land just below the half
  // and give 28.
  expect([percentOf(296, 600), percentOf(297, 600), percentOf(57, 200), percentOf(700, 600), percentOf(5, 0)]).toEqual([49, 50, 29, 100, 0])
  // `lastWatchSecond` carries the seconds that remain, 600 - 120, not the position.
  expect(progressBody('42', watch, true)).toEqual({ videoId: 42, watchedSeconds: 150, totalSeconds: 600, lastWatchSecond: 480 })
  expect(progressBody('a7', { ...watch, length: 0 }, false)).toEqual({ videoId: 'a7', watchedSeconds: 0, totalSeconds: 0, lastWatchSecond: 0 })
  // This id is beyond the largest safe integer, so it must stay a string to keep its last digits.
  expect(progressBody('1874512345678901249', watch, true).videoId).toBe('1874512345678901249')
})
