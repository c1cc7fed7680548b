import { onUnmounted, shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import type { ParentData } from './parentData'
import type { BlockLoader } from './status'

export interface BlockRules<T> {
  /** Where this is left out, an answer without rows is a success like any other. */
  isEmpty?: (data: T) => boolean
  /** An accepted answer that the block can't do with. */
  isBroken?: (data: T) => boolean
  accepted?: (data: T) => void
  /** After a refusal, with its code, or after no usable answer. */
  failed?: (code?: number) => void
}

/** The data of a block's last accepted answer, and the loader for its `DashboardBlock`, which puts the filter into the request's `form`. */
export function useBlockData<Query, T>(
  form: (filter: ParentData) => Query,
  ask: (query: Query) => Promise<ApiResponse<T>>,
  { isEmpty, isBroken, accepted, failed }: BlockRules<T> = {},
) {
  const data = shallowRef<T>()
  const latest = latestOnly()
  onUnmounted(latest.drop)

  const load: BlockLoader = async (status, filter) => {
    const fail = (code?: number) => {
      status.completeByError(code)
      failed?.(code)
    }
    try {
      const answer = await latest(ask(form(filter)))
      if (answer.code !== 200) return fail(answer.code)
      if (isBroken?.(answer.data)) return fail()
      if (isEmpty?.(answer.data)) return status.completeByEmpty()
      data.value = answer.data
      accepted?.(answer.data)
      status.complete()
    } catch (fault) {
      console.warn('统计数据加载失败', fault)
      fail()
    }
  }
  return { data, load }
}
