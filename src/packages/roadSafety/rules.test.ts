/*
 * Checks the rules of the registers as plain functions, without opening a page: what a form sends,
 * which actions a record's rights allow, what a detail shows for empty values and how the totals
 * become a pie. Most tests are tables whose rows hold the input followed by the expected result.
 * Records carry just the fields that a rule reads, so a case shows what the result depends on.
 */
import { expect, test } from 'vitest'
import type { RecordAction, Steps } from './actions'
import { checkBody, checkForm } from './checks/checkForm'
import { checkRows } from './checks/checks'
import { checkEditions } from './checks/editions'
import { dangerActions, dangerRegister, dangerRows, daysOf } from './dangers/dangers'
import type { DetailRow } from './detail/rows'
import { personActions, personRegister } from './persons/persons'
import { slot, withEmptiedPaths, withKeptPaths } from './photos'
import { saleBody, saleForm } from './sales/saleForm'
import { saleActions, saleRegister, saleRows } from './sales/sales'
import { kindOf, pieOf } from './statistics/totals'
import { detailActions, registerOf, stampOf } from './vehicles/edition'
import { qrSource } from './vehicles/qrCode'
import { tricycles } from './vehicles/tricycles'

const photo = { fileName: 'new.jpg', filePath: '/new.jpg', base64Code: 'AAAA' }

// Each row gives the paths that stay, the newly picked files, then the body expected from
// `withEmptiedPaths` and the one from `withKeptPaths`. The forms differ when no old photo stays: a
// replaced photo sends `picUrl01: ''` for vehicles, but no `picUrl01` at all for sales.
test.each([
  ['kept', ['/old.jpg'], [], { picUrl01: '/old.jpg', file01List: [] }, { picUrl01: '/old.jpg', file01List: [] }],
  ['replaced', [], [photo], { picUrl01: '', file01List: [photo] }, { file01List: [photo] }],
  ['removed', [], [], { picUrl01: '' }, { file01List: [] }],
  ['one of two that stay', ['/a.jpg', '/b.jpg'], [], { picUrl01: '/a.jpg;/b.jpg', file01List: [] }, { picUrl01: '/a.jpg;/b.jpg', file01List: [] }],
])('a photo that is %s, in both wire forms', (_, kept, files, ofVehicles, ofSales) => {
  // The record is frozen, so a function that wrote into its argument would throw. `toStrictEqual`
  // also tells a missing key from one that is undefined, which matters because a stored null list
  // has to be deleted or replaced, not blanked.
  const stored = Object.freeze({ picUrl01: '/old.jpg', file01List: null })
  const slots = [{ slot: slot('01', ''), kept, files }]
  expect(withEmptiedPaths(stored, slots)).toStrictEqual(ofVehicles)
  expect(withKeptPaths(stored, slots)).toStrictEqual(ofSales)
})

// The type of permit decides, not the plate alone: without a plate the stored "澜A1" is dropped,
// and with a plate from another province and no number the vehicle number "SL7" is sent in its
// place.
test.each([
  ['无牌照', '澜A1', ''],
  ['本地牌照', '澜A1', '澜A1'],
  ['外省牌照', '', 'SL7'],
])('a tricycle with %s and the plate "%s" sends "%s"', (permitType, plateNum, sent) => {
  const stored = { id: 7, carNo: 'SL7', permitType, plateNum }
  expect(tricycles.body(tricycles.form.draftOf(stored), stored).plateNum).toBe(sent)
})

// The second and third pictures both begin with a slash, yet one is a path to join to the host and
// the other is image data. A leading slash is therefore not enough to choose between them.
test.each([
  ['https://files.example/qr', 'https://files.example/qr'],
  ['/qr/7.JPG', 'https://home.example/qr/7.JPG'],
  ['/9j/4AAQ', 'data:image/jpg;base64,/9j/4AAQ'],
  [null, ''],
])('the QR picture %s', (picture, source) => expect(qrSource(picture, 'https://home.example')).toBe(source))

test('a detail is stamped normal or scrapped only', () => {
  expect(['正常', '异常', '报废', null].map(status => stampOf({ id: 1, status })?.text)).toEqual(['正常', undefined, '报废', undefined])
})

// Defaults fill only what is missing: without `inspectNum` the check sends 1, but a stored 0 stays
// 0. With `isExce` "否" the type and remark of the exception are emptied even though the record
// still holds them.
test.each([
  [{}, { inspectNum: 1, carryNum: 0, mapAxis: '0,0', isExce: '' }],
  [{ inspectNum: 0 }, { inspectNum: 0 }],
  [{ isExce: '否', exceType: '未年检', exceRemark: '过期' }, { exceType: '', exceRemark: '' }],
  [{ isExce: '是', exceType: '未年检', mapAxis: '118.50,24.80', carryNum: 3 }, { exceType: '未年检', mapAxis: '118.50,24.80', carryNum: 3 }],
])('the check %j sends %j', (values, sent) => {
  const stored = { id: 1, ...values }
  expect(checkBody(2, checkForm(checkEditions.minibus).draftOf(stored), stored)).toMatchObject({ id: 1, inspectType: 2, ...sent })
})

