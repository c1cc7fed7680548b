/*
 * Describes how vehicle checks appear in the list and in the detail, and which actions each of
 * them offers. The edition supplies the type of check, the tabs and the pages, so the same code
 * serves each edition. List and detail share one rule of rights and one delete request, and differ
 * in their question and in the look of their buttons. The steps handed in do the asking, sending
 * and going back.
 */
import { sameCode } from '@/core/text/codes'
import { timeText } from '@/core/text/TimeUtil'
import { getUserInfo, isPatroller } from '@/core/user'
import { beforeDeletingRow, beforeDeletingShown, removeButton, swipeColors, type RecordAction, type Steps } from '../actions'
import { dashed, type DetailRow } from '../detail/rows'
import { areaLine, type Register } from '../list/register'
import type { VehicleCheckRecord } from '../records'
import { VehicleApi } from '../VehicleApi'
import type { CheckEdition } from './editions'

/**
 * `ground` lies behind the white text of the tag in the list; `ink` colours the word itself in the
 * detail.
 */
const risks = [
  { risk: '低', ground: '#00a25b', ink: '#73ae02' },
  { risk: '中', ground: '#e1a25d', ink: '#ca9f0e' },
  { risk: '高', ground: '#ed4837', ink: '#ee575e' },
]
/**
 * Undefined for a risk that is empty or not in the table: the card then has no tag, and the row in
 * the detail gets neither text nor colour.
 */
const riskOf = (check: VehicleCheckRecord) => risks.find(({ risk }) => risk === check.risk)

/** A patroller changes only the checks that he has made. */
const mayChange = ({ createUserId }: VehicleCheckRecord) => !isPatroller() || sameCode(createUserId, getUserInfo().userId)
/**
 * Returns the function that sends, and sends nothing yet, so the request can wait until the
 * question is confirmed.
 */
const deleting = ({ id }: VehicleCheckRecord) => () => VehicleApi.deleteVehicleCheck({ ids: [id] })

export const checkRegister = ({ inspectType, tabs, form, detail }: CheckEdition): Register<VehicleCheckRecord> => ({
  placeholder: '请输入车牌号/驾驶人',
  settles: true,
  tabs,
  // Tabs count from 0 and `library` from 1, so the first tab asks for 1 and the second for 2. An
  // edition without tabs sends no `library` at all.
  page: (query, { word, tab }) => VehicleApi.getVehicleCheckPage({ ...query, keyWord: word, inspectType, ...tabs && { library: tab + 1 } }),
  card(row) {
    const judged = riskOf(row)
    return {
      title: row.plateNum,
      tags: judged && [{ text: judged.risk, color: '#fff', background: judged.ground }],
      lines: [areaLine(row), { label: '驾驶人', value: row.driverName }],
      foot: { label: '核查人', value: row.createUserName, time: timeText(row.createTime) || '-' },
    }
  },
  detail: () => detail,
  actions: (row, steps) => mayChange(row)
    ? [
        { label: '删除', color: swipeColors.remove, run: () => steps.confirmed('删除', beforeDeletingRow, deleting(row)) },
        { label: '编辑', color: swipeColors.edit, run: () => steps.openForm(form, row) },
      ]
    : [],
})

/**
 * Follows the same rule as the rows of the list, so a record that can't be changed there has no
 * buttons here either.
 */
export const checkActions = ({ form }: CheckEdition, check: VehicleCheckRecord, steps: Steps): RecordAction[] => mayChange(check)
  ? [
      { ...removeButton, run: () => steps.confirmed('删除', beforeDeletingShown, deleting(check)) },
      { label: '编辑', run: () => steps.openForm(form, check) },
    ]
  : []

/**
 * The two rows on the irregularity appear only for '是'; for '否' or no answer they are left out,
 * not shown with a dash.
 */
export const checkRows = (check: VehicleCheckRecord): DetailRow[] => [
  dashed('行政区划', check.areaName),
  dashed('车辆编号或车牌号', check.plateNum),
  { label: '风险研判', text: riskOf(check)?.risk, color: riskOf(check)?.ink },
  dashed('是否疑似异常', check.isExce),
  ...check.isExce === '是' ? [dashed('异常类型', check.exceType), dashed('问题说明', check.exceRemark)] : [],
  dashed('摸排次数', check.inspectNum),
  dashed('驾驶人', check.driverName),
  dashed('联系方式', check.driverPhone),
  dashed('是否运载学生', check.passenger),
  dashed('运载人数', check.carryNum),
  dashed('当前位置', check.location),
  dashed('核查人', check.createUserName),
  dashed('核查时间', timeText(check.createTime)),
]
