import { useAction, type Action, type Answer } from '@/platform/lock'
import { withReason } from '@/platform/outcome'
import { BridgeApi } from '../BridgeApi'

/** Deletes a frequent inspection after a question; `after` is what follows a success. */
export function useExamineDeletion(after: Pick<Action<Answer>, 'back' | 'wait' | 'then'>) {
  const { act } = useAction()
  return (id: number) => act({
    ask: { text: '删除不可恢复，是否确认删除？', confirm: '删除' },
    send: () => BridgeApi.deleteBridgeExamineRecord(id),
    done: '删除成功',
    failed: withReason(''),
    ...after,
  })
}
