/*
 * Feeds typed amounts to the money helpers and compares the results as text, because the number of
 * decimals is part of what they return. Texts that are no plain number run along in the tables and
 * must behave like empty fields.
 */
import { expect, test } from 'vitest'
import { difference, isAmount, percentage, straysFrom, sum, wanToYuan, yuanToWan } from './money'

// '约3.125万' is ignored together with its three decimals, so 1.50 and 2 give '3.50', with the two
// decimals of 1.50.
test.each([
  [['100.5', '20', '3.25'], '123.75'],
  [['0.1', '0.2', null], '0.3'],
  [['', null, undefined], '0'],
  [['1.50', '约3.125万', ' 2 '], '3.50'],
  [['1e3', '0x10', 'Infinity'], '0'],
  [['99999999999999999999.99', '0.01', 1], '100000000000000000001.00'],
])('sum of %j is %s', (amounts, expected) => expect(sum(...amounts)).toBe(expected))

test.each([
  ['120', '30', '90'], ['3', '1.0', '2.0'], ['10.25', '3', '7.25'], ['3', '10.25', '-7.25'], ['', '5', '-5'], ['5.', '.5', '4.5'], ['1.10', '1.1', '0.00'],
])('%s less %s is %s', (whole, part, expected) => expect(difference(whole, part)).toBe(expected))

// 1 of 8 is 12.5, but neither operand has decimals, so rounding half up gives '13'.
test.each([
  ['30', '120', '25'], ['1.0', '3', '33.3'], ['1.5', '3', '50.0'], ['10.25', '41', '25.00'], ['7', '3', '233'],
  ['1', '8', '13'], ['1.005', '100', '1.005'], ['2.01', '200', '1.01'], ['-1', '1000', '0'],
  ['5.5', '0.00', '0'], ['5', '', '0'], ['5', '待定', '0'],
])('%s of %s is %s per cent', (part, whole, expected) => expect(percentage(part, whole)).toBe(expected))

// 0.77 is exactly a tenth above 0.7 and does not stray: 0.07 times 10 is not greater than 0.7.
test.each([
  ['110', '100', false], ['110.01', '100', true], ['0.63', '0.7', false], ['0.77', '0.7', false], ['89.99', '100', true], ['', '100', false], ['500', '', false],
])('%s strays from %s: %s', (amount, estimate, expected) => expect(straysFrom(amount, estimate)).toBe(expected))

test.each([
  ['5000', '0.5'], ['0.01', '0.000001'], ['11000.1', '1.10001'], ['123456789012345678.91', '12345678901234.567891'], ['0', '0'],
])('%s 元 are %s 万元, and back', (yuan, wan) => expect([yuanToWan(yuan), wanToYuan(wan)]).toEqual([wan, yuan]))

test('an empty amount is sent as null and shown as 0; a text is no amount', () => {
  // As text, 1e-7 would count as empty because of its exponent; taken as a number it gives 0.001.
  expect([yuanToWan(' '), wanToYuan(null), wanToYuan(1.5), wanToYuan(0.57), wanToYuan(1e-7)]).toEqual([null, '0', '15000', '5700', '0.001'])
  expect(['', '12.5', '1,000', '5万', '1e3'].map(isAmount)).toEqual([true, true, false, false, false])
})
