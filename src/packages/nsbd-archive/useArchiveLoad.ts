import { ref } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'

/** The load of a map or a detail. `take` gets the newest answer; after a failure, what is shown stays and `failed` says so. */
export function useArchiveLoad<T>(ask: () => Promise<ApiResponse<T | null>>, logText: string, take: (data: T) => void) {
  const loading = ref(true)
  const failed = ref(false)
  const latest = latestOnly()

  async function load() {
    loading.value = true
    const answer = await latest(ask()).catch(fault => console.warn(logText, fault))
    const data = answer?.code === 200 ? answer.data : null
    loading.value = false
    failed.value = !data
    if (data) take(data)
  }
  return { loading, failed, load }
}
