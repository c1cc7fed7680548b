/*
 * Builds the descriptors of the work order form and links the fields that depend on each other.
 * The chosen kind lives in a closure variable: the pickers for object and handler read it when
 * tapped, and a change of kind empties what they had filled. Picked answers are written into
 * reactive field objects, whose `rkeyFun` then turns the stored `data` into request keys. Every
 * call of `orderFields` has its own kind and fields, so two forms do not mix.
 */
import { reactive } from 'vue'
import type { AddDescriptor, PickerField, TapField, TextField } from '@/components/form/types'
import type { EventTypeNode } from '@/domain/eventPickers/eventTypes'
import { FlowType } from '@/domain/flow/records'
import { pickFlowHandler } from '@/domain/flow/report/report'
import { waterKinds, type WaterArchiveKind } from '@/domain/water/kinds'
import { NOTHING_PICKED, type WaterArchiveRecord } from '@/packages/nsbd-archive/nsbdArchiveApi'
import { toast } from '@/platform/messages'
import type { Page } from '@/platform/pages'
import type { TypeQuery } from './nsbdWorkApi'
import { orderModes } from './orders'

const workTypes: TypeQuery = { eventTypeCode: 108836, flowType: FlowType.Daily }
const columnsOf = (choices: { name: string; value: number }[]) => choices.map(({ name, value }) => ({ label: name, value }))
/**
 * The optional chaining yields undefined for each key while no record is picked. `roadCode` takes
 * `actualCode`, whereas the record's `code` goes into the field 编码.
 */
const objectKeys = (record?: WaterArchiveRecord) =>
  ({ roadName: record?.roadName, roadCode: record?.actualCode, roadId: record?.id, regionName: record?.areaName })

/** The fields of a work order, with the pages that they open. */
export function orderFields(page: Page): AddDescriptor[] {
  let kind: WaterArchiveKind | undefined
  // Returns a handler that looks at `kind` on each tap, not when the fields are built, as it is
  // still undefined then.
  const needsKind = (pick: (kind: WaterArchiveKind) => unknown) => () => kind ? pick(kind) : toast('请先选择类别！')

  const object = reactive<TapField>({
    type: 14, label: '名称', require: true, clickFun: needsKind(pickObject), rkeyFun: ({ data }) => objectKeys(data),
  })
  const code = reactive<TextField>({ type: 1, label: '编码', rkey: 'code', require: true, isEdit: false, placeholder: '选择后自动获取' })
  const handler = reactive<TapField>({
    type: 14, label: '工单处理人', require: true, clickFun: needsKind(pickHandler), rkeyFun: ({ data }) => ({ toUserId: data?.id }),
  })

  /** Object and handler belong to their kind: a river would be sent as a reservoir. */
  function changeKind({ pickerItem }: PickerField) {
    // Confirming the same kind again must not empty the fields that depend on it.
    if (pickerItem.value === kind) return
    kind = pickerItem.value
    // Both `value` and `data` go: `value` is the text shown, and `data` is what `rkeyFun` sends.
    // The order's type is left alone.
    for (const field of [object, code, handler]) Object.assign(field, { value: '', data: undefined })
  }

  function pickObject(stateTypeInt: WaterArchiveKind) {
    return page.open(`/packages/nsbd-archive/pages/nsbdArchiveSelect?stateTypeInt=${stateTypeInt}`, {
      result(record: WaterArchiveRecord) {
        // An answer without a pick keeps the earlier object and its code.
        if (record.id === NOTHING_PICKED) return
        Object.assign(object, { value: record.name, data: record })
        // 编码 cannot be edited by hand, so it has to be set together with the object.
        code.value = record.code
      },
    })
  }

  function pickHandler(stateTypeInt: WaterArchiveKind) {
    return pickFlowHandler(page, stateTypeInt, ({ data }) => Object.assign(handler, { value: data.displayName, data }))
  }

  async function pickType(field: TapField) {
    const chooser = await page.open('/packages/nsbd-work/pages/nsbdWorkType', {
      selectedCallback({ data: path }: { data: EventTypeNode[] }) {
        // The whole path is shown but only its last node is sent: 水库管护 then 闸门检修 reads '水库管护-闸门检修'
        // with the id of 闸门检修. An empty path changes nothing.
        if (path.length) Object.assign(field, { value: path.map(({ name }) => name).join('-'), data: path.at(-1) })
      },
    })
    // The chooser gets its query only once `open` has resolved, since there is no page to emit to
    // before.
    chooser.emit('senderModel', workTypes)
  }

  const [yes, no] = [{ name: '是', value: 1 }, { name: '否', value: 2 }]
  return [
    { type: 7, label: '所在位置', require: true },
    { type: 2, label: '工单模式', rkey: 'orderType', require: true, value: orderModes[0].name, columns: columnsOf(orderModes) },
    { type: 2, label: '类别', rkey: 'stateTypeInt', require: true, requireTip: '请完善类别', columns: columnsOf(waterKinds), pickerFun: changeKind },
    object,
    code,
    { type: 0 },
    { type: 14, label: '工单类型', require: true, clickFun: pickType, rkeyFun: ({ data }) => ({ eventTypeId: data?.id }) },
    { type: 6, label: '是否紧急', rkey: 'eventSign', require: true, value: no, columns: [yes, no] },
    handler,
    { type: 4, label: '现场描述', rkey: 'sceneDesc', value: '' },
    { type: 8, label: '现场图片', labelTip: '（长按删除）', rkey: 'sceneImage', require: true },
    { type: 8, label: '现场视频', labelTip: '（长按删除）', rkey: 'sceneVideo', isVideo: true },
  ]
}
