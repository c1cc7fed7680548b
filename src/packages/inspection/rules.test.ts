/*
 * Checks the rules behind the inspection pages without opening a page: kinds and menus, deadlines
 * and distances, rates of completion, and the texts of cells and reports. Several tests put two
 * pages side by side, because they word the same missing value differently.
 */
import { expect, test } from 'vitest'
import { deadlineOf, distanceTo, matching } from './choice/routeFigures'
import { passageRows } from './completion/passageRows'
import { classWordOf, periodOf } from './completion/roadClasses'
import { totalsOf } from './completion/totals'
import { route } from './inspection.fixture'
import { eventMenuCode, kindToStart, menuOfKind, switchesOf } from './kinds'
import { recordCell } from './records/recordCell'
import { routesOf, sectionRows, taskTimes } from './report/reportTexts'

/**
 * A time without a zone is read as local time, so the expected texts hold in whichever zone the
 * tests run.
 */
const at = (time: string) => new Date(time).getTime()

// Menus come as numbers or as strings and must give the same result. An unknown or missing menu
// starts kind 0 and has no code for events.
test.each([
  [108811, 101, '108831'], ['108812', 102, '108832'], [108813, 201, '108833'], ['108814', 501, '108834'], [108101, 0, null], [null, 0, null],
])('the menu %j starts the kind %j, and its events have the code %j', (menu, kind, eventCode) => {
  expect([kindToStart(switchesOf(menu)), eventMenuCode(menu)]).toEqual([kind, eventCode])
})

test('a running inspection of an unknown kind belongs to the daily menu', () => {
  expect([102, '201', 501, 0].map(menuOfKind).map(Object.values)).toEqual([['夜间', 108812], ['经常', 108813], ['日常', 108814], ['日常', 108814]])
})

// Calendar days count, not hours. 50 hours over three midnights are green, yet 70 hours over two
// are orange, as are 20 minutes over one; the same day is red.
test.each([
  ['2025-05-30T23:00', '2025-06-02T01:00', '#00A25B'],
  ['2025-05-30T01:00', '2025-06-01T23:00', '#F38F0D'],
  ['2025-05-31T23:50', '2025-06-01T00:10', '#F38F0D'],
  ['2025-05-30T01:00', '2025-05-30T23:59', '#ED4837'],
])('seen at %s, the earliest deadline %s is %s', (now, end, color) => {
  // The earliest end stands between a later one and a missing one, so neither the order nor the
  // gap may matter.
  const childSection = [at('2026-01-01T00:00'), at(end), undefined].map(endTime => ({ sectionId: 1, code: '', endTime }))
  expect(deadlineOf(route('X1', { childSection }), at(now))).toEqual({ text: end.slice(0, 10), color })
})

test('a route is as far away as the nearest readable end of its sections', () => {
  const here = { longitude: 118, latitude: 24 }
  // The end at 24.01 is a hundredth of a degree away, about 1.112 kilometres, against some 111 for
  // the start. The unreadable "?" is passed over.
  const childSection = [{ sectionId: 1, code: '', startAxis: '118,25', endAxis: '118,24.01' }, { sectionId: 2, code: '', startAxis: '?' }]
  expect([distanceTo(route('X1', { childSection }), here), distanceTo(route('X1', { childSection })), distanceTo(route('X2'), here)]).toEqual(['1.112', '0', '-'])
})

// A route counts as inspected from its `hadCount`. The keyword is looked for in the code as well
// as in the name, and both conditions must hold.
test.each([
  ['全部', '', 'G1 X2'], ['已巡查', '', 'G1'], ['未巡查', '', 'X2'], ['全部', 'X', 'X2'], ['全部', '石塘', 'G1'], ['未巡查', '石塘', ''],
])('the routes that are %s and hold "%s"', (state, keyword, codes) => {
  expect(matching([route('G1', { name: '石塘路', hadCount: 1 }), route('X2')], state, keyword).map(({ code }) => code).join(' ')).toBe(codes)
})

