import { shallowRef } from 'vue'
import type { RowsAnswer } from '@/components/list/answer'
import type { RowsLoad } from '@/components/list/usePagedRows'
import type { ApiResponse, Page, PageQuery } from '@/core/request'
import { BridgeTaskApi } from './BridgeTaskApi'
import { told } from './lists'
import type { SpecialTask } from './records'
import type { TaskStatus } from './TaskConstant'

/** The tasks that a page offers, all of them or those of one status, and the one whose rows it shows: at first the first. */
export function useTaskChoice(taskStatus: TaskStatus | null) {
  const tasks = shallowRef<SpecialTask[]>([])
  const current = shallowRef<SpecialTask>()

  /** The query of the page's list. While there is no task it asks for the tasks first, so a retry of the list brings them too. */
  function ofTask<Row>(ask: (task: SpecialTask, paging: PageQuery) => Promise<ApiResponse<Row[] | Page<Row> | null>>) {
    return async (paging: PageQuery, load: RowsLoad<Row>): Promise<RowsAnswer<Row>> => {
      if (!current.value) {
        const { code, data } = await told(BridgeTaskApi.getTaskPage({ taskStatus }), load)
        if (code !== 200 || load.ended) return false
        tasks.value = data ?? []
        current.value = tasks.value.at(0)
      }
      return current.value ? told(ask(current.value, paging), load) : []
    }
  }
  return { tasks, current, ofTask }
}
