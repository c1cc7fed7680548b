/*
 * Pins down what the record forms ask for and what they send, and that the paths of both editions
 * lead to registered routes. One client is opened before the tests, because `newRecord` reads the
 * signed-in user and the expected bodies are built from that same user. Warnings come from
 * `sectionsOf` through `firstMissing`, bodies from `newRecord` or `draftOf` through `bodyOf`. The
 * last test holds the navigation paths against the route table.
 */
import { beforeAll, expect, test } from 'vitest'
import { getUserInfo } from '@/core/user'
import { findRoute } from '@/platform/pages'
import { openClient } from '@/testing/client'
import { pagesOf, placePicker, squadPicker } from '../navigation'
import { cellsOf, firstMissing } from '../pieces/cells'
import routes from '../routes'
import { bodyOf, draftOf, newRecord, sectionsOf } from './forms'
import { kindNames, type KindName } from './kinds'

beforeAll(() => openClient('county-3', '/pages/other/Other'))

const photo = { fileName: 'a.jpg', filePath: '/a.jpg', base64Code: 'QQ==' }

test.each<[KindName, string[]]>([
  ['upkeep', ['请选择资产名称', '请选择年份', '请选择保养项目', '请选择保养日期(月份)']],
  ['repair', ['请选择资产名称', '请选择维修地点', '请输入维修项目', '请输入维修金额']],
  ['transfer', ['请选择资产名称', '请选择调拨地点']],
  ['scrap', ['请选择资产名称', '请选择报废地点', '请输入报废原因']],
])('the %s form asks for one thing after the other', (kind, warnings) => {
  // The emptied author shows that a signature marked `required` but without a `missing` text holds
  // nothing up: the upkeep form still ends without a warning.
  const [draft, sections] = [{ ...newRecord(kind), createUserName: '' }, sectionsOf(kind)]
  for (const warning of warnings) {
    expect(firstMissing(draft, sections)).toBe(warning)
    // Fills the cell that owns the warning, so that the next round must reach the following one.
    // The text "0" has to count as filled in.
    Object.assign(draft, { [cellsOf(sections).find(({ missing }) => missing === warning)!.key]: '0' })
  }
  expect(firstMissing(draft, sections)).toBeUndefined()
})

test('the bodies of new records', () => {
  const { displayName: name, userId } = getUserInfo()
  const common = {
    isApp: 2, equipName: null, equipCode: null, areaName: null, createUserName: name, createUserId: userId, remark: '', picFiles: [photo], picUrl: '',
  }
  // The expected order is that of the keys in `kinds`. The strict comparison also tells a field
  // sent as null from one left out, so `picUrls` must be absent for upkeep and repair.
  expect(kindNames.map(kind => bodyOf(kind, newRecord(kind), { files: [photo], kept: [] }, false))).toStrictEqual([
    { ...common, operate: 1, useUserName: name, useUserId: userId, supName: name, belongYear: null, belongMonth: null, changeType: null, caption: '' },
    { ...common, operate: 2, location01: null, axis01: null, changeType: null, amount: null, repairMoney: null },
    {
      ...common, operate: 3, id: null, picUrls: [], location01: null, location02: null, axis02: null, caption: null,
      leaveUserName: name, leaveUserId: userId, arriveUserName: null, arriveUserId: null,
    },
    { ...common, operate: 4, id: null, picUrls: [], location01: null, axis01: null, caption: null },
  ])
})

test.each<[KindName, string, object]>([
  ['upkeep', '/1.jpg;/2.jpg', {}],
  ['repair', '/1.jpg;/2.jpg', {}],
  ['transfer', '/1.jpg;/2.jpg', { picUrls: ['/1.jpg', '/2.jpg'] }],
  ['transfer', '', { picUrls: [] }],
  ['scrap', '/1.jpg;/2.jpg', { picUrls: ['/1.jpg', '/2.jpg'] }],
  ['scrap', '', {}],
])('an edited %s with the pictures "%s" travels whole, with its own operate and isApp', (kind, picUrl, more) => {
  const record = { id: 5, operate: 9, isApp: 1, reState: 3, picUrl }
  // `picUrl` follows the pictures kept, while `picUrls` still names both that the record had when
  // opened. Without pictures a transfer sends an empty list and a scrapping no `picUrls`.
  expect(bodyOf(kind, draftOf(kind, record), { files: [], kept: ['/2.jpg'] }, false)).toStrictEqual({ ...record, picFiles: [], picUrl: '/2.jpg', ...more })
})

test('every page that an edition opens exists, and is its own but for the upkeep form', () => {
  // 19 shared pages for each of two editions, the upkeep form and the squad picker make 40; a path
  // registered twice would lower the count.
  expect(new Set(routes.map(({ path }) => path)).size).toBe(40)
  for (const edition of ['equipment', 'material'] as const) {
    const { recordForm, recordDetail, ...others } = pagesOf(edition)
    for (const path of Object.values(others)) expect(findRoute(path)?.props).toEqual({ edition })
    for (const kind of kindNames) {
      expect(findRoute(recordDetail(kind))?.props).toEqual({ edition, kind })
      expect(findRoute(recordForm(kind))?.props).toEqual({ edition: kind === 'upkeep' ? 'equipment' : edition, kind })
    }
  }
  expect([squadPicker, placePicker].map(path => findRoute(path)?.title)).toEqual(['选择道班', '选择位置'])
})
