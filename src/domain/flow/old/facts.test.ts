/*
 * Feeds partial events and records to the pure functions behind cards and details, and compares
 * the texts and rows they give. The tables of cases cover the fallbacks: missing names, unknown
 * codes, and a handling value that is absent or out of range.
 */
import { expect, test } from 'vitest'
import { oldEventCard } from './card'
import { detailStatus, headOf, measuresOf, rowsOf, stepOf } from './facts'

/**
 * Built in local time, with months counted from 0, so 2 is March.
 */
const createTime = new Date(2026, 2, 9, 8, 30).getTime()

test.each([
  [1, '林宁', '林宁的上报事件'], [3, '来自微信公众号', '来自微信公众号的上报事件'], [4, '来自微信小程序', '来自微信小程序的上报事件'],
  [5, '来自总路长派发', '来自总路长派发的上报事件'], [6, '来自随手拍', '来自随手拍的上报事件'],
])('a card of level %s without a type is named by its source', (eventLevel, userName, eventName) => {
  // An empty `eventName` counts as missing, so the title is made from the source.
  expect(oldEventCard({ eventLevel, applyUserName: '林宁', eventName: '' })).toMatchObject({ userName, eventName })
})

test('a card tells shift, object, urgency and the last change', () => {
  expect(oldEventCard({ eventName: '坑槽', eventTypeCode: '109332', eventObjectType: 2, eventSign: 1, updateTime: createTime }))
    .toMatchObject({ eventName: '坑槽', eventType: 2, eventObj: '桥梁', urgent: true, date: '2026-03-09 08:30:00' })
  // A code outside the shift table gives 0, and sign 2 is not urgent.
  expect(oldEventCard({ eventTypeCode: 108835, eventSign: 2 })).toMatchObject({ eventType: 0, eventObj: undefined, urgent: false })
})

// With 1 the state decides, while 2 and 3 win over it. Zero, null and negative values fall back to
// the state: 5 gives no status, others are to be followed up. A 4 matches nothing.
test.each([
  [1, 5, '已解决'], [1, 1, '待跟进'], [2, 1, '已解决'], [3, 5, '待跟进'], [0, 5, undefined], [0, 2, '待跟进'], [-1, 2, '待跟进'], [null, 2, '待跟进'], [4, 1, undefined],
])('the detail of isHandle %s in state %s says %s', (isHandle, eventState, name) => {
  expect(detailStatus({ isHandle, eventState })?.name).toBe(name)
})

test.each([[4, '小程序上报事件'], [5, '总路长派发事件']])('level %s has a title and two rows', (eventLevel, label) => {
  const event = { eventLevel, title: '护栏倒了', perstion: '北桥', createTime, areaName: '云溪镇' }
  // A report from outside ignores both the given `heading` and the address in `perstion`.
  expect(headOf(event, () => 'other')).toEqual({ header: expect.objectContaining({ label }), place: '护栏倒了' })
  expect(rowsOf(event)).toEqual([{ title: '上报时间', value: '2026-03-09 08:30:00' }, { title: '所在乡镇', value: '云溪镇' }])
})

test('any other level has its reporter, place and road', () => {
  expect(headOf({ eventLevel: 6, perstion: '北桥', createTime })).toMatchObject({ header: { label: '-的上报事件' }, place: '北桥', time: '2026-03-09 08:30:00' })
  // Object type 9 is unknown and falls back to the road. The missing `endPosition` becomes "-",
  // which after the separator makes "西墩--".
  const rows = rowsOf({ eventLevel: 1, eventObjectType: 9, startPosition: '西墩', termTime: createTime })
  expect(rows[0]).toMatchObject({ value: '路线', color: '#977cfa' })
  expect(rows).toContainEqual({ title: '所在路段', value: '西墩--' })
  expect(rows.at(-1)).toEqual({ title: '整改期限', value: '2026-03-09' })
  // A deadline of 0 adds no row, so the town stays last.
  expect(rowsOf({ eventLevel: 1, termTime: 0 }).at(-1)?.title).toBe('所在乡镇')
})

test('a step shows the photos of a completed task before the others, and only the measures that were entered', () => {
  // An empty list of completed photos must not hide the others, hence the test of its length and
  // not just its presence.
  expect(stepOf({ fileComplatePicture: ['a'], fileNoComplatePicture: ['b'] }).photos).toEqual(['a'])
  expect(stepOf({ fileComplatePicture: [], fileNoComplatePicture: ['b'] }).photos).toEqual(['b'])
  expect(stepOf({}).photos).toEqual([])
  expect(measuresOf({ emergencyMeasure: '', orSuggestions: '重铺' })).toEqual([{ title: '处置建议', value: '重铺' }])
})
