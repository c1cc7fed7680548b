import { shallowReactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

export interface Section<T> {
  state: 'unasked' | 'loading' | 'failed' | 'there'
  data?: T | null
  /** Shows the answer for a choice, which `key` names. */
  load: (key: string, ask: () => Promise<ApiResponse<T | null>>) => Promise<void>
  retry: () => void
  /** Empties the cache; what is shown stays. */
  forget: () => void
}

/** One section of the statistics. It never shows the figures of another choice than the newest; `cached`, it asks once for each. */
export function useFigureSection<T>({ cached = false } = {}): Section<T> {
  const page = usePage()
  const latest = latestOnly()
  let cache = new Map<string, Promise<ApiResponse<T | null> | void>>()
  let shownKey: string | undefined

  function tellFault(fault?: { msg?: string; desc?: string }) {
    if (!page.gone) toast(fault?.msg || fault?.desc || '网络异常')
  }

  function answerFor(key: string, ask: () => Promise<ApiResponse<T | null>>) {
    const answers = cache
    if (cached && answers.has(key)) return answers.get(key)!
    const asked = ask().catch(tellFault)
    answers.set(key, asked)
    void asked.then(answer => answer?.code === 200 || answers.delete(key))
    return asked
  }

  const section: Section<T> = shallowReactive<Section<T>>({
    state: 'unasked',
    async load(key, ask) {
      section.retry = () => void section.load(key, ask)
      const stays = section.state === 'there' && key === shownKey
      if (!stays) Object.assign(section, { state: 'loading', data: undefined })
      const answer = await latest(answerFor(key, ask))
      if (answer?.code === 200) {
        shownKey = key
        Object.assign(section, { state: 'there', data: answer.data })
      } else if (!stays) section.state = 'failed'
    },
    retry() {},
    forget() { cache = new Map() },
  })
  return section
}
