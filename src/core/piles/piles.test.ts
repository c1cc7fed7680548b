/*
 * Fixes how pile texts, numbers of kilometres and pairs of input boxes turn into one another, and
 * how coordinates are checked and placed on a line. The main trap is the unit: a bare number means
 * kilometres to the PileUtil functions but metres to normalizePileText, so the tables for the two
 * must not be merged.
 */
import { expect, test } from 'vitest'
import { getPileNumbers, pileFormat, pileNumberByKmAndMetres, pileNumberByKmString, recordPile, splitPile } from './PileUtil'
import { isValidMapAxis } from './WGPSUtil'
import { getPileAtPoint, normalizePileText } from './WPileUtil'

// The columns are the value, its pile text, its kilometres (null leaves them unchecked) and its
// digit groups. Metres after a plus are taken as written, so K12+5 is 5 m, while decimals are
// parts of a kilometre; digits beyond the third are cut, not rounded.
test.each<[value: any, text: string, km: number | null, numbers: string[] | null]>([
  ['', '', 0, null],
  [undefined, '', null, null],
  [0, '', null, null],
  ['0', 'K0', 0, ['0']],
  ['0.999', 'K0+999', 0.999, ['0', '999']],
  ['1.000', 'K1', 1, ['1']],
  ['1.001', 'K1+1', 1.001, ['1', '1']],
  ['12.3456', 'K12+345', 12.345, ['12', '345']],
  ['K12+3456', 'K12+345', 12.345, ['12', '345']],
  ['k12 +5', 'K12+5', 12.005, ['12', '5']],
  ['K12+000', 'K12', 12, ['12']],
  ['K12+', 'K12', 12, ['12']],
  ['K+300', 'K0+300', 0.3, ['0', '300']],
  ['12+05', 'K12+5', 12.005, ['12', '5']],
  ['12345', 'K12345', 12345, ['12345']],
  ['2263.115', 'K2263+115', 2263.115, ['2263', '115']],
  [12.345, '12.345', null, ['12', '345']],
  ['abc', 'abc', Number.NaN, null],
  ['K12+abc', 'K12+abc', Number.NaN, ['12']],
])('pile %j is %j', (value, text, km, numbers) => {
  expect(pileFormat(value)).toBe(text)
  // toBe compares with Object.is, so the rows that expect NaN can pass.
  if (km !== null) expect(pileNumberByKmString(value)).toBe(km)
  expect(getPileNumbers(value)).toEqual(numbers)
})

test('an absent pile is 0 kilometres', () => {
  expect([null, undefined, ''].map(pileNumberByKmString)).toEqual([0, 0, 0])
})

test('a pile field of the server may be a number', () => {
  // The number 0 means no pile, but the text '0' is the origin, K0.
  expect([12.3, '12.3', 'K12+300', 0, '0', null].map(recordPile)).toEqual(['K12+300', 'K12+300', 'K12+300', '', 'K0', ''])
})

// Metres may exceed 999 and carry over: 12 km and 1500 m are 13.5. Fractions are rounded here, so
// 345.5 m gives 12.346. Two zeros as text are a pile, two zeros as numbers are none.
test.each<[km: any, metres: any, pile: number | undefined]>([
  [12, 345, 12.345], ['', '500', 0.5], ['12', '', 12], ['0', '0', 0], ['', null, undefined], [0, 0, undefined], [12, 1500, 13.5], [12, 345.5, 12.346], [12, 345.4, 12.345],
])('%j km and %j m are %j', (km, metres, pile) => {
  expect(pileNumberByKmAndMetres(km, metres)).toBe(pile)
})

test('two input boxes go to and from kilometres', () => {
  for (const [value, km, metres] of [[12.345, '12', '345'], [12.5, '12', '500'], [12, '12', ''], [0, '0', ''], ['0.005', '0', '5'], [undefined, '', '']] as const) {
    expect(splitPile(value), String(value)).toEqual([km, metres])
    expect(pileNumberByKmAndMetres(km, metres)).toBe(value === undefined ? undefined : Number(value))
  }
})

// '12' is 12 m here, but '12.5' is read as kilometres and gives K12+500. With a K the dot merely
// becomes a plus, so 'K12.5' is K12+5.
test.each<[value: unknown, text: unknown]>([
  ['', undefined], [null, null], [0, 'K0'], [1000, 'K1+0'], [12.345, 'K0+12'], [12345.6, 'K12+345'], ['12', 'K0+12'], ['12345', 'K12+345'], ['12.5', 'K12+500'], ['12.3456', 'K12+345'],
  ['1.001', 'K1+1'], ['K12.5', 'K12+5'], ['k12.345', 'K12+345'], ['K12+3456', 'K12+3456'], ['K12+000', 'K12+000'], ['k12+300', 'K12+300'], ['12+300', undefined], ['无', undefined], [{}, undefined],
])('%j is written %j where numbers are metres', (value, text) => {
  expect(normalizePileText(value)).toBe(text)
})

test('the pile of a place is that of the nearest point of the line', () => {
  const line = ['118.5,24.8', '118.51,24.8', '118.53,24.8']
  const [start, end] = [line[0], line[2]]
  const pile = (axis: string[], lng: number, from: number | string = 10, to: number | string = 12) => getPileAtPoint(axis.join(';'), lng, 24.8001, start, end, from, to)
  // One hundredth of a degree is 1.01 km here.
  expect(pile(line, 118.54)).toBeCloseTo(13.03, 9)
  // A line stored from end to start is turned round before measuring.
  expect(pile(line.toReversed(), 118.54)).toBeCloseTo(13.03, 9)
  // The piles fall from 12 to 10, so the 3.03 km along the line are subtracted.
  expect(pile(line, 118.54, '12', '10')).toBeCloseTo(8.97, 9)
  // The pile is that of a point of the line, not one in between: 118.514 lies nearest to 118.51,
  // hence 11.01.
  expect([pile(line, 118.514), pile(line, 118), pile(line.slice(0, 1), 118.6)]).toEqual([11.01, 10, 10])
  expect(getPileAtPoint(null, 118, 24, start, end, 10, 12)).toBeUndefined()
  // If the empty last piece stayed, it would differ from the end point and the line would be
  // turned the wrong way.
  expect(pile([...line, ''], 118.54), 'a line that ends in ";"').toBeCloseTo(13.03, 9)
  // Within the same 10 m the first point wins.
  expect(getPileAtPoint('118.5,24.8;118.50001,24.8', 118.50001, 24.8, '118.5,24.8', '118.50001,24.8', 3, 4)).toBe(3)
})

test('coordinates', () => {
  const valid = ['117.123,36.456', ' 117.1 , 36.4 ', '117.1,36.4;117.2,36.5']
  const wrong = ['117,36', '-117.1,36.4', '117.1,36.4;', '1117.1,36.4', '117.1,136.4', '', null]
  // The arrow keeps map's index out of the strict parameter, where 0 would choose the loose check.
  expect([...valid, ...wrong].map(text => isValidMapAxis(text))).toEqual([...valid.map(() => true), ...wrong.map(() => false)])
  // The loose check only asks for a longitude above the latitude; a missing latitude makes the
  // comparison false.
  expect(['117.1,36.4', '36.4,117.1', '117', null].map(text => isValidMapAxis(text, false))).toEqual([true, false, false, false])
})
