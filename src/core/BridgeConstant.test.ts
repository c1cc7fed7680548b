/*
 * Checks the look-ups by patrol kind and by menu code, with numbers and texts as input. Kinds
 * without a look of their own, such as 501 and null, share the fallback: empty name, empty icon
 * and grey.
 */
import { expect, test } from 'vitest'
import { BridgeConstant } from './BridgeConstant'

// An empty file name expects an empty icon, without the folder before it.
test.each([
  [101, '日间', '#F9A34B', 'icon_patrol_day.png'],
  ['102', '夜间', '#2E5BFE', 'icon_patrol_night.png'],
  [201, '经常', '#00B7CC', 'icon_patrol_often.png'],
  [501, '', '#404040', ''],
  [null, '', '#404040', ''],
])('the patrol kind %j has its name, colour and icon', (kind, name, color, file) => {
  expect(BridgeConstant.getDetailTypeName(kind)).toBe(name)
  expect(BridgeConstant.getDetailTypeColor(kind)).toBe(color)
  expect(BridgeConstant.getDetailTypeIcon(kind)).toBe(file && `/static/icons/dailyPatrol/${file}`)
})

test('only the two fixed bridge menus give a kind', () => {
  expect([108821, '108822', 108824, 108811, undefined].map(BridgeConstant.menuCodeToDetailType)).toEqual([101, 102, null, null, null])
})
