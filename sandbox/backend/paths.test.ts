/*
 * Checks gather's look-up against a small table: exact paths, stars, decoded ids, misses, and a
 * path that two files share.
 */
import { expect, test } from 'vitest'
import { ok } from './feature'
import { gather } from './paths'

/**
 * Three separate functions, because toEqual tells functions apart by identity, not by what they
 * do.
 */
const [list, one, answer] = [() => ok(), () => ok(), () => ok()]
const find = gather({ 'exams.ts': { default: { 'exam/*': one, 'exam/list': list, 'exam/*/question/*': answer } }, 'helpers.ts': {} })

test.each([
  ['exam/list', list, []],
  ['exam/7', one, ['7']],
  ['exam/7/question/%E4%B8%80', answer, ['7', '一']],
  ['exam/', undefined, []],
  ['exam/7/paper/1', undefined, []],
])('%s finds its handler and its ids', (path, handler, ids) => {
  expect(find(path)).toEqual({ handler, ids })
})

test('two files never play the same path', () => {
  expect(() => gather({ 'a.ts': { default: { 'exam/list': list } }, 'b.ts': { default: { 'exam/list': one } } })).toThrow('b.ts plays exam/list')
})
