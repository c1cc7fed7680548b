/*
 * Checks the package's plain functions without opening a page, mostly by tables that pair an input
 * with its expected result. The inputs mix numbers, texts, null and absent fields, because replies
 * may carry any of these and the functions treat them differently.
 */
import { expect, test } from 'vitest'
import { attachmentList, bottomButtons, canDrill } from './detail/rules'
import { resolveReceiveAreas } from './form/areas'
import { endsTooEarly, taskRequest } from './form/request'
import { buildFilterModel, buildFilterParams } from './list/filter'
import { detailUrl } from './list/rows'
import { flattenDetail, receiptsOf, summaryOf } from './records'

const row = { areaName: '云溪县' }
// The first real array wins in the order of `listNames`, and null lists are skipped. An empty list
// still counts as the answer, so 临澜市 beside it makes no row. Without a list, a `signState` of 0 is
// enough for a row, but '' and null are not.
test.each([
  [[row], [row]],
  [{ detailList: null, progressList: [row], list: [] }, [row]],
  [{ detailList: [], areaName: '临澜市' }, []],
  [{ signState: 0 }, [{ signState: 0 }]],
  [{ areaName: '', signState: null }, []],
  [null, []],
])('the receipts of %j', (reply, rows) => expect(receiptsOf(reply)).toEqual(rows))

test('the fields beside the task win, and progress is shown only where some is told', () => {
  expect(flattenDetail({ task: { title: '甲', signState: 1 }, signState: 0 })).toMatchObject({ title: '甲', signState: 0 })
  // A `summary` is taken whole, so the loose 9 is ignored. A total of 0 is progress told, null is
  // not.
  expect([{ summary: { totalCount: 2 }, totalCount: 9 }, { totalCount: 0 }, { progress: null }].map(summaryOf))
    .toEqual([{ totalCount: 2 }, { totalCount: 0 }, undefined])
})

// The first two rows differ only in `signState`: on 'all' even a null one turns the progress view
// into the detail view.
test.each([
  [{ totalCount: 3 }, 'all', 'progress&signState=0'],
  [{ totalCount: 3, signState: null }, 'all', 'detail&signState=0'],
  [{}, 'signed', 'detail&signState=1'],
  [{ signState: 0 }, 'signed', 'detail&signState=0'],
] as const)('%j on %s opens %s', (task, tab, query) => expect(detailUrl({ id: 4, ...task }, tab)).toContain(`?id=4&pageType=${query}&title=`))

test('a filter sends what is chosen and nothing else', () => {
  const filter = { ...buildFilterModel('all'), startDate: '2024-03-01' }
  // Both items pick index 1: the second warning level, and 未催办 with its value 2. The type item
  // stays unchosen.
  filter.items[1].selecteds = filter.items[2].selecteds = [1]
  expect(buildFilterParams(filter)).toEqual({ urgencyLevel: 2, urgeType: 2, queryStartTime: '2024-03-01 00:00:00' })
  // The 'sent' tab has no urge item, so starting it as urged adds nothing; `toEqual` overlooks
  // keys that are undefined.
  expect(buildFilterParams(buildFilterModel('sent', true))).toEqual({})
})

test.each([
  [{ receiveAreaids: '1，2、0', receiveAreaNames: '甲; 乙' }, [[1, '云溪县', 2], [2, '乙', undefined]]],
  [{ receiveAreaids: '', areaIds: 2, areaNames: ['乙'] }, [[2, '乙', undefined]]],
  [{ receiveAreaids: [9], receiveList: [{ receiveAreaid: '1' }, { areaid: 2, name: '乙', level: 3 }, {}] }, [[1, '云溪县', 2], [2, '乙', 3]]],
  [{ receiveAreaid: 5, areaName: '丙', receiveLevel: 0 }, [[5, '丙', 0]]],
  [null, []],
])('the receiving areas of %j', (record, areas) => {
  // Only area 1 is known, so the names and levels of 2 and 5 have to come from the record, and the
  // id 0 and the row without an id drop out.
  const known = [{ areaid: 1, pAreaid: 0, name: '云溪县', level: 2 }]
  expect(resolveReceiveAreas(record, known).map(({ areaid, name, level }) => [areaid, name, level])).toEqual(areas)
})

test('a request leaves out what hidden fields hold', () => {
  const values = { fileType: 3, urgencyLevel: 1, executeLevel: 1, receiveAreaids: [2, 3], startTime: '2024-05-01 08:30', endTime: '', enclosure: '' }
  const common = { fileType: 3, executeLevel: 1, receiveAreaids: [7], startTime: '2024-05-01 08:30:00', files: [] }
  // `toStrictEqual` tells an undefined key from an absent one, so `urgencyLevel` and `endTime`
  // must really be gone.
  expect(taskRequest(values, null, 7)).toStrictEqual({ ...common, paramAreaid: 7 })
  // The record's '8' wins over 7 as issuing area and becomes a number, '' replaces the stored
  // path, and the null state becomes 1.
  expect(taskRequest(values, { id: 4, paramAreaid: '8', urgencyLevel: 2, enclosure: '/a.pdf', taskState: null }, 7))
    .toStrictEqual({ ...common, id: 4, paramAreaid: 8, enclosure: '', taskState: 1 })
})

test.each([['2024-05-01 08:30:00', true], ['2024-05-01 08:31', false], ['', false]])('deadline "%s" is too early: %s', (endTime, early) => {
  expect(endsTooEarly({ startTime: '2024-05-01 08:30', endTime })).toBe(early)
})

// The keys are joined in order, so the sequence of the buttons is checked as well.
test.each([
  [{ signState: 0, forwardState: '0' }, true, false, 'delete edit forward sign'],
  [{ signState: 0, forwardState: 1 }, false, true, ''],
  [{ signState: null, forwardState: null }, false, false, ''],
])('the buttons of %j', (task, isCreator, signed, keys) => {
  expect(bottomButtons(task, { isCreator, signed }).map(({ key }) => key).join(' ')).toBe(keys)
})

test('rows down to the county can be opened', () => {
  // Level 3 and an undefined level stay closed while null opens; the line below shows that a row
  // without an area id stays closed too.
  expect([2, '1', null, 3, undefined].map(receiveLevel => canDrill({ receiveAreaid: 1, receiveLevel }))).toEqual([true, true, true, false, false])
  expect(canDrill({ receiveLevel: 2 })).toBe(false)
})

// The slash between domain and path appears once whether or not the domain ends in one. Blank
// parts vanish, and a full address gets no prefix.
test.each([['http://f/', 'http://f/a http://f/b'], ['http://f', 'http://f/a http://f/b'], ['', '/a b']])('attachments behind "%s"', (domain, addresses) => {
  expect(attachmentList({ enclosure: ' /a ; b;;https://c' }, domain).join(' ')).toBe(`${addresses} https://c`)
})
