/*
 * Pins down the pure rules of the patrol package: formatting of figures, the maps of tracks,
 * completion counts, record details, section passages and related events. Each test feeds plain
 * objects to the functions and compares the result, with no page or server involved. Many tables
 * exist to fix which of several field names wins, and that 0 counts as a value where an empty text
 * doesn't. `toMatchObject` is used where only some fields matter, so further fields in a result
 * don't fail those tests.
 */
import { describe, expect, test } from 'vitest'
import { durationText, firstPresent, kilometreText } from './figures'
import { completionRow, completionSection, completionSummary, gradeTags, headOf, isDone, tagText } from './lists/completion'
import { kindOf, recordRow } from './lists/recordRows'
import { buildPatrolTrackMap, decorateOfflinePatrol } from './offline/display'
import { patrolDetail, routeGroups, standardOf } from './record/detail'
import { recordMap } from './record/recordMap'
import { mergeReference } from './record/reference'
import { eventGroups, eventIdsIn, relatedEvent } from './record/relatedEvents'
import { sectionRecordRow, shownSection } from './record/sectionRecords'

describe('figures', () => {
  test('0 is a value, the empty text is not', () => expect(firstPresent(null, '', undefined, 0, 5)).toBe(0))

  // Numeric texts are read like numbers, and what can't be read counts as 0. At most three
  // decimals remain: 1000.5 m is 1.0005 km, shown as 1.001.
  test.each([[500, '0.5'], [0, '0'], [12345, '12.345'], ['1500', '1.5'], [1000.5, '1.001'], [undefined, '0'], ['far', '0']])(
    '%s m are %s km', (metres, text) => expect(kilometreText(metres)).toBe(text))

  // Leading units that are zero are left out, but once hours appear the minutes and seconds stay:
  // 3600 gives 1时0分0秒. Fractions of a second are cut off, and negative input counts as 0.
  test.each([[3725.5, '1时2分5秒'], [3600, '1时0分0秒'], ['125', '2分5秒'], [59, '59秒'], [0, '0秒'], [-4, '0秒'], [null, '0秒']])(
    '%s s are %s', (seconds, text) => expect(durationText(seconds)).toBe(text))
})

describe('a waiting patrol', () => {
  // Built from local parts, not from a UTC text, so the expected clock times hold in whatever time
  // zone the tests run.
  const time = new Date(2025, 2, 1, 8, 30, 5).getTime()
  // Hours don't roll over into days: 90000 s reads 25:00:00. A time that can't be parsed, such as
  // 昨天, is shown as it came, while an empty or absent one becomes '-'.
  test.each([
    [{ duration: 3725.9, distance: 12345 }, { durationText: '01:02:05', distanceText: '12.345' }],
    [{ duration: '90000' }, { durationText: '25:00:00', distanceText: '0.000', startTimeText: '-' }],
    [{ duration: -1, startTime: time, endTime: String(time) }, { durationText: '00:00:00', startTimeText: '2025-03-01 08:30:05', endTimeText: '2025-03-01 08:30:05' }],
    [{ startTime: '2025/03/01 08:30', endTime: '', saveTime: '昨天' }, { startTimeText: '2025-03-01 08:30:00', endTimeText: '-', saveTimeText: '昨天' }],
  ])('%j reads %j', (entry, texts) => expect(decorateOfflinePatrol(entry)).toMatchObject(texts))

  // Up to 800 points are all drawn; beyond that, every second one plus the last. Of 801 points the
  // indexes 0, 2 … 800 make 401. Of 1600 the even indexes make 800 and end at 1598, so the last
  // point, 1599, is added to make 801.
  test.each([[800, 800], [801, 401], [1599, 800], [1600, 801]])('of %i points %i are drawn, and the map fits them all', (count, drawn) => {
    // The second point, which thinning drops, is the northernmost.
    const mapAxis = Array.from({ length: count }, (_, i) => `${i},${i === 1 ? 9 : 0}`).join(';')
    const { polyline: [{ points }], markers, includePoints } = buildPatrolTrackMap({ mapAxis })
    expect([points.length, ...markers.map(({ longitude }) => longitude)]).toEqual([drawn, 0, count - 1])
    // The latitude 9 belongs only to the dropped second point, so this fails if the bounds are
    // taken from the thinned line.
    expect(includePoints).toEqual([{ longitude: 0, latitude: 0 }, { longitude: count - 1, latitude: 9 }])
  })

  // '118' has no latitude and is skipped. The one point left gets a single marker and the centre,
  // but no bounds to fit.
  test.each([
    ['', { hasTrack: false, centerLat: null, markers: [], polyline: [], includePoints: undefined }],
    ['118;119,25', { hasTrack: true, centerLat: 25, centerLng: 119, markers: [{ id: 1 }], includePoints: undefined }],
  ])('the track "%s"', (mapAxis, map) => expect(buildPatrolTrackMap({ mapAxis })).toMatchObject(map))
})

