import { readonly, ref } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

export const tellFailure = (text?: string | null) => toast(text || '数据加载失败', { icon: 'error' })

interface Options {
  /** Covers the page with this text meanwhile. */
  mask?: string
  /** Where these operations word a refusal. */
  refusal?: 'msg' | 'desc'
}

/**
 * Loads what follows a choice. A refusal and a lost answer are told; `ask` gives the answer, or nothing when there was none.
 * Only the newest load goes on, and none after its page has gone.
 */
export function useAnswer({ mask, refusal = 'msg' }: Options = {}) {
  const page = usePage()
  const latest = latestOnly()
  const waiting = ref(false)

  async function ask<T>(request: Promise<ApiResponse<T>>) {
    waiting.value = true
    if (mask) page.showLoading(mask)
    const answer = await page.alive(latest(request.catch(fault => void console.warn('数据加载失败', fault))))
    waiting.value = false
    if (mask) page.hideLoading()
    if (answer?.code !== 200) tellFailure(answer?.[refusal])
    return answer
  }

  /** What is under way counts no more. */
  function drop() {
    latest.drop()
    waiting.value = false
  }

  return { ask, drop, waiting: readonly(waiting) }
}
