import { onUnmounted, ref } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { prefixed } from '@/platform/outcome'
import { usePage } from '@/platform/pages'

export const LOADING = '数据加载中...'

export type Refusal = (answer: ApiResponse) => string
/** A refusal in the server's words alone. */
export const serverText: Refusal = answer => textOf(answer, '加载失败')

/** Gives an accepted answer, or nothing once a refusal has been told. It never settles in a load that was overtaken. */
export type AnswerTo = <T>(request: Promise<ApiResponse<T>>) => Promise<ApiResponse<T> | undefined>

export interface LoadOptions {
  /** Loads that are asked for within so many milliseconds are one, the last. */
  wait?: number
  /** The text of the page's mask while the load runs; without one there is no mask. */
  mask?: string
  /** Whether the mask keeps the user from what is shown; it does when absent. */
  holds?: () => boolean
  /** The toasts of a refusal and of a load without an answer; false tells nothing. */
  refused?: Refusal | false
  failed?: string | false
  /** After every outcome. */
  ended?: () => void
}

/**
 * The load that follows a choice. `run` reads the choice when its time has come, and changes what is shown only with an answer.
 *
 *   const { load, loading } = useLoad(async (answerTo) => {
 *     const answer = await answerTo(Api.rows(month.value))
 *     if (answer) rows.value = answer.data ?? []
 *   })
 */
export function useLoad(run: (answerTo: AnswerTo) => Promise<void>, options: LoadOptions = {}) {
  const { wait = 300, mask, holds, refused = prefixed('加载失败:'), failed = '加载异常啦~', ended } = options
  const page = usePage()
  const latest = latestOnly()
  const loading = ref(false)
  let stopWaiting = () => {}
  let ownMask: unknown

  const answerTo: AnswerTo = async (request) => {
    const answer = await latest(request)
    if (accepted(answer)) return answer
    if (refused) toast(refused(answer), { icon: 'error' })
  }

  /** What waits or is under way counts no more. A mask that another tab has put up meanwhile stays. */
  function drop() {
    stopWaiting()
    latest.drop()
    loading.value = false
    if (page.mask.value === ownMask) page.hideLoading()
  }
  onUnmounted(drop)

  async function start() {
    if (mask) {
      page.showLoading(mask, holds?.())
      ownMask = page.mask.value
    }
    try {
      await run(answerTo)
    } catch (fault) {
      console.warn('统计加载失败', fault)
      if (failed) toast(failed, { icon: 'error' })
    }
    drop()
    ended?.()
  }

  function load() {
    drop()
    loading.value = true
    stopWaiting = page.timeout(start, wait)
  }
  return { load, loading, drop }
}
