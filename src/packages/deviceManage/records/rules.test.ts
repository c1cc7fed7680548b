/*
 * Spells out as tables which actions a record offers and what a list asks the server for. States 1
 * to 6 are run through `rowActions` and `detailActions` for both editions, and the result is
 * folded into one line of text per edition. Further tests send chosen filter texts through
 * `filterOf`, `chosenIn` and `selectionOf`, and check which approval pages keep their lists.
 */
import { expect, test } from 'vitest'
import type { EditionName } from '../editions'
import { chosenIn, filterOf } from '../pieces/filter'
import type { KindName } from './kinds'
import { detailActions, keepsTabs, optionGroups, rowActions, selectionOf, type ActionName, type Mode } from './rules'

/**
 * One sign for each action, so that "报删编" also fixes the order of the buttons. The `Record` type
 * demands a sign for every new action.
 */
const letters: Record<ActionName, string> = { report: '报', remove: '删', edit: '编', return: '退', pass: '通' }
/** The actions in the states 1 to 6. */
const byState = (actions: (record: { id: number; reState: number }) => ActionName[]) =>
  [1, 2, 3, 4, 5, 6].map(reState => actions({ id: 1, reState }).map(name => letters[name]).join('') || '-').join(' ')
const always = (actions: string) => Array(6).fill(actions).join(' ')

// Six groups stand for the states 1 to 6, "-" for no action. A repair in state 5 can be removed
// and edited but not reported, and in state 6 just reported; a scrapping in state 5 offers all
// three. Where the last column is left out, both editions must behave alike.
test.each<[KindName, Mode, equipment: string, material?: string]>([
  ['upkeep', 'plain', always('删编')],
  ['repair', 'plain', '报删编 - 报删编 - 删编 报'],
  ['repair', 'processed', '报删编 - 报删编 - 删编 报'],
  ['transfer', 'plain', always('-'), '报删编 - 报删编 - 删编 报'],
  ['transfer', 'processed', always('-')],
  ['scrap', 'plain', '报删编 - 报删编 - 报删编 -'],
  ['scrap', 'processed', always('-')],
  ['repair', 'pending', always('退通')],
  ['transfer', 'pending', always('退通')],
  ['scrap', 'pending', always('退通')],
])('behind the %s rows of a %s list', (kind, mode, equipment, material = equipment) => {
  const offered = (edition: EditionName) => byState(record => rowActions({ edition, kind, mode }, record))
  expect([offered('equipment'), offered('material')]).toEqual([equipment, material])
})

// The detail puts reporting last, where the rows put it first. A transfer has no edit action here
// even where its row has one: state 1 of the material edition gives "删报" instead of "报删编".
test.each<[KindName, isApproval: boolean, equipment: string, material?: string]>([
  ['upkeep', false, always('删编')],
  ['repair', false, '删编报 - 删编报 - 删编 报'],
  ['repair', true, always('退通')],
  ['transfer', false, always('-'), '删报 - 删报 - 删 报'],
  ['scrap', false, '删编报 - 删编报 - 删编报 -'],
])('below the %s detail, opened to approve: %s', (kind, isApproval, equipment, material = equipment) => {
  const offered = (edition: EditionName) => byState(record => detailActions(edition, kind, record, isApproval))
  expect([offered('equipment'), offered('material')]).toEqual([equipment, material])
})

// With nothing chosen the mode decides: 0 for plain, 6 for pending, 7 for processed. `isWx` must
// be there for repairs, even as null, and absent for other kinds. "未上报" asks for 2, although such
// a record carries `reState` 1.
test.each<[KindName, Mode, string[], object]>([
  ['upkeep', 'plain', [], { operate: 1, appState: 0 }],
  ['repair', 'plain', [], { operate: 2, appState: 0, isWx: null }],
  ['repair', 'plain', ['已上报', '全部'], { operate: 2, appState: 1, isWx: 0 }],
  ['repair', 'plain', ['未上报', '未维修'], { operate: 2, appState: 2, isWx: 2 }],
  ['repair', 'pending', [], { operate: 2, appState: 6, isWx: null }],
  ['repair', 'processed', ['已维修'], { operate: 2, appState: 7, isWx: 1 }],
  ['transfer', 'plain', ['被退回'], { operate: 3, appState: 3 }],
  ['transfer', 'processed', ['审批通过'], { operate: 3, appState: 4 }],
  ['scrap', 'plain', ['审批通过'], { operate: 4, appState: 4 }],
  ['scrap', 'processed', ['被退回'], { operate: 4, appState: 3 }],
])('a %s list, %s, with %j chosen asks for %j', (kind, mode, texts, asked) => {
  const view = { edition: 'equipment', kind, mode } as const
  const filter = filterOf(optionGroups(view))
  // The chosen texts belong to different groups. A text foreign to this group has the index -1 and
  // is dropped, so "已上报" and "全部" each mark just their own group.
  for (const item of filter.items) item.selecteds = texts.map(text => item.values.indexOf(text)).filter(place => place >= 0)
  expect(selectionOf(view, chosenIn(filter, optionGroups(view)))).toStrictEqual(asked)
})

test('which approval pages keep a list for each tab', () => {
  // Upkeep is left out because it has no approval page.
  const keeping = (edition: EditionName) => (['repair', 'transfer', 'scrap'] as const).filter(kind => keepsTabs(edition, kind))
  expect([keeping('equipment'), keeping('material')]).toEqual([['scrap'], ['repair', 'scrap']])
})
