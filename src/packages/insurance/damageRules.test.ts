/*
 * Checks the rules behind the damage form without a screen: how a status is shown, how stored
 * types are read and chosen, and how a report is filled, checked and saved.
 */
import { expect, test } from 'vitest'
import { choiceIn, markedTree, matching, readDamageTypes, toggleType } from './damageTypes'
import { InsuranceUtil } from './InsuranceUtil'
import type { DamageMedia } from './records'
import { entriesOf, failuresOf, placeOf, reportOf } from './report'

test.each([
  [null, '#131313', 'dzd'], [0, '#131313', 'dzd'], [5, '#131313', 'dzd'], [2, '#F38F0D', 'hdz'], ['3', '#00A25B', 'ydg'],
])('status %s is %s with the icon %s', (status, color, icon) => {
  expect(InsuranceUtil.getDamageStatusColor(status)).toBe(color)
  expect(InsuranceUtil.getDamageStatusIcon(status)).toContain(`icon_${icon}`)
})

// Text that is missing, broken or no list has to give an empty list and must not throw.
test.each([null, '', '[]', '[{"name":', '{"name":"路基"}', 'null'])('%j holds no damage types', (text) => {
  expect(readDamageTypes(text)).toEqual([])
})

test('a choice is marked by loose ids, changed under a search, and given in the order of the whole tree', () => {
  // Ids match as '12' to 12 whatever the name. The chosen 99 and 9 are not in the tree and drop
  // out, which leaves one mark under the first category.
  const tree = markedTree([
    { id: 1, name: '路基', code: 'A', child: [{ id: 11, name: '缺口' }, { id: 12, name: '塌方(上)' }] },
    { id: 2, name: '路面', child: [{ id: 21, name: '冲毁' }] },
    { id: 3, name: '其他', child: null },
  ], [{ id: '1', name: '路基', child: [{ id: '12', name: '旧名' }, { id: 99, name: '已撤销' }] }, { id: 9, name: '已撤销' }])
  expect(tree.map(category => category.selectTotal)).toEqual([1, 0, 0])
  expect(matching(tree, '没有')).toEqual([])

  // The type is picked from the search result, but the mark has to land in the whole tree.
  toggleType(tree, matching(tree, '缺')[0].child![0])
  // 缺口 comes first although it was chosen last, 塌方(上) has its name from the tree, and categories
  // without a choice are left out.
  expect(choiceIn(tree)).toEqual([{
    id: 1, name: '路基', code: 'A', select: false, selectTotal: 2,
    child: [{ id: 11, name: '缺口', select: true }, { id: 12, name: '塌方(上)', select: true }],
  }])
})

const place = { address: '北湾', latitude: 24.8, longitude: 118.5, mapAxis: '118.5,24.8', section: { code: 'X1' }, km: '', metres: '' }

// Missing kilometres count as 0, missing metres are left out, and '050' loses its leading zero.
test.each([
  ['12', '', 'K12'], ['', '300', 'K0+300'], ['12', '050', 'K12+50'],
])('kilometres %j and metres %j are saved as %s', (km, metres, pile) => {
  expect(reportOf(null, { ...place, km, metres }, entriesOf(), {} as DamageMedia).faultFile).toBe(pile)
})

test('a stored pile fills both boxes, and an unreadable position leaves none', () => {
  expect(placeOf({ id: 1, faultFile: 'K12' })).toMatchObject({ km: '12', metres: '0' })
  expect(placeOf({ id: 1, mapAxis: 'x' })).not.toHaveProperty('latitude')
})

test('half a position and a size without a digit break their rules', () => {
  const entries = { ...entriesOf(), disaster_lenght: '0', disaster_width: '.', disaster_height: '1.50' }
  // A latitude of 0 counts as no position, even with an address filled in. The sizes '0' and
  // '1.50' pass; '.' has no digit and fails.
  expect(failuresOf({ ...place, latitude: 0 }, entries)).toEqual({ address: '请选择当前位置', disaster_width: '请输入灾毁宽度' })
})
