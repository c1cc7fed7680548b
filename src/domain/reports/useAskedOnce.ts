import { shallowRef } from 'vue'
import type { ApiResponse } from '@/core/request'
import { toast } from '@/platform/messages'
import { prefixed, tellOutcome, type Telling } from '@/platform/outcome'
import { usePage } from '@/platform/pages'

/** How a look-up shows itself; what is left out passes in silence. */
export interface AskingWords {
  loading?: string
  refused?: (answer: ApiResponse<unknown>) => string
  refusedIn?: Telling
  failed?: string
}

export const typeWords: AskingWords = { refused: prefixed('获取类型错误:'), failed: '获取类型异常' }

/** Something that a page asks for once, such as the choices of a picker. After a failure `load` asks again. */
export function useAskedOnce<T>(ask: () => Promise<ApiResponse<T>>, usual: AskingWords = {}) {
  const page = usePage()
  const data = shallowRef<T>()
  /** The last try brought nothing. */
  const missing = shallowRef(false)
  let underway: Promise<T | undefined> | undefined

  async function fetchOnce({ loading, refused, refusedIn, failed }: AskingWords) {
    missing.value = false
    if (loading) page.showLoading(loading, false)
    try {
      const answer = await page.forChange(ask())
      if (answer.code === 200) return data.value = answer.data ?? undefined
      if (refused && !page.gone) void tellOutcome(refused(answer), 'error', refusedIn)
    } catch (fault) {
      console.warn('请求失败', fault)
      if (failed && !page.gone) toast(failed, { icon: 'error' })
    } finally {
      underway = undefined
      missing.value = data.value === undefined
      // A save that began meanwhile keeps its own mask.
      if (loading && page.mask.value?.text === loading) page.hideLoading()
    }
  }

  const load = async (words: AskingWords = {}) => data.value ?? await page.forChange(underway ??= fetchOnce({ ...usual, ...words }))
  return { data, missing, load }
}
