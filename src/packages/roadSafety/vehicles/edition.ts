/*
 * Holds what the tricycle and minibus pages share, and the shape in which each kind hands over
 * what differs. An edition brings its queries, detail rows, form, photo slots and calls;
 * `registerOf` turns it into a list with cards and swipe actions, while `detailActions` makes the
 * buttons for one shown record. Both read the power flags that come with the record.
 */
import type { ApiResponse } from '@/core/request'
import { sameCode } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import {
  beforeDeletingRow, beforeDeletingShown, offered, removeButton, swipeColors, type Steps,
} from '../actions'
import { photoRow, type DetailRow } from '../detail/rows'
import type { Draft } from '../form/fields'
import type { RecordForm } from '../form/useRecordForm'
import { areaLine, type Register } from '../list/register'
import type { Target } from '../messages'
import { slot, type Slot } from '../photos'
import type { Sent, VehicleRecord } from '../records'
import type { Ids } from '../requests'
import { vehicleTags } from '../texts'

/** What tells the register of the tricycles from that of the minibuses. */
export interface VehicleEdition<Row extends VehicleRecord = VehicleRecord, Key extends string = string> {
  /**
   * Only the parts that differ by kind; `registerOf` adds the cards, the actions and the way to
   * the detail.
   */
  list: Pick<Register<Row>, 'placeholder' | 'tabs' | 'page'>
  detail: Target
  rows: (record: Row) => DetailRow[]
  /** Its vehicles bear a QR code, which opens their detail. */
  hasQRCode?: boolean
  /** The button of the detail's question before a delete. */
  deleteWord: string
  form: RecordForm<Row, Key>
  slots: Slot[]
  /** What the form sends beside its photos. */
  body: (draft: Draft<Key>, stored?: Row) => Sent<Row>
  /**
   * Takes a list, so a single vehicle goes as `{ ids: [id] }`, whereas `scrap` takes a bare id.
   */
  remove: (params: Ids) => Promise<ApiResponse>
  scrap: (params: { id: number }) => Promise<ApiResponse>
}

const surveyor = slot('01', '排查人照片')
const attachments = [slot('02', '车辆照片'), slot('03', '车主照片'), slot('04', '承诺书')]
export const commonSlots = [surveyor, ...attachments]

/**
 * The slot's caption is blanked because the row's label already says whose photo it is. A missing
 * name reads as a dash.
 */
export const surveyorRow = (record: VehicleRecord) => photoRow('排查人', record, [{ ...surveyor, caption: '' }], record.inspectUser || '-')
export const attachmentsRow = (record: VehicleRecord) => photoRow('附件信息', record, attachments)

/** An abnormal vehicle is marked in the list only. */
export const stampOf = ({ status }: VehicleRecord) => vehicleTags.find(({ text }) => text === status && text !== '异常')

/**
 * Leaves out whatever depends on the record or key type, so an edition of either kind fits.
 */
type Operations = Pick<VehicleEdition, 'remove' | 'scrap' | 'deleteWord'> & { form: { target: Target } }

export function detailActions({ form, remove, scrap, deleteWord }: Operations, record: VehicleRecord, steps: Steps) {
  // The status comes before the flags: a scrapped vehicle gets no button here even with `updPower`
  // 1.
  if (record.status === '报废') return []
  const { id, updPower, bfPower, delPower } = record
  return offered(
    sameCode(updPower, 1) && { label: '编辑', run: () => steps.openForm(form.target, record) },
    sameCode(bfPower, 1) && {
      label: '报废', color: 'var(--c-waiting)', border: true,
      run: () => steps.confirmed('报废', { text: '是否确认报废该条数据？', confirm: '确定' }, () => scrap({ id })),
    },
    sameCode(delPower, 1) && {
      ...removeButton,
      run: () => steps.confirmed('删除', { ...beforeDeletingShown, confirm: deleteWord }, () => remove({ ids: [id] })),
    },
  )
}

export const registerOf = <Row extends VehicleRecord, Key extends string>(edition: VehicleEdition<Row, Key>): Register<Row> => ({
  ...edition.list,
  settles: true,
  detail: () => edition.detail,
  // A tricycle saved as having no plate has an empty `plateNum`, so its card goes by `carNo`. A
  // status that matches no tag leaves the card without one.
  card: row => ({
    title: row.plateNum || row.carNo,
    tags: vehicleTags.filter(({ text }) => text === row.status),
    lines: [areaLine(row, false), { label: '所属人', value: row.belongName, marked: true }],
    foot: { label: '排查人', value: row.inspectUser, time: timeText(row.createTime) || '-' },
  }),
  // Unlike `detailActions`, this goes by the flags alone: a scrapped row with `updPower` 1,
  // `bfPower` 0 and `delPower` 1 still offers 删除 and 编辑.
  actions: (row, steps) => offered(
    sameCode(row.delPower, 1) && {
      label: '删除', color: swipeColors.remove,
      run: () => steps.confirmed('删除', beforeDeletingRow, () => edition.remove({ ids: [row.id] })),
    },
    sameCode(row.bfPower, 1) && {
      label: '报废', color: swipeColors.scrap,
      run: () => steps.confirmed('报废', { text: '确定报废该数据？', confirm: '确定' }, () => edition.scrap({ id: row.id })),
    },
    sameCode(row.updPower, 1) && { label: '编辑', color: swipeColors.edit, run: () => steps.openForm(edition.form.target, row) },
  ),
})
