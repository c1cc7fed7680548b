/*
 * Pins down the helpers of the ledger, table by table: signed amounts, times, flags, and the lists
 * found in replies of differing shape. No service is called; the cases go straight into the
 * helpers.
 */
import { expect, test } from 'vitest'
import * as utils from './MoneyManagerUtils'

// Only a 2, as number or text, gives a minus. The amounts stay text: 12345678901234567.89 has more
// digits than a number holds exactly, and 0.50 keeps its zero.
test.each([
  [1, null, '+0'], [2, '', '-0'], ['2', '1234.5', '-1,234.5'], ['expense', 1234567, '+1,234,567'], [null, '0.50', '+0.50'],
  [1, '12345678901234567.89', '+12,345,678,901,234,567.89'], [1, '100.', '+100'], [1, '1000.12345.6', '+1,000.12345'], [1, '-123456', '+-123,456'],
])('kind %j with %j reads %s', (type, fund, text) => {
  expect(utils.formatSignedFund(type, fund)).toBe(text)
})

/**
 * Built in local time, as the expected texts are, so the cases don't depend on the time zone of
 * the machine. Month 4 is May.
 */
const moment = new Date(2024, 4, 1, 8, 30).getTime()
test.each([
  [moment, '2024-05-01 08:30:00'], [String(moment), '2024-05-01 08:30:00'], ['2024/5/1 8:30', '2024-05-01 08:30:00'],
  [new Date(moment).toISOString(), '2024-05-01 08:30:00'], ['2024-13-01', '2024-13-01'], ['上个月', '上个月'], [null, '-'], ['', '-'],
])('the time %j reads %s', (time, text) => {
  expect(utils.formatFundTime(time)).toBe(text)
})

// Read as a count, 20240501 ms is less than six hours after the start of 1970.
test('eight digits are milliseconds, not a date', () => {
  expect(utils.formatFundTime('20240501', 'YYYY')).not.toBe('2024')
})

test.each([[undefined, true], ['', true], [' No ', false], ['FALSE', false], ['0', false], ['1', true]])('the flag %j is %s', (text, flag) => {
  expect(utils.parseFlag(text)).toBe(flag)
})

/**
 * One kind is a text and the other a number, and the second type has no name.
 */
const types = [{ code: '7', name: '省级补助', type: '1' }, { code: '8', type: 2 }]

test.each([[{ data: types }], [{ data: { list: types } }], [{ data: { records: types } }], [types]])('the types are found in %j', (reply) => {
  expect(utils.toFundTypeOptions(utils.extractFundList(reply), 1)).toEqual([{ ...types[0], label: '省级补助' }])
})

test('a row keeps its own type name, else takes that of its code, else shows the code', () => {
  const records = [{ typeCode: '7', typeName: '旧名' }, { typeCode: '7' }, { typeCode: '9' }, {}]
  expect(utils.normalizeFundRecords({ data: { records } }, types).map(row => row.typeName)).toEqual(['旧名', '省级补助', '9', ''])
  expect(utils.normalizeFundRecords({ data: null })).toEqual([])
})
