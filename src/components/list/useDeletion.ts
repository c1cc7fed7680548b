import { mayChange } from '@/platform/changes'
import { useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** Deletes a record: asks first, and tells how it went in the same words everywhere. */
export function useDeletion() {
  const page = usePage()
  const { act } = useAction()
  return async (send: () => Promise<{ code: number }>, then: () => unknown) => mayChange(page) && act({
    ask: { title: '提示', text: '确定删除?', confirm: '删除' },
    loading: '正在删除中...',
    // Only the code: whatever else the server says is not shown here.
    send: async () => ({ code: (await send()).code }),
    done: '', refused: '删除失败', failed: '删除异常',
    then(answer) {
      if (answer) toast('删除成功')
      return then()
    },
  })
}
