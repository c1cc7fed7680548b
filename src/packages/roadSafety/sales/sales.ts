/*
 * Defines how sales are listed, shown and acted upon. `saleRegister` feeds the list,
 * `saleActions`, `saleStamp` and `saleRows` the detail, and both places ask `may` before they
 * offer an action. A sale moves from registered to sold when it is handed in, and from then on no
 * action is offered.
 */
import { sameCode } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import { offered, removeButton, swipeColors, type Steps } from '../actions'
import { photoRow, plain, type DetailRow } from '../detail/rows'
import { areaLine, type Register } from '../list/register'
import { target } from '../messages'
import { slot } from '../photos'
import { Plate, SaleState, type SaleRecord } from '../records'
import { roadSafetyAPI } from '../roadSafetyAPI'
import { stateTag, tinted } from '../texts'

export const saleDetail = target('tricycle/saleinformation', 'Detail')
export const saleFormPage = target('tricycle/salecarregister', 'Detail')

/**
 * Whatever is not `Plate.with`, a missing value included, counts as "否".
 */
export const plateChoice = (sale: SaleRecord) => sameCode(sale.isHandle, Plate.with) ? '是' : '否'
const isOpen = (sale: SaleRecord) => sameCode(sale.isSales, SaleState.registered)
/** A sale that has been handed in is final, whatever its flags say. */
const may = (sale: SaleRecord, flag: 'delPower' | 'updPower' | 'subPower') => isOpen(sale) && sameCode(sale[flag], 1)
/**
 * Gives back a function instead of calling the server, so that `steps.remove` decides when the
 * deletion runs.
 */
const deleting = ({ id }: SaleRecord) => () => roadSafetyAPI.deleteSaleRecords({ ids: [id] })
const saleTag = (open: boolean) => stateTag(open ? '待提交' : '已出售', open)

export const saleRegister: Register<SaleRecord> = {
  placeholder: '车辆型号/车辆识别码/车主姓名/车主身份证',
  tabs: { names: ['已出售', '待提交'], keys: ['sales', 'unSales'], counts: roadSafetyAPI.getSaleTotal },
  // `tab` is the index into `names`: 0 asks for sold sales and 1 for registered ones. The names,
  // the keys of the counts and this choice have to keep the same order.
  page: (query, { word, tab }) =>
    roadSafetyAPI.getSalePage({ ...query, isSales: tab ? SaleState.registered : SaleState.sold, isExcel: 2, keyWord: word }),
  card: row => ({
    title: row.driverName,
    tags: plateChoice(row) === '是' ? [tinted('带牌销售', '#2E5BFE')] : [],
    state: saleTag(isOpen(row)),
    lines: [areaLine(row), { label: '销售时间', value: row.salesTime }],
    foot: { label: '登记人', value: row.createUserName, time: timeText(row.createTime) },
  }),
  detail: () => saleDetail,
  actions: (row, steps) => offered(
    may(row, 'delPower') && { label: '删除 ', color: swipeColors.remove, run: () => steps.remove(deleting(row)) },
    may(row, 'updPower') && { label: '编辑 ', color: swipeColors.edit, run: () => steps.openForm(saleFormPage, row) },
  ),
}

/**
 * Handing in has no call of its own: it updates the whole record with `isSales` set to 1, so the
 * stored photo paths travel along unchanged.
 */
export const saleActions = (sale: SaleRecord, steps: Steps) => offered(
  may(sale, 'delPower') && { ...removeButton, run: () => steps.remove(deleting(sale)) },
  may(sale, 'updPower') && { label: '编辑', border: true, run: () => steps.openForm(saleFormPage, sale) },
  may(sale, 'subPower') && { label: '提交', run: () => steps.save(() => roadSafetyAPI.updateSaleRecord({ ...sale, isSales: SaleState.sold })) },
)

/**
 * Only a sold sale is stamped "已出售". A record without `isSales` reads "待提交" here, while `isOpen`
 * asks for the registered state itself.
 */
export const saleStamp = (sale: SaleRecord) => saleTag(!sameCode(sale.isSales, SaleState.sold))

const photos = [slot('01', '车架号图片 '), slot('02', '车辆照片 '), slot('03', '发票照片 '), slot('04', '合格证二维码 ')]

export const saleRows = (sale: SaleRecord): DetailRow[] => [
  plain('车辆型号', sale.modelType),
  plain('所属地', sale.areaName),
  plain('车辆识别码', sale.modelCode),
  plain('动力号码', sale.powerCode),
  plain('车主姓名', sale.driverName),
  plain('车主身份证', sale.driverId),
  plain('联系地址', sale.address),
  plain('联系方式', sale.phone),
  plain('状态', saleStamp(sale).text),
  plain('销售时间', sale.salesTime),
  plain('是否带牌销售', plateChoice(sale)),
  ...sale.plateNum ? [plain('车牌号', sale.plateNum)] : [],
  plain('车辆类型', sale.carType),
  photoRow('照片', sale, photos, ''),
]
