import { sendLock } from '@/platform/lock'
import { ask, toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { isOnItsWay, isStored, removeOfflinePatrol, submitOfflinePatrol, whileOnItsWay, type OfflinePatrol } from './patrolOffline'

/**
 * "删除" and "提交" of a waiting patrol. `noun` is what the questions call it; `left` hears that the entry is no longer in the store.
 * No mask covers a submission: on a poor line the other patrols stay within reach.
 */
export function useOfflineActions(noun: string, left: () => unknown) {
  const page = usePage()
  const { once } = sendLock(page)

  /** Asks, and then does it unless the entry is on its way from any web view, or has left the store meanwhile. */
  async function confirmed(verb: string, entry: OfflinePatrol, act: () => Promise<void>) {
    if (isOnItsWay(entry)) return
    const answer = await once(() => ask({ title: '提示', text: `确认${verb}该${noun}吗？` }))
    if (answer === 'confirm') await whileOnItsWay(entry, async () => isStored(entry) ? act() : void left())
  }

  const remove = (entry: OfflinePatrol) => confirmed('删除', entry, async () => {
    if (!removeOfflinePatrol(entry)) return toast('删除失败')
    toast('删除成功', { icon: 'success' })
    left()
  })

  const submit = (entry: OfflinePatrol) => confirmed('提交', entry, async () => {
    const sending = page.sends('event')
    const { success, message } = await submitOfflinePatrol(entry).catch((fault) => {
      console.warn('巡查提交异常', fault)
      return { success: false, message: '网络异常' }
    })
    sending.end()
    toast(message, { icon: success ? 'success' : undefined })
    if (success) left()
  })

  return { remove, submit }
}
