/*
 * Supplies the monthly progress rows that the progress report and the construction stage share,
 * and works out the share of the budget already invested. The caller passes a key set, so one list
 * of rows serves both records. followBudget finds its rows by those keys too, so it must get the
 * same set the rows were built with.
 */
import { watch } from 'vue'
import { toast } from '@/platform/messages'
import type { Page } from '@/platform/pages'
import { percentage } from '../../money'
import { amount, figure, heading, longText, prompted, required, rowOf, text, whenLeft, workedOut, type Field } from '../../pieces/fields'
import type { ProjectEarlyRecord } from '../../records'

/** A report and the construction record hold the same figures under different keys. */
type ProgressKeys = Record<'words' | 'done' | 'share' | 'received' | 'paid', string>

export const progressFields = (keys: ProgressKeys): Field[] => [
  required(prompted({ type: 1, label: '进度月份', key: 'createMonth', datetype: 'year-month', format: 'YYYY年MM月' })),
  required(longText('形象进度', keys.words, 1000, '请输入本月形象进度')),
  required(prompted(amount('已完成投资', keys.done))),
  figure('投资进度(已完成投资/预算投资)', keys.share, '%', { ...workedOut, preset: '0', labelCss: { maxWidth: '70%' } }),
  prompted(amount('已到位资金', keys.received)),
  prompted(amount('已拨款资金', keys.paid)),
]

export const reportKeys = { words: 'schedule05', done: 'schedule01', share: 'schedule02', received: 'schedule03', paid: 'schedule04' }
export const reportFields: Field[] = [
  text('项目名称', undefined, { from: 'projectName', disabled: true }),
  heading('项目进度填报'),
  ...progressFields(reportKeys),
]

/** Works the progress out when 已完成投资 is left, and once more when the budget comes only after that. */
export function followBudget(rows: Field[], keys: ProgressKeys, early: () => ProjectEarlyRecord | undefined) {
  const done = rowOf(rows, keys.done)
  // A budget that merely arrives must not overwrite the stored share; leaving the row of 已完成投资 is
  // what permits the calculation.
  let wasLeft = false
  function workOut() {
    const record = early()
    if (wasLeft && !done.disabled && done.value && record) rowOf(rows, keys.share).value = percentage(String(done.value), record.early08)
  }
  whenLeft(rows, keys.done, () => {
    wasLeft = true
    workOut()
  })
  // This fires when early() returns another record, not when early08 changes inside the same one.
  // Sync sets the share at once instead of at the next flush.
  watch(early, workOut, { flush: 'sync' })
}

export function tellMissingBudget(page: Page, early: ProjectEarlyRecord) {
  if (!early.early08) page.timeout(() => toast('当前项目预算投资信息未完善，投资进度结果始终为0'), 1000)
}
