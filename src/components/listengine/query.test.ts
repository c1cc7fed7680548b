/*
 * Checks the plain functions behind the list without mounting anything: which parameters a model
 * sends, how taps and resets change a cell, how typed numbers are trimmed and how an answer
 * becomes rows. Tables of cases carry the first of these. Cells are changed in place, so the tests
 * look at the same object after each call.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/platform/messages'
import { choose, resetCell, trimNumber } from './choice'
import { filterParams } from './query'
import { rowsOf } from './rows'
import type { CheckCell, FilterCellDescriptor, ListModel, OptionCell } from './types'

// Recorded but not replaced, so that the last test can tell which refusals were told and in which
// words.
vi.mock('@/platform/messages', { spy: true })

const states = [{ name: '待处理', value: 1 }, { name: '处理中', value: 2 }, { name: '已归档', value: 3 }]
/**
 * `pageFun` is required by the type only; building parameters doesn't call it.
 */
const paramsOf = (model: Partial<ListModel>) => filterParams({ pageFun: () => {}, ...model })

test('each kind of filter cell sends what it should, and nothing else', () => {
  // Each case names the cell, then the whole result. Days are widened to full ones: `2026-12-01`
  // to `2026-12-26` goes from 00:00:00 of the first to 23:59:59 of the last. Dates, times and
  // typed texts send nothing by themselves, even with an `rkey`; a `rkeyFun` decides for its cell,
  // and may give nothing.
  const cases: [string, FilterCellDescriptor, object][] = [
    ['a chosen option', { type: 1, rkey: 'state', value: states[1] }, { state: 2 }],
    ['no option', { type: 1, rkey: 'state', value: null }, {}],
    ['several options have no value of their own', { type: 1, rkey: 'state', ismulti: true, value: [states[0]] }, {}],
    ['an option without a key', { type: 1, value: states[1] }, {}],
    ['both days', { type: 2, startrKey: 'from', endrKey: 'to', start: '2026-12-01', end: '2026-12-26' }, { from: '2026-12-01 00:00:00', to: '2026-12-26 23:59:59' }],
    ['only a start', { type: 2, startrKey: 'from', endrKey: 'to', start: '2026-12-01', end: null }, { from: '2026-12-01 00:00:00' }],
    ['an end without a key', { type: 2, startrKey: 'from', end: '2026-12-26' }, {}],
    ['a plain date', { type: 3, rkey: 'day' as never, value: '2026-12-26' }, {}],
    ['the first of a column', { type: 4, rkey: 'state', options: states, optionKey: 'name', value: '待处理', optionIdx: 0 }, { state: 1 }],
    ['a column of texts', { type: 4, rkey: 'state', options: ['甲'], value: '甲' }, {}],
    ['a checked row', { type: 5, rkey: 'state', options: states, value: states[2] }, { state: 3 }],
    ['times', { type: 6, rkey: 'from' as never, start: '08:00' }, {}],
    ['typed text', { type: 7, rkey: 'name' as never, value: '桥' }, {}],
    ['a cell with a rule of its own', { type: 7, rkey: 'name' as never, value: '桥', rkeyFun: (cell: any) => ({ bridge: cell.value, like: 1 }) }, { bridge: '桥', like: 1 }],
    ['such a rule on days', { type: 2, startrKey: 'from', start: '2026-12-01', rkeyFun: () => undefined }, {}],
  ]
  for (const [name, cell, params] of cases) expect(paramsOf({ filterModel: { items: [cell] } }), name).toEqual(params)
})

test('the header, the tags and the to-do switch add theirs', () => {
  const tags = [{ name: '一', value: 1 }, { name: '三', value: 3 }]
  // An empty word and the area 0 count as not chosen. The to-do key depends on `showTodo`: shown
  // and off it is null, not shown it is absent even if `isTodo` is set.
  const cases: [Partial<ListModel>, object][] = [
    [{ filterModel: { keyWord: 'abc', areaid: 350 } }, { keyword: 'abc', areaid: 350 }],
    [{ filterModel: { keyWord: '', areaid: 0 } }, {}],
    [{ filterTagsKey: 'state', selectTages: tags }, { state: '1,3' }],
    [{ filterTagsKey: 'state', selectTages: tags.slice(1), isTagSingle: true }, { state: '3' }],
    [{ filterTagsKey: 'state', selectTages: [] }, {}],
    [{ toToRkey: 'todo', showTodo: true, isTodo: true }, { todo: 1 }],
    [{ toToRkey: 'todo', showTodo: true }, { todo: null }],
    [{ toToRkey: 'todo', isTodo: true }, {}],
  ]
  // Strict, so that a key left in with the value undefined fails too.
  for (const [model, params] of cases) expect(paramsOf(model), JSON.stringify(model)).toStrictEqual(params)
})

