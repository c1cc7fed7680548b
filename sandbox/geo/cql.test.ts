/*
 * Checks readCql from both sides: which of three rows a filter lets pass, and which texts make it
 * throw.
 */
import { expect, it } from 'vitest'
import { readCql } from './cql.ts'

const rows = [
  { n: 1, type: 100, areaid: 990123, code: 'G371', grid_id: '501' },
  { n: 2, type: '小桥', areaid: 990123, code: 'X201', grid_id: '502' },
  { n: 3, type: 105, areaid: 990124, code: 'X\'2.1' },
]

// `and` binds tighter than `or`: without brackets row 3 passes by its type alone, with them its
// areaid 990124 shuts it out.
it.each([
  ['', [1, 2, 3]],
  ['areaid = 990123', [1, 2]],
  ['areaid=\'990124\'', [3]],
  ['type in (100, 105) AND areaid = 990123', [1]],
  ['type in (100,\'小桥\') and grid_id in (\'502\',\'-1\')', [2]],
  ['type = 105 or type = 100 and areaid = 990123', [1, 3]],
  ['(type = 105 or type = 100) and (areaid = 990123)', [1]],
  ['code ilike \'%x2%\'', [2]],
  ['code ilike \'x\'\'2._\'', [3]],
  ['code ilike \'X.01\'', []],
  ['code = \'G371\'\' or type = \'\'105\'', []],
  ['grid_id = undefined', []],
])('"%s" lets %j pass', (filter, passing) => {
  expect(rows.filter(readCql(filter)).map(({ n }) => n)).toEqual(passing)
})

// The last text is well formed and fails only because colour isn't among the known names.
it.each(['type in ()', 'type in (100', 'areaid = ', 'areaid > 5', 'code = \'X', '() or (type = 100)', 'type = 100 areaid = 5', 'type = 100 and', 'type = 小桥', 'colour = 1'])('refuses "%s"', (filter) => {
  expect(() => readCql(filter, new Set(['type', 'areaid', 'code']))).toThrow(/CQL|property/)
})
