/*
 * Checks the pure rules of the statistics without a browser page: how figures become texts, how a
 * patroller's periods and runs are put together, and what the event list asks for. Small hand-made
 * records go straight into the functions, mostly with fields left out, since the backend may leave
 * out or null nearly all of them. Times are built and read in the local zone, so the expected
 * texts hold wherever the tests run.
 */
import { describe, expect, test } from 'vitest'
import { calendarDay } from '@/components/date/month'
import { asDetail, recordsOfDay } from './bridges/bridgeFigures'
import type { EventListQuery } from './drillDown'
import { donut, kindSlices, ownSlices, sliceText } from './events/donut'
import { factsOf, mediaOf, stateOf, titleOf } from './events/eventFacts'
import { headerTexts, listParams } from './events/eventList'
import { patrollerCards } from './patroller/card'
import { gradesIn, periodDays, periodHeads, periodsOfRoute } from './patroller/periods'
import { groupsOfTypes, routeTotals } from './patroller/routeTotals'
import { runRows, runsQuery, runsWithin, sectionHead } from './patroller/runs'
import { gradeChart, gradeFigures } from './patrols/gradeChart'
import { generalPanels, vlPanels } from './patrols/peoplePanels'
import { isMet } from './pieces/figures'
import type { Panel } from './pieces/panels'
import { networkCards, networkTotal } from './roads/network'

// The limit is 50 itself, as a number or a text, with or without the per cent sign. What is not a
// number as a whole, such as "3/4", is not met.
test.each([['50%', true], [50, true], ['100.00', true], ['49.99%', false], ['', false], [null, false], ['3/4', false]])('a rate of %s is met: %s', (rate, met) => {
  expect(isMet(rate)).toBe(met)
})

test('the network is shown unrounded, and has no total while a grade is missing', () => {
  const network = { countyDistance: 1500, countryDistance: 20.5, villageDistance: 0 }
  expect(networkCards(network).map(({ value }) => value)).toEqual([1.5, 0.0205, 0, 0])
  // 1500 + 20 + 0 metres give 1.520. With the village length null the other two are not added up
  // either, so the total is 0.000 rather than a sum that looks complete.
  expect([{ ...network, countryDistance: 20 }, { ...network, villageDistance: null }, {}].map(networkTotal)).toEqual(['1.520', '0.000', '0.000'])
})

test('the chart turns to thousands of kilometres only above a thousand, and names no province', () => {
  const told = (xDistance: number) => gradeFigures({ xDistance, yDistance: 5000, cDistance: null }).map(({ figure, unit }) => figure + unit)
  // One unit serves all three grades, chosen by the largest need: 1200 kilometres turn the 5
  // kilometres beside them into 0.005 thousand. Exactly 1000 kilometres do not yet switch.
  expect(told(1_200_000)).toEqual(['1.200千公里', '0.005千公里', '0.000千公里'])
  expect(told(1_000_000)).toEqual(['1000.000公里', '5.000公里', '0.000公里'])
  // The level may come as a text, and "2" has to name the county like 2. Levels 0 and 4 leave the
  // title without an area word.
  expect([0, 1, '2', 3, 4].map(level => gradeChart({}, { level }).title!.text!.replace('有效巡查里程', ''))).toEqual(['', '全市', '全区县', '全乡镇', ''])
})

