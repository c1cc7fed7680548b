import { ref } from 'vue'
import { closeWebView, isPatrolPage } from '@/core/leavePage'
import type { ApiResponse } from '@/core/request'
import { saveEventRecord } from '@/core/shell'
import { pageBus } from '@/platform/bus'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { findQueued, queueReport, removeSent, screenDrawn, whileOnItsWay, type OfflineEventRecord } from './offlineQueue'
import { sendReport, tellFailure } from './sendReport'

/**
 * Sends the daily report, and leaves once the server or the queue has it; otherwise the filled form stays.
 * Nothing here waits for the page: a user who goes back during a slow send loses no report.
 */
export function useReportSending(toRecord: () => Promise<OfflineEventRecord>) {
  const page = usePage()
  /** From the tap until the send has failed; for good once the report is sent or queued. */
  const locked = ref(false)

  /** The user has closed the web view. A second message to the shell would close the one below. */
  let closed = false

  async function leave(sent?: { id: unknown }) {
    if (closed || !await page.backLater(1000)) return
    if (sent) page.opener.emit('addSuccess', sent)
    pageBus.emit('reload')
  }

  function succeed(answer: ApiResponse<any>) {
    if (isPatrolPage(page)) {
      saveEventRecord(answer.data)
      if (!closed) closeWebView(page)
    } else {
      toast(textOf(answer, '上报成功'), { icon: 'success' })
      void leave({ id: answer.data })
    }
    return true
  }

  /** Tells whether the report is safe now: at the server, or in the queue. */
  async function deliver() {
    const reading = toRecord()
    let [answered, queued] = [false, false]
    const sending = page.sends('event', async () => {
      const record = await reading
      closed = true
      if (!answered) queued = queueReport(record)
    })
    try {
      const record = await reading
      return await whileOnItsWay(record.request.createTimeStr, async () => {
        const answer = await sendReport(record.request)
        answered = true
        if (answer && accepted(answer)) {
          if (queued) removeSent(record.request.createTimeStr)
          return succeed(answer)
        }
        queued ||= queueReport(record)
        // Only now: the message would run out unseen while a large queue is written.
        tellFailure(answer)
        if (queued) void leave()
        return queued
      })
    } finally {
      sending.end()
    }
  }

  /** The same for the form of a queued report, which may have been sent or deleted meanwhile. It stays in the queue until the server has it. */
  async function deliverQueued(time: string) {
    await screenDrawn()
    if (!findQueued(time)) {
      toast('该事件已上报或已删除')
      void leave()
      return true
    }
    const sending = page.sends('event')
    try {
      const answer = await sendReport((await toRecord()).request)
      if (answer && accepted(answer)) {
        removeSent(time)
        return succeed(answer)
      }
      tellFailure(answer)
      return false
    } finally {
      sending.end()
    }
  }

  /** `queuedAt`: the `createTimeStr` of the record from which the form was refilled. */
  async function send(queuedAt?: string) {
    if (locked.value) return
    locked.value = true
    page.showLoading()
    const delivery = queuedAt === undefined ? deliver() : whileOnItsWay(queuedAt, () => deliverQueued(queuedAt))
    // A file that can't be read has been told by its name.
    const safe = await delivery.catch((fault) => {
      console.warn('事件未上报', fault)
      return false
    })
    if (safe === undefined) toast('该事件正在上报')
    // The form that would still hold it has gone.
    else if (!safe && queuedAt === undefined && page.gone) toast('上报失败，内容未能保存')
    locked.value = !!safe
    page.hideLoading()
  }

  return { locked, send }
}
