/*
 * Describes the two forms of a hidden danger as data: one registers or edits it, the other records
 * how it was handled. The same `cards` give the rows on screen and the keys that a blank or stored
 * draft is filled from. `dangerBody` then joins the draft with the photos into what add and update
 * take.
 */
import { joinRelativePaths } from '@/core/text/PathUtil'
import { draftOf, fieldsOf, ownArea, required, sentOf, type Draft } from '../form/fields'
import type { RecordForm } from '../form/useRecordForm'
import { target } from '../messages'
import { slot, type FilledSlot } from '../photos'
import type { HiddenDangerRecord, Sent } from '../records'
import { roadSafetyAPI } from '../roadSafetyAPI'

export const before = slot('01', '整改前照片')
export const after = slot('02', '整改后图片')

type Key = 'address' | 'inspectTime' | 'hiddenRemark' | 'planInvestment' | 'planRefor'

const { text, long, date, place, area, fixed } = fieldsOf<Key>()
const cards = [
  [fixed('隐患编号', '系统自动生成'), area, place('address', '详细地址', required), date('inspectTime', '发现时间', required)],
  [
    long('hiddenRemark', '主要隐患说明', { ...required, maxlength: 1000 }),
    text('planInvestment', '预计投入(万元)', { placeholder: '请输入预计投入' }),
    long('planRefor', '计划整改措施', { ...required, maxlength: 1000 }),
  ],
]

export const dangerForm: RecordForm<HiddenDangerRecord, Key> = {
  target: target('pitfall/carregister', 'Detail'),
  cards,
  // No row has the key `mapAxis`, so the shared `draftOf` leaves it out and it is set by hand,
  // empty until a place is found.
  blank: () => ({ ...draftOf(cards.flat(), ownArea()), mapAxis: '' }),
  draftOf: danger => ({ ...draftOf(cards.flat(), danger), mapAxis: danger.mapAxis ?? '' }),
  add: roadSafetyAPI.addHiddenDanger,
  update: roadSafetyAPI.updateHiddenDanger,
}

/**
 * On an edit the draft wins over the stored record, and fields without a row, such as `id`, go
 * back as they came. A new danger has no `stored`, so it sends no `picUrl01`.
 */
export const dangerBody = (draft: Draft<Key>, stored: HiddenDangerRecord | undefined, [{ files, kept }]: FilledSlot[]): Sent<HiddenDangerRecord> =>
  ({ ...stored, ...sentOf(draft), file01List: files, ...stored && { picUrl01: joinRelativePaths(kept) } })

export const handlingPage = target('pitfall/handle', 'Detail')

const handling = fieldsOf<'handlMeasure' | 'emergencyMeasure'>()
export const handlingFields = [
  handling.long('handlMeasure', '处理措施', { ...required, maxlength: 500 }),
  handling.long('emergencyMeasure', '应急措施', { ...required, maxlength: 500 }),
]
