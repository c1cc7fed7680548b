import { deepCopy } from '@/core/text/WCopyUtil'
import { changeNamed, openNamed } from '@/domain/roadChief/messages'
import { warning } from '@/domain/roadChief/sending'
import { useAction, type Action, type Answer } from '@/platform/lock'
import { usePage } from '@/platform/pages'
import { bridgeDaily } from './bridgeDaily'
import type { SubmersibleInspect } from './records'

/** What the lists and the record's own page do with a patrol record. */
export function useRecordActions() {
  const page = usePage()
  const { act } = useAction()
  return {
    show: (road: SubmersibleInspect) => openNamed(page, './bridgeDailyXCDetailTwo', { road }),
    /** After saving, the form goes back `delta` pages. */
    edit: (record: SubmersibleInspect, delta: number) => changeNamed(page, './bridgeDailyEdit', { road: deepCopy(record), delta }),
    remove: ({ id }: SubmersibleInspect, then: Action<Answer>['then']) => act({
      ask: warning('删除后无法恢复，确认删除？', '删除', '#ff5555'),
      loading: '正在删除中...',
      send: () => bridgeDaily.deleteInspect(id),
      done: '删除成功',
      refused: () => '删除失败',
      failed: '删除失败',
      then,
    }),
  }
}
