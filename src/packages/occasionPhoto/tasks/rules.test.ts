/*
 * Checks the rules of the tasks without opening a page: the role and next step for a user type,
 * the way of a stored task through the draft and back, and the fields a complete draft needs.
 */
import { expect, test } from 'vitest'
import { nextStep, taskRole } from './closeOut'
import { draftOf, isComplete, taskToSave } from './draft'

test.each([
  [1, 'administrator', '审核'],
  ['101', 'administrator', '审核'],
  [7, 'office', '审核'],
  [102, 'other', undefined],
  [3, 'other', undefined],
])('the role %s is %s; a waiting task offers %s, any other its close-out', (type, role, waiting) => {
  expect(taskRole(type)).toBe(role)
  // Of the five codes only 1 is waiting; the others offer 销号 to every role.
  expect([1, 0, 3, 4, null].map(deleteApply => nextStep({ deleteApply }, taskRole(type)))).toEqual([waiting, '销号', '销号', '销号', '销号'])
})

const stored = {
  id: 5, position: '桥头', areaid: 9, areaName: '县', indexNo: '1', area: '东片', maintSituation: '好', problem: '坑槽',
  result: 2, type: 1, appTime: '2024-03-01', term: null, urls: '/a.jpg;/b.jpg', deleteApply: 3,
}

test.each([
  ['116.4,39.9', '116.40000000,39.90000000'],
  [null, null],
  [undefined, undefined],
  ['', ''],
  [',', ','],
])('a task stored with the point %j is sent with %j', (mapAxis, sent) => {
  const task = { ...stored, mapAxis }
  expect(taskToSave(draftOf(task), { files: [], kept: [] }, task))
    .toEqual({ ...stored, mapAxis: sent, term: '', measures: '', remark: '', urls: '', files: [] })
})

test('a task needs all but its measures, deadline and remark', () => {
  // Removes one field at a time and keeps those whose absence makes the draft incomplete.
  // `measures` and `remark` aren't in `stored` at all, which counts as complete without them.
  const needed = Object.keys(stored).filter(key => !isComplete(draftOf({ ...stored, [key]: undefined })))
  expect(needed).toEqual(['position', 'areaid', 'indexNo', 'area', 'maintSituation', 'problem', 'result', 'type', 'appTime'])
})
