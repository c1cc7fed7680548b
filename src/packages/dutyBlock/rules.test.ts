/*
 * Pins down the pure functions behind the block map by tables of inputs and results, without
 * opening a page. The area cases share one small tree from a province down to a village.
 */
import { expect, test } from 'vitest'
import { buildSelectedAreaTabs } from './bar/tabsTo'
import { archiveRouteOf, placeOf, titleOf } from './features'
import { allLayers, typeListOf } from './layers'
import { areaLevelOfId, isOutlined, shapeOf } from './map/areas'
import { blockCqlFilter } from './map/cqlFilter'
import { areaConditions, focusOf, patrollerBlocks, readOwnIds } from './page/dutyBlock/conditions'

/**
 * A city and a county are both called 市, so the cases tell areas apart by id. The levels are
 * worked out from the ids.
 */
const areas = [[990000, 0, '省'], [990100, 990000, '市'], [990200, 990000, '邻市'], [990123, 990100, '市'], [990123101, 990123, '镇'], [990123101200, 990123101, '村']]
  .map(([areaid, pAreaid, name]) => ({ areaid: Number(areaid), pAreaid: Number(pAreaid), name: String(name), level: areaLevelOfId(areaid)! }))

// Empty lists, '' and null add no condition, but a provCode of 0 does. The parts come in a fixed
// order, whatever the order of the inputs.
test.each([
  [{ typeList: [], gridIdList: [], areaid: '', city: null }, ''],
  [{ typeList: typeListOf({ ...allLayers(false), slope: true, bridge: true }) }, 'type in (\'小桥\',\'中桥\',\'大桥\',\'边坡\')'],
  [{ gridIdList: [7, '8'], villageid: 5, townCode: '4', areaid: 3, city: 2, provCode: 0, typeList: [100, 101] },
    'type in (100,101) and prov_code = 0 and city = 2 and areaid = 3 and town_code = 4 and villageid = 5 and grid_id in (\'7\',\'8\')'],
])('the filter for %j', (inputs, filter) => expect(blockCqlFilter(inputs)).toBe(filter))

// The village finds its town and county by climbing the chain. With an empty list the county falls
// back to 77, and townCode is undefined, which toEqual takes as absent.
test.each([
  [990000, 0, areas, { provCode: 990000 }],
  [990100, 1, areas, { city: 990100 }],
  [990123, 2, areas, { areaid: 990123 }],
  [990123101, 3, areas, { areaid: 990123, townCode: 990123101 }],
  [990123101200, 4, areas, { areaid: 990123, townCode: 990123101, villageid: 990123101200 }],
  [990123101200, 4, [], { areaid: 77, villageid: 990123101200 }],
  [1234, undefined, areas, {}],
])('the conditions of area %i at level %s', (id, level, known, conditions) => expect(areaConditions({ id, level }, known, 77)).toEqual(conditions))

// In the second case 9 is not the patroller's and drops out, while 3 and '1' keep their types and
// the order of ticking. An answer that is no array counts as no blocks.
test.each([
  [[1, ' 2 ', null, '', '1'], [], ['1', '2']],
  [[1, 2, 3], [3, 9, '1'], [3, '1']],
  [[1, 2], [9], ['-1']],
  [[], [], ['-1']],
  [{ list: [1] }, [1], ['-1']],
])('a patroller with the blocks %j who has ticked %j sees %j', (own, ticked, shown) => expect(patrollerBlocks(readOwnIds(own), ticked)).toEqual(shown))

test('a patroller\'s focus is their county, where they have one', () => {
  expect(focusOf({ areaid: 990123101, areaName: '镇', countyId: 990123, countyName: '县' })).toEqual({ id: 990123, name: '县' })
  // A county name without a county id is passed over, so that id and name belong to the same area.
  expect(focusOf({ areaid: 990100, areaName: '市', countyName: '县' })).toEqual({ id: 990100, name: '市' })
})

test('levels by the digits of an id, and which of them are outlined', () => {
  expect([990000, '990100', 990123, 990123100, 990123101200, 9901230, '', null].map(areaLevelOfId)).toEqual([0, 1, 2, 3, 4, undefined, undefined, undefined])
  const rows = [{ areaId: 990123 }, { areaId: 990123101 }, { areaId: 990123101, level: 2 }, { areaId: 5 }].map(row => ({ ...row, areaName: '' }))
  // A level given in the row goes before the one from its id, so the second 990123101 is outlined.
  // So is 5, which has no level.
  for (const limits of [{ maxBoundaryLevel: 3 }, { currentLevel: 2 }]) expect(rows.map(row => isOutlined(row, limits))).toEqual([true, false, true, true])
  expect(isOutlined({ areaId: 990123101200, areaName: '' }, { currentLevel: 3 })).toBe(true)
})

test('a district is drawn by its longest ring, and labelled at its centre or amid its points', () => {
  // Of the middle ring's five entries 'x,1' and '7' are no points. The other three have their mean
  // at (6 / 3, 3 / 3), which is [2, 1].
  const polyline = '9,9;8,8|0,0;x,1;6,0;7;0,3|1,1;2,2;3,3'
  expect(shapeOf({ polyline })).toEqual({ ring: [[0, 0], [6, 0], [0, 3]], centre: [2, 1] })
  expect(shapeOf({ polyline, center: '4,5' })?.centre).toEqual([4, 5])
  expect([shapeOf({ polyline: '0,0;1,1' }), shapeOf({})]).toEqual([undefined, undefined])
})

// Codes are encoded, so that '&' and '#' can't cut the query short.
test.each([
  [{ type: '中桥', code_id: 'a&b' }, '/packages/bridge/pages/file/BridgeFileInfo?codeId=a%26b'],
  [{ type: '特长隧道', code_id: 4 }, '/packages/tunnel/pages/file/TunnelFileInfo?codeId=4'],
  [{ type: '108', rd_path_code: 'C1', code: 'C1#2' }, '/packages/road/roadInfo?rdPathCode=C1&code=C1%232'],
  [{ type: 100, code: 'G1' }, undefined],
  [{ type: 109, rd_path_code: 'C1', code: 'C12' }, undefined],
  [{ type: '边坡', code_id: 1 }, undefined],
])('the archive of %j', (feature, route) => expect(archiveRouteOf(feature)).toBe(route))

test('title and place of a card', () => {
  const ends = { start_position: '甲', end_position: '乙' }
  expect([{ ...ends, name: '桥' }, ends, { start_position: '甲' }].map(titleOf)).toEqual(['桥', '甲 - 乙', ''])
  expect([{ area_name: '县', town_name: '镇' }, { town_name: '镇' }, {}].map(placeOf)).toEqual(['县-镇', '镇', ''])
})

// A tab is compared by its title, the number of its areas and the chosen one. The town gets no
// tabs at all.
test.each([
  [990000, [['省', 2, 990100]]],
  [990200, [['省', 1, 990000], ['邻市', 2, 990200]]],
  [990123, [['省', 1, 990000], ['市', 2, 990100], ['市', 1, 990123]]],
  [990123101, undefined],
])('the chooser of a province that shows %i', (selected, tabs) => {
  expect(buildSelectedAreaTabs(areas, 990000, selected, 2)?.map(({ title, areas, chosen }) => [title, areas.length, chosen?.areaid])).toEqual(tabs)
})
