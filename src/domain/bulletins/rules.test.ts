/*
 * Pins how raw bulletin values, which may come as numbers, strings or null, turn into labels,
 * colours, rights, times, rows and form values.
 */
import { expect, test } from 'vitest'
import { bulletinFields } from './fields'
import {
  canManage, formatMessageTime, getLevelColor, getLevelName, getListRows, getPublishActionText, getStatusColor, getStatusText,
} from './rules'

test.each([['2', '紧急', '#F38F0D'], [1, '特别紧急', '#E54857'], [4, '', '#999999'], [null, '', '#999999']])('level %s', (level, name, color) => {
  expect([getLevelName(level), getLevelColor(level)]).toEqual([name, color])
})

// Status 0 matches no entry and has no text, yet its action is to publish, since whatever isn't 1
// counts as unpublished.
test.each([['1', '已发布', '#60BD58', '停止发布'], [2, '未发布', '#999999', '发布'], [0, '', '#999999', '发布']])('status %s', (status, ...told) => {
  expect([getStatusText(status), getStatusColor(status), getPublishActionText({ status })]).toEqual(told)
})

test('only the server makes a user the manager', () => {
  expect([{ checkStatus: '1' }, { checkStatus: 2 }, {}, null].map(canManage)).toEqual([true, false, false, false])
})

test('times are written in local time, and what is none comes back', () => {
  // Months count from 0, so 4 is May.
  const time = new Date(2024, 4, 1, 8, 30, 5)
  for (const value of [time.getTime(), String(time.getTime()), '2024/5/1 8:30:05', time.toISOString()]) {
    expect(formatMessageTime(value)).toBe('2024-05-01 08:30:05')
  }
  // 0 is a real time and not a blank; west of Greenwich its local date still falls in 1969.
  expect(formatMessageTime(0)).toMatch(/^19(69|70)-/)
  expect(['', null, '昨天 5', '2024-13-01'].map(formatMessageTime)).toEqual(['-', '-', '昨天 5', '2024-13-01'])
})

test.each([
  [{ data: { list: [1], records: [2] } }, [1]],
  [{ data: { records: [2] } }, [2]],
  [{ list: [3] }, [3]],
  [{ data: {}, list: [3] }, [3]],
  [{ data: {} }, []],
])('the rows of %j', (reply, rows) => expect(getListRows(reply)).toEqual(rows))

// Absent and 0 become 3 outright, while 7 keeps its value and borrows just the name.
test.each([[undefined, '一般', 3], [0, '一般', 3], ['1', '特别紧急', 1], [7, '一般', 7]])('the form shows level %s as %s', (level, name, value) => {
  expect(bulletinFields({ level })[1].value).toEqual({ name, value })
})
