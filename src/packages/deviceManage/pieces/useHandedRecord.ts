import { shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { usePage } from '@/platform/pages'
import type { ById } from '../deviceManageApi'

/** The row that the opener hands over is shown at once and then read anew; when that fails, what is shown stays without a word. */
export function useHandedRecord<T extends ById>(read: (query: ById) => Promise<ApiResponse<T | null>>) {
  const handed = shallowRef<T>()
  const record = shallowRef<T>()
  const latest = latestOnly()

  async function readAgain() {
    const answer = await latest(read({ id: handed.value!.id }).catch(fault => console.warn('加载失败', fault)))
    if (answer?.data) record.value = answer.data
  }

  usePage().opener.on('senderModel', (row: T) => {
    handed.value = record.value = row
    return readAgain()
  })
  return { handed, record, readAgain }
}
