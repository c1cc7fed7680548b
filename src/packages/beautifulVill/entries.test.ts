/*
 * Checks the conversions between a stored record and the text boxes of its forms: piles split into
 * kilometres and metres and joined again, a route's piles merged in, required fields judged, and
 * progress tied to a year.
 */
import { expect, test } from 'vitest'
import { draftOf, entriesOf, monthLimits, pileText, progressEntriesOf, recordFailures, withRoute } from './entries'

// Metres are padded to three digits before they become decimals, so 50 is saved as .050 and not as
// .50; an empty kilometre box counts as 0.
test.each([['12', '50', '12.050'], ['12', '345', '12.345'], ['12', '', '12.000'], ['', '5', '0.005']])('K%s+%s is saved as %s', (km, metres, saved) => {
  expect(draftOf({ ...entriesOf(), start: { km, metres } }).startPile).toBe(saved)
})

test.each([
  [12.5, 'K12+500', '12', '500'], ['12.5', 'K12+500', '12', '500'], ['12.050', 'K12+50', '12', '50'], [0, 'K0', '0', '0'], [null, '', '', ''],
])('the pile %j reads %s, on the page and in the boxes', (startPile, text, km, metres) => {
  expect([pileText(startPile), entriesOf({ startPile }).start]).toEqual([text, { km, metres }])
})

test('a route fills the piles that it has, its very start too', () => {
  const typed = entriesOf({ startPile: 7.1, endPile: 9 })
  expect(withRoute(typed, { endPile: 4.02 })).toMatchObject({ start: { km: '7', metres: '100' }, end: { km: '4', metres: '20' } })
  expect(withRoute(typed, { startPile: 0 }).start).toEqual({ km: '0', metres: '0' })
})

// Entries are text: the year 0 becomes "0", which Number turns falsy, while a completed scale of 0
// passes because "0" reads as a number.
test('nothing built yet is a scale; a lone point, the year 0 and an unknown level are not given', () => {
  const entries = entriesOf({ rdPathName: '东湾路', periodYear: 0, constructionScale: '.', completedScale: 0, dataType: 9 })
  expect(recordFailures(entries)).toEqual({ year: '请选择周期', constructionScale: '请输入建设规模', level: '请选择国家示范县' })
})

test('progress lies in the year of its record', () => {
  expect(monthLimits('2024')).toEqual({ min: +new Date(2024, 0, 1), max: +new Date(2024, 11, 31) })
  expect(monthLimits(null)).toEqual({})
  expect(['2024', 2025].map(year => progressEntriesOf({ progressMonth: '2024-03' }, year).progressMonth)).toEqual(['2024-03', ''])
})