test('options are taken and given back by taps', () => {
  // Taps a fresh cell at these places in turn and gives the chosen places with the chosen value.
  const run = (ismulti: boolean, ...taps: number[]) => {
    const cell: OptionCell | CheckCell = { type: 1, options: states, ismulti }
    for (const tap of taps) choose(cell, tap)
    return [cell.selecteds, cell.value]
  }
  expect(run(false, 1, 2)).toEqual([[2], states[2]])
  expect(run(false, 1, 2, 2)).toEqual([[], null])
  // Places and options stay in the order of the taps, not in that of the options: both arrays are
  // cut at the same index when one is given back.
  expect(run(true, 0, 2, 1)).toEqual([[0, 2, 1], [states[0], states[2], states[1]]])
  // After 0, 2, 1 the second tap on 2 finds it at index 1 and removes that index from both arrays.
  expect(run(true, 0, 2, 1, 2)).toEqual([[0, 1], [states[0], states[1]]])
})

test('an emptied cell sends nothing and refuses no date', () => {
  const cells: FilterCellDescriptor[] = [
    { type: 1, options: states, selecteds: [1], value: states[1], rkey: 'a' },
    { type: 2, start: '2026-12-01', end: '2026-12-26', startTimestamp: 1, endTimestamp: 2, startrKey: 'b', endrKey: 'c' },
    { type: 3, value: '2026-12-01', timestamp: 1, rkey: 'd' as never },
    { type: 4, options: states, optionKey: 'name', value: '待处理', optionIdx: 0, rkey: 'e' },
    { type: 5, options: states, selecteds: [1], value: states[1], rkey: 'f' },
    { type: 6, start: '08:00', startTimestamp: 1 },
    { type: 7, value: '12' },
    { type: 8, value: '云溪大桥', data: { id: 1 }, rkey: 'g' as never },
  ]
  cells.forEach(resetCell)
  expect(paramsOf({ filterModel: { items: cells } })).toEqual({})
  for (const cell of cells) {
    // Besides the parameters, nothing a later choice compares with may remain: a forgotten
    // timestamp could refuse a date although the cell looks empty.
    const left = ['value', 'start', 'end', 'startTimestamp', 'endTimestamp', 'timestamp', 'optionIdx', 'data'].map(key => (cell as any)[key]).filter(value => value != null)
    expect(left, `type ${cell.type}`).toEqual([])
    expect((cell as OptionCell).selecteds ?? []).toEqual([])
  }
})

// Zero decimals count as unset and give three, so `12.345` stays. `1.2.3` keeps its first point
// and joins the rest to `1.23`. `12.` is let through, since a user is still typing, and a minus
// sign is dropped.
test.each([
  ['', undefined, ''], ['-', undefined, ''], ['12.', undefined, '12.'], ['12.345', 0, '12.345'], ['12.34567', undefined, '12.345'], ['12.34567', 1, '12.3'],
  ['1.2.3', undefined, '1.23'], ['12a', undefined, '12'], ['-5', undefined, '5'],
])('typed number "%s" with %s decimals becomes "%s"', (text, places, kept) => {
  expect(trimNumber(text, places)).toBe(kept)
})

test('reads the rows of every kind of answer, and says why there are none', async () => {
  // Pages hold two rows here, which decides whether more are expected.
  const read = (answer: any, model: Partial<ListModel> = {}) => rowsOf({ pageFun: () => {}, ...model }, answer, { pageNo: 1, pageSize: 2 })
  expect(await read({ code: 200, data: { list: [1, 2], total: 5 } })).toEqual({ list: [1, 2], more: true })
  // A bare array has no total: its three rows are taken as they are and no further page follows.
  expect(await read({ code: 200, data: [1, 2, 3] })).toEqual({ list: [1, 2, 3], more: false })
  expect((await read({ code: 200, data: null }))?.list).toEqual([])
  // `pageSucceed` chooses the rows, but whether more follow still comes from the answer: one row
  // is left and `more` stays true.
  expect(await read({ code: 200, data: { list: [1, 2], total: 5 } }, { pageSucceed: answer => answer.data.list.slice(1) })).toEqual({ list: [2], more: true })
  // Undefined stands for a failure, which keeps the old rows; an empty list stands for a refusal.
  expect(await read({ code: 500, msg: '不允许重复提交，请稍后再试' })).toBeUndefined()
  // Has to stand before the refusals, whose toasts are recorded by the same mock.
  expect(toast).not.toHaveBeenCalled()
  for (const refusal of [{ desc: '无权限', msg: '不' }, { desc: '', msg: '不允许重复提交' }, {}]) expect(await read({ code: 403, ...refusal })).toEqual({ list: [] })
  // `desc` goes before `msg`, an empty `desc` gives way to it, and with neither a general text is
  // told.
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(['无权限', '不允许重复提交', '暂无数据'])
})
