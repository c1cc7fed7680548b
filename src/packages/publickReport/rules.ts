/*
 * Turns a public report into a form draft and back into the body that is saved, and checks the
 * draft in between. It adds the grade, event type and contact to what the common report draft
 * already handles. The stored record is needed again on saving, for its pile and its deadline.
 */
import type { SentFiles } from '@/components/media/usePickedFiles'
import type { SectionType } from '@/core/roads/RoadAPI'
import { commonBody, deadlineOf, draftOf, pileToSend, type ReportDraft } from '@/domain/reports/draft'
import type { PublicReportRecord, ToSave } from '@/domain/reports/records'
import { settings } from '@/settings'

export interface PublicDraft extends ReportDraft {
  /** A name; an older record may hold a code. */
  grade: string
  eventType: number | string
  rdEventName: string
  contactName: string
}

/**
 * Absent fields become empty texts, which is what `objection` takes as not filled in.
 */
export const publicDraftOf = (record: Partial<PublicReportRecord>): PublicDraft => ({
  ...draftOf(record),
  grade: String(record.grade ?? ''),
  eventType: record.eventType ?? '',
  rdEventName: record.rdEventName ?? '',
  contactName: record.contactName ?? '',
})

/**
 * Compares codes as text, so a grade of '3' finds the entry of type 3. A text without a match,
 * such as a name already, is returned as it is.
 */
export const gradeName = (grade: string, grades: SectionType[] = []) => grades.find(({ type }) => String(type) === grade)?.name ?? grade

const required: [keyof PublicDraft, string][] = [
  ['title', '事件标题'], ['positionName', '当前位置'], ['pathName', '所在路线'], ['grade', '行政等级'],
  ['contactName', '联系人'], ['mobile', '联系电话'], ['remark', '现场描述'], ['media', '现场图片/视频'],
]

/** Why the form can't be sent, if so. */
export function objection(draft: PublicDraft) {
  // All empty fields are named in one message, in the order of the list above.
  const missing = required.filter(([key]) => !draft[key]).map(([, label]) => label)
  if (missing.length) return `${missing.join('、')}不可为空`
  // Reached only when the number is filled in. It wants eleven digits, with 1 first and 3 to 9
  // second; a draft that passes yields undefined.
  if (!/^1[3-9]\d{9}$/.test(draft.mobile)) return '联系电话有误，请重新输入!'
}

export function reportToSave(draft: PublicDraft, media: SentFiles, grades?: SectionType[], stored?: PublicReportRecord): ToSave<PublicReportRecord> {
  const { eventType, rdEventName, contactName } = draft
  // The fields after the common body win over it where names coincide, so the order matters.
  return {
    ...commonBody(draft, media, stored),
    rdPathPile: pileToSend(draft, stored?.rdPathPile),
    ...deadlineOf(stored?.reworkDeline),
    grade: gradeName(draft.grade, grades),
    eventType, rdEventName, contactName,
    openid: settings.publicReports.openid,
  }
}
