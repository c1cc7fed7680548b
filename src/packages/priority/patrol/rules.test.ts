/*
 * Pins down the pure rules behind patrolling: which check items become questions and how their
 * answers are built, which tags and colours an object gets, and what a filter panel sends. Each
 * case feeds plain objects to an imported rule and compares the whole result, so no page or server
 * is involved. The check item cases run in two steps, `shown` pruning a tree and `answersOf`
 * flattening what is left. Codes appear on purpose as numbers in one place and texts in another,
 * because the rules must match both.
 */
import { describe, expect, test } from 'vitest'
import type { SpecialObjectType } from '../kinds'
import type { CheckItemNode } from '../checkTree/nodes'
import { disposalField, fieldsOf, filtersOf, hasStageOrState, itemOf } from '../lists/filters'
import { disposalTag, tagsOf } from '../lists/tags'
import type { Finding, ObjectFacts, PatrolTypes } from '../patrolRecords'
import { byDisposal, byFeedback } from '../policy/policyRules'
import { answersOf, keyChecklist, slopeChecklist } from './checklist'
import { factsOf } from './objectFacts'

describe('the check items', () => {
  // Children hang under `child`, `chile` or an array in `resultData`, and the walk has to follow
  // all three. A function builds the tree, so each test starts from fresh nodes.
  const tree = (): CheckItemNode[] => [
    { id: 1, typeCode: 'A', child: [
      { id: 11, inspectContent: '裂缝', typeCode: 'a1', wordKey: 'k', resultData: '否', choiceValue: { name: '是', value: '1' }, taskType: 7, wordNo: 3 },
      { id: 12, typeCode: 'B', chile: [{ id: 121, inspectContent: '落石', pidCode: 'own', resultData: '否', child: [] }] },
      { id: 13, typeCode: 'C', child: [] },
    ] },
    { id: 2, typeCode: 'D', resultData: [{ id: 21, typeCode: 'E', resultData: [{ inspectContent: '无编号' }] }] },
    { id: 3, typeCode: 'F', resultData: [{ id: 31, typeCode: 'f1' }] },
  ]
  // `baseType` 2 differs from item 11's own `taskType` 7 and `wordNo` 3, which reveals where each
  // edition takes these two values from.
  const about = { taskId: 5, baseType: 2 as const, item: { subCode: 'L1' } }
  const common = { taskId: 5, code: 'L1' }

  test('the key edition drops what leads to no question, and answers every question left', () => {
    // Group 13 is empty and item 31 has no `inspectContent`, so both go. Losing 31 leaves group 3
    // without a question, and it goes too.
    const shown = keyChecklist.shown(tree())
    expect(shown.map(({ id, resultData }) => [id, (resultData as CheckItemNode[]).map(node => node.id)])).toEqual([[1, [11, 12]], [2, [21]]])
    // The chosen `choiceValue` beats the default: item 11 says "否" but is answered "是". `pidCode`
    // falls back to the parent's `typeCode`, here "A" and "E", unless the item carries its own.
    expect(answersOf(shown, keyChecklist, about)).toEqual([
      { ...common, taskType: 2, wordNo: 2, typeCode: 'a1', wordKey: 'k', pidCode: 'A', resultData: '是' },
      { ...common, taskType: 2, wordNo: 2, pidCode: 'own', resultData: '否' },
      { ...common, taskType: 2, wordNo: 2, pidCode: 'E' },
    ])
  })

  test('the slope edition answers every question with an id, at any depth, and never a group', () => {
    // Here `resultData` is an object instead of an array: once a record whose values are nodes,
    // once a node itself. The cast is needed because the node type has no such shape.
    const inRecords = [{ id: 4, resultData: { one: { id: 41, typeCode: 'g1' } } }, { id: 5, resultData: { id: 51, typeCode: 'h1' } }] as never[]
    // Absent fields must be sent as null in this edition. `toEqual` ignores keys that are
    // undefined but does tell null from undefined, so they are spelled out.
    const unnamed = { ...common, wordNo: null, typeCode: null, wordKey: null, pidCode: null }
    // Item 11 keeps its own 7 and 3 and gets no `pidCode` from its parent. The node "无编号" has no
    // id and is skipped, while 31, 41 and 51 are answered without any `inspectContent`.
    expect(answersOf(slopeChecklist.shown([...tree(), ...inRecords]), slopeChecklist, about)).toEqual([
      { ...common, taskType: 7, wordNo: 3, typeCode: 'a1', wordKey: 'k', pidCode: null, resultData: '是' },
      { ...unnamed, pidCode: 'own', resultData: '否' },
      ...['f1', 'g1', 'h1'].map(typeCode => ({ ...unnamed, typeCode })),
    ])
  })
})

/**
 * The stage values are texts and the state value is a number, the reverse of the first row below
 * (8 and "4"), so only a comparison across types finds the names.
 */
const types: PatrolTypes = {
  slopeTaskTypes: [{ name: '汛前', value: '7' }, { name: '汛中', value: '8' }],
  slopePatrolTypes: [{ name: '完好', value: 4 }],
}