test('the rate of completion is that of the sums', () => {
  // 3 of 4 + 4 is 37.50%: a missing count adds nothing, but the need of B still weighs. With no
  // need at all the rate is 0.00% rather than a division by zero.
  const routes = [route('A', { compleStandardCount: 3, needStandardCount: 4, hadCount: 2 }), route('B', { needStandardCount: 4, childSection: null })]
  expect(totalsOf(routes)).toEqual({ roadCount: 2, sectionCount: 0, inspectCount: 2, completeRate: '37.50%' })
  expect(totalsOf([route('A')]).completeRate).toBe('0.00%')
})

test('a class is headed by the days of its first period', () => {
  // The second entry has no dates, so the heading has to come from the first. Without "//" there
  // is no end day, and the short name 五月 takes its place.
  const period = (dateSec: string) => periodOf([{ rdPathCode: '', rdPathName: '', docVoList: [{ dateSec, dateShort: '五月' }, { dateSec: '' }] }])
  expect(period('2024-05-01 00:00:00//2024-05-31')).toEqual({ head: '1号-31号', full: '2024-05-01 00:00:00至2024-05-31' })
  expect([period('2024-05-01').head, periodOf([]).head]).toEqual(['五月', ''])
  expect(['D01', 'Z01'].map(classWordOf)).toEqual(['市政道路', undefined])
})

// The card writes 0.00% where the report writes 0%; only missing flags read 0% on both.
test.each([
  ['1,1,0,1', '75.00%', '75.00%'], ['1', '100.00%', '100.00%'], ['0,0', '0.00%', '0%'], ['', '0.00%', '0%'], [undefined, '0%', '0%'],
])('the flags %j read %s on a passage and %s in a report', (latlnghitpercent, onCard, inReport) => {
  const ratios = [passageRows, sectionRows].map(rows => Object.fromEntries(rows({ latlnghitpercent })).坐标占比)
  expect(ratios).toEqual([onCard, inReport])
})

test('what a passage lacks is shown by the rules of each page', () => {
  // The end is not given but reckoned: 08:00 and 5400 seconds make 09:30.
  const passage = { startTime: at('2025-03-07T08:00'), duration: 5400, distance: 12345 }
  expect(Object.fromEntries(passageRows(passage)))
    .toMatchObject({ '实际里程': '12.345公里', '里程占比': '-%', '时速（km/h）': '-', '结束时间': '2025-03-07 09:30:00' })
  expect(Object.fromEntries(sectionRows({ rdSectionList: [] })))
    .toMatchObject({ '负责里程': '0公里', '有效里程': '0公里', '里程占比': '0%', '时速（km/h）': '-', '开始时间': '-', '截止时间': '-' })
  // The start of 0 is ignored. The last end belongs to the passage that began first, since 08:30
  // and 60 seconds is only 08:31.
  expect(taskTimes([{ startTime: 0, duration: 9 }, { startTime: at('2025-03-07T08:30'), duration: 60 }, passage]))
    .toEqual({ start: '2025-03-07 08:00:00', end: '2025-03-07 09:30:00' })
  expect(taskTimes([{ startTime: '2025-03-07 08:00:00', duration: 60 }])).toEqual({ start: '2025-03-07 08:00:00', end: '2025-03-07 08:01:00' })
  expect(taskTimes([])).toEqual({ start: '', end: '' })
})

test('a record names its routes in one way for the list and in another for the report', () => {
  // The list reads the fields ending in `Str`, split at semicolons, and the report the others,
  // split at 、.
  const record = { id: 1, rdPathCodeStr: 'G1;S2', rdPathNameStr: 'A;B', rdPathCode: 'G1、S2', rdPathName: 'A、B' }
  expect(recordCell(record).roadName).toBe('(G1)A，(S2)B')
  expect(routesOf(record)).toEqual([{ code: 'G1', text: '(A)、' }, { code: 'S2', text: '(B)' }])
  expect(routesOf({ id: 1, rdPathCode: 'G1' })).toEqual([])
  // The type is the place among the badges, counted from 1, and 0 without a badge. 501 has none
  // but still exceeds 200, while null counts as 0.
  const looks = [101, 102, 201, 501, null].map(detailType => recordCell({ id: 1, detailType })).map(cell => [cell.type, cell.shhowNcglId102])
  expect(looks).toEqual([[1, false], [2, false], [3, true], [0, true], [0, false]])
})
