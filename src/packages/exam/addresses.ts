import type { Id, RunningPaper } from './ExamApi'

/** The address of a page of this feature; a value that is missing stays out of its query. */
export function examPage(name: string, query: Record<string, Id | null | undefined> = {}) {
  const pairs = Object.entries(query).flatMap(([key, value]) => value == null ? [] : `${key}=${encodeURIComponent(value)}`)
  return `/packages/exam/pages/${name}${pairs.length ? '?' : ''}${pairs.join('&')}`
}

export const runningPaperPage = ({ id, examId }: RunningPaper) => examPage('examStart', { examId, paperId: id })

/** Shows the paper that it is sent as "paperResult". */
export const paperViewPage = examPage('examInfo', { viewOnly: 'true' })
