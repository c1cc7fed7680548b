import { withQuery } from '@/platform/request'
import type { Id, RunningPaper } from './ExamApi'

/** The address of a page of this feature; a value that is missing stays out of its query. */
export const examPage = (name: string, query?: Record<string, Id | null | undefined>) => withQuery(`/packages/exam/pages/${name}`, query)

export const runningPaperPage = ({ id, examId }: RunningPaper) => examPage('examStart', { examId, paperId: id })

/** Shows the paper that it is sent as "paperResult". */
export const paperViewPage = examPage('examInfo', { viewOnly: 'true' })
