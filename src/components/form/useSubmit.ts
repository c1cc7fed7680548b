import type { ApiResponse } from '@/core/request'
import { pageBus } from '@/platform/bus'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import { collectParams } from './collect'
import type { AddModel, FormParams } from './types'

/** Sends a form: collect, ask the page's hooks, send, tell how it went, go back, and have the lists reload. */
export function useSubmit(model: () => AddModel, collected: (params: FormParams | null) => void) {
  const page = usePage()
  const { sending, once } = sendLock(page)
  const title = () => model().submitTitle || '保存'

  function tellReload() {
    pageBus.emit('reload')
    model().eventChannel?.emit('reload')
  }

  /** An old phone takes seconds to read photos and videos, and shows so. */
  async function collect() {
    const soon = page.timeout(() => page.showLoading(), 300)
    try {
      return await collectParams(model())
    } finally {
      soon()
      page.hideLoading()
    }
  }

  async function succeeded(answer: ApiResponse) {
    page.hideLoading()
    // Only this very number is a success here.
    if (answer.code !== 200) return toast(answer.msg || `${title()}失败`)
    toast(answer.msg || `${title()}成功`)
    if (await page.backLater(1000, model().delta ?? (model().item ? 2 : 1))) tellReload()
  }

  function failed(fault: unknown) {
    console.warn('保存异常', fault)
    page.hideLoading()
    toast(`${title()}异常`)
  }

  /** Locked from the first tap until it has ended with the form still open, or the page has gone. */
  const submit = () => once(async () => {
    const { adds, isSimilar, handleParamsFun, submitFun, requestB = succeeded, requestE = failed } = model()
    if (!adds.length) return
    try {
      const params = await collect()
      collected(params)
      if (!params || isSimilar) return
      const sent = handleParamsFun ? await handleParamsFun(params) : params
      if (!sent || !submitFun) return
      page.showLoading()
      await requestB(await submitFun(sent))
    } catch (fault) {
      await requestE(fault)
    }
  })

  return { submit, sending }
}
