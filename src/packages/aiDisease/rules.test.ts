/*
 * Checks the pure functions of `rules.ts` against both editions, without mounting a page. Diseases
 * are small literals holding just the fields a case needs, and most cases run the same literal
 * through both editions to show where they part.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { editions } from './editions'
import { detailRows, diseaseCard, diseaseDetailButtons, diseaseDetailTabs, listRow, pageQuery, reportPileBoxes } from './rules'

const { plain, tq } = editions

// A status given as text keeps its colour and tabs but not its buttons: '2' is red like 2, yet the
// row offers nothing and the detail falls through to the buttons of an unhandled disease. In the
// row '1' still works, since `isUnhandled` accepts it.
test.each([
  // status, caption and colour, button of the row and in the detail (plain, tq), tabs
  [1, '未处理 grey', ['去处理', '去处理'], ['删除 去处理', '去处理'], 1],
  [2, '待解决 red', ['撤回', ''], ['撤回', ''], 2],
  [3, '已解决 green', ['', ''], ['', ''], 2],
  ['1', '未处理 grey', ['去处理', '去处理'], ['删除 去处理', '去处理'], 1],
  ['2', '待解决 red', ['', ''], ['删除 去处理', '去处理'], 2],
  [undefined, '未处理 grey', ['', ''], ['删除 去处理', '去处理'], 2],
])('a disease of status %j', (handleStatue, status, inRow, inDetail, tabs) => {
  const disease = { handleStatue, handleStatueStr: '服务端' }
  // `listRow` has to come first, as `diseaseCard` reads the `key_status` and `key_button` it adds.
  const cards = [plain, tq].map(edition => diseaseCard(edition, listRow(edition, disease), true))
  expect(cards[0].status?.name).toBe('服务端')
  expect(`${cards[1].status?.name} ${cards[1].status?.colorType}`).toBe(status)
  expect(cards.map(card => card.showButton ? card.button : '')).toEqual(inRow)
  expect([plain, tq].map(edition => diseaseDetailButtons(edition, disease, () => {}, () => {}).map(({ label }) => label).join(' '))).toEqual(inDetail)
  expect(diseaseDetailTabs(handleStatue)).toHaveLength(tabs)
})

// The flag for reporting governs status 1 alone; withdrawing depends on the edition.
test('without the right to report only the withdrawal is offered', () => {
  expect([1, 2].map(handleStatue => diseaseCard(plain, listRow(plain, { handleStatue }), false).showButton)).toEqual([false, true])
})

test('the tags of each edition', () => {
  const disease = { pile: 'K0+050', clss: 3, clssNameList: '坑槽', stakeNumber: '12.3', emergency: 1 }
  expect(plain.diseaseCellTags(disease)).toEqual(['K0+050', '坑槽'])
  // An empty pile and names without `clss` both give no tag.
  expect(plain.diseaseCellTags({ pile: '', clssNameList: '坑槽' })).toEqual([])
  expect(tq.diseaseCellTags(disease)).toEqual(['紧急', 'K12+300'])
  expect(tq.diseaseDetailTags(disease).map(({ name, color }) => name + color)).toEqual(['K12+300#F38F0D', '紧急#ED4837'])
  expect([...tq.diseaseCellTags({ stakeNumber: 'null' }), ...tq.diseaseDetailTags({ stakeNumber: 'null' })]).toEqual([])
})

test('the plain edition asks for the deployment\'s area, the other for that of the filter', () => {
  const paging = { pageNo: 1, pageSize: 10, areaid: 7 }
  expect(pageQuery(plain, paging)).toEqual({ ...paging, paramAreaid: settings.diseaseAreaid, handleStatue: null })
  // A filter of several statuses is cut to its first character, so '2,3' asks for '2'.
  expect(pageQuery(tq, { ...paging, handleStatue: '2,3' })).toEqual({ ...paging, paramAreaid: 7, handleStatue: '2' })
})

test('findings stand under a heading of their own, the first in red', () => {
  const deviceDiseaseVOList = [{ className: '坑槽', confs: 0.9 }, { className: '网裂', confs: '0.8' }]
  const rows = detailRows(plain, { pathCode: 'X1', pathName: '西线', detail: { deviceDiseaseVOList } })
  // Types above 3 are the header and the headings, which leaves out the text and image rows.
  expect(rows.filter(({ type }) => type > 3).map(({ label, cellCss }) => [label, !!cellCss]))
    .toEqual([['[X1]西线', false], ['病害明细', false], ['坑槽', true], ['网裂', false]])
  // An empty disease still has its header and six text rows.
  expect(detailRows(plain, {})).toHaveLength(7)
})

// 'K0+050' keeps its leading zero, while '12.3' is first read as kilometres.
test.each([['K0+050', '0', '050'], ['K5', '5', '0'], ['12.3', '12', '300'], ['null', '', ''], [null, '', '']])('the pile %s fills the boxes', (pile, km, metres) => {
  expect(reportPileBoxes(pile)).toEqual({ km, metres })
})
