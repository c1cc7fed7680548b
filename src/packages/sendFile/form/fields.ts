/*
 * Builds the reactive field descriptors of the task form from a record and its receiving areas.
 * Two card choices steer two other fields: the file type shows or hides the warning level, and the
 * execute level does so with the area field. Their callbacks also run once during the build, so
 * the first state fits the record. The area field is returned beside the list as the same reactive
 * object, so a change to it shows in the form.
 */
import { reactive } from 'vue'
import type { ChosenArea } from '@/components/fields/areaChoice'
import type { CardOption } from '@/components/fields/options'
import type { AddDescriptor, AreasField, CardChoiceField, DateField } from '@/components/form/types'
import {
  joinAreaNames, normalizeAreaList, normalizeMinuteTime, sendTypeOptions, splitSemicolonList, warningLevelOptions,
} from '@/core/documents/SendFileUtils'
import { sameCode } from '@/core/text/codes'
import { formatNow, TIME_FORMAT } from '@/core/text/TimeUtil'
import { AreaLevel, getUserInfo, isProvinceUser } from '@/core/user'
import { settings } from '@/settings'
import { ExecuteLevel, TaskType, type SendFileTask } from '../records'

/**
 * Paired with `sendTypeOptions` by position, so both must keep the same order; an option past the
 * third would have no icon.
 */
const typePictures = [
  '/packages/sendFile/static/icons/icon_send_type_emergency.png',
  '/packages/sendFile/static/icons/icon_send_type_special.png',
  '/packages/sendFile/static/icons/icon_send_type_notice.png',
]
const sendTypeCards: CardOption[] = sendTypeOptions.map(({ label, value }, at) => ({ name: label, value, icon: typePictures[at], iconSize: '72rpx' }))
/**
 * The appended 14 is the alpha part of an eight-digit hex colour, 20 of 255 or about 8 %, so
 * `level.color` has to be in six-digit form.
 */
const warningLevelCards: CardOption[] = warningLevelOptions.map(({ label, ...level }) =>
  ({ name: label, ...level, selectedBackgroundColor: `${level.color}14` }))
const executeLevelOptions: CardOption[] = [
  { name: '全省', value: ExecuteLevel.Own },
  { name: '下级', value: ExecuteLevel.Below, desc: '(可选择分发的下级区域)' },
]

/** A card field always holds a choice: the record's, else the usual one. */
function cards(columns: CardOption[], stored: unknown, usual: number) {
  // A code that matches no card ends at the usual choice just like a missing one. The result is
  // the whole card, which is why the callbacks below read `value?.value`.
  const cardOf = (code: unknown) => columns.find(card => sameCode(card.value, code))
  return { type: 26, columns, value: cardOf(stored) ?? cardOf(usual), require: true, choice: true, checkMode: 'radio' } as const
}

const time = (rkey: string, label: string, value: string): DateField =>
  ({ type: 3, rkey, label, value, timeFormat: TIME_FORMAT, placeholder: `请选择${label}` })

/** The fields of a task, and among them the one of its receiving areas. A hidden field keeps its choice; `taskRequest` leaves it out. */
export function taskFields(record: SendFileTask, areas: ChosenArea[]) {
  const user = getUserInfo()
  // The callback can be named before `urgencyLevel` exists because function declarations are
  // hoisted; it first runs after all four fields are built.
  const fileType = reactive<CardChoiceField>({
    ...cards(sendTypeCards, record.fileType, TaskType.Emergency), rkey: 'fileType', label: '下发类型', variant: 'icon-card', checkMode: 'corner',
    helperText: '选择本次任务的类型，便于接收单位识别和处理', pickerFun: onFileTypeChange,
  })
  const urgencyLevel = reactive<CardChoiceField>({
    ...cards(warningLevelCards, record.urgencyLevel, 1), rkey: 'urgencyLevel', label: '下发叫应等级', variant: 'level-card',
    helperText: '仅在“应急叫应”类型下需要选择叫应等级',
  })
  const executeLevel = reactive<CardChoiceField>({
    ...cards(executeLevelOptions, record.executeLevel, ExecuteLevel.Below), rkey: 'executeLevel', label: '执行层级', variant: 'radio-line',
    pickerFun: onExecuteLevelChange,
  })
  const areaField = reactive<AreasField>({
    type: 25, fieldKey: 'receiveAreaids', label: '分发范围', placeholder: '请选择分发范围', areas, value: joinAreaNames(areas),
    rootAreaid: Number(record.paramAreaid || user.areaid), rootAreaName: record.areaName || user.areaName,
    miniLevel: AreaLevel.Vill, showSelf: false, multiple: true,
    // The ids come from `areas`; `value` holds only the joined names for display.
    rkeyFun: field => ({ receiveAreaids: normalizeAreaList(field.areas).map(area => area.areaid) }),
  })

  // Both flags move together, so a hidden field is not demanded. The value stays untouched, and a
  // choice comes back when its field is shown again.
  const askFor = (field: AddDescriptor, asked: boolean) => Object.assign(field, { hidden: !asked, require: asked })
  function onFileTypeChange() {
    askFor(urgencyLevel, fileType.value?.value === TaskType.Emergency)
  }
  function onExecuteLevelChange() {
    askFor(areaField, executeLevel.value?.value === ExecuteLevel.Below)
  }
  // `cards` sets no `hidden`, so without these two calls a record with `executeLevel` 1 would open
  // with its area field showing.
  onFileTypeChange()
  onExecuteLevelChange()

  // A stored unit wins; outside the province a new task starts with a blank one, which the
  // required field then asks for.
  const sendUnit = record.sendUnit || (isProvinceUser() ? settings.provinceSendUnit : '')
  const adds: AddDescriptor[] = [
    { type: 1, rkey: 'sendUnit', label: '下发单位', value: sendUnit, require: true, maxlength: 50, placeholder: '请输入下发单位' },
    { type: 1, rkey: 'title', label: '标题', value: record.title ?? '', require: true, maxlength: 50, placeholder: '请输入标题' },
    fileType,
    urgencyLevel,
    { type: 4, rkey: 'content', label: '下发内容', value: record.content ?? '', maxlength: 1000, asr: false, placeholder: '请输入下发内容' },
    executeLevel,
    areaField,
    { ...time('startTime', '下发起始时间', normalizeMinuteTime(record.startTime) || formatNow(TIME_FORMAT)), require: true },
    time('endTime', '任务截止时间', normalizeMinuteTime(record.endTime)),
    {
      type: 16, label: '附件上传', value: splitSemicolonList(record.enclosure), showEmpty: true,
      // One field fills two keys: `files` and the joined paths in `enclosure`, which `taskRequest`
      // passes on only for an edit.
      rkeyFun: ({ files, fileUrl }) => ({ files, enclosure: fileUrl }),
    },
  ]
  return { adds, areaField }
}
