import type { SentFiles } from '@/components/media/usePickedFiles'
import { getUserInfo } from '@/core/user'
import { accepted } from '@/platform/lock'
import { openPages } from '@/platform/pages'
import { routeOf } from '../pieces/messages'
import { NoticeManagerApi as Api } from './NoticeManagerApi'
import type { NoticeRecord, ReportToSend } from './records'

/** The two ways in which an office answers a notice. */
export const answerVariants = {
  NoticeManagerForward: { verb: '转发', heading: '转发内容', placeholder: '请输入说明', maxlength: 1000 },
  NoticeManagerReport: { verb: '呈报', heading: '报送内容', placeholder: '请输入转发说明', maxlength: 500 },
}

/** What the form of an answer holds. Only a report shows `reporter` and `area`. */
export interface AnswerDraft { reporter: string; area: string; text: string; url?: string | null }

export function newAnswer(): AnswerDraft {
  const { displayName, areaName } = getUserInfo()
  return { reporter: displayName ?? '', area: areaName ?? '', text: '' }
}

/** A report starts from the office's earlier one. A refusal is not told: the form then starts empty. Fails when the service itself hasn't spoken. */
export async function earlierReport({ id }: NoticeRecord): Promise<AnswerDraft> {
  const answer = await Api.getReportingDetail(id)
  if (answer.unreadable) throw new Error(answer.desc)
  if (!accepted(answer)) return newAnswer()
  const { handingInfo, url } = answer.data ?? {}
  const area = handingInfo?.area ?? newAnswer().area
  return { reporter: `${area}账号`, area, text: handingInfo?.reportIllustrate ?? '', url }
}

export function reportToSend({ id, noticeType }: NoticeRecord, { area, text }: AnswerDraft, { files, kept }: SentFiles): ReportToSend {
  const url = kept.join(';')
  return { reportAreaCode: getUserInfo().areaid, files, id, url, reporte: area, urlUpdated: url, reportIllustrate: text, noticeType }
}

/** A report ends on the list: past the page that showed the notice, where there is one. */
export const stepsToList = () => `/${openPages().at(-2)?.route}` === routeOf('NoticeManagerList') ? 1 : 2
