import { shallowReactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'

export interface KeptRows<Row> {
  /** Nothing until the first accepted answer. */
  rows?: Row[]
  loading: boolean
  load: () => Promise<void>
}

/** A list that only an accepted answer replaces: a refusal or a failure leaves it as it was, without a word. */
export function keptRows<Row>(ask: () => Promise<ApiResponse<Row[] | null>>): KeptRows<Row> {
  const latest = latestOnly()
  const list: KeptRows<Row> = shallowReactive({
    loading: false,
    async load() {
      list.loading = true
      const answer = await latest(ask().catch(fault => console.warn('加载失败', fault)))
      if (answer?.code === 200) list.rows = answer.data ?? []
      list.loading = false
    },
  })
  return list
}
