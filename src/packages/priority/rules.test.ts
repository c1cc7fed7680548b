/*
 * Checks the rules of the priority feature without opening a page. The earlier tests feed small
 * hand-made records to functions and compare the values that come back, including codes that
 * arrive as number, text or null. The last test signs in and calls both editions' APIs, then
 * compares the recorded requests, so the order of its calls is part of what it checks.
 */
import { expect, test } from 'vitest'
import { calls } from '@/testing/client'
import { signIn } from '@/testing/signIn'
import { editions } from './editions'
import { editModelOf } from './issue/editModel'
import { cardOf } from './issue/taskRows'
import { canAnswer, receiptColour, receiptText } from './receipt/receipt'
import type { InspectWord } from './records'
import { priorityApi, slopeAPI } from './SpecialPatrolApi'
import { archiveBars, completionBars, riskBars, riskTotal } from './statistics/figures'
import { stateOf } from './tasks'

const item = (id: number): InspectWord => ({ id, inspectContent: `问题${id}`, resultData: '是' })

test.each<[string, InspectWord, key: number[], slope: number[]]>([
  ['both lists', { child: [item(1)], resultData: [item(2)] }, [2], [1]],
  ['groups in groups', { child: [{ resultData: [item(1), { chile: [item(2)] }] }, { child: [] }, null as never, item(3)] }, [1, 2, 3], [1, 2, 3]],
  ['a bare item', item(1), [], [1]],
  ['an item with an empty child list', { resultData: [{ ...item(1), child: [] }] }, [1], [1]],
])('the items of a top entry with %s', (_, entry, key, slope) => {
  // On a top entry the editions differ: with item 1 under `child` and item 2 under `resultData`,
  // key yields 2 and slope yields 1. An entry that is itself an item counts for slope alone.
  expect([editions.key, editions.slope].map(({ itemsOf }) => itemsOf(entry).map(({ id }) => id))).toEqual([key, slope])
})

test('an edited task without a type gets one only in the slope edition', () => {
  // Each inner pair is the result without a type, then with type 1: key leaves the first undefined
  // and turns the 1 into 2.
  expect([editions.key, editions.slope].map(({ editedTaskType }) => [editedTaskType({ id: 1 }), editedTaskType({ id: 1, taskType: 1 })]))
    .toEqual([[undefined, 1], [2, 1]])
})

test('a task on its card, and as it is handed to the form', () => {
  // A code may come as text, so '1' counts as running; the unknown 7 and null both fall back to a
  // dash.
  expect([0, '1', 2, 7, null].map(taskStatus => stateOf({ taskStatus }).name)).toEqual(['待下发', '进行中', '已结束', '-', '-'])
  const task = { id: 1, areaName: '云溪县', userName: '林舟', giveTime: '2026-06-01' }
  // Without `createUserName` and `issueTime` the card falls back to `userName` and `giveTime`, and
  // without an end time that row is left out.
  expect(cardOf(task).list.map(({ value }) => value)).toEqual(['云溪县', '林舟', '2026-06-01'])
  expect(cardOf({ ...task, createUserName: '丁雨', issueTime: '06-02', endTime: '06-03' }).list.map(({ value }) => value)).toEqual(['云溪县', '丁雨', '06-02', '06-03'])
  expect(editModelOf({ id: 1, zdType: '3,1' }, {})).toMatchObject({ alla: [], areaListData: [], inspectTypes: [{ value: 'tunnel' }, { value: 'slope' }] })
  // `alla` is filled when all three kinds are chosen; two of them, as above, leave it empty.
  expect(editModelOf({ id: 1, zdType: '2,3,1' }, {}).alla).toEqual([{ name: '全部', value: 'all' }])
})

test.each([
  [0, 1, '未接收', '#404040', true],
  ['0', '1', '未接收', '#404040', true],
  [1, 1, '已接收', '#2E5BFD', false],
  [2, 1, '已拒收', '#E54857', false],
  [0, 2, '未接收/已结束', '#404040', false],
  [1, '2', '已接收/已结束', '#404040', false],
  [null, 2, '已结束', '#404040', false],
  [null, 1, '', '#404040', false],
])('receipt %s of a task in state %s reads "%s"', (status, taskStatus, text, colour, open) => {
  const task = { id: 1, status, taskStatus }
  expect([receiptText(task), receiptColour(task), canAnswer(task)]).toEqual([text, colour, open])
})

test('figures become bars, also with values missing', () => {
  const rows = [{ areaName: '临澜市-云溪县-石塘镇', inspectSlopeNum: 1, noInspectNum: 2, slopeNum: 3, inspectRat: '33.3%', exNum: 4 }, {}, { areaName: '云溪县', exNum: 1 }]
  expect(completionBars(rows).slice(0, 2)).toEqual([
    { area: '石塘镇', text: '33.3%', share: 33.3, note: '已巡查 1 · 未巡查 2 · 总数 3' },
    { area: '', text: '0%', share: 0, note: '已巡查 0 · 未巡查 0 · 总数 0' },
  ])
  // The largest count is 4, so counts of 4, none and 1 give 100, 0 and 25 per cent, and the sum is
  // 5.
  expect([riskBars(rows).map(({ share }) => share), riskTotal(rows)]).toEqual([[100, 0, 25], 5])
  // The own area is matched by the whole name, so the longer path that merely contains 云溪县 keeps
  // its bar.
  expect(archiveBars(rows, '云溪县').map(({ area, text }) => area + text)).toEqual(['石塘镇3', '0'])
})

test('each edition asks under its own paths and gets its own tasks; the archives know their key objects', async () => {
  await signIn('county-1')
  // The two requests are awaited one after the other, which fixes their order in the list compared
  // below.
  const [keyIds, slopeIds] = [await priorityApi.getAllTask(), await slopeAPI.getAllTask()].map(({ data }) => data!.map(({ id }) => id))
  expect(keyIds.filter(id => slopeIds.includes(id))).toEqual([])
  expect((await slopeAPI.taskFinish(keyIds[0])).code).toBe(500)
  await priorityApi.getLowArea()
  expect((await priorityApi.getTaskPage({})).data).toHaveLength(keyIds.length)
  // The first recorded call is left out. Of the rest, `getLowArea` goes to the slope path although
  // the key edition asks for it.
  expect((await calls()).slice(1).map(({ method, path }) => `${method} ${path.replace('road-slope-project/', '')}`)).toEqual([
    'GET specialInspect/slope/task/getAllTask', 'POST slope/task/getAllTask', 'GET slope/task/taskFinish',
    'POST slope/task/getLowArea', 'POST specialInspect/slope/task/getTaskPage',
  ])
  expect((await slopeAPI.getArchiveStatistics({ areaid: 990123 })).data!.tunnelNum).toBe(6)
  expect((await slopeAPI.getArchiveStatistics({ areaid: 990123, isKeynote: 1 })).data!.tunnelNum).toBe(4)
})
