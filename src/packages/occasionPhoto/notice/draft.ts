import type { SentFiles } from '@/components/media/usePickedFiles'
import { formatNow } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'
import type { NoticeContent, NoticeRecord, NoticeToSave } from './records'

export const newDraft = (): NoticeContent => ({
  title: '', priority: 1, documentNum: '', origin: getUserInfo().displayName ?? '',
  startTime: formatNow('YYYY-MM-DD HH:mm'), endTime: '', content: '', remark: '', description: '',
})

export const draftOf = ({ title, priority, documentNum, origin, startTime, endTime, content, remark, description }: NoticeRecord): NoticeContent =>
  ({ title, priority: Number(priority) || null, documentNum, origin, startTime, endTime, content, remark, description })

export const isComplete = ({ title, priority, origin, startTime, endTime, content }: NoticeContent) =>
  [title, priority, origin, startTime, endTime, content].every(Boolean)

/** The picker stops at the minute; the server wants seconds. */
const withSeconds = (time?: string | null) => time?.length === 16 ? `${time}:00` : time

/** What the form sends. `base` is the loaded notice, whole, or for a new one whether it goes out at once. */
export function noticeToSave(base: Partial<NoticeRecord>, draft: NoticeContent, { files, kept }: SentFiles): NoticeToSave {
  return {
    ...base,
    ...draft,
    startTime: withSeconds(draft.startTime),
    endTime: withSeconds(draft.endTime),
    description: draft.description || '',
    receivers: '',
    urlUpdated: kept.join(';'),
    ...files.length ? { files } : {},
    ...kept.length ? { url: kept.join(';') } : {},
  }
}
