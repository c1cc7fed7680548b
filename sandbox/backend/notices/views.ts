/*
 * Shapes notices and receipts into the rows that are answered: one shape for a publisher's own
 * notice, one for the receiving office, one for the publisher following a receipt. Buttons and
 * state codes are derived from state, step and verdict at each call and stored nowhere.
 */
import { NoticeState, type Notice, type Receipt } from './records.ts'

const buttons = (texts: string[]) => texts.map(text => ({ text }))
/**
 * The id is left out because a receipt's row carries its own id and gives the notice's as
 * noticeId.
 */
const contentOf = ({ id: _id, areaid: _areaid, state: _state, ...content }: Notice) => content

export function noticeActions({ state }: Notice) {
  if (state === NoticeState.Draft) return ['发布', '编辑', '删除']
  return state === NoticeState.Running ? ['执行情况', '结束任务', '编辑'] : ['执行情况', '删除']
}

export function receiptActions({ step, report }: Receipt, notice: Notice) {
  if (notice.state !== NoticeState.Running) return []
  // The verdict outranks the step: a forwarded receipt whose report was returned offers 呈报 and no
  // 撤回.
  if (report) return { waiting: ['撤回'], returned: ['呈报'], passed: [] }[report.verdict]
  return step === 'received' ? ['交办', '转发', '呈报'] : ['呈报', '撤回']
}

function receiveState({ step, report, forwardId }: Receipt, notice: Notice) {
  // Tested before the notice's state, so that a passed report still gives 5 once the notice has
  // ended, where the others give 6. A returned report falls through to the step.
  if (report?.verdict === 'passed') return 5
  if (notice.state !== NoticeState.Running) return 6
  // Only the publisher reviews: a report to an office in between is just "已呈报".
  if (report?.verdict === 'waiting') return forwardId ? 8 : 4
  return { received: 1, assigned: 2, forwarded: 3 }[step]
}

/** A notice as its publisher sees it. */
export const published = (notice: Notice) => ({
  ...contentOf(notice), id: notice.id, noticeType: 1, state: notice.state, isPublish: notice.state === NoticeState.Draft ? 0 : 1,
  mobileBtn: buttons(noticeActions(notice)),
})

/** A receipt as its own office sees it. */
export const received = (receipt: Receipt, notice: Notice) => ({
  ...contentOf(notice), id: receipt.id, noticeType: 2, noticeId: notice.id, forwardId: receipt.forwardId,
  receiveState: receiveState(receipt, notice), mobileBtn: buttons(receiptActions(receipt, notice)),
})

/** A receipt as the publisher sees it. */
export function executed({ id, noticeId, area, report }: Receipt) {
  // An office without a report is shown like a returned one: publishState 1 and no button.
  const { publishState, offers } = {
    returned: { publishState: 1, offers: [] },
    waiting: { publishState: 2, offers: ['前往审核'] },
    passed: { publishState: 3, offers: ['修改审核'] },
  }[report?.verdict ?? 'returned']
  return { id, noticeType: 2, noticeId, sourceId: noticeId, area, publishState, feedbackTime: report?.feedbackTime ?? null, mobileBtn: buttons(offers) }
}

export function reportOf({ area, report }: Receipt) {
  if (!report) return { reporteFlag: 0, handingInfo: null }
  const { verdict: _verdict, ...told } = report
  const { reporte, reportIllustrate, feedbackTime } = report
  return { ...told, reporteFlag: 1, handingInfo: { area, reporte, reportIllustrate, feedbackTime } }
}
