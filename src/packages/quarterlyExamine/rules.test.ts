/*
 * Checks the examination rules without opening a page: limiting, settling and adding scores,
 * filtering typed text, choosing tags and button texts, and the road types of an area.
 */
import dayjs from 'dayjs'
import { expect, onTestFinished, test } from 'vitest'
import { settings } from '@/settings'
import type { Figure, QuarterExamItem } from './QuarterlyExamineApi'
import { examColours, isEditableToday, shown, startText, tagsOf } from './records'
import { roadTypesFor, typeListOf } from './roadTypes'
import { isFullyScored, limitScore, scoreSum, settleScore, standardSum, typedScore } from './scoring'

// The columns follow one criterion through two steps: typing is the score after limitScore, left
// the score after settleScore. So "7." survives the first and becomes "7" in the second. Without a
// standard score nothing is limited and there is no deduction.
test.each<[score: Figure, subtract: Figure, typing: Figure, left: Figure, deduction?: string, objection?: string]>([
  ['12', 10, '10', '10', '0', '不能超过标准分: 10 分'],
  ['-3', '10', '0', '0', '10', '不能为负数'],
  ['7.50', 10, '7.50', '7.5', '2.5'],
  ['7.', 10, '7.', '7', '3'],
  ['9.9', 10, '9.9', '9.9', '0.1'],
  [0, 10, 0, '0', '10'],
  ['', 10, '', ''],
  [null, 10, null, null],
  ['-', 10, '-', ''],
  ['5', null, '5', '5'],
])('the score %j out of %j', (score, subtract, typing, left, deduction, objection) => {
  // Both steps work on the same object, as they change the criterion in place; limitScore has to
  // be read before settleScore runs.
  const criterion: QuarterExamItem = { score, subtract }
  expect([limitScore(criterion), criterion.score]).toEqual([objection, typing])
  settleScore(criterion)
  expect([criterion.score, criterion.deduction]).toEqual([left, deduction])
})

test('a score field takes numbers only', () => {
  // Later points are dropped but their digits stay, so 1.2.3 becomes 1.23. A minus counts at the
  // start only.
  expect(['7,5', '7。5', '1.2.3', '1e3', '-3', '3-', '分'].map(typedScore)).toEqual(['7.5', '7.5', '1.23', '13', '-3', '3', ''])
})

test('sums are decimal, and the number 0 is no score', () => {
  // In binary floating point 0.1 + 0.2 is 0.30000000000000004; the exact 0.3 shows that the sums
  // are decimal.
  const group = { items: [{ subtract: 0.1, score: '0.1' }, { subtract: '0.2', score: 0.2 }, { score: '' }] }
  expect([standardSum(group), scoreSum(group)]).toEqual([0.3, 0.3])
  expect([0, '', null, '0', 2].map(score => isFullyScored([{ items: [{ score }] }, {}]))).toEqual([false, false, false, true, true])
  expect([0, '', undefined, '0'].map(shown)).toEqual(['-', '-', '-', '0'])
})

test('tags, the button, and the day on which a record can be changed', () => {
  expect(tagsOf(examColours, '待核对', '待考核', '别的')).toEqual([{ name: '待考核', colorType: 'grey' }, { name: '待核对', colorType: 'yellow' }])
  expect(['待考核', '考核中', '已考核', '待核对'].map(assessStatus => startText({ id: 1, assessStatus }))).toEqual(['开始考核', '继续考核', '考核变更', '开始'])
  // Not examined yet, today without a time, late today, and yesterday.
  const days = [null, dayjs().format('YYYY-MM-DD'), dayjs().format('YYYY-MM-DD 23:59:00'), dayjs().subtract(1, 'day').format('YYYY-MM-DD')]
  expect(days.map(assessTime => isEditableToday({ id: 1, assessTime }))).toEqual([true, true, true, false])
})

test.each([['990100', 990100, [102, 103]], ['990100', 990123, [101, 102, 103]], ['', 990100, [101, 102, 103]]])(
  'road types under the prefix "%s" in %i', (prefix, areaid, codes) => {
    // The settings are shared by all tests of this module, so the prefix is put back even when the
    // check fails.
    const before = settings.quarterlyCountyPrefix
    onTestFinished(() => { settings.quarterlyCountyPrefix = before })
    settings.quarterlyCountyPrefix = prefix
    expect(typeListOf(roadTypesFor(areaid), [])).toEqual(codes)
  },
)
