/*
 * Checks the pure rules of the daily patrol: status colours, search marks, required fields and the
 * starting values of a draft.
 */
import { expect, test } from 'vitest'
import { draftOf, factsOf, faultOf } from './form'
import { markFirst, statusColor } from './points'
import type { DailyStatus } from './records'

// Texts outside `DailyStatus` are cast in, to pin down that an unknown, empty or null status is
// red.
test.each([
  ['安全水位', 'green'], ['即将漫水', 'yellow'], ['已漫水', 'red'], ['水毁', 'red'], ['', 'red'], [null, 'red'],
])('the status %s is shown %s', (status, color) => {
  expect(statusColor(status as DailyStatus)).toBe(color)
})

// Brackets stand for the coloured piece. The '.' row shows that the word is matched literally, not
// as a pattern.
test.each([
  ['北桥桥', '桥', '北[桥]桥'], ['云溪点', '点', '云溪[点]'], ['云溪点', 'YM0', '云溪点'], ['云溪点', '', '云溪点'], ['a.b', '.', 'a[.]b'],
])('%s searched by "%s" reads %s', (name, word, marked) => {
  expect(markFirst(name, word).map(({ text, color }) => color ? `[${text}]` : text).join('')).toBe(marked)
})

test('a stored photo that stays is photo enough', () => {
  // The place and the name are filled in, so a fault can come from the photos alone.
  const draft = { ...draftOf(), localName: '桥头', bridgeName: '北桥漫水点' }
  expect([['/a.jpg'], []].map(kept => faultOf(draft, { files: [], kept }))).toEqual([undefined, '现场图片不可为空'])
})

test('only a new record begins as safe, and a point leaves nothing of the one before', () => {
  expect([draftOf().subStatus, draftOf({ id: 1, subStatus: null }).subStatus]).toEqual(['安全水位', null])
  expect(factsOf({ bridgeName: '甲' })).toEqual({ bridgeName: '甲', bridgeAxis: '', subCode: '', belongTown: '', submersibleType: '' })
})
