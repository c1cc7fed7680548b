import type { ApiResponse } from '@/core/request'
import { pageBus } from '@/platform/bus'
import { mayChange } from '@/platform/changes'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { orLost } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { collectParams } from './collect'
import type { AddModel, FormParams } from './types'

/** What the editions of the form do differently when they save. */
export interface SubmitRules {
  collect: (model: AddModel) => Promise<FormParams | null>
  /** Runs for a model with `isSimilar`, in place of `handleParamsFun`, and gives what is sent. Without it such a form sends nothing. */
  checkSimilar?: (params: FormParams, model: AddModel) => Promise<FormParams | void>
  /** The mask is left to the page's `submitFun`, which may also decline by giving no promise. */
  quiet?: boolean
  successText: (answer: ApiResponse) => string | undefined
  /** What the lists hear on the page bus after a save. */
  reloads: string[]
}

const usualRules: SubmitRules = { collect: collectParams, successText: ({ msg }) => msg, reloads: ['reload'] }

/** Sends a form: collect, ask the page's hooks, send, tell how it went, go back, and have the lists reload. */
export function useSubmit(model: () => AddModel, collected: (params: FormParams | null) => void, rules = usualRules) {
  const page = usePage()
  const { sending, once } = sendLock(page)
  const title = () => model().submitTitle || '保存'

  /** An old phone takes seconds to read photos and videos, and shows so. */
  async function collect() {
    const soon = page.timeout(() => page.showLoading(), 300)
    try {
      return await page.forChange(rules.collect(model()))
    } finally {
      soon()
      page.hideLoading()
    }
  }

  /** The way back, and what the lists hear then. The model may be that of the list too: what it says now holds. */
  function wayBack({ item, delta = item ? 2 : 1, eventChannel, leaveFun }: AddModel) {
    return leaveFun ?? (async () => {
      if (!await page.backLater(1000, delta)) return
      rules.reloads.forEach(name => pageBus.emit(name))
      eventChannel?.emit('reload')
    })
  }

  /** Locked from the first tap until it has ended with the form still open, or the page has gone. */
  const submit = () => once(async () => {
    const { adds, item, isSimilar, handleParamsFun, submitFun, requestB = succeeded, requestE = failed } = model()
    if (!adds.length || (item && !mayChange(page))) return
    const leave = wayBack(model())
    const send = page.sends(item ? 'change' : 'new')

    async function succeeded(answer: ApiResponse) {
      page.hideLoading()
      // Only this very number is a success here.
      if (answer.code !== 200) return toast(orLost(page, answer.msg || `${title()}失败`))
      toast(rules.successText(answer) || `${title()}成功`)
      await leave()
    }

    function failed(fault: unknown) {
      console.warn('保存异常', fault)
      page.hideLoading()
      toast(orLost(page, `${title()}异常`))
    }

    async function deliver() {
      try {
        const params = await collect()
        // Its fields can be read only while it stands.
        if (page.gone) throw new Error('表单已关闭')
        collected(params)
        if (!params) return
        const sent = await page.forChange(Promise.resolve(isSimilar ? rules.checkSimilar?.(params, model()) : handleParamsFun ? handleParamsFun(params) : params))
        if (!sent || !submitFun) return
        if (!rules.quiet) page.showLoading()
        const request = submitFun(sent)
        if (request || !rules.quiet) await requestB(await page.forChange(request))
      } catch (fault) {
        await requestE(fault)
      }
    }

    try {
      await send.until(deliver())
      if (send.givenUp) await leave()
    } finally {
      send.end()
    }
  })

  return { submit, sending }
}
