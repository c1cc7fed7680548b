/*
 * Describes the form for a new ledger entry as a list of fields for the shared form component. The
 * kind decides the wording and whether a subordinate unit is asked for, while the types to choose
 * from and the action that picks a unit are handed in by the caller.
 */
import type { AddDescriptor, PickerField, TapField } from '@/components/form/types'
import { TIME_FORMAT } from '@/core/text/TimeUtil'
import { getFundKindName, isExpenseKind } from './MoneyManagerUtils'

/** An empty field is asked for in the words of its placeholder. */
const required = (placeholder: string) => ({ require: true, placeholder, requireTip: placeholder })

export function fundFields(kind: number, types: PickerField['columns'], pickUnit: (field: TapField) => void): AddDescriptor[] {
  const name = getFundKindName(kind)
  // Built for either kind, but it enters the list for an expense only. Its value is picked through
  // `pickUnit`, not typed.
  const unit: TapField = { type: 14, label: '下属单位', rkey: 'childUnit', ...required('请选择下属单位'), clickFun: pickUnit }
  return [
    { type: 1, label: '经办人', rkey: 'handler', ...required('请输入经办人'), maxlength: 50 },
    {
      type: 2, label: `${name}类型`, ...required(`请选择${name}类型`), columns: types,
      // The picker hands over a whole type, of which only the code goes into the record; nothing
      // picked gives an empty code.
      rkeyFun: ({ pickerItem }) => ({ typeCode: pickerItem?.code ?? '' }),
    },
    ...isExpenseKind(kind) ? [unit] : [],
    { type: 1, label: '支付单位', rkey: 'paymentUnit', ...required('请输入支付单位名称'), maxlength: 100 },
    {
      type: 1, label: '资金', rkey: 'fund', ...required('请输入金额'),
      inputRText: '元', inputType: 'digit', patternType: 'money_y', maxlength: 20,
    },
    {
      type: 3, label: `${name}时间`, rkey: 'tradingTime', ...required(`请选择${name}时间`),
      datetype: 'datetime', timeFormat: TIME_FORMAT,
    },
    { type: 1, label: `${name}项目`, rkey: 'tradingProject', value: '', placeholder: '请输入项目名称', maxlength: 100 },
    { type: 4, label: '备注', rkey: 'remark', value: '', placeholder: '请输入备注信息', asr: false },
  ]
}