// The last number is the code that means "dangerous": 危桥 appears when `isDanger` equals it, even
// for 0, but null never counts as 0. An unknown stage such as 9 yields an empty tag, whereas an
// empty grade yields none. Kind 3 ignores `isDanger`.
test.each<[SpecialObjectType, ObjectFacts & Finding, number, string[]]>([
  [1, { taskStatus: 8, submersibleStatus: '4', code014: '稳定' }, 2, ['汛中', '完好', '稳定']],
  [1, { taskStatus: 9 }, 2, ['']],
  [2, { isDanger: 2, techStatus: '三类' }, 2, ['危桥', '三类']],
  [2, { isDanger: 2, techStatus: '' }, 0, []],
  [2, { isDanger: 0 }, 0, ['危桥']],
  [2, { isDanger: null }, 0, []],
  [3, { techStatus: '', maintLevel: '一级', isDanger: 2 }, 2, ['一级']],
])('tags of kind %i: %o', (kind, row, danger, tags) => {
  expect(tagsOf(row, kind, types, danger)).toEqual(tags)
})

// The two views part in two rows: an unsolved danger is yellow in one and grey in the other, and a
// null state reads as solved in the record list but as no danger in the policies.
test.each([
  [1, '无险情 grey', '无险情 grey'],
  [2, '待解决 yellow', '待解决 grey'],
  [3, '已解决 green', '已解决 green'],
  [null, '已解决 green', '无险情 grey'],
])('disposal state %s in the record list and in the slope policies', (disposeStatus, ...expected) => {
  // `Object.values` follows insertion order, so both functions have to return the name before the
  // colour.
  expect([disposalTag, byDisposal.statusOf].map(tagOf => Object.values(tagOf({ id: 1, disposeStatus })).join(' '))).toEqual(expected)
})

test('the slope policies count by feedback where the server does, else by solution', () => {
  // `waitBack` is 0 and still wins over `waitSolve` 4, since only null or undefined falls through.
  // `haveBack` is absent, so the first label set takes `haveSolve` 5 and the second shows 0.
  const labels = (rules: typeof byDisposal) => rules.toggles.map(({ label }) => label({ waitBack: 0, waitSolve: 4, haveSolve: 5 }))
  expect([labels(byDisposal), labels(byFeedback)]).toEqual([['待解决(0次)', '已解决(5次)'], ['待反馈(0次)', '已反馈(0次)']])
})

// Places are indexes into each field's options, with disposal last. Its options stand in the order
// 2, 3, 1, so place 2 sends 1 and place 0 sends 2.
test.each<[SpecialObjectType, (number | undefined)[], object, boolean]>([
  [1, [3, undefined, undefined, 2], { code014: '不稳定', taskStatus: null, submersibleStatus: null, disposeStatus: 1 }, false],
  [2, [4, 1, 1, 0, 0], { techStatus: '五类', isDanger: 1, taskStatus: '8', submersibleStatus: 4, disposeStatus: 2 }, true],
  // A place beyond the server's list sends nothing, and is a choice all the same.
  [3, [0, 2, undefined, 2, 1], { techStatus: '一类', maintLevel: '三级', taskStatus: null, submersibleStatus: null, disposeStatus: 3 }, true],
])('kind %i sends its own filters, by the places %o', (kind, places, sent, hidesBar) => {
  const fields = [...fieldsOf(kind), disposalField]
  // Compared with undefined because place 0 is a real choice that a truthiness check would lose.
  const items = fields.map((field, i) => ({ ...itemOf(field, types), selecteds: places[i] === undefined ? [] : [places[i]] }))
  const panel = { items, startDate: '2025-03-01', endDate: '2025-03-09' }
  // The chosen days are widened to run from the first second of the start to the last second of
  // the end.
  expect(filtersOf(panel, fields, types)).toEqual({ ...sent, startTime: '2025-03-01 00:00:00', endTime: '2025-03-09 23:59:59' })
  expect(hasStageOrState(panel)).toBe(hidesBar)
})

describe('the facts of an object', () => {
  test.each<[SpecialObjectType, string]>([
    [1, '行政区划 路线编码 边坡位置 重点边坡 责任单位 责任人'],
    [2, '行政区划 所在路线 路线编码 中心桩号 桥梁类型 技术状况评定 是否危桥 重点桥梁'],
    [3, '行政区划 所在路线 路线编码 中心桩号 隧道类型 养护等级 技术状况评定 重点隧道'],
  ])('kind %i has its rows', (kind, titles) => {
    // An empty object still gets every row, so missing data never removes a title.
    expect(factsOf({}, kind, 2).map(({ title }) => title).join(' ')).toBe(titles)
  })

  // The two grades run in opposite directions: the first technical class is green, the first
  // maintenance level red. A missing grade takes the colour at the far end, red for the former and
  // green for the latter.
  test.each<[SpecialObjectType, ObjectFacts, string, object]>([
    [2, { techStatus: '一类' }, '技术状况评定', { color: '#00A25B' }],
    [2, { techStatus: '二类' }, '技术状况评定', { color: '#F38F0D' }],
    [2, {}, '技术状况评定', { color: '#E54857' }],
    [3, { maintLevel: '一级' }, '养护等级', { color: '#E54857' }],
    [3, { maintLevel: '二级' }, '养护等级', { color: '#F38F0D' }],
    [3, {}, '养护等级', { color: '#00A25B' }],
    [2, { isDanger: 2 }, '是否危桥', { value: '是', color: '#ff0000' }],
    [2, { isDanger: 1 }, '是否危桥', { value: '否', color: '#404040' }],
    [3, { centerPile: 12.3 }, '中心桩号', { value: 'K12+300' }],
  ])('kind %i with %o', (kind, item, title, row) => {
    expect(factsOf(item, kind, 2).find(other => other.title === title)).toMatchObject(row)
  })
})
