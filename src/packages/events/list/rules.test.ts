/*
 * Pins down the list's rules without a page: the tag of a card, the filters on offer and the query
 * made of them. The users mix numbers and texts for their type and level, because the rules must
 * treat both alike.
 */
import { expect, test } from 'vitest'
import type { P2VArea } from '@/core/areas'
import { filterOf, inspectorCode, listQuery, listStatus, type ListScope } from './rules'

const patroller = { userAuthType: '3', level: 2, areaid: 990123 }
const office = (level: number | string) => ({ userAuthType: 7, level, areaid: 990123, areaName: '云溪县' })

test('only a code of the patrols, as number or text, puts the list into inspector mode', () => {
  expect([108831, '108834', 108301, undefined].map(inspectorCode)).toEqual([108831, '108834', null, null])
})

test.each([
  [1, 5, patroller, 0, '未处理'], [1, 5, office(2), 0, '已解决'], [1, 1, office(2), 0, '未处理'], [2, 5, patroller, 1, '已解决'], [2, 5, office(2), 2, undefined],
  [3, 1, office(2), 2, '待跟进'], [0, 5, office(2), 0, undefined], [0, 2, patroller, 0, '待跟进'], [7, 1, patroller, 0, undefined],
])('status %#: isHandle %s in state %s', (isHandle, eventState, user, tab, name) => {
  // Some cases carry no tag, so the status may be null and its name then reads as undefined.
  expect(listStatus({ isHandle, eventState }, { tab, user })?.name).toBe(name)
})

test.each([
  [108831, patroller, '未处理/待跟进', ''],
  [108831, office('3'), '', '已解决/待跟进'],
  [108831, office(2), '区域', '区域 已解决/待跟进'],
  [108831, office(4), '区域', '区域 已解决/待跟进'],
  [108831, office(1), '', ''],
  [null, patroller, '巡查员事件/险情任务 路线 未处理/待跟进', '巡查员事件/险情任务 路线'],
])('filter %#, under the code %s', (code, user, toDo, others) => {
  // Flattens the filter of each tab into one line: the area first if it is offered, then the
  // values of each item.
  const offered = [0, 1, 2].map((tab) => {
    const { area, items } = filterOf({ tab, code, user })
    return [...area ? ['区域'] : [], ...items.map(({ values }) => values.join('/'))].join(' ')
  })
  expect(offered).toEqual([toDo, others, others])
})

function queryWith(scope: ListScope, ...chosen: number[][]) {
  const filter = filterOf(scope)
  // The choices go to the items by position, and each holds places within that item's `values`,
  // not codes.
  chosen.forEach((selecteds, at) => Object.assign(filter.items[at], { selecteds }))
  return listQuery(scope, filter, '坑')
}

test('the query of the choices', () => {
  // The third choice `[1, 0]` means 待跟进 and then 未处理, which gives `[3, 2]`: the codes keep the
  // order of choosing.
  expect(queryWith({ tab: 0, code: null, user: office(2) }, [1], [0], [1, 0])).toEqual({
    keyWord: '坑', searchContent: '坑', areaid: 990123, level: 2, eventType: 1, eventIsHandleList: [3, 2], searchStartTime: null, searchEndTime: null,
    eventLevelList: [3], eventObjectTypeList: [1], eventTypeCode: null,
  })
  // Choosing 已解决 leaves the list empty, because there is no code for it.
  expect(queryWith({ tab: 1, code: 108831, user: office(3) }, [0])).toMatchObject({ eventType: 2, eventIsHandleList: [], eventTypeCode: 108831 })
  for (const code of [108834, '108834']) expect(queryWith({ tab: 0, code, user: patroller }).eventTypeCode).toBeNull()
})

test('the records are those of patrollers in the whole area, until one is chosen', () => {
  const scope = { tab: 2, code: '108832', user: office(2) }
  // The user's own level is 2, but the records go out with level 0 until an area is chosen. The
  // chosen area below brings its own level 3.
  expect(queryWith(scope)).toMatchObject({ eventType: 4, isAll: 1, level: 0, areaid: 990123, eventLevelList: [1] })
  const filter = { ...filterOf(scope), startDate: '2026-03-01', endDate: '2026-03-09', area: { areaInfox: { areaid: 990123101, level: 3 } as P2VArea } }
  expect(listQuery(scope, filter, '')).toMatchObject({ areaid: 990123101, level: 3, searchStartTime: '2026-03-01 00:00:00', searchEndTime: '2026-03-09 23:59:59' })
})
