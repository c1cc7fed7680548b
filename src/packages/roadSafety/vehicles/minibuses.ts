/*
 * Fills in the vehicle edition for minibuses, from the list's queries to the body that is saved.
 * The cards are the one source of the form's fields: both ways of making a draft, from defaults or
 * from a stored record, go through them, and `body` lays the result over the stored record.
 */
import { formatNow, formatTimestamp, timeText } from '@/core/text/TimeUtil'
import { withReasons } from '../actions'
import { dashed, photoRow } from '../detail/rows'
import { draftOf, fieldsOf, IRREGULARITIES, ownArea, required, RISKS, sentOf, YES_OR_NO } from '../form/fields'
import { target } from '../messages'
import type { Slot } from '../photos'
import type { MinibusRecord } from '../records'
import { DAY } from '../texts'
import { VehicleApi } from '../VehicleApi'
import { attachmentsRow, commonSlots, surveyorRow, type VehicleEdition } from './edition'

type Key =
  | 'plateNum' | 'risk' | 'mpType' | 'isExce' | 'exceType' | 'exceRemark' | 'belongName' | 'address'
  | 'enrollTime' | 'inspectTime' | 'inspectUser' | 'carCondition' | 'remark'

/**
 * The order matters, for a tab's index picks its name, its count and the `mpStatus` that is asked
 * for. Tab 1 shows `dhmpTotal` and asks for 电话摸排.
 */
const tabs = ['现场摸排', '电话摸排', '待摸排']
/**
 * Shared by the detail row and the form's slots. A newly added photo is sent under `uploads` while
 * `path` stays empty, as in `vinList` with an empty `vinUrl`.
 */
const pictures: Slot[] = [{ path: 'vinUrl', uploads: 'vinList', caption: 'Vin 照片' }, { path: 'carUrl', uploads: 'carList', caption: '车内照片' }]

const { text, long, choice, date, area } = fieldsOf<Key>()
const cards = [
  [text('plateNum', '车牌号', required), area, choice('risk', '风险研判', RISKS), choice('mpType', '摸排方式', ['现场摸排', '电话摸排'])],
  // Always shown, for they are always sent.
  [choice('isExce', '是否异常', YES_OR_NO), choice('exceType', '异常类型', IRREGULARITIES), long('exceRemark', '异常说明')],
  [
    text('belongName', '所属人'),
    text('address', '详细地址'),
    date('enrollTime', '初次登记日期'),
    date('inspectTime', '年检日期'),
    text('inspectUser', '排查人'),
  ],
  [long('carCondition', '车况说明'), long('remark', '备注')],
]

export const minibuses: VehicleEdition<MinibusRecord, Key> = {
  list: {
    placeholder: '请输入车牌号/所属人',
    tabs: { names: tabs, keys: ['xcmpTotal', 'dhmpTotal', 'dmpTotal'], counts: paramAraid => VehicleApi.getMinibusCounts({ paramAraid }) },
    page: (query, { word, tab }) => VehicleApi.getMinibusPage({ ...query, keyWord: word, mpStatus: tabs[tab], isExcel: 2 }),
  },
  detail: target('CarVehicleDetail'),
  rows: record => [
    dashed('车牌号', record.plateNum),
    dashed('所属地', record.areaName),
    dashed('风险研判', record.risk),
    dashed('摸排方式', record.mpType),
    photoRow('图片', record, pictures),
    dashed('所属人', record.belongName),
    dashed('详细地址', record.address),
    dashed('初次登记日期', formatTimestamp(record.enrollTime, DAY)),
    dashed('年检日期', record.inspectTime),
    surveyorRow(record),
    dashed('车况说明', record.carCondition),
    dashed('备注', record.remark),
    attachmentsRow(record),
    dashed('登记时间', timeText(record.createTime)),
  ],
  deleteWord: '删除',
  form: {
    target: target('CarVehicleAddEdit'),
    editTitle: '面包车车辆编辑',
    cards,
    // A function, so that the date is the day the draft is made and not the day the module was
    // loaded.
    blank: () => draftOf(cards.flat(), { ...ownArea(), isExce: '否', enrollTime: formatNow(DAY) }),
    draftOf: record => draftOf(cards.flat(), record),
    add: VehicleApi.addMinibus,
    update: VehicleApi.updateMinibus,
    failures: withReasons,
  },
  slots: [...pictures, ...commonSlots],
  // The draft comes last, so edited values win, while stored fields without a place on the cards,
  // such as `id`, go back as they came. Without a stored record the first spread adds nothing.
  body: (draft, stored) => ({ ...stored, ...sentOf(draft) }),
  remove: VehicleApi.deleteMinibus,
  scrap: VehicleApi.scrapMinibus,
}
