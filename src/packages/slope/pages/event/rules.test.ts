/*
 * Pins down how a flow event is put into words and how its history is read. Each test builds a
 * bare event, adds the fields under test and compares titles, values or steps. The expected row
 * orders are exact, so a new or moved row breaks them.
 */
import { expect, test } from 'vitest'
import { eventTags } from '@/domain/flow/detail'
import { eventCard } from '@/domain/flow/eventCard'
import type { CommonFlowEvent } from '@/domain/flow/records'
import { placesOf, publicRows, reportRows } from './facts'
import { archiveResult, latestStep, mediaOf } from './history'

/**
 * Just `id` is filled in, so whatever a test does not name is undefined, and the functions must
 * cope with that.
 */
const event = (fields: Partial<CommonFlowEvent>): CommonFlowEvent => ({ id: 1, ...fields })
const titles = (rows: { title: string }[]) => rows.map(({ title }) => title)

test('a card is headed by the origin or the kind, and tells the state in local time', () => {
  // The month counts from 0, so 2 is March. Building the time from local parts makes the expected
  // text hold in any time zone.
  const given = event({ flowType: '1', stateType: '路段', subName: '西墩-望岭', solve: 1, eventSign: 1, createTime: new Date(2026, 2, 4, 6, 5, 9).getTime() })
  expect(eventCard(given, true)).toMatchObject({ eventName: '【群众】西墩-望岭', status: { name: '已完结', colorType: 'green' }, urgent: true, date: '2026-03-04 06:05:09' })
  expect(eventCard({ ...given, solve: 0, eventSign: 2 }, false)).toMatchObject({ eventName: '【路段】西墩-望岭', status: { name: '未完结' }, urgent: false })
  // An unknown `flowType` gives a dash in the heading, not an error.
  expect(eventCard({ ...given, flowType: 9 }, true).eventName).toBe('【-】西墩-望岭')
  expect(titles(eventCard(given, true).list)).toEqual(['路段编码', '行政区划', '所在路线', '路线编码'])
  // Without an `eventCode` its row is left out; with one it comes first.
  expect(titles(eventCard({ ...given, eventCode: 'SJ1' }, true).list)[0]).toBe('事件编码')
})

test.each([
  [1, '所在路段', ['路段名称', '路段编码', ''], undefined],
  [2, '所在边坡', ['边坡名称', '边坡编码', '重点边坡'], '边坡位置'],
  [3, '所在桥梁', ['桥梁名称', '桥梁编码', '重点桥梁'], '桥梁位置'],
  [4, '所在隧道', ['隧道名称', '隧道编码', '重点隧道'], '隧道位置'],
  [5, '所在路段', ['路段名称', '路段编码', ''], undefined],
])('rows and legend of an event on an object of kind %i', (stateTypeInt, where, [name, code, key], legend) => {
  const given = event({ stateTypeInt })
  expect(titles(reportRows(given))).toEqual(['事件类型', '所在路线', '路线编号', '路线桩号', where, '所在乡镇'])
  expect(titles(publicRows(given))).toEqual(['行政区划', name, code, '所在路线', '路线编号', '所在桩号', key, '上报位置', '上报类型'])
  expect(placesOf(given).map(place => place.legend)).toEqual(['上报位置', legend])
  // The second argument is a fallback: kinds 1 and 5 take 路段轨迹, while kind 2 keeps 边坡位置.
  expect(placesOf(given, '路段轨迹')[1].legend).toBe(legend ?? '路段轨迹')
})

test('rows and tags that depend on a value', () => {
  const rows = reportRows(event({ stateType: '路段', termTime: new Date(2026, 4, 1).getTime() }))
  // The text 路段 changes the fourth title, and a deadline adds a seventh row, shown as a date
  // without a time.
  expect([rows[3].title, rows[6]]).toEqual(['事发桩号', { title: '整改期限', value: '2026-05-01' }])
  // A deadline of 0 counts as none, so the six basic rows remain.
  expect(reportRows(event({ termTime: 0 }))).toHaveLength(6)
  expect(['是', '否', null].map(keynote => publicRows(event({ keynote }))[6].color)).toEqual(['#ff0000', undefined, undefined])
  // Codes match as text or as number; an unknown code or null gives no tag.
  expect(['108831', 109332, '109333', '108836', null].map(code => eventTags(code, false)[0]?.name)).toEqual(['日间', '夜间', '经常', undefined, undefined])
  expect(eventTags('108832', true).map(({ name }) => name)).toEqual(['夜间', '紧急'])
})

test('a finished event ends with its last step if that archived it; an open one stands at its last step', () => {
  const [handed, archived] = [{ handleStatus: '报送', fileUrls: 'a.jpg;b.jpg', videoPath: 'c.mp4', createTime: '2026-03-04 06:05:09' }, { handleStatus: '归档' }]
  expect(archiveResult(event({ solve: 1, detailList: [handed, archived] }))).toBe(archived)
  // The order decides: an archiving step that is followed by another one is no result.
  expect(archiveResult(event({ solve: 1, detailList: [archived, handed] }))).toBeUndefined()
  expect(archiveResult(event({ solve: 2, detailList: [archived] }))).toBeUndefined()
  expect(latestStep(event({ solve: 2, detailList: [archived, handed] }))).toMatchObject({ photos: ['a.jpg', 'b.jpg'], time: '2026-03-04 06:05:09' })
  // A finished event has no latest step here, and neither has an open one without steps.
  expect([latestStep(event({ solve: 1, detailList: [handed] })), latestStep(event({ solve: 2 }))]).toEqual([undefined, undefined])
  // Lists are split at semicolons and joined in argument order; empty pieces, null and the bare
  // `x` drop out.
  expect(mediaOf(';', 'x', 'a.jpg;;b.jpg;', null, 'c.mp4')).toEqual(['a.jpg', 'b.jpg', 'c.mp4'])
})
