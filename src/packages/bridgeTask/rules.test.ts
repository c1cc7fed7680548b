/*
 * Pins down the rules of the special tasks as tables of cases: code texts, receipts, area rights,
 * approval buttons, the approval flow and the faults of a report form. No request is sent; the
 * functions are called directly with small objects cast to the full types.
 */
import { expect, test } from 'vitest'
import { buttonsOf, flowOf, mayWithdraw } from './approval'
import { mayChangeArea } from './lists'
import { isHandled, receiptColor, receiptText } from './receipt'
import type { SpecialReport, SpecialReportStep, SpecialTask } from './records'
import { approvalStateText, dataSourceText, patrolStatusText, waterStatusColor, waterStatusText } from './TaskConstant'
import { faultOf } from './useReportForm'

test('codes are read as numbers only, but the patrol status also as text', () => {
  // The text '3' finds no row although the number 3 does, since a Map compares keys without
  // conversion.
  expect([1, 2, 3, 0, '3', undefined].map(waterStatusText)).toEqual(['安全水位', '即将漫水', '已漫水', '', '', ''])
  // A colour has a fallback, so the unmatched '1' turns grey instead of empty.
  expect([1, 3, '1'].map(waterStatusColor)).toEqual(['#2E5BFE', '#E54857', '#404040'])
  expect([1, 2, 3, undefined].map(approvalStateText)).toEqual(['待审批', '审批驳回', '审批通过', ''])
  expect([1, 2, 3, 4].map(dataSourceText)).toEqual(['人工巡查', '智能设备', '智能监测', ''])
  // Goes through `sameCode`, which takes '1' for 1; whatever doesn't match counts as not
  // patrolled.
  expect([1, '1', 2, 0, undefined].map(patrolStatusText)).toEqual(['已巡查', '已巡查', '未巡查', '未巡查', '未巡查'])
})

// Columns after the two codes: text, whether it is handled, colour. The rows with task status 2
// show that an ended task is handled and grey whatever the receipt.
test.each([
  [undefined, 1, '未接收', false, '#404040'],
  [1, 1, '已接收', true, '#2E5BFE'],
  [2, 1, '已拒收', true, '#E54857'],
  [3, 1, '已结束', false, '#404040'],
  [0, 2, '未接收/已结束', true, '#404040'],
  [1, 2, '已接收/已结束', true, '#404040'],
  [2, 2, '已拒收/已结束', true, '#404040'],
  [3, 2, '已结束', true, '#404040'],
])('receipt %s of a task in status %s reads %s', (status, taskStatus, ...expected) => {
  const task = { id: 1, status, taskStatus } as SpecialTask
  expect([receiptText(task), isHandled(task), receiptColor(task)]).toEqual(expected)
})

// Level 3 is the town. There both kinds of user are held, but level 4 holds the patroller alone,
// because one rule compares by order and the other by equality.
test('a patroller changes the area above the towns; anybody else wherever but in a town', () => {
  expect([0, 2, 3, 4].map(level => mayChangeArea(true, level))).toEqual([true, true, false, false])
  expect([0, 2, 3, 4].map(level => mayChangeArea(false, level))).toEqual([true, true, false, true])
})

const isApproveMenu = true
// Covers the flags first, then the province user, then an approver. A flag of 2 is off and the
// text '1' is on. In the approval list an approver's flags are ignored, while a province user gets
// just what the flags allow.
test.each<[Partial<SpecialReport>, boolean, string[]]>([
  [{ canDelete: 1, canUpdate: 0 }, false, ['删除']],
  [{ canDelete: 2, canUpdate: '1', operateType: 2 }, false, ['编辑']],
  [{ isApproveMenu, operateType: 1 }, true, []],
  [{ isApproveMenu, operateType: 3, canDelete: 1, canUpdate: 1 }, true, ['删除', '编辑']],
  [{ isApproveMenu, canDelete: 1 }, false, ['驳回', '通过']],
  [{ isApproveMenu, operateType: 0 }, false, ['驳回', '通过']],
  [{ isApproveMenu, operateType: 1, isEquip: 1 }, false, ['驳回', '通过']],
  [{ isApproveMenu, operateType: 2 }, false, ['撤回审批']],
  [{ isApproveMenu, operateType: 3, isEquip: 0 }, false, ['撤回审批']],
  [{ isApproveMenu, operateType: 2, isEquip: 1 }, false, []],
])('%j, province user %s, offers %j', (report, province, buttons) => {
  const { left, right } = buttonsOf(report as SpecialReport, province)
  // A missing button is dropped, so an empty list means that neither side offers one.
  expect([left, right].filter(Boolean)).toEqual(buttons)
})

// `isEquip` is left out here, which counts as not sent by a device.
test('only a decision can be withdrawn', () => {
  expect([undefined, 0, 1, 2, 3].map(operateType => mayWithdraw({ operateType } as SpecialReport))).toEqual([false, false, false, true, true])
})

// An asterisk marks the step that holds the remark box. Type 9 has no look of its own and, not
// being a submission, gets no step after it.
test.each([
  [[1], true, '数据提交 审批备注*'],
  [[1, 2, 1], false, '数据提交 审批驳回 数据提交 审批中'],
  [[1, 3], true, '数据提交 审批通过'],
  [[9], true, '-'],
  [[], true, ''],
])('steps %j, approving %s, are titled %s', (types, approving, titles) => {
  const flow = flowOf(types.map(operateType => ({ operateType }) as SpecialReportStep), approving)
  expect(flow.map(step => step.title + (step.remarkBox ? '*' : '')).join(' ')).toBe(titles)
})

// Status 1 passes with neither photo nor remark, whereas 2 asks for a photo and 3, with its photo
// present, for a remark. A missing status is reported even when the other fields are filled.
test.each([
  [1, 0, '', undefined], [2, 0, '涨水', '请上传现场图片'], [3, 1, '', '请输入说明内容'], [3, 1, ' ', '请输入说明内容'], [3, 1, '  ', undefined],
  [undefined, 1, '涨水', '请选择漫水状态'],
] as const)('status %s with %s photos and the remark "%s": %s', (submersibleStatus, photos, measure, fault) => {
  expect(faultOf({ submersibleStatus, measure }, photos)).toBe(fault)
})
