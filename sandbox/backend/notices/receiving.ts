/*
 * Serves the office that has received a notice: lists its receipts, opens one, and moves it on by
 * assigning, forwarding, reporting or withdrawing. Those last four change the stored receipt in
 * place, and the views work out state and buttons anew from its step and report.
 */
import { areasOf } from '../areas/areas.ts'
import { timeText } from '../clock.ts'
import { fail, ok, type Feature } from '../feature.ts'
import { filesOf, noticeOf, officeOf, onReceipt, searched } from './lookup.ts'
import { recall, sendDown } from './records.ts'
import { noticesOf } from './seed.ts'
import { executed, received, reportOf } from './views.ts'

export default {
  'road-pool/notice/my_notice': (call) => {
    // filter has made a new array, so reverse leaves the stored order, oldest first, alone.
    const own = noticesOf(call.world).receipts.filter(({ areaid }) => areaid === officeOf(call)).reverse()
    return searched(own.map(receipt => received(receipt, noticeOf(call, receipt))), call.input)
  },
  // The buttons are those of whoever asks: the publisher gets those of the execution row.
  'road-pool/notice/my_notice_detail': onReceipt(null, (receipt, notice, call) =>
    ok({ ...received(receipt, notice), ...receipt.areaid === officeOf(call) ? {} : executed(receipt) })),
  'road-pool/notice/reporting_detail': onReceipt(null, receipt => ok(reportOf(receipt))),

  'road-pool/notice/assigned': onReceipt('交办', (receipt, _, { input }) => {
    Object.assign(receipt, { step: 'assigned', instruction: input.description })
    return ok()
  }),
  'road-pool/notice/forward': onReceipt('转发', (receipt, notice, { world, input }) => {
    // The new receipts are already stored when their number is tested; with no office below there
    // are none, and the failure changes nothing. Passing the receipt sets the forwardId that
    // recall looks for.
    if (!sendDown(noticesOf(world), areasOf(world), notice.id, receipt).length) return fail(500, '没有可转发的下级单位')
    Object.assign(receipt, { step: 'forwarded', instruction: input.description })
    return ok()
  }),
  'road-pool/notice/reporting': onReceipt('呈报', (receipt, _, call) => {
    const { reporte, reportAreaCode, reportIllustrate } = call.input
    const feedbackTime = timeText(Date.now())
    // The report is replaced whole, so a returned one loses its backReason and waits again; the
    // step stays.
    receipt.report = { verdict: 'waiting', reporte, reportAreaCode, reportIllustrate, feedbackTime, url: filesOf(call), backReason: '' }
    return ok()
  }),
  // Takes back the office's last step.
  'road-pool/notice/withdraw': onReceipt('撤回', (receipt, _, { world }) => {
    // An assigned office that has reported needs two withdrawals to get back to received: first
    // the report goes, then the step.
    if (receipt.report) receipt.report = null
    else {
      recall(noticesOf(world), receipt)
      Object.assign(receipt, { step: 'received', instruction: '' })
    }
    return ok()
  }),
} satisfies Feature
