/*
 * Handles the publisher's side of notices, from writing and publishing to judging the reports and
 * closing the task. A notice starts as a draft; `publish` sets it running and sends it down to
 * other areas. Ending the task settles the final state from the verdicts given by then. `onNotice`
 * and `onReceipt` find the record and check the office before most of the handlers act.
 */
import { areasOf } from '../areas/areas.ts'
import { fail, having, ok, page, type Call, type Feature } from '../feature.ts'
import { filesOf, officeOf, onNotice, onReceipt, searched } from './lookup.ts'
import { executionOf, NoticeState, sendDown, type Notice } from './records.ts'
import { noticesOf } from './seed.ts'
import { executed, published } from './views.ts'

/**
 * An office may publish only if it is the parent of at least one area.
 */
const mayPublish = (call: Call) => areasOf(call.world).some(({ pAreaid }) => pAreaid === officeOf(call))

/**
 * Returns nothing when all is well, which lets callers go on with `if` or `??`. The priority has
 * to be a number: the text `1` is refused.
 */
function refusalOf({ title, priority, origin, startTime, endTime, content }: Call['input']) {
  if (!title || !origin || !content || ![1, 2, 3].includes(priority)) return fail(500, '通知内容不完整')
  // With this fixed form the order of the texts is the order of the times, and `searched` compares
  // deadlines as texts.
  if (![startTime, endTime].every(time => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(time))) return fail(500, '时间格式不正确')
}

function written(call: Call) {
  // Picking fields by name keeps `id`, `areaid` and `state` out of the input's reach, also when
  // `info_modify` assigns the result to a stored notice. Check the input first, since `filesOf`
  // keeps the uploads.
  const { title, priority, documentNum, origin, startTime, endTime, content, remark, description } = call.input
  return { title, priority, documentNum, origin, startTime, endTime, content, remark, description, url: filesOf(call) }
}

function publish(notice: Notice, { world }: Call) {
  notice.state = NoticeState.Running
  sendDown(noticesOf(world), areasOf(world), notice.id, notice)
  return ok()
}

export default {
  'road-pool/notice/app_tab': call => ok([
    { text: '我的发布', type: 1, publishAuth: mayPublish(call) },
    { text: '进行中', type: 1, publishAuth: false },
    { text: '全部', type: 1, publishAuth: false },
    { text: '我的接收', type: 2, publishAuth: false },
  ]),

  'road-pool/notice/info_list': (call) => {
    const own = noticesOf(call.world).notices.filter(({ areaid }) => areaid === officeOf(call))
    return searched(own.filter(({ state }) => !call.input.state || state === call.input.state).map(published), call.input)
  },
  'road-pool/notice/notice_detail': onNotice(null, notice => ok(published(notice))),

  'road-pool/notice/info': (call) => {
    const refusal = mayPublish(call) ? refusalOf(call.input) : fail(500, '没有下级单位，不能发布通知')
    if (refusal) return refusal
    const records = noticesOf(call.world)
    const notice: Notice = { ...written(call), id: ++records.lastId, areaid: officeOf(call), state: NoticeState.Draft }
    records.notices.unshift(notice)
    return call.input.isPublish === 1 ? publish(notice, call) : ok()
  },
  'road-pool/notice/info_modify': onNotice('编辑', (notice, call) => refusalOf(call.input) ?? ok(published(Object.assign(notice, written(call))))),
  'road-pool/notice/start': onNotice('发布', publish),

  'road-pool/notice/task': onNotice('结束任务', (notice, { world }) => {
    // One missing report is enough for `Ended`: with two passed and one absent, `every` gives
    // false. With no rows at all it gives true, and so `Completed`.
    const allPassed = executionOf(noticesOf(world), notice).every(({ report }) => report?.verdict === 'passed')
    notice.state = allPassed ? NoticeState.Completed : NoticeState.Ended
    return ok()
  }),
  'road-pool/notice/info_del': onNotice('删除', (notice, { world }) => {
    const records = noticesOf(world)
    records.notices = records.notices.filter(other => other !== notice)
    // Receipts must go with their notice, because `noticeOf` counts on finding one for each.
    records.receipts = records.receipts.filter(({ noticeId }) => noticeId !== notice.id)
    return ok()
  }),

  'road-pool/notice/implementation': onNotice(null, (notice, { world, input }) => {
    const rows = executionOf(noticesOf(world), notice).map(executed)
    return page(having(rows, input.keyWord, 'area').filter(({ publishState }) => !input.publishState || publishState === input.publishState), input)
  }),
  'road-pool/notice/review': onReceipt(null, ({ report }, notice, call) => {
    const passes = call.input.isPass === 1
    // With `null` as its action `onReceipt` also lets the receiving office in, so the publisher
    // has to be checked here.
    if (notice.areaid !== officeOf(call)) return fail(500, '只有发布单位可以审核')
    if (!report || report.verdict === 'returned') return fail(500, '该单位尚未呈报')
    // After the task has ended a report can still be passed, but no longer sent back.
    if (!passes && notice.state !== NoticeState.Running) return fail(500, '任务已结束，不能退回')
    report.verdict = passes ? 'passed' : 'returned'
    report.backReason = passes ? '' : call.input.reason
    return ok()
  }),
} satisfies Feature
