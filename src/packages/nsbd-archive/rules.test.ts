/*
 * Checks the two pure parts of the archive, the sorting of records into map shapes and the rows of
 * a detail, from tables of small records without a page or server.
 */
import { expect, test } from 'vitest'
import { canalRows, farmlandRows, riverRows, type DetailRows } from './detailRows'
import type { WaterArchiveRecord } from './nsbdArchiveApi'
import { buildArchiveGeometry } from './status'

/**
 * Three corners that no straight line joins, as longitude and latitude.
 */
const [a, b, c] = [[110.1, 20.2], [110.2, 20.3], [110.3, 20.2]]

// Unreadable pairs are dropped before counting: in the sixth case two of four remain, so even with
// outlines allowed a line is drawn.
test.each([
  ['110.1,20.2', true, { point: [{ lnglat: a }] }],
  ['110.1,20.2;', false, { point: [{ lnglat: a }] }],
  ['110.1,20.2;110.2,20.3', true, { line: [{ path: [a, b] }] }],
  ['110.1,20.2;110.2,20.3;110.3,20.2', false, { line: [{ path: [a, b, c], strokeColor: '#3B82F6' }] }],
  ['110.1,20.2; 110.2,20.3;110.3,20.2;', true, { polygon: [{ path: [a, b, c], fillColor: '#FF6B6B' }] }],
  ['110.1,20.2;abc,20.3;110.4, ;110.3,20.2', true, { line: [{ path: [a, c] }] }],
  ['abc,20.2', false, { unplaced: [{ mapAxis: 'abc,20.2' }] }],
  [null, true, { unplaced: [{ mapAxis: null }] }],
])('the coordinates %s (as outlines: %s) are drawn as far as they can be read', (mapAxis, asPolygons, drawn) => {
  // `toMatchObject` compares the length of arrays, so the empty lists prove that the record went
  // nowhere else.
  expect(buildArchiveGeometry([{ id: 1, mapAxis }], asPolygons)).toMatchObject({ point: [], line: [], polygon: [], unplaced: [], ...drawn })
})

test('what is no list draws nothing', () => {
  expect(buildArchiveGeometry({} as never)).toEqual({ point: [], line: [], polygon: [], unplaced: [] })
})

test.each<[string, DetailRows, Partial<WaterArchiveRecord>, unknown]>([
  ['河流级别', riverRows, { level: 5 }, '未知'],
  ['是否列养', riverRows, { isNomaint: '1' }, '是'],
  ['是否列养', riverRows, {}, '否'],
  ['所属乡镇', canalRows, { areaName: '云溪县-石塘镇-东村' }, '石塘镇'],
  ['所属乡镇', farmlandRows, { areaName: '云溪县' }, '-'],
  ['地址坐标', farmlandRows, { mapAxis: ',' }, '-'],
  ['管护员', canalRows, { mainName: '丁舟明' }, '-'],
])('the row %s follows its record (%#)', (label, rows, record, value) => {
  // A missing row throws at `!`, while a row without a value counts as '-'.
  expect(rows({ id: 1, ...record }).find(row => row.label === label)!.value ?? '-').toBe(value)
})