// The same `dayDuration` of 3720 seconds shows as 1时02分 beside a `duration` of 0, but as 0分 where
// `duration` is missing. In the general edition the last two figures are quotients: 1 of 2 patrols
// is 0.5, and 12 of 8 kilometres 1.5. A divisor of 0 or none gives "-".
test.each<[Panel, object, string]>([
  [vlPanels.PatrolCountyXCY, { totalInspectFormat: '3.0', dayInspectTotalFormat: '1.5', duration: 0, dayDuration: 3720, dayCompleteRate: '49.99' }, '3.0 公里|1.5 公里| 1时02分|49.99%'],
  [vlPanels.PatrolTownDBXC, { dayDuration: 3720, dayCompleteRate: null }, '- 公里|- 公里| 0分|0.00%'],
  [generalPanels.PatrolCountyXCY, { totalInspectStr: '3公里', resultInfo: '' }, '3公里|||0.00'],
  [generalPanels.PatrolTownYHRYXC, { managePath: 2, manageDistance: 8, inspectedCount: 1, inspectCount: 2, inspectedDistance: 12 }, '2.0|8.0 公里|0.5|1.5'],
  [generalPanels.PatrolCountyNBRYXC, { managePath: null, inspectedCount: 1, inspectCount: 0, inspectedDistance: 12 }, '0.0|0.0 公里|-|-'],
])('the figures of a person %#', (panel, row, told) => {
  // The first column is cut off, so that the text holds the figures alone.
  expect(panel.columns({ yearMonth: '' }).slice(1).map(column => column.value!(row)).join('|')).toBe(told)
})

describe('a patroller', () => {
  test('the card counts whole hours and leaves kilometres as they are', () => {
    const values = (figures: object) => patrollerCards(figures).map(({ value }) => value)
    // 3599 seconds are one short of an hour and count as 0, whereas 12,500 metres keep their half
    // kilometre.
    expect(values({ monthInspectDuration: 3599, eventSize: 3, weekDistanceCount: 12_500, monthDistanceCount: 0 })).toEqual([0, 3, 12.5, 0])
    expect(values({ monthInspectDuration: 7200 })).toEqual([2, 0, 0, 0])
  })

  test('the summary counts the selected road types, or all', () => {
    // The figures differ enough to tell the sources apart: for 村道 `hadCount` is 2 but there is 1
    // child section. A null `childSection` and a missing `hadCount` add nothing.
    const groups = [
      { roadTypeName: '县道', compleStandardCount: 1, needStandardCount: 3, list: [{ hadCount: 1, childSection: [{}, {}] }, { childSection: null }] },
      { roadTypeName: '村道', compleStandardCount: 0, needStandardCount: 0, list: [{ hadCount: 2, childSection: [{}] }] },
    ]
    const told = (...types: string[]) => {
      const { counts, rate } = routeTotals(groupsOfTypes(groups, new Set(types)))
      return [...counts.map(([, value]) => value), rate].join(' ')
    }
    // An empty set selects all groups, while a set that matches none gives zeros. The rate is
    // taken over the sums, 1 of 3 standards being 33.33%; 0 of 0 is 0.00% and not NaN.
    expect([told(), told('村道'), told('国道')]).toEqual(['3条 3段 3段 33.33%', '1条 2段 1段 0.00%', '0条 0段 0段 0.00%'])
  })

  test('periods', () => {
    const route = { rdPathName: '', rdPathCode: 'X1', inspectTimes: 3, docVoList: [{ statu: 1 }] }
    expect([4, 3, 2, 1, null].map(count => periodHeads(count).join())).toEqual(['一周,二周,三周,四周', '上旬,中旬,下旬', '上半月,下半月', '', ''])
    // Three periods are due and one has a record, so two empty ones fill up the row and the cells
    // stay under their heads.
    expect(periodsOfRoute(route)).toEqual([{ statu: 1 }, {}, {}])
    expect(periodDays({ dateSec: '2024-03-01 00:00:00//2024-03-07 23:59:59' })).toBe('01号-07号')
    // The order is that of the grades, not of the map's keys, and a grade with an empty list is
    // left out.
    expect(gradesIn({ C: [route], Y: [], X: [route] }).map(({ word }) => word)).toEqual(['县道', '村道'])
  })

  test('runs are asked for by what the opener has told', () => {
    const item = { adminUserId: 7, sectionId: 21, rdSectionId: 22 }
    // A single day becomes its first and last second, with the month written without a leading
    // zero. Here `sectionId` is taken; with a `rangeDate` it is `rdSectionId`, and the patroller
    // comes from `road`.
    expect(runsQuery({ item, date: calendarDay('2024-03-05'), selectedTag: 2 })).toEqual([7, 21, '2024-3-05 00:00:00', '2024-3-05 23:59:59', 201])
    expect(runsQuery({ item, rangeDate: 'from//to', road: { adminUserId: 8 } })).toEqual([8, 22, 'from', 'to'])
    // The end of the month is worked out, so February 2024 runs to the 29th.
    expect(runsWithin('month', '2024-02', item, 9)).toEqual([7, 21, '2024-2-01 00:00:00', '2024-2-29 23:59:59', 101])
    // Without the ids it needs the query throws, instead of asking for runs of nobody: a range
    // needs `road`, a day an item that has its ids.
    expect(() => runsQuery({ item, rangeDate: 'from//to' })).toThrow()
    expect(() => runsQuery({ item: {}, date: calendarDay('2024-03-05') })).toThrow()
  })

  // The start may be milliseconds, the same number as a text, or a written date. All three must
  // give the same rows.
  test.each([new Date(2024, 2, 5, 8).getTime(), String(new Date(2024, 2, 5, 8).getTime()), '2024-03-05 08:00:00'])('a run that began at %j, and its section', (startTime) => {
    // Three hits of four make 75.00%. The end is not in the record but follows from the start:
    // 3725 seconds after 08:00:00 is 09:02:05, though the duration itself is shown without its
    // seconds.
    expect(runRows({ distance: 1234, duration: 3725, latlnghitpercent: '1,0,1,1', distanceRate: 66.66, inspectSpeeding: 31, startTime }).map(([, value]) => value))
      .toEqual(['1.234公里', '0.000公里', ' 1时02分', '75.00%', '66.7%', '31.00', '2024-03-05 08:00:00', '2024-03-05 09:02:05'])
    expect(runRows({ latlnghitpercent: null, distanceRate: null }).map(([, value]) => value).slice(3)).toEqual(['0.00%', '0.0%', '0.00', '-', '-'])
    // A `distance` of 0 counts as not told, so the length comes from `dis`. A missing start leaves
    // its side of the dash empty.
    expect(sectionHead({ item: { rdSectionCode: 'X1001', distance: 0, endPosition: '石塘' }, dis: 1500 })).toEqual({ route: '-', code: 'X1001', ends: '-石塘', length: '1.500公里' })
  })
})

