/*
 * Pins down the small rules behind the vehicle and camera pages with plain values in and out, so
 * no page or client is opened. Most expectations are tables whose rows sit on the edges of a rule:
 * ties, empty text, missing values and numbers just out of range.
 */
import { expect, test } from 'vitest'
import { alarmPlace, capturedFiles, speedText } from './alarms/alarm'
import { directionOf } from './cameras/pad'
import { afterTick, clusterPoints, matching, type State, type Vehicle } from './fleet/vehicles'
import { alarmTypeOf, cameraKindOf, ofKind } from './kinds'
import { sourcesOf } from './onboard/sources'
import { endText, shifted, startText } from './track/range'
import { stepAngle } from './track/useTrackPlayer'

test('a tick on the map', () => {
  // Each row is one state before, each column the box ticked. "1" acts as the other two together:
  // ticking "2" there leaves "3", and ticking "3" while "2" is on gives "1".
  const after = (before: State | null) => (['1', '2', '3'] as const).map(box => afterTick(before, box))
  expect([after('1'), after('2'), after('3'), after(null)]).toEqual([[null, '3', '2'], ['1', null, '1'], ['1', '1', null], ['1', '2', '3']])
})

test('vehicles are found by name or id in either case, and placed only with two numbers', () => {
  const vehicles: Vehicle[] = [
    { deviceId: 'YH1', label: null, longitude: '118.5', latitude: 24.8, isOnline: true },
    { deviceId: 'a2', label: '澜A·1y', longitude: '', latitude: '', isOnline: true },
    { deviceId: 'b3', label: '洒水车', longitude: 118.5, latitude: null, isOnline: false },
  ]
  expect(matching(vehicles, 'Y').map(vehicle => vehicle.deviceId)).toEqual(['YH1', 'a2'])
  // Coordinates in text become numbers. Empty text has to be refused explicitly, as `Number('')`
  // is 0 and would place the vehicle at 0, 0.
  expect(clusterPoints(vehicles)).toMatchObject([{ id: 'YH1', lnglat: [118.5, 24.8], type: 'vehicle808', data: vehicles[0] }])
})

// A menu code goes before `type`, as the third row shows, and must match whole for alarms:
// "1111031" is not "111103". With a title and no code, `type` decides.
test.each([
  [{ title: 't', menuUrl: '111402' }, 2, 1], [{ title: 't', menuUrl: '111103' }, 1, 2], [{ title: 't', menuUrl: '111201', type: '2' }, 1, 1],
  [{ title: 't', menuUrl: '1111031' }, 1, 1], [{ title: 't', type: '2' }, 2, 2], [{ type: '2', menuUrl: '1114' }, 1, 1], [{ title: 't' }, 1, 1],
])('the query %j means cameras of kind %i and alarms of type %i', (query, kind, type) => {
  expect([cameraKindOf(query), alarmTypeOf(query)]).toEqual([kind, type])
})

test('cameras are told apart by their names', () => {
  const cameras = [{ id: 1, deviceName: '甲在建项目' }, { id: 2, deviceName: '澜A1 车顶' }, { id: 3, deviceName: null }]
  expect([ofKind(cameras, 1), ofKind(cameras, 2)]).toEqual([[cameras[0]], cameras.slice(1)])
  expect(sourcesOf(cameras, '澜A1').map(source => source.camera ?? source.channel)).toEqual([cameras[1], 1, 2, 3, 4])
  // Every name includes "", so an empty plate must be ruled out first; only the four channels
  // remain.
  expect(sourcesOf(cameras, '')).toHaveLength(4)
})

test('a step is measured from east towards north', () => {
  // Latitude comes first in these pairs. South gives atan2(-1, 0) = -90, which is brought to 270;
  // a step on the spot has no angle.
  const steps = [[0, 1], [1, 0], [0, -1], [-1, 0], [0, 0]]
  expect(steps.map(([latitude, longitude]) => stepAngle({ latitude: 0, longitude: 0 }, { latitude, longitude }))).toEqual([0, 90, 180, 270, undefined])
})

test('the day before keeps the start\'s time, and ends with that day', () => {
  // Months count from 0, so this is 1 March and the day before is 28 February. The end at 9:15 is
  // dropped.
  const range = shifted({ start: new Date(2026, 2, 1, 8, 30).getTime(), end: new Date(2026, 2, 1, 9, 15).getTime() }, -1)
  expect([startText(range), endText(range)]).toEqual(['2026-02-28 08:30:00', '2026-02-28 23:59:59'])
})

test('the pad\'s directions', () => {
  // Downwards is positive. The longer side wins, as in -30 against 29; on a tie the vertical one
  // does, and 0, 0 counts as up.
  const touches = [[30, 10], [10, -30], [-30, 29], [20, 20], [-20, -20], [0, 0]]
  expect(touches.map(([dx, dy]) => directionOf(dx, dy))).toEqual(['right', 'up', 'left', 'down', 'up', 'up'])
})

test('an alarm\'s place, speed and files', () => {
  expect(alarmPlace({ latitude: 2480, longitude: '118500' })).toEqual({ latitude: 24.8, longitude: 118.5 })
  // Latitude is divided by 100 and longitude by 1000: 181000 becomes 181, beyond 180.
  for (const alarm of [{ latitude: 24_800_000, longitude: 118_500 }, { latitude: 2480, longitude: 181_000 }, { latitude: null, longitude: 1 }]) {
    expect(alarmPlace(alarm)).toBeNull()
  }
  expect([452, 450, 0, null].map(speed => speedText({ speed }))).toEqual(['45.2km/h', '45km/h', '0km/h', ''])
  // The ending is read from the path, not the query, so "2.ico?x=1.mp4" is a picture. Addresses
  // come back normalised, with a small host and %20 for the space.
  expect(capturedFiles('[http://a/1.JPG, no address.png, http://a/2.ico?x=1.mp4, http://A/3 4.mkv, http://a/5.pdf, javascript:a.png]'))
    .toEqual({ pictures: ['http://a/1.JPG', 'http://a/2.ico?x=1.mp4'], videos: ['http://a/3%204.mkv'] })
  expect([capturedFiles('[]'), capturedFiles(null)]).toEqual([{ pictures: [], videos: [] }, { pictures: [], videos: [] }])
})