describe('completion', () => {
  // A finished route shows its bare count, an unfinished one shows done/needed. `completeCount` 0
  // beats `alreadyCount` 3, hence '0/3', and `completeInfo: true` makes a route done even at 1 of
  // 3.
  test.each([
    [{}, { title: '- -', status: '0/0', done: false }],
    [{ code: 'X1', name: '甲线', hadCount: '2', totalCount: 2 }, { title: 'X1 甲线', status: 2, done: true }],
    [{ completeCount: 0, alreadyCount: 3, needCount: 3 }, { status: '0/3', done: false }],
    [{ completeCount: 1, needCount: 3, completeInfo: true }, { status: 1, done: true }],
  ])('the route %j', (row, head) => expect(headOf(completionRow(row, 0), true)).toMatchObject(head))

  // Without counts a section is one unit, done or not by `doneStatus` first and `standard` second.
  // Unreadable counts fall back to 0 of 1, yet `doneStatus` 1 still makes the section done; full
  // counts of 2 of 2 do so even against `doneStatus` 0.
  test.each([
    [{ doneStatus: 1 }, [1, 1, true]], [{ standard: '1' }, [1, 1, true]], [{ doneStatus: 2, standard: 1 }, [0, 1, false]], [{}, [0, 1, false]],
    [{ hadCount: 'x', needCount: 'y', doneStatus: 1 }, [0, 1, true]], [{ completeCount: 2, needCount: 2, doneStatus: 0 }, [2, 2, true]],
  ])('the section %j counts %j', (row, counts) => {
    const section = completionSection(row, 0)
    expect([section.completeCount, section.needCount, isDone(section)]).toEqual(counts)
  })

  test.each([[{ startPosition: '西墩', code: 'X1' }, '西墩'], [{ startPosition: '西墩', endPosition: '望岭' }, '西墩-望岭'], [{ code: 'X1' }, 'X1']])(
    'the section %j is named %s', (row, name) => expect(completionSection(row, 0).sectionName).toBe(name))

  test('summary and tags', () => {
    // `sectionTotal` 0 is present and so wins over `sectionCount` 9.
    expect(completionSummary({ assignRoad: 4, sectionTotal: 0, sectionCount: 9, standardTotal: 7 }))
      .toEqual({ routeCount: 4, sectionCount: 0, alreadySectionCount: '0', standardCountText: '0/7', completeRate: '0%' })
    // The tag 全部 carries the sum, in which a null count adds 0. With no tags at all it stands
    // without a number.
    expect(gradeTags([{ sectionTypeName: '国道', count: '2' }, { count: null }]).map(tagText)).toEqual(['全部(2)', '国道(2)', '-(0)'])
    expect(gradeTags([]).map(tagText)).toEqual(['全部'])
  })
})

