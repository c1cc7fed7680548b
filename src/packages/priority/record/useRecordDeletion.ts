import { sameCode } from '@/core/text/codes'
import { pageBus } from '@/platform/bus'
import { useAction } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import type { SpecialObjectType } from '../kinds'
import type { SpecialPatrolRecord } from '../patrolRecords'
import type { SpecialPatrolApi } from '../SpecialPatrolApi'

export const canDelete = (record: SpecialPatrolRecord) => sameCode(record.canDelete, 1)

/** Deletes a record after a question; every open list of the task then reloads. A page that `leaves` goes back first. */
export function useRecordDeletion(api: SpecialPatrolApi, { leaves = false } = {}) {
  const page = usePage()
  const { act } = useAction()
  return ({ id }: SpecialPatrolRecord, specialType: SpecialObjectType) => act({
    ask: { title: '提示', text: '删除后无法恢复，确认删除？', confirm: '删除', confirmColor: '#ff5555' },
    send: () => api.deleteSpecialDetail({ id, specialType }),
    done: '删除成功',
    refused: () => '删除失败',
    failed: '删除失败',
    back: leaves ? 1 : 0,
    wait: 0,
    then() {
      pageBus.emit('reload', {})
      if (leaves) page.opener.emit('reload')
    },
  })
}
