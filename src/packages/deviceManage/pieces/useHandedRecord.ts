import { shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import { useReread } from '@/platform/changes'
import { usePage } from '@/platform/pages'
import type { ById } from '../deviceManageApi'

/**
 * The row that the opener hands over is shown at once and then read anew; when that fails, what is shown stays without a word.
 * After a change, which calls `readAgain`, a failure is shown, for the record is `unread`.
 */
export function useHandedRecord<T extends ById>(read: (query: ById) => Promise<ApiResponse<T | null>>) {
  const page = usePage()
  const handed = shallowRef<T>()
  const record = shallowRef<T>()

  const { load, reread: readAgain, unread } = useReread(async (newest) => {
    const { data } = await newest(read({ id: handed.value!.id }))
    if (data) record.value = data
    return data
  })

  page.opener.on('senderModel', (row: T) => {
    handed.value = record.value = row
    return load()
  })
  return { handed, record, readAgain, load, unread }
}
