/*
 * Decides how a hidden danger looks in its list and on its detail pages, and what can be done with
 * it there. The list works through the callbacks of `dangerRegister`, while the detail pages take
 * their rows and buttons from the functions below it. Both ask the same two questions of a record:
 * is it still pending, and does the user have the right to change it. A handled danger can
 * therefore only be read.
 */
import type { FilterViewModel } from '@/components/filter/model'
import { keptForPages } from '@/components/list/keptForPages'
import { sameCode } from '@/core/text/codes'
import { valueOrPlaceholder } from '@/core/text/StringUtil'
import { dayBounds, timeText } from '@/core/text/TimeUtil'
import { beforeDeletingRow, removeButton, swipeColors, type RecordAction, type Steps } from '../actions'
import { dashed, photoRow, plain, type DetailRow } from '../detail/rows'
import { areaLine, type Register } from '../list/register'
import { target } from '../messages'
import type { Slot } from '../photos'
import { DangerState, type HiddenDangerRecord } from '../records'
import { roadSafetyAPI } from '../roadSafetyAPI'
import { stateTag } from '../texts'
import { after, before, dangerForm, handlingPage } from './dangerForms'

export const pendingDetail = target('pitfall/unresolvedrecords', 'Detail')
export const handledDetail = target('pitfall/resolvedrecords', 'Detail')

export const dangerTag = (pending: boolean) => stateTag(pending ? '待处理' : '已处理', pending)
const isPending = (danger: HiddenDangerRecord) => sameCode(danger.isHandle, DangerState.pending)
/**
 * Both are needed: a danger with `isPower` 1 that has been handled can't be edited or deleted any
 * more.
 */
const mayChange = (danger: HiddenDangerRecord) => isPending(danger) && sameCode(danger.isPower, 1)
/**
 * Gives a function, not a running request, so that nothing is deleted before the user has
 * confirmed.
 */
const deleting = ({ id }: HiddenDangerRecord) => () => roadSafetyAPI.deleteHiddenDangers({ ids: [id] })
const handling = (danger: HiddenDangerRecord, steps: Steps) => ({ label: '处理', run: () => steps.openForm(handlingPage, danger) })

/** The days that the filter panel has written into `chosen`, for each page of the list. */
export const daysOf = (chosen: Pick<FilterViewModel, 'startDate' | 'endDate'>) => keptForPages(() => dayBounds(chosen))

/**
 * The dates are chosen outside the register, so they come in as a function that is asked anew with
 * each query.
 */
export const dangerRegister = (days: ReturnType<typeof daysOf>): Register<HiddenDangerRecord> => ({
  placeholder: '请输入排查编码搜索',
  tabs: { names: ['待处理', '已处理'], keys: ['unHandle', 'handle'], counts: roadSafetyAPI.getHiddenDangerTotal },
  // `tab` is a position: 0 asks for pending dangers, 1 for handled ones. The names and keys of the
  // tabs must keep that order.
  page: (query, { word, tab }) => roadSafetyAPI.getHiddenDangerPage({
    ...query,
    isHandle: tab ? DangerState.handled : DangerState.pending,
    isExcel: 2,
    keyWord: word,
    ...days(query),
  }),
  card: row => ({
    title: row.code,
    state: dangerTag(isPending(row)),
    lines: [areaLine(row), { label: '发现时间', value: row.inspectTime }],
    foot: { label: '登记人', value: row.createUserName, time: timeText(row.createTime) },
  }),
  // The state of the row decides, not the tab it was found in.
  detail: row => isPending(row) ? pendingDetail : handledDetail,
  // Needs no right, only a pending danger: with `isPower` 0 this button is still there while the
  // actions behind the row are gone.
  button: (row, steps) => isPending(row) && handling(row, steps),
  actions: (row, steps) => mayChange(row)
    ? [
        {
          label: '删除', color: swipeColors.remove,
          // The list has its own question and its own words for a refusal, which leave out the
          // server's reason. The detail page uses the common `steps.remove` instead.
          run: () => steps.confirmed('删除', beforeDeletingRow, deleting(row), { loading: '正在删除中...', refused: () => '删除失败' }),
        },
        { label: '编辑', color: swipeColors.edit, run: () => steps.openForm(dangerForm.target, row) },
      ]
    : [],
})

/**
 * On the detail page handling goes together with the other two, so all three need the right.
 */
export const dangerActions = (danger: HiddenDangerRecord, steps: Steps): RecordAction[] => mayChange(danger)
  ? [
      { ...removeButton, run: () => steps.remove(deleting(danger)) },
      { label: '编辑', border: true, run: () => steps.openForm(dangerForm.target, danger) },
      handling(danger, steps),
    ]
  : []

/**
 * The label of the row already carries the caption, so the one at the photos is emptied lest it be
 * shown twice.
 */
const photosOf = (danger: HiddenDangerRecord, slot: Slot) => photoRow(slot.caption, danger, [{ ...slot, caption: '' }])

/**
 * Once a danger is handled its investment is shown as stored: 0 reads 0 and an empty one stays
 * blank, where `dashed` would make "-" of both.
 */
export const dangerRows = (danger: HiddenDangerRecord, pending: boolean): DetailRow[] => [
  dashed('隐患编号', danger.code),
  dashed('所属地', danger.areaName),
  dashed('详细地址', danger.address),
  dashed('发现时间', danger.inspectTime),
  dashed('主要隐患说明', danger.hiddenRemark),
  plain('预计投入(万元)', pending ? valueOrPlaceholder(danger.planInvestment) : danger.planInvestment),
  dashed('计划整改措施', danger.planRefor),
  photosOf(danger, before),
  dashed('登记人', danger.createUserName),
  plain('登记时间', timeText(danger.createTime)),
]

export const handlingRows = (danger: HiddenDangerRecord): DetailRow[] =>
  [dashed('处理措施', danger.handlMeasure), dashed('应急措施', danger.emergencyMeasure), photosOf(danger, after)]