test('a sale without a plate sends none when it is new, and keeps its number when it is edited', () => {
  const stored = { id: 1, isHandle: 1, plateNum: '澜A1' }
  // The typed number differs from the stored one on purpose. When the choice turns to "否", the
  // expected "澜A1" proves that the number comes from the record and not from the draft.
  const draft = { ...saleForm.draftOf(stored), plateNum: '澜A2' }
  expect(saleBody(2, draft, stored)).toMatchObject({ isHandle: 1, plateNum: '澜A2' })
  expect(saleBody(2, { ...draft, withPlate: '否' }, stored)).toMatchObject({ isHandle: 2, plateNum: '澜A1' })
  expect(saleBody(1, { ...draft, withPlate: '否' })).toMatchObject({ isHandle: 2, plateNum: null, isSales: 1 })
})

/**
 * The functions below take different record types. With `never` as the parameter they all fit one
 * signature, at the price of the cast where a record is passed.
 */
type Offer = (record: never, steps: Steps) => RecordAction[]
const offers: Record<string, [behind: Offer, below: Offer]> = {
  sale: [saleRegister.actions, saleActions],
  vehicle: [registerOf(tricycles).actions, (record, steps) => detailActions(tricycles, record, steps)],
  person: [personRegister.actions, personActions],
  danger: [dangerRegister(daysOf({})).actions, dangerActions],
}
// For these flags 1 grants and 2 denies. The sale cases need `isSales` 2, as a sold one offers
// nothing. Handing in a sale and handling a danger appear below the detail only, so those rows
// expect different texts in the last two columns.
test.each([
  ['sale', { isSales: 2, delPower: 1, updPower: 2, subPower: 2 }, '删除', '删除'],
  ['sale', { isSales: 2, delPower: 2, updPower: 1, subPower: 2 }, '编辑', '编辑'],
  ['sale', { isSales: 2, delPower: 2, updPower: 2, subPower: 1 }, '', '提交'],
  ['vehicle', { updPower: 1, bfPower: 2, delPower: 2 }, '编辑', '编辑'],
  ['vehicle', { updPower: 2, bfPower: 1, delPower: 2 }, '报废', '报废'],
  ['vehicle', { updPower: 2, bfPower: 2, delPower: 1 }, '删除', '删除'],
  ['person', { isPower: 1 }, '删除 编辑', '删除 编辑'],
  ['person', { isPower: 2 }, '', ''],
  ['danger', { isHandle: 2, isPower: 1 }, '删除 编辑', '删除 编辑 处理'],
  ['danger', { isHandle: 2, isPower: 2 }, '', ''],
])('a %s with the rights %j has behind its row "%s", and below its detail "%s"', (kind, rights, ...offered) => {
  const record = { id: 1, ...rights } as never
  // The empty `steps` is enough because the actions are only built here, never run. Labels are
  // trimmed since those behind a row end in a space, as in "删除 ".
  expect(offers[kind].map(offer => offer(record, {} as Steps).map(({ label }) => label.trim()).join(' '))).toEqual(offered)
})

test('what each detail makes of empty values', () => {
  const read = (rows: DetailRow[]) => Object.fromEntries(rows.map(({ label, text }) => [label, text ?? '']))
  const check = read(checkRows({ id: 1, carryNum: 0, risk: '未知', isExce: '否', exceType: '未年检' }))
  expect(check).toMatchObject({ 运载人数: '-', 风险研判: '', 核查时间: '-' })
  expect(check).not.toHaveProperty('异常类型')
  expect(read(saleRows({ id: 1 }))).toMatchObject({ 车辆型号: '', 状态: '待提交', 是否带牌销售: '否' })
  expect(read(saleRows({ id: 1 }))).not.toHaveProperty('车牌号')
  // The same empty investment reads "-" while the danger is pending and "" once it is handled,
  // whereas 0 is a real amount and has to survive.
  const investment = (planInvestment: string | number, pending: boolean) => read(dangerRows({ id: 1, planInvestment }, pending))['预计投入(万元)']
  expect([investment('', true), investment(0, true), investment('', false)]).toEqual(['-', 0, ''])
})

// "many" is no number and falls back to the tricycles, like a missing type. In the totals the
// string "2" counts as 2, while null and absent keys count as 0.
test.each([
  [undefined, ['有牌(已摸排) 1', '无牌(已摸排) 2', '有牌(待摸排) 0', '无牌(待摸排) 0']],
  ['many', ['有牌(已摸排) 1', '无牌(已摸排) 2', '有牌(待摸排) 0', '无牌(待摸排) 0']],
  ['1', ['电话摸排 2', '现场摸排 1', '待摸排 3']],
  ['2', ['已出售 4', '待提交 0']],
])('the pie of type %s', (type, names) => {
  const { slices } = kindOf(type)!
  const pie = pieOf(slices, { ymp01: 1, ymp02: '2', dmp01: null, dmp: 3, ycs: 4 })
  expect(pie.data[0].values.map(slice => slice.type)).toEqual(names)
  expect(pie).toMatchObject({ label: { visible: true }, indicator: { title: { style: { text: '摸排统计' } } } })
  expect(pieOf(slices, {})).toMatchObject({ label: { visible: false }, indicator: { title: { style: { text: '数据为 0' } } } })
})
