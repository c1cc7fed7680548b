import type { ApiResponse, Page } from '@/core/request'
import { textOf, type Answer } from '@/platform/lock'

/** For a paged list: the rows count whatever the code says, and an answer without data has failed. */
export const rowsIn = <T>({ data }: ApiResponse<Page<T> | null>) => data || false as const

/** What an action says when the server has no words of its own. */
export const outcomes = (word: string, attempt = word) => ({
  done: (answer: Answer) => textOf(answer, `${word}成功`),
  refused: `${word}失败`,
  failed: `${attempt}异常`,
})

export const deletion = { ask: { text: '删除数据不可恢复，是否确认删除？' }, ...outcomes('删除') }