describe('a record', () => {
  // Ids are compared whole: '55,3' contains the digit 5 but not the id 5. Adding 33 to 5 changes
  // the name, so a mere match on 5 doesn't settle the kind.
  test.each([['5, 33', '市场化巡查'], [[5], '日常巡查'], ['55,3', undefined], [null, undefined]])(
    'of the kinds %j is a %s', (intellDictIds, name) => expect(kindOf({ intellDictIds })?.name).toBe(name))

  test('its card takes the first name that is present', () => {
    expect(recordRow({ roadName: '', routeName: '甲线', sectionCode: 'X1', createUserName: '林', distance: 1500, effeDistanceFormat: 0, overlapLength: 900 }))
      .toMatchObject({ roadText: '甲线 X1', userName: '林', distanceFormat: '1.5', effeDistanceFormat: 0 })
  })

  // The second child has no overlap and the third no length, and one overlap is a text. The sums
  // must cope with both: 400 + 600 = 1000 m covered, 1000 + 1500 = 2500 m of road.
  const children = [{ overlapLength: 400, sectionLength: 1000 }, { sectionLength: 1500 }, { overlapLength: '600' }]
  // In the first case 1000 of 3000 m gives 33.33 per cent, and 3000 m in 700 s is 15.43 km/h. In
  // the second the record's own zeros stand and the children aren't summed. In the third a
  // duration of 0 yields no speed, not a division by zero.
  test.each([
    [{ distance: 3000, duration: 700, children }, { effeDistanceFormat: '1', mileageProp: '33.33', speedPer: '15.43', roadDistanceFormat: '2.5' }],
    [{ distance: 3000, overlapLength: 0, matchRatio: 7, speed: 0, children }, { effeDistanceFormat: '0', mileageProp: 7, speedPer: 0 }],
    [{ duration: 0 }, { distanceFormat: '0', durationFormat: '0秒', mileageProp: undefined, speedPer: undefined }],
  ])('figures that are left out are worked out: %#', (record, figures) => expect(patrolDetail(record)).toMatchObject(figures))

  test.each([['1', '已达标'], [true, '已达标'], ['3', '超速-未达标'], [0, '未达标'], [undefined, '未达标']])(
    'standard %s is %s', (standard, name) => expect(standardOf({ standard }).name).toBe(name))

  test('sections are grouped by route; those without one stand alone', () => {
    const groups = routeGroups([{ rdPathCode: '9', standard: 1 }, {}, { rdPathName: '甲线' }, { rdPathCode: '9', standard: 3 }, {}])
    expect(groups.map(({ roadId, completeCount, needCount }) => [roadId, completeCount, needCount]))
      .toEqual([['9', 1, 2], ['route-1', 0, 1], ['甲线', 0, 1], ['route-4', 0, 1]])
  })

  test('a chosen section runs from the start of its line to the end of its track; no points, no markers', () => {
    // The centre is the middle of the box around line and track: longitudes 1 to 5 give 3,
    // latitudes 1 to 3 give 2. The patrol's own track '9,9' would shift it, so it must stay out
    // while a section is chosen.
    expect(recordMap('9,9', { systemMapAxis: '1,1;5,3', inspectMapAxis: '2,1;3,2' })).toMatchObject({
      centre: { longitude: 3, latitude: 2 }, markers: [{ longitude: 1 }, { longitude: 3 }], polyline: [{ color: '#2D8CFF' }, { color: '#E54857BB' }], margin: 0.0012,
    })
    expect(recordMap('')).toMatchObject({ centre: { latitude: 24.82718, longitude: 118.57696 }, markers: [], polyline: [] })
  })

  test('empty fields of a message overwrite nothing', () => {
    const known = { id: 1, eventIds: '7' }
    expect(mergeReference(known, { masterId: 2, eventIds: '' })).toEqual({ id: 2, eventIds: '7' })
    // `toBe` checks identity: a message with nothing present returns the same object, not an equal
    // copy.
    expect(mergeReference(known, { id: null })).toBe(known)
  })
})

