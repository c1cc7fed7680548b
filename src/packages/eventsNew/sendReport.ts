import { EventAPI } from '@/packages/events/EventAPI'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import type { DailyReport } from './offlineQueue'

/** The server's answer when it has taken the report. Otherwise nothing, and the user has been told why. */
export async function sendReport(request: DailyReport) {
  try {
    const answer = await EventAPI.reportFlow(request)
    if (accepted(answer)) return answer
    toast(textOf(answer, '上报失败'))
  } catch (fault) {
    console.warn('事件上报失败', fault)
    toast('网络异常')
  }
}
