import { readAnswer, type RowsPage } from '@/components/list/answer'
import type { PageQuery } from '@/core/request'
import { toast } from '@/platform/messages'
import type { ListModel } from './types'

/** The rows of an answer; nothing when the load counts as failed. */
export async function rowsOf<Row>(model: ListModel<Row>, answer: any, page: PageQuery): Promise<RowsPage<Row> | undefined> {
  // The backend hasn't spoken, so nobody knows that there are no rows.
  if (answer?.unreadable) return
  // Rows may be left out here, so the server's own tell whether more pages exist.
  const more = readAnswer(answer, page)?.more
  if (model.pageSucceed) return { list: await model.pageSucceed(answer), more }
  if (answer?.code === 200) {
    const { data } = answer
    return { list: (Array.isArray(data) ? data : data?.list) ?? [], more }
  }
  // The same query was sent twice at once: its rows exist, so none are taken away.
  if (answer?.code === 500 && answer.msg?.includes('不允许重复提交')) return
  toast(answer?.desc || answer?.msg || '暂无数据', { icon: 'error' })
  return { list: [] }
}
