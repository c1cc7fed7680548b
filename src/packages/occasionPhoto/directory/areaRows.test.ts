/*
 * Checks how the area rows of the directory form are filled, shown and turned back into fields to
 * save. One small table of areas serves all the tests. `rowsOf` runs `firstRows` and then
 * `completeRows` on it, the order in which the form gets its data, and the tests go on from there
 * with picks and `areaFields`. Each call makes new rows, so the picks of one test don't reach
 * another.
 */
import { expect, test } from 'vitest'
import { areaFields, completeRows, firstRows, pickCity, pickDistrict } from './areaRows'
import type { RoadLeader } from './RoadDirectoryApi'

/**
 * Both cities have a 城关区 (11 and 21), so a name alone doesn't identify a district. 直管县 has a
 * county's level 2 but hangs right under the province.
 */
const table: [areaid: number, pAreaid: number, name: string, level: number][] = [
  [1, 0, '某省', 0],
  [10, 1, '甲市', 1], [11, 10, '城关区', 2], [111, 11, '东镇', 3], [1111, 111, '东村', 4],
  [20, 1, '乙市', 1], [21, 20, '城关区', 2], [22, 20, '南县', 2],
  [30, 1, '直管县', 2], [301, 30, '西镇', 3], [3011, 301, '西村', 4],
]
const areas = table.map(([areaid, pAreaid, name, level]) => ({ areaid, pAreaid, name, level, pName: table.find(([id]) => id === pAreaid)?.[2] }))

function rowsOf(areaid: number, record?: RoadLeader) {
  const { level, name } = areas.find(area => area.areaid === areaid)!
  const user = { areaid, level, areaName: name }
  const rows = firstRows(user, record)
  completeRows(rows, areas, user, record)
  return rows
}
const fixed = { picksCity: false, picksDistrict: false, showsDistrict: false, showsTown: true }

test.each([
  [1, ['', '', ''], { picksCity: true, picksDistrict: true, showsDistrict: false, showsTown: false, cities: ['甲市', '乙市', '直管县'] }],
  [20, ['乙市', '', ''], { picksCity: false, picksDistrict: true, showsDistrict: true, showsTown: false, districts: ['城关区', '南县'] }],
  [11, ['甲市', '城关区', ''], fixed],
  [30, ['直管县', '直管县', ''], fixed],
  [111, ['甲市', '城关区', '东镇'], fixed],
  [301, ['直管县', '直管县', '西镇'], fixed],
  [1111, ['甲市', '城关区', '东镇'], fixed],
  [3011, ['直管县', '直管县', '西镇'], fixed],
])('a user of the area %s starts with %j', (areaid, [areaName, regionName, townName], layout) => {
  expect(rowsOf(areaid)).toMatchObject({ areaName, regionName, townName, ...layout })
})

test('a city offers its districts, a district shows the town, and a county under the province has no districts', () => {
  const rows = rowsOf(1)
  pickCity(rows, areas, '乙市')
  expect(rows).toMatchObject({ showsDistrict: true, showsTown: false, districts: ['城关区', '南县'] })
  expect(areaFields(rows, areas)).toMatchObject({ areaid: 20, regionName: '', regionId: -1 })
  pickDistrict(rows, '城关区')
  // Picking the city already held returns early, so 城关区 survives; a different city would clear it.
  pickCity(rows, areas, '乙市')
  expect(rows.showsTown).toBe(true)
  // 21 and not 11, because the chosen city's own districts are searched before the whole list.
  expect(areaFields(rows, areas)).toMatchObject({ areaid: 20, regionId: 21 })
  pickCity(rows, areas, '直管县')
  expect(rows).toMatchObject({ regionName: '', showsDistrict: false, showsTown: true })
})

test('a record keeps its district, even one that is no more, until another city is picked', () => {
  const rows = rowsOf(1, { id: 1, areaid: 10, areaName: '甲市', regionId: 77, regionName: '旧区' })
  expect(rows).toMatchObject({ regionName: '旧区', showsDistrict: true, showsTown: true, districts: ['城关区'] })
  // No area is called 旧区, so both lookups fail and the record's own 77 is sent.
  expect(areaFields(rows, areas).regionId).toBe(77)
  pickCity(rows, areas, '乙市')
  expect(areaFields(rows, areas)).toMatchObject({ areaid: 20, regionName: '', regionId: -1 })
})

test('a record\'s empty values are not filled with the user\'s, and an unknown city can\'t be saved', () => {
  const rows = rowsOf(111, { id: 1, areaid: 99, areaName: '旧市' })
  expect(rows).toMatchObject({ areaName: '旧市', regionName: '', townName: '' })
  expect(() => areaFields(rows, areas)).toThrow('旧市')
})
