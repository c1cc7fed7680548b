import { shallowReactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'

/** One kind of load of which only the newest answer counts. A failure leaves `data` as it was; an answer without any gives `none`. */
export function useNewest<T>(ask: () => Promise<ApiResponse<T | null>>, none: T | null = null) {
  const latest = latestOnly()
  const state = shallowReactive({ data: null as T | null, failed: false, load })

  async function load() {
    state.failed = false
    const answer = await latest(ask().catch(fault => void console.warn('巡查数据加载失败', fault)))
    if (answer && accepted(answer)) state.data = answer.data ?? none
    else state.failed = true
  }
  return state
}
