/*
 * Turns the stage field lists into working rows: values come from the stored record, then watchers
 * and hooks tie rows to each other. Rows are found by key and changed in place, so the arrays
 * returned here are the ones the page must go on using. Some data comes later than the form:
 * option lists reach the plan rows after planForm has returned, and the construction rows react
 * when the early record or the last report arrives.
 */
import { watchEffect } from 'vue'
import type { OptionRow, TableRow } from '@/components/assemble/types'
import type { LookupState } from '@/components/list/useLookup'
import { dataOf } from '@/core/request'
import { AreaLevel, isAreaLevel } from '@/core/user'
import { toast } from '@/platform/messages'
import { constructApi } from '../../constructApi'
import { straysFrom, sum } from '../../money'
import { formRows, leadingCount, rowOf, valueOf, whenLeft, workOut, type Field } from '../../pieces/fields'
import { maintenanceNatures, Register, type ProgressReport, type ProjectBuildRecord, type ProjectEarlyRecord, type ProjectPlanRecord, type UnitRow } from '../../records'
import type { LibraryKind } from './library'
import { followBudget } from './progressFields'
import { buildFields, earlyFields, monthlyKeys, planFields, termsOf } from './stageFields'

/**
 * Without a plan the form starts a new one, with the first project type of its class and 否 for the
 * key project flag; class 2 therefore starts with 新建桥梁.
 */
export function planForm({ typeOne, typeTwo }: LibraryKind, plan?: ProjectPlanRecord) {
  const hasNature = typeOne === Register.Maintenance
  const supervises = isAreaLevel(AreaLevel.Province) || isAreaLevel(AreaLevel.City)
  // The nature row stays for maintenance projects only, which is why the code below looks it up
  // under the same condition. The row 监管类型 stays for province and city users.
  const fields = planFields(typeTwo).filter(({ key }) => (key !== 'typeTwo' || hasNature) && (key !== 'superType' || supervises))
  const rows = formRows(fields, plan ?? { projectType: termsOf(typeTwo).types[0], keynote: '否' })
  workOut(rows, ['money02', 'money03', 'money04'], { money01: sum })
  if (hasNature) {
    const nature = rowOf(rows, 'typeTwo')
    // The record keeps the nature as a number counted from 1, while the row holds its text. A
    // stored 1 picks the first entry; with no plan the index is NaN and the row stays empty.
    nature.value = maintenanceNatures[Number(plan?.typeTwo) - 1]
    // Turns the text back into its number, the first entry into 1. An empty row contributes no
    // typeTwo at all, rather than the 0 that a failed indexOf plus one would give.
    nature.keyFun = () => nature.value ? { typeTwo: maintenanceNatures.indexOf(String(nature.value)) + 1 } : {}
  }
  void offerOptions(rows)
  return rows
}

function offerOptions(rows: Field[]) {
  const [label, keyType] = ['proLabel', 'putianType'].map(key => rowOf(rows, key) as OptionRow)
  return Promise.all([
    constructApi.getProjectLabelOptions().then(({ data }) => { label.options = data ?? [] }, fault => console.warn('加载失败', fault)),
    dataOf(constructApi.getKeynoteTypeList()).then((types) => {
      keyType.options = types ?? []
      // A stored type is kept; the first option fills in only where the row is still empty.
      if (types?.length) keyType.value ||= types[0]
    }),
  ])
}

/** A telephone number typed into the wrong field must not make so many lines that the phone hangs. */
const MOST_UNITS = 100

/** A table with a line for each unit, as many as the field above it says. Behind its three texts a stored line keeps its ids. */
function unitTable(rows: Field[], countKey: string, key: string, stored?: UnitRow[] | null) {
  const table = rowOf(rows, key) as TableRow
  table.value = (stored ?? []).map(({ unitName, uerName, userNum, id, earlId }) => [unitName ?? '', uerName ?? '', userNum ?? '', { id, earlId }])
  // The hooks below read and change this very array, so table.value must not be given another one
  // later.
  const lines = table.value
  table.show = lines.length > 0
  // A hidden table sends an empty list although its lines are kept, so a count changed from 3 to 0
  // and back to 3 brings the same texts back. A line added here has no fourth entry and is sent
  // without ids.
  table.keyFun = () => ({ [key]: table.show ? lines.map(([unitName, uerName, userNum, ids]) => ({ unitName, uerName, userNum, ...ids })) : [] })

  const count = rowOf(rows, countKey)
  whenLeft(rows, countKey, () => {
    const wanted = leadingCount(count.value)
    // Refused before the table is touched: with 3 lines showing, a typed 138 turns back into 3,
    // and with a hidden table the count is emptied.
    if (wanted > MOST_UNITS) {
      count.value = table.show ? String(lines.length) : ''
      return toast(`标段数量不能超过${MOST_UNITS}`)
    }
    table.show = wanted > 0
    if (!wanted) return
    // Lines go from the end, and their texts and ids go with them: from 5 to 3 and back to 5
    // leaves two blank lines that count as new.
    if (lines.length > wanted) lines.splice(wanted)
    while (lines.length < wanted) lines.push(['', '', ''])
  })
}

export function earlyForm(early: ProjectEarlyRecord) {
  const rows = formRows(earlyFields, early)
  // Both values are read when the check runs, not when it is made. It warns and leaves the values
  // as typed.
  const check = (key: string, former: string, warning: string) => () => {
    if (straysFrom(valueOf(rows, key), valueOf(rows, former))) toast(warning)
  }
  const checkEstimate = check('early05', 'early02', '概算投资超出估算投资上下浮动范围，请检查！')
  const checkBudget = check('early08', 'early05', '预算投资超出概算投资上下浮动范围，请检查！')
  whenLeft(rows, 'early02', checkEstimate)
  // 概算投资 stands in the middle of the chain, so a change to it can upset the comparison on either
  // side.
  whenLeft(rows, 'early05', () => {
    checkEstimate()
    checkBudget()
  })
  whenLeft(rows, 'early08', checkBudget)

  unitTable(rows, 'early13', 'unitList1', early.unitList1)
  unitTable(rows, 'early14', 'unitList2', early.unitList2)
  unitTable(rows, 'lotNum', 'unitList3', early.unitList3)
  return rows
}

/** Once a project has a progress report, its monthly figures come from the reports only: they are locked until it is known to have none. */
export function buildForm(build: ProjectBuildRecord, early: () => ProjectEarlyRecord | undefined, report: { state: LookupState; data?: ProgressReport }) {
  const rows = formRows(buildFields(), build)
  followBudget(rows, monthlyKeys, early)
  const { words, done, received, paid } = monthlyKeys
  // The usual placeholders must be noted before the effect below runs, because it overwrites them
  // at once. The share is left out, being worked out rather than typed.
  const monthly = ['createMonth', words, done, received, paid].map(key => ({ row: rowOf(rows, key), usual: rowOf(rows, key).placeholder }))
  watchEffect(() => {
    const unknown = report.state === 'failed' ? '加载失败' : report.state !== 'there' && '加载中...'
    // A report with an id locks the rows under their usual placeholders. Where the lookup is done
    // but found none, Number(undefined) is NaN, the comparison is false and the rows open. Locking
    // 已完成投资 also keeps followBudget from working the share out anew.
    for (const { row, usual } of monthly) Object.assign(row, { disabled: !!unknown || Number(report.data?.id) > 0, placeholder: unknown || usual })
  }, { flush: 'sync' })
  return rows
}
