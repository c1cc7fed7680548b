import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted, textOf } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/**
 * Loads under the page's mask, for a page that keeps what it shows meanwhile. Gives an accepted answer, or nothing after
 * a toast has told why. Only the newest load goes on.
 *
 *   const load = useMaskedLoad()
 *   const answer = await load(WorkshopApi.get(id), '详情获取失败')
 */
export function useMaskedLoad({ loading = '加载中...', icon }: { loading?: string; icon?: 'error' } = {}) {
  const page = usePage()
  const latest = latestOnly()
  let masked = false

  return async <T>(request: Promise<ApiResponse<T>>, failure: string, { silent = false } = {}) => {
    if (!silent) {
      masked = true
      page.showLoading(loading)
    }
    const answer = await latest(request.catch(fault => void console.warn(failure, fault)))
    // A silent load leaves the mask of an action standing, but not that of a load which it has overtaken.
    if (masked) page.hideLoading()
    masked = false
    if (accepted(answer)) return answer
    if (!page.gone) toast(textOf(answer, failure), { icon })
  }
}