describe('the records of a section', () => {
  // Empty flags don't count towards the total, so '1,,0' is 1 of 2. The start at 23:00 plus 3600 s
  // checks that the date moves on at midnight, and `effeDistance` 500 wins over `overlapLength`
  // 900.
  test.each([
    [{ latlnghitpercent: '1,0,1,1' }, { coordinateProp: '75' }], [{ latlnghitpercent: '1,,0' }, { coordinateProp: '50' }], [{}, { coordinateProp: undefined }],
    [{ startTime: '2025-03-01 08:00:00', duration: 5400 }, { endTime: '2025-03-01 09:30:00' }],
    [{ startTime: new Date(2025, 2, 1, 23).getTime(), duration: '3600' }, { startTime: '2025-03-01 23:00:00', endTime: '2025-03-02 00:00:00' }],
    [{ startTime: '早上', duration: 60 }, { endTime: undefined }], [{ duration: 60 }, { endTime: undefined }],
    [{ effeDistance: 500, overlapLength: 900, distanceRate: 0, inspectSpeeding: 31 }, { effeDistanceFormat: '0.5', mileageProp: 0, speedPer: 31 }],
  ])('%j gives %j', (row, figures) => expect(sectionRecordRow(row)).toMatchObject(figures))

  test('a line without a section is the section', () => {
    expect(shownSection({ name: '甲段', roadCode: 'X1', needCount: 2 })).toMatchObject({ name: '甲段', code: 'X1', cycle: '周期完成情况 0/2' })
  })
})

describe('related events', () => {
  test.each([['12, 15,a,', [12, 15]], [7, [7]], [['3', null, 4], [3, 4]], [null, []]])('the ids in %j', (list, ids) => expect(eventIdsIn(list)).toEqual(ids))

  // The text `stateType` beats the number: 桥梁 with `stateTypeInt` 1 keeps its own name and colour.
  // A `keynote` of 否 is present but adds no tag.
  test.each([
    [{ stateTypeInt: 2, eventSign: '1', keynote: '否' }, ['边坡 yellow', '紧急 red']], [{ stateType: '桥梁', stateTypeInt: 1, isKeynote: 1 }, ['桥梁 green', '重点 yellow']],
    [{ stateTypeInt: 5 }, ['事件 cp']],
  ])('the tags of %j', (event, tags) => expect(relatedEvent(event).tags.map(({ name, colorType }) => `${name} ${colorType}`)).toEqual(tags))

  // Only a number is formatted; a text passes through unchanged, even without seconds.
  test.each([[new Date(2025, 2, 1, 8).getTime(), '2025-03-01 08:00:00'], ['2025-03-01 08:00', '2025-03-01 08:00'], [null, null]])(
    'reported at %j, shown as %j', (createTime, shown) => expect(relatedEvent({ createTime }).createTime).toBe(shown),
  )

  test('groups and hand-overs', () => {
    const detailList = [{ handleStatus: '报送', toUserName: '丁' }, { handleStatus: '处理反馈', fromUserName: '丁', toUserName: '' }]
    // Events 1 and 3 name road and section by different fields but share a key, so they join
    // although event 2 lies between them. The hand-over shows the last step, and its empty
    // `toUserName` leaves no dangling 至.
    const groups = eventGroups([{ id: 1, rdPathCode: 'X1', subName: '甲段', detailList }, { eventId: 2 }, { id: 3, roadCode: 'X1', sectionName: '甲段' }])
    expect(groups).toMatchObject([
      { key: 'X1-甲段', events: [{ uid: 1, handOver: '处理反馈 丁' }, { uid: 3 }] },
      { key: 'no-route-no-section', roadName: '未关联路线', events: [{ uid: 2, handOver: '暂无流转记录', position: '暂无位置' }] },
    ])
  })
})
