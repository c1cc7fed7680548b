import type { ApiResponse } from '@/core/request'
import { pageBus } from '@/platform/bus'
import { mayAct } from '@/platform/changes'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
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

  function tellReload() {
    rules.reloads.forEach(name => pageBus.emit(name))
    model().eventChannel?.emit('reload')
  }

  /** An old phone takes seconds to read photos and videos, and shows so. */
  async function collect() {
    const soon = page.timeout(() => page.showSending(), 300)
    const ended = page.sends()
    try {
      return await rules.collect(model())
    } finally {
      soon()
      ended()
      page.hideLoading()
    }
  }

  async function succeeded(answer: ApiResponse) {
    page.hideLoading()
    // Only this very number is a success here.
    if (answer.code !== 200) return toast(answer.msg || `${title()}失败`)
    toast(rules.successText(answer) || `${title()}成功`)
    if (await page.backLater(1000, model().delta ?? (model().item ? 2 : 1))) tellReload()
  }

  function failed(fault: unknown) {
    console.warn('保存异常', fault)
    page.hideLoading()
    toast(`${title()}异常`)
  }

  /** Locked from the first tap until it has ended with the form still open, or the page has gone. */
  const submit = () => once(async () => {
    const { adds, item, isSimilar, handleParamsFun, submitFun, requestB = succeeded, requestE = failed } = model()
    if (!adds.length || (item && !mayAct(page))) return
    let ended = () => {}
    try {
      const params = await collect()
      collected(params)
      if (!params) return
      const sent = await (isSimilar ? rules.checkSimilar?.(params, model()) : handleParamsFun ? handleParamsFun(params) : params)
      if (!sent || !submitFun) return
      if (!rules.quiet) page.showSending()
      ended = page.sends()
      const request = submitFun(sent)
      if (request || !rules.quiet) await requestB(await request)
    } catch (fault) {
      await requestE(fault)
    } finally {
      ended()
    }
  })

  return { submit, sending }
}
