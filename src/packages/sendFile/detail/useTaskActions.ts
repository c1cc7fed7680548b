/*
 * Gives the task's detail its commands: urging an area, signing, forwarding, deleting and editing.
 * The requests run through `act`, and their `then` updates the state shared with `useTaskDetail`
 * or announces the change on the bus. An announcement without `onlyList` makes the detail load
 * itself again.
 */
import type { ChosenArea } from '@/components/fields/areaChoice'
import { normalizeAreaList } from '@/core/documents/SendFileUtils'
import { pageBus } from '@/platform/bus'
import { openToChange } from '@/platform/changes'
import { useAction } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { messageOr, SendFileApi } from '../page/SendFileApi'
import { RELOAD, type Reload, type SendFileReceipt } from '../records'
import type { useTaskDetail } from './useTaskDetail'

const question = (text: string) => ({ title: '提示', text })
const wording = (word: string) => ({ loading: `${word}中...`, done: messageOr(`${word}成功`), refused: `${word}失败`, failed: `${word}失败` })
/** The detail hears this too, and reloads unless it is `onlyList`. */
const announce = (told?: Reload) => pageBus.emit(RELOAD, told)

/** What the detail page does with its task. */
export function useTaskActions({ id, task, signed, loadTaskDetail }: ReturnType<typeof useTaskDetail>) {
  const page = usePage()
  const { act, sending } = useAction()

  const urge = (row: SendFileReceipt) => act({
    ...wording('催办'), ask: question(`是否催办${row.areaName ?? ''}？`), mask: false,
    send: () => SendFileApi.urgeTask({ taskId: id, targetAreaids: [Number(row.receiveAreaid)] }),
    then() {
      announce({ tab: 'sent', onlyList: true })
      // `onlyList` keeps the detail from reloading at the announcement, so it does so here,
      // silently and 200 ms later.
      page.timeout(() => loadTaskDetail(true), 200)
    },
  })

  const sign = () => act({
    ...wording('签收'), ask: question('是否确认签收该文件？'),
    send: () => SendFileApi.signReceipt(id),
    then() {
      // Takes the sign button away at once, without waiting for the reload that `announce` starts.
      signed.value = true
      task.value!.signState = 1
      announce()
    },
  })

  function forward(areas: ChosenArea[]) {
    const targetAreaids = normalizeAreaList(areas).map(area => area.areaid)
    // Choosing nothing ends in a toast, with no request sent.
    if (!targetAreaids.length) return toast('请选择转发区域')
    return act({
      ...wording('转发'),
      send: () => SendFileApi.forwardTask({ taskId: id, targetAreaids }),
      then() {
        task.value!.forwardState = 1
        announce()
      },
    })
  }

  const remove = () => act({
    ...wording('删除'), ask: question('是否确认删除该下发文件？'),
    send: () => SendFileApi.deleteTask(id),
    then() {
      // Without `onlyList` the detail would ask again for the task that has just been deleted.
      announce({ onlyList: true })
      return page.backLater(800)
    },
  })

  const edit = () => openToChange(page, `/packages/sendFile/page/SendFileAddPage?id=${id}&mode=edit&title=${encodeURIComponent('编辑下发')}`)

  return { urge, sign, forward, remove, edit, sending }
}
