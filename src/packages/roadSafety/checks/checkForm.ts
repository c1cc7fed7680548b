/*
 * Describes the form of a vehicle check for whichever edition it is given, and turns the finished
 * draft into the body of the request. The same cards define the fields on the page and the keys of
 * the draft, so a field added to them is also read from a stored record. `checkBody` stands apart
 * from the form because it needs the `inspectType`.
 */
import { isBlank } from '@/core/text/StringUtil'
import { withReasons } from '../actions'
import { draftOf, fieldsOf, IRREGULARITIES, ownArea, required, RISKS, sentOf, YES_OR_NO, type Draft } from '../form/fields'
import type { RecordForm } from '../form/useRecordForm'
import type { Sent, VehicleCheckRecord } from '../records'
import { VehicleApi } from '../VehicleApi'
import type { CheckEdition } from './editions'

type Key =
  | 'plateNum' | 'risk' | 'isExce' | 'exceType' | 'exceRemark' | 'inspectNum'
  | 'driverName' | 'driverPhone' | 'passenger' | 'carryNum' | 'location'
export type CheckDraft = Draft<Key>

/** What a check without a position sends. */
const NOWHERE = '0,0'

const { text, count, choice, place, area } = fieldsOf<Key>()
/**
 * The type and the description of an irregularity appear only once the answer is '是'.
 */
const shown = (draft: CheckDraft) => draft.isExce === '是'

export function checkForm({ form, editTitle, plate }: CheckEdition): RecordForm<VehicleCheckRecord, Key> {
  const cards = [
    [
      text('plateNum', plate.label, { ...required, placeholder: plate.placeholder }),
      { ...area, tellsPath: true },
      choice('risk', '风险研判', RISKS, required),
      choice('isExce', '是否疑似异常', YES_OR_NO),
      choice('exceType', '异常类型', IRREGULARITIES, { shown }),
      text('exceRemark', '问题说明', { shown, placeholder: '请输入问题描述' }),
      count('inspectNum', '摸排次数'),
    ],
    [
      text('driverName', '驾驶人'),
      text('driverPhone', '联系方式'),
      choice('passenger', '是否运载学生', YES_OR_NO),
      text('carryNum', '运载人数'),
      place('location', '当前位置'),
    ],
  ]
  return {
    target: form,
    editTitle,
    cards,
    blank: () => draftOf(cards.flat(), ownArea()),
    // `mapAxis` is copied by hand beside the fields of the cards, so an edit sends the stored
    // position back instead of '0,0'.
    draftOf: check => ({ ...draftOf(cards.flat(), check), mapAxis: check.mapAxis ?? '' }),
    add: VehicleApi.addVehicleCheck,
    update: VehicleApi.updateVehicleCheck,
    failures: withReasons,
  }
}

/**
 * The order of the spreads matters: stored values come first, so an edit keeps what the form
 * doesn't show, then the draft, then the fixed values. A blank count becomes 1 and an empty
 * `carryNum` 0. With '否' a description typed earlier, such as '超员', is sent as an empty string.
 */
export const checkBody = (inspectType: number, draft: CheckDraft, stored?: VehicleCheckRecord): Sent<VehicleCheckRecord> => ({
  ...stored,
  ...sentOf(draft),
  inspectType,
  inspectNum: isBlank(draft.inspectNum) ? 1 : draft.inspectNum,
  carryNum: draft.carryNum || 0,
  mapAxis: draft.mapAxis || NOWHERE,
  ...draft.isExce === '否' && { exceType: '', exceRemark: '' },
})