test('the records of a bridge are read as a list or in their record, with times as numbers or texts', () => {
  // The records sit on the edges of the day: one minute before its end, its first moment, and the
  // first moment of the next day, which must stay out.
  const records = [{ id: 1, createTime: '2024-03-05 23:59:00' }, { id: 2, createTime: new Date(2024, 2, 5).getTime() }, { id: 3, createTime: '2024-03-06 00:00:00' }]
  for (const data of [records, { bridgeRecordDetailVOList: records }]) expect(recordsOfDay(asDetail(data), '2024-03-05').map(({ id }) => id)).toEqual([1, 2])
  expect(recordsOfDay(asDetail(null), '2024-03-05')).toEqual([])
})

describe('events', () => {
  test('a chart of nothing says so and has no labels; counts that have not come are not 0', () => {
    const told = (counts?: object) => {
      const { label, indicator } = donut('事件发布情况', kindSlices(counts, false))
      return [label!.visible, indicator!.title!.style!.text]
    }
    // `eventPollute` belongs to a kind that is not drawn while the flag is false, so two such
    // events still make an empty chart.
    expect([told({ eventPollute: 2 }), told({ eventOthers: 1 })]).toEqual([[false, '数据为 0'], [true, '事件发布情况']])
    expect([...told(), sliceText(kindSlices(undefined, false)[0])]).toEqual([false, '-', '养护 -'])
  })

  test('a patroller\'s kinds are read by their place', () => {
    const counts = [1, 2, null, 4, 5, 6].map(eventCount => ({ eventCount }))
    // The flag moves the places: without it 其它 is read from the fifth count and the fourth is
    // passed over, with it 其它 is the fourth and two more kinds follow. A null count is 0 here.
    expect(ownSlices(counts.slice(0, 5), false).map(sliceText)).toEqual(['养护 1', '路政 2', '灾毁保险 0', '其它 5'])
    expect(ownSlices(counts, true).map(sliceText).slice(3)).toEqual(['其它 4', '大气污染防治 5', '漫水桥 6'])
    // A list too short for the kinds throws, as a count read from the wrong place would look
    // right.
    expect(() => ownSlices(counts.slice(0, 5), true)).toThrow()
  })

  const chosen = { area: { areaid: 12, level: 3, pAreaid: 1, name: '石塘镇', areaName: '云溪县' }, date: '2024-05', selectedTag: 0 }
  // The type is the slice's whole label with its count, as the chart hands it over, so the word
  // has to be found within the text.
  const slice = (type: string): EventListQuery => ({ ...chosen, from: 0, type })
  const ofKind = (...eventParentCodeS: string[]) => ({ areaid: 12, townid: 12, totalTyple: 3, eventParentCodeS })
  test.each<[EventListQuery, object, string]>([
    [slice('未解决 3'), { areaid: 12, totalTyple: 4, eventIsHandleList: [1] }, '石塘镇,2024-05,未解决 3'],
    [{ ...slice('已解决 9'), selectedTag: 2 }, { areaid: 12, totalTyple: 4, eventIsHandleList: [2], eventTypeCode: '108832' }, '石塘镇,2024-05,已解决 9,夜间'],
    [slice('路政类 4'), ofKind('event_property'), '石塘镇,2024-05,路政类 4'],
    [slice('其它 1'), ofKind('event_others'), '石塘镇,2024-05,其它 1'],
    [slice('保险 2'), ofKind(), '石塘镇,2024-05,保险 2'],
    [{ ...chosen, from: 1, info: { adminUserId: 7, displayName: '许朗' } }, { adminUserId: 7, areaid: 1, totalTyple: 2 }, '许朗,2024-05'],
    [{ ...chosen, from: 1, info: { townid: 5, townName: '北湾村' } }, { townid: 5, areaid: 5, totalTyple: 1 }, '北湾村,2024-05'],
  ])('the list behind a figure %#', (query, params, header) => {
    // The strict comparison also fails on a key that is there but undefined, so `eventTypeCode`
    // must be absent unless a tag asks for it. A patroller's row takes the parent area, 1, and a
    // town's row its own id in both fields.
    expect(listParams(query)).toStrictEqual({ yearmonth: '2024-05', level: 3, eventIsHandleList: [], ...params })
    expect(headerTexts(query).join()).toBe(header)
  })

  test('the detail of an event that tells little', () => {
    // Neither the status nor the object type is a known code, so the event has no state and an
    // empty category, while status 0 is a real state and must not be taken for missing.
    const event = { status: 3, eventObjectType: 0, endPosition: '石塘' }
    expect([titleOf(event), stateOf(event), stateOf({ status: 0 })?.name]).toEqual(['-', undefined, '待审批'])
    expect(factsOf(event)).toEqual(expect.arrayContaining([{ title: '类别', value: '', color: '#315DFB' }, { title: '所在路段', value: ' - 石塘' }]))
    // `picturePathAll` goes first and is split at its commas. `picture` is used only where
    // `picturePath` is there too; alone it gives no media.
    expect([{ picturePathAll: 'a,b', picturePath: 'c' }, { picturePath: 'c', picture: ['d'] }, { picture: ['d'] }].map(mediaOf)).toEqual([['a', 'b'], ['d'], []])
  })
})
