/*
 * Fills in the vehicle edition for tricycles, whose QR code can open their detail. A draft starts
 * from defaults or from a stored record, is edited on the cards, and leaves through `body`, which
 * also settles the plate by the chosen plate type. The list's tabs, counts and page requests are
 * tied together by the order of the tab names.
 */
import { formatNow, TIME_FORMAT, timeText } from '@/core/text/TimeUtil'
import { withReasons } from '../actions'
import { dashed } from '../detail/rows'
import { draftOf, fieldsOf, ownArea, sentOf } from '../form/fields'
import { target } from '../messages'
import type { TricycleRecord } from '../records'
import { VehicleApi } from '../VehicleApi'
import { attachmentsRow, commonSlots, surveyorRow, type VehicleEdition } from './edition'

/**
 * `carNo` is not a key, so the form cannot change it; `body` reads it from the stored record.
 */
type Key =
  | 'permitType' | 'plateNum' | 'belongName' | 'belongPhone' | 'driverName' | 'driverPhone' | 'address' | 'source' | 'carType'
  | 'brand' | 'power' | 'carColor' | 'frame' | 'purchaseTime' | 'inspectTime' | 'regTime' | 'inspectUser'

/**
 * Serves as an option, as the default of a new draft and as the test in `body`, so the three must
 * stay the same text.
 */
const NO_PLATE = '无牌照'
/**
 * Index 0 asks for 待摸排 and shows `dmpTotal`, index 2 asks for 已摸排 and shows `ympTotal`; reordering
 * one list means reordering the other.
 */
const tabs = ['待摸排', '待使用', '已摸排']

const { text, choice, date, datetime, area } = fieldsOf<Key>()
/**
 * A field with `copy` gets a button that takes over what stands in the field named by `from`. Name
 * and phone are copied separately.
 */
const cards = [
  [area, choice('permitType', '牌照类型', [NO_PLATE, '本地牌照', '外省牌照']), text('plateNum', '车牌号')],
  [
    text('belongName', '所属人'),
    text('belongPhone', '所属人电话'),
    text('driverName', '驾驶人', { copy: { from: 'belongName', label: '同所属人' } }),
    text('driverPhone', '驾驶人电话', { placeholder: '请输入电话', copy: { from: 'belongPhone', label: '同所属人' } }),
    text('address', '联系地址'),
  ],
  [
    choice('source', '来源', ['无', '店家销售', '网上购买', '转让']),
    choice('carType', '车辆型号', ['三轮摩托车', '电动摩托车']),
    text('brand', '品牌'),
    choice('power', '动力', ['燃油', '电力']),
    choice('carColor', '车辆颜色', ['绿色', '红色', '黄色', '蓝色', '青色', '紫色', '白色', '黑色']),
    text('frame', '车架号'),
    date('purchaseTime', '购买时间'),
    date('inspectTime', '年检时间'),
  ],
  [datetime('regTime', '登记时间'), text('inspectUser', '排查人')],
]

export const tricycles: VehicleEdition<TricycleRecord, Key> = {
  list: {
    placeholder: '请输入车牌编号/驾驶人/所属人',
    tabs: { names: tabs, keys: ['dmpTotal', 'dsyTotal', 'ympTotal'], counts: paramAraid => VehicleApi.getTricycleCounts({ paramAraid }) },
    page: (query, { word, tab }) =>
      VehicleApi.getTricyclePage({ ...query, carNo: '', plateNum: '', driverName: '', keyWord: word, mpStatus: tabs[tab], isExcel: 2 }),
  },
  detail: target('VehicleDetail'),
  // Two rows bear the label 联系方式, the owner's phone and then the driver's. Only the name just
  // above tells them apart, so each phone must stay below its person.
  rows: record => [
    dashed('车辆编号', record.carNo),
    dashed('车牌号', record.plateNum),
    dashed('所属人', record.belongName),
    dashed('联系方式', record.belongPhone),
    dashed('所属地', record.areaName),
    dashed('驾驶人', record.driverName),
    dashed('联系方式', record.driverPhone),
    dashed('联系地址', record.address),
    dashed('来源', record.source),
    dashed('车辆型号', record.carType),
    dashed('品牌', record.brand),
    dashed('动力', record.power),
    dashed('牌照类型', record.permitType),
    dashed('车辆颜色', record.carColor),
    dashed('车架号', record.frame),
    dashed('购买时间', record.purchaseTime),
    dashed('年检时间', record.inspectTime),
    dashed('登记时间', timeText(record.regTime)),
    dashed('摸排完成时间', timeText(record.mpTime)),
    surveyorRow(record),
    attachmentsRow(record),
    dashed('创建时间', timeText(record.createTime)),
  ],
  hasQRCode: true,
  deleteWord: '确定',
  form: {
    target: target('VehicleAddEdit'),
    editTitle: '三轮车车辆编辑',
    cards,
    // Computed at each call, so `regTime` is the moment the draft is made.
    blank: () => draftOf(cards.flat(), { ...ownArea(), permitType: NO_PLATE, carColor: '绿色', regTime: formatNow(TIME_FORMAT) }),
    draftOf: record => draftOf(cards.flat(), record),
    add: VehicleApi.addTricycle,
    update: VehicleApi.updateTricycle,
    failures: withReasons,
  },
  slots: commonSlots,
  // The plate is set after the draft is spread, so it overrides what was typed. With 无牌照 it is
  // sent empty; otherwise the typed plate goes, and if that is blank, the stored `carNo`. So 本地牌照
  // with a blank plate on SL00047 sends SL00047, and a new record with neither sends an empty
  // text.
  body: (draft, stored) => ({
    ...stored,
    ...sentOf(draft),
    plateNum: draft.permitType === NO_PLATE ? '' : draft.plateNum || stored?.carNo || '',
  }),
  remove: VehicleApi.deleteTricycle,
  scrap: VehicleApi.scrapTricycle,
}
