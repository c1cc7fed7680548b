import type { ApiResponse } from '@/core/request'
import { sameCode } from '@/core/text/codes'
import type { Records } from './ExamApi'

// The one place that knows how the exam service answers. Its own texts are never shown.

export type Asking<T> = Promise<ApiResponse<T | null | undefined>>
export type Outcome = 'accepted' | 'refused' | 'unanswered'

export const succeeded = ({ code }: ApiResponse) => sameCode(code, 0)
const unanswered = (fault: unknown) => void console.warn('考试请求失败', fault)

/** Fails also for what is no answer of the service itself, such as a gateway's page: that refuses nothing. */
async function answerTo<T>(asking: Promise<ApiResponse<T>>) {
  const answer = await asking
  if (answer.unreadable) throw new Error(answer.desc)
  return answer
}

/** The data of a success, nothing for a refusal; fails when there was no answer. */
export async function dataUnlessRefused<T>(asking: Asking<T>) {
  const answer = await answerTo(asking)
  return succeeded(answer) && answer.data || undefined
}

/** The same, where no answer counts like a refusal. */
export const dataIfAny = <T>(asking: Asking<T>) => dataUnlessRefused(asking).catch(unanswered)

export async function outcomeOf(asking: Asking<unknown>): Promise<Outcome> {
  const answer = await asking.catch(unanswered)
  if (!answer) return 'unanswered'
  return succeeded(answer) ? 'accepted' : 'refused'
}

/** The rows of a success, nothing for a refusal; fails when there was no answer, since nobody knows then that there are none. */
export async function recordsOf<Row>(asking: Asking<Records<Row>>) {
  const answer = await answerTo(asking)
  return succeeded(answer) && answer.data ? answer.data.records ?? [] : undefined
}

/** A page as the client's lists read it; a refusal is an empty one. */
export const asListPage = async <Row>(asking: Asking<Records<Row>>) => ({ code: 200, data: { list: await recordsOf(asking) ?? [] } })
