import { onBeforeUnmount, ref } from 'vue'
import type { RowsQuery } from '@/components/list/usePagedRows'
import type { ApiResponse, Page as Rows, PageQuery } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { toast } from '@/platform/messages'
import { usePage, type Page } from '@/platform/pages'

const waiting = new WeakMap<Page, Set<object>>()

/** One line of requests of a page: only its newest counts, and "请求中..." shows as long as any of the page's lines waits. Taps go through meanwhile. */
function useRequests() {
  const page = usePage()
  const latest = latestOnly()
  const lines = waiting.get(page) ?? new Set()
  waiting.set(page, lines)

  function begin() {
    lines.add(latest)
    page.showLoading('请求中...', false)
  }
  function end() {
    lines.delete(latest)
    if (!lines.size) page.hideLoading()
  }
  onBeforeUnmount(() => {
    latest.drop()
    end()
  })
  return { latest, begin, end }
}

const tellFailure = (refusal?: ApiResponse | null) => toast(refusal ? `请求错误:${refusal.desc ?? ''}` : '请求异常', { icon: 'error' })

/** Gives an accepted answer; a refusal gives nothing, and is told unless it is `silent`. */
type Ask = <T>(request: Promise<ApiResponse<T>>, options?: { silent?: boolean }) => Promise<ApiResponse<T> | undefined>

/** Figures that come in steps. A request without an answer ends them with "请求异常"; a new `load` ends the one before without a word. */
export function useFigures(steps: (ask: Ask) => Promise<void>) {
  const { latest, begin, end } = useRequests()
  const state = ref<'loading' | 'failed' | 'done'>('loading')

  async function load() {
    state.value = 'loading'
    begin()
    let failed = false
    await steps(async (request, { silent = false } = {}) => {
      const answer = await latest(request)
      if (answer.code === 200) return answer
      if (silent) return
      failed = true
      tellFailure(answer)
    }).catch((fault) => {
      console.warn('责任区块请求异常', fault)
      failed = true
      tellFailure()
    })
    state.value = failed ? 'failed' : 'done'
    end()
  }
  return { load, state }
}

/** The query of a paged list. `announce` shows "请求中..." already while a reload waits for its turn. */
export function useRows<T>(ask: (page: PageQuery) => Promise<ApiResponse<Rows<T> | null>>, answered?: (answer: ApiResponse<Rows<T> | null> | null) => void) {
  const { latest, begin, end } = useRequests()
  const query: RowsQuery<T> = async (page, load) => {
    begin()
    const answer = await latest(ask(page).catch(() => null))
    end()
    if (load.ended) return
    if (answered) answered(answer)
    else if (answer?.code !== 200) tellFailure(answer)
    return answer
  }
  return { query, announce: begin }
}
