/*
 * Checks that the outlines of all areas nest properly and that the district look-up hands them out
 * as text.
 */
import { expect, test } from 'vitest'
import county from '../county.json' with { type: 'json' }
import { inside, lookUp } from './lookups.ts'
import { outlineOf } from './outlines.ts'

test('every area has an outline of its own, with its middle inside it and inside the area above', () => {
  // An area without a parent is tested against itself twice.
  const astray = county.areas.filter(({ areaid, pAreaid }) => ![areaid, pAreaid || areaid].every(id => inside(outlineOf(areaid).centre, outlineOf(id).rings[0])))
  expect(astray).toEqual([])
  // Rings are compared as text, since equal arrays would still count as different in a Set.
  expect(new Set(county.areas.map(({ areaid }) => String(outlineOf(areaid).rings[0]))).size).toBe(county.areas.length)
  expect(outlineOf(990123).rings[0].every(point => inside(point, outlineOf(990100).rings[0]))).toBe(true)
  expect(lookUp('v3/config/district', { keywords: '990123101200', extensions: 'all' })).toMatchObject({ districts: [{ name: '北湾村', polyline: expect.stringContaining(';') }] })
})
