import { fail, having, page, type Answer, type Call, type Handler } from '../feature.ts'
import { keepUploads } from '../files/files.ts'
import type { Notice, Receipt } from './records.ts'
import { noticesOf } from './seed.ts'
import { noticeActions, receiptActions } from './views.ts'

/** An office is its area: all users of one area share its notices. */
export const officeOf = ({ user }: Call): number => user.loginData.areaid
export const noticeOf = ({ world }: Call, { noticeId }: Receipt) => noticesOf(world).notices.find(({ id }) => id === noticeId)!

const notNow = (action: string) => fail(500, `当前状态不能${action}`)

/** A handler for a notice of the user's office; with `action`, only while the notice offers that. */
export const onNotice = (action: string | null, handle: (notice: Notice, call: Call) => Answer): Handler => (call) => {
  const notice = noticesOf(call.world).notices.find(({ id, areaid }) => id === Number(call.input.id) && areaid === officeOf(call))
  if (!notice) return fail(500, '通知不存在')
  return action && !noticeActions(notice).includes(action) ? notNow(action) : handle(notice, call)
}

/** A handler for a receipt: it is read by its own office and by the publisher, and acted on by its own office while it offers `action`. */
export const onReceipt = (action: string | null, handle: (receipt: Receipt, notice: Notice, call: Call) => Answer): Handler => (call) => {
  const receipt = noticesOf(call.world).receipts.find(({ id }) => id === Number(call.input.id))
  if (!receipt) return fail(500, '接收记录不存在')
  const notice = noticeOf(call, receipt)
  if (![receipt.areaid, ...action ? [] : [notice.areaid]].includes(officeOf(call))) return fail(500, '无权处理该通知')
  return action && !receiptActions(receipt, notice).includes(action) ? notNow(action) : handle(receipt, notice, call)
}

/** A page of the rows that fit the search word and the range of deadlines. */
export function searched<Row extends { title: string; endTime: string }>(rows: Row[], input: Call['input']) {
  const { keyWord, beginDate, endDate } = input
  return page(having(rows, keyWord, 'title').filter(({ endTime }) => (!beginDate || endTime >= beginDate) && (!endDate || endTime <= endDate)), input)
}

/** The stored files that the sender keeps, and the new ones. */
export const filesOf = ({ world, input }: Call) => [input.urlUpdated, keepUploads(world, input.files)].filter(Boolean).join(';')
