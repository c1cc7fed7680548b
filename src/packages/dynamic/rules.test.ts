/*
 * Checks the rules behind the situation maps: which layers start switched on, how records become
 * markers, cards and road lines, and which roads are asked for at which area and zoom. Most cases
 * pass plain records straight to a function. The first test also needs state, so it fills the
 * session and the settings before it asks for the layers.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import type { RoadSection } from '@/core/roads/RoadAPI'
import { useToken } from '@/core/session'
import { settings } from '@/settings'
import { markerCard, roadCard } from './cards'
import { firstLayers, type LayerFilterModel } from './layerChoice'
import { eventMarker, patrollerMarker, pointMarker, structureMarker, wellLidMarker } from './markers'
import { imageTypesAt, needsNewImage, roadsOf } from './roadChoice'
import { sectionLines } from './sectionLines'

// Level and user type come both as numbers and as text, since the code converts them. The town's
// patroller has area 990123102, which does not contain 990123101, so only the level switches the
// roads on. Area 990123101200 does contain it.
test.each([
  ['a county user', { areaid: 990123, level: 2, userAuthType: 1 }, '990123101', ['user']],
  ['a town\'s patroller', { areaid: 990123102, level: '3', userAuthType: '3' }, '990123101', ['road']],
  ['a patroller in the area of the report', { areaid: 990123101200, level: 4, userAuthType: 3 }, '990123101', ['road', 'bridge', 'user', 'isAnnualReport']],
  ['a patroller while no such area is set', { areaid: 990123, level: 2, userAuthType: 3 }, '', []],
])('the first layers of %s', (_, loginData, area, on) => {
  // A fresh store has to be active before `useToken` is called, and the login data set before
  // `firstLayers` reads the user.
  setActivePinia(createPinia())
  useToken().loginData = loginData
  settings.annualReportAreaCode = area
  // Comparing with `true` drops the year and the empty list of codes. The names come in the order
  // in which `firstLayers` writes them.
  expect(Object.entries(firstLayers()).filter(([, value]) => value === true).map(([key]) => key)).toEqual(on)
})

test('a marker has the type of its state, an id within its layer, and the card of its kind', () => {
  // One record serves all builders, so it carries both ids and both names of the place. The shared
  // number 3 shows that the layer's prefix keeps the ids apart.
  const record = { id: 3, eventId: 3, eventLevel: 1, mapAxis: '118.5,24.8', axis: '118.5,24.8' }
  // Eight calls give seven markers, because the last tunnel has no place.
  const markers = [
    patrollerMarker(record), eventMarker(record), eventMarker({ ...record, eventState: 5 }), wellLidMarker(record), pointMarker({ ...record, typeCode: 1103 }),
    structureMarker('bridge')({ ...record, isInspect: 2 }), structureMarker('tunnel')({ ...record, isInspect: 0 }), structureMarker('tunnel')({ id: 4, mapAxis: null }),
  ].flat()
  expect(markers.map(marker => [marker.type, marker.id, markerCard(marker)?.detail.message])).toEqual([
    ['personnel', 'personnel-3', undefined], ['event', 'event-3', 'senderModel'], ['event_5', 'event-3', 'senderModel'], ['point', undefined, 'pointInfo'],
    ['point_1103', undefined, 'pointInfo'], ['bridge_1', 'bridge-3', 'bridgeInfo'], ['tunnel', 'tunnel-3', 'tunnelInfo'],
  ])
})

test('the road card reads the archive\'s keys and the map server\'s alike', () => {
  const own = roadCard({ code: 'A&1', rdPathCode: 'X 1', rdPathName: '云枫线', startPosition: '甲', endPosition: '乙', startPile: 0, endPile: 2.35, startAxis: '1,2', townName: '云溪镇' }, true)
  const served = roadCard({ code: 'A&1', rd_path_code: 'X 1', rd_path_name: '云枫线', start_position: '甲', end_position: '乙', start_pile: 0, end_pile: 2.35, start_axis: '1,2', town_name: '云溪镇' }, true)
  // `record` is blanked on both sides, so the comparison covers just the other fields of the
  // cards.
  expect({ ...served, record: null }).toEqual({ ...own, record: null })
  // The space and the ampersand must arrive encoded, or `A&1` would break up the query of the
  // address.
  expect(own).toMatchObject({ title: 'X 1 云枫线', goal: { place: '1,2', title: '甲' }, detail: { url: '/packages/road/roadInfo?rdPathCode=X%201&code=A%261' } })
  expect(own.rows.map(([, value]) => value)).toEqual(['A&1', '甲 - 乙', 'K0 - K2+350', '云溪镇'])
})

test('sections are drawn route by route in the look of their class, labelled only in the area of the report', () => {
  // The G route is spread over positions one, three and five, to prove that its sections are
  // gathered before the other routes follow.
  const sections = ['G37155', 'y002', 'G37155', 'Z9', 'G37155'].map(rdPathCode => ({ rdPathCode, mapAxis: '118.5,24.8;118.6,24.9' }) as RoadSection)
  const looks = (inArea: boolean) => sectionLines(sections, inArea).map(({ color, strokeWeight, text }) => `${color} ${strokeWeight} ${text}`.trim())
  // Lowercase `y002` still gets the look of class Y, and `Z9`, whose letter has no class, gets the
  // fallback.
  expect(looks(false)).toEqual(['#B82D75 5', '#B82D75 5', '#B82D75 5', '#68B7E6 3', '#02b2ab 5'])
  // Of three sections the label goes to index floor(3 / 2) = 1, cut to four characters; a route
  // with one section is labelled at index 0.
  expect(looks(true)).toEqual(['#ee5435 5', '#ee5435 5 G371', '#ee5435 5', '#4e1333 3 y002', '#02b2ab 5 Z9'])
  expect(sectionLines(sections, false)[0].path).toEqual([[118.5, 24.8], [118.6, 24.9]])
})

test('the map server is asked by the area\'s level, for the road types of the zoom', () => {
  const model = (chosen: object) => ({ annualYear: 2029, ...chosen }) as LayerFilterModel
  // Levels 3 and 4 lie past the three listed names, so both fall back to `townCode`. The area's
  // key is written first, hence the index 0.
  expect([0, 1, 2, 3, 4].map(level => Object.keys(roadsOf(model({}), { areaid: 7, level }))[0])).toEqual(['provCode', 'city', 'areaid', 'townCode', 'townCode'])
  expect([false, true].map(annualReport => roadsOf(model({ annualReport }), { areaid: 7, level: 2 }).annualYear)).toEqual([undefined, 2029])
  // Zoom 11.9 is still too far out for the lesser roads; 12 is the first that brings them in.
  expect(imageTypesAt(model({ road: true }), 11.9)).toEqual([100, 101, 105])
  expect(imageTypesAt(model({ road: true, road_108: true }), 12)).toEqual([100, 101, 105, 102, 103, 104, 106, 107, 108])
  expect(imageTypesAt(model({ road_108: true }), 12)).toEqual([108])
})

// At zoom 13 the limit is 0.1 / 2 ** 2 = 0.025 degrees: 0.02 stays within it, 0.03 goes beyond it
// in either direction. Zoom 13.1 needs a new image without any move.
test.each([[13, 0.02, 0.02, false], [13, 0.03, 0, true], [13, 0, -0.03, true], [13.1, 0, 0, true]])(
  'an image of zoom 13 at zoom %d, moved by %d and %d degrees, is made anew: %s', (zoom, east, north, wanted) => {
    // Both corners shift together, so the middle moves by exactly x and y.
    const at = (level: number, x: number, y: number) => ({ zoom: level, bounds: { lb: [118 + x, 24 + y] as [number, number], rt: [119 + x, 25 + y] as [number, number] } })
    expect(needsNewImage(at(13, 0, 0), at(zoom, east, north))).toBe(wanted)
  })
