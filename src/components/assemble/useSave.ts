import type { ApiResponse } from '@/core/request'
import { mayAct } from '@/platform/changes'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { collectAssembleForm } from './collect'
import type { AssembleAddModel } from './types'

/**
 * Sends a form, tells how that went, and goes back. Only the opener hears of it: other pages keep their lists.
 * A page with more around its rows than `AssembleAdd` draws (tabs, a panel below) uses `AssembleAddRows` and this.
 */
export function useSave(model: () => AssembleAddModel) {
  const page = usePage()
  const { sending, once } = sendLock(page)

  async function send() {
    const { adds = [], item, submitTitle, submitFun } = model()
    page.showSending(`正在${submitTitle}中...`)
    try {
      const request = await collectAssembleForm(adds, item)
      return request && await submitFun(request)
    } catch (fault) {
      console.warn('保存异常', fault)
      toast(`${submitTitle}异常`)
    } finally {
      page.hideLoading()
    }
  }

  /** Locked from the first tap until it has failed or the page has gone. */
  const save = () => once(async () => {
    const { adds, item } = model()
    if (!adds?.length || (item && !mayAct(page))) return
    const ended = page.sends()
    try {
      await follow(await send())
    } finally {
      ended()
    }
  })

  async function follow(answer?: ApiResponse | null) {
    if (!answer) return
    const { item, submitTitle, delta = item ? 2 : 1, eventChannel: opener = page.opener } = model()
    if (answer.code !== 200) return toast(answer.desc || `${submitTitle}失败`)
    toast(answer.desc || `${submitTitle}成功`)
    if (answer.data) opener.emit('response', answer)
    if (await page.backLater(1000, delta)) opener.emit('reload')
  }

  return { save, sending }
}
