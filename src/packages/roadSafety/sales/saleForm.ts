/*
 * Describes the form for registering or editing a sale and builds the body that is sent. The
 * record holds the plate choice as the number `isHandle`, the form as "是" or "否" in `withPlate`:
 * `draftOf` translates it on the way in and `saleBody` on the way out.
 */
import { formatNow } from '@/core/text/TimeUtil'
import { draftOf, fieldsOf, ownArea, required, sentOf, YES_OR_NO, type Draft } from '../form/fields'
import type { RecordForm } from '../form/useRecordForm'
import { slot } from '../photos'
import { Plate, type SaleRecord, type Sent } from '../records'
import { roadSafetyAPI } from '../roadSafetyAPI'
import { DAY } from '../texts'
import { plateChoice, saleFormPage } from './sales'

type Key =
  | 'modelType' | 'modelCode' | 'powerCode' | 'driverName' | 'driverId' | 'address' | 'phone'
  | 'withPlate' | 'plateNum' | 'salesTime' | 'carType'

/**
 * Serves both the screen and the body, so the plate field is shown in exactly the cases in which
 * its typed number is sent.
 */
const hasPlate = (draft: Draft<Key>) => draft.withPlate === '是'

const { text, choice, date, area } = fieldsOf<Key>()
const cards = [
  [area, text('modelType', '车辆型号'), text('modelCode', '车辆识别码'), text('powerCode', '动力号码')],
  [
    text('driverName', '车主姓名', required),
    text('driverId', '车主身份证', required),
    text('address', '联系地址', required),
    text('phone', '联系方式', required),
  ],
  [
    choice('withPlate', '是否带牌销售', YES_OR_NO, required),
    text('plateNum', '车牌号', { ...required, shown: hasPlate }),
    date('salesTime', '销售时间', required),
    choice('carType', '车辆类型', ['三轮车'], required),
  ],
]

export const saleSlots = [slot('01', '上传车架号图片 '), slot('02', '上传车辆照片 '), slot('03', '上传发票照片 '), slot('04', '合格证二维码 ')]

export const saleForm: RecordForm<SaleRecord, Key> = {
  target: saleFormPage,
  cards,
  blank: () => draftOf(cards.flat(), { ...ownArea(), salesTime: formatNow(DAY), carType: '三轮车' }),
  draftOf: sale => draftOf(cards.flat(), { ...sale, withPlate: plateChoice(sale) }),
  add: roadSafetyAPI.addSaleRecord,
  update: roadSafetyAPI.updateSaleRecord,
}

export function saleBody(isSales: number, draft: Draft<Key>, stored?: SaleRecord): Sent<SaleRecord> {
  const { withPlate, plateNum, ...fields } = sentOf(draft)
  // A sale that is edited to be without a plate keeps the number that it had.
  const plate = hasPlate(draft) ? { isHandle: Plate.with, plateNum } : { isHandle: Plate.without, plateNum: stored ? stored.plateNum : null }
  // The order of the spreads matters. The stored record comes first, so keys outside the form,
  // such as `id`, survive; the form's values then replace the old ones, and `isSales` comes last
  // to override the stored state. `withPlate` was taken out above and is not sent.
  return { ...stored, ...fields, ...plate, isSales }
}
