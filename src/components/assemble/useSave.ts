import { mayChange } from '@/platform/changes'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { orLost } from '@/platform/outcome'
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

  async function deliver({ adds = [], item, submitTitle, submitFun }: AssembleAddModel) {
    page.showLoading(`正在${submitTitle}中...`)
    try {
      const request = await page.forChange(collectAssembleForm(adds, item))
      // Its rows can be read only while it stands.
      if (page.gone) throw new Error('表单已关闭')
      return request && await page.forChange(submitFun(request))
    } catch (fault) {
      console.warn('保存异常', fault)
      toast(orLost(page, `${submitTitle}异常`))
    } finally {
      page.hideLoading()
    }
  }

  /** Locked from the first tap until it has failed or the page has gone. */
  const save = () => once(async () => {
    // List, detail and form may share the model: what it says now holds.
    const form = { ...model() }
    const { adds, item, submitTitle, stores = item ? 'change' : 'new', delta = stores === 'new' ? 1 : 2, eventChannel: opener = page.opener } = form
    if (!adds?.length || (stores === 'change' && !mayChange(page))) return
    const send = page.sends(stores)
    try {
      const answer = await send.until(deliver(form))
      if (!send.givenUp) {
        if (!answer) return
        if (answer.code !== 200) return toast(orLost(page, answer.desc || `${submitTitle}失败`))
        toast(answer.desc || `${submitTitle}成功`)
        if (answer.data) opener.emit('response', answer)
      }
      if (await page.backLater(1000, delta)) opener.emit('reload')
    } finally {
      send.end()
    }
  })

  return { save, sending }
}
