import { ref } from 'vue'
import { closeWebView, isPatrolPage } from '@/core/leavePage'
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

  async function leave(sent?: { id: unknown }) {
    if (!await page.backLater(1000)) return
    if (sent) page.opener.emit('addSuccess', sent)
    pageBus.emit('reload')
  }

  /** Tells whether the report is safe now. */
  async function deliver(queuedAt?: string) {
    const record = await toRecord()
    const answer = await sendReport(record.request)
    if (!answer || !accepted(answer)) {
      const queued = queuedAt === undefined && queueReport(record)
      // Only now: the message would run out unseen while a large queue is written.
      tellFailure(answer)
      if (queued) void leave()
      return queued
    }
    if (queuedAt !== undefined) removeSent(queuedAt)
    if (isPatrolPage(page)) {
      saveEventRecord(answer.data)
      closeWebView(page)
    } else {
      toast(textOf(answer, '上报成功'), { icon: 'success' })
      void leave({ id: answer.data })
    }
    return true
  }

  /** The record from which the form was refilled may have been sent or deleted meanwhile. */
  async function deliverQueued(queuedAt: string) {
    await screenDrawn()
    if (findQueued(queuedAt)) return deliver(queuedAt)
    toast('该事件已上报或已删除')
    void leave()
    return true
  }

  /** `queuedAt`: the `createTimeStr` of the record from which the form was refilled. */
  async function send(queuedAt?: string) {
    if (locked.value) return
    locked.value = true
    page.showSending()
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
