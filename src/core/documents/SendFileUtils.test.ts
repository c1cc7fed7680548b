/*
 * Checks the helpers for distributed documents with numbers, numeric texts, null and values out of
 * range, since records may hold any of these.
 */
import { expect, test } from 'vitest'
import * as send from './SendFileUtils'

test('document distribution speaks of levels, states and progress', () => {
  // Level 9 doesn't exist: its colour falls back to the blue of level IV, its description to an
  // empty text.
  expect([send.getWarningLevelColor(9), send.getWarningLevelColor('3'), send.getWarningLevelDesc('2'), send.getWarningLevelDesc(9), send.getSendTypeLabel('1')])
    .toEqual(['#2378F7', '#F6BE18', '橙色预警', '', '应急叫应'])
  // The level is compared strictly, so the text '0' gets the normal tabs and only the number 0
  // those of a province.
  expect([0, 1, '0'].map(level => send.getTabsForLevel(level).map(tab => tab.apiType))).toEqual([[1, 3], [1, 2, 4, 3], [1, 2, 4, 3]])
  expect([120, -5, 33.5, 'x', null].map(send.formatProgressPercent)).toEqual(['100%', '0%', '34%', '0%', '0%'])
  expect(['2026-01-02 03:04', '2026-01-02 03:04:05', null].map(send.normalizeMinuteTime)).toEqual(['2026-01-02 03:04:00', '2026-01-02 03:04:05', ''])
  expect([send.toDayStart('2026-01-02'), send.toDayEnd('2026-01-02'), send.toDayEnd('')]).toEqual(['2026-01-02 00:00:00', '2026-01-02 23:59:59', undefined])
  expect(send.splitSemicolonList(' a.pdf; ;b.doc;')).toEqual(['a.pdf', 'b.doc'])
  expect([1, '1', 0, null].map(send.getSignStateText)).toEqual(['已签收', '已签收', '未签收', '未签收'])
  expect([0, '1', 2, null].map(send.getForwardStateText)).toEqual(['未转发', '已转发', '', ''])
  // The entry with area 0 is dropped from the normalized list, yet its name is still joined; the
  // nameless one is the other way round.
  const list = [{ value: '11', areaName: '云溪镇', level: 3 }, { areaid: 0, name: '无' }, { areaid: 12, name: '' }]
  expect(send.normalizeAreaList(list)).toEqual([{ areaid: 11, name: '云溪镇', level: 3 }, { areaid: 12, name: '', level: undefined }])
  expect(send.joinAreaNames(list)).toBe('云溪镇、无')
})

test('a row without a sign state but with counts was sent by the user', () => {
  expect(send.isSentTaskRow({ signState: 0 }, 'sent')).toBe(true)
  expect(send.isSentTaskRow({ totalCount: 3 }, 'pending')).toBe(false)
  // A null `signTime` still marks a received row, because only undefined counts as absent.
  expect([{ totalCount: 3 }, { totalCount: 3, signState: 0 }, { totalCount: 3, signTime: null }, {}, null].map(row => send.isSentTaskRow(row, 'all')))
    .toEqual([true, false, false, false, false])
})
