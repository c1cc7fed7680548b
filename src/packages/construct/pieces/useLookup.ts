import { shallowReactive } from 'vue'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'

/** The `data` of an answer with code 200, null where it has none; undefined after a refusal or without an answer, and no message. */
export async function dataOf<Data>(request: Promise<ApiResponse<Data>>) {
  const answer = await request.catch(fault => console.warn('加载失败', fault))
  return answer?.code === 200 ? answer.data ?? null : undefined
}

/** A live list that fills when its answer comes, also in a page that it was handed to before. It stays empty after a failure. */
export function optionsFrom<Option>(request: Promise<ApiResponse<Option[]>>) {
  const options = shallowReactive<Option[]>([]) as Option[]
  void dataOf(request).then((data) => { if (Array.isArray(data)) options.push(...data) })
  return options
}

export type LookupState = 'idle' | 'loading' | 'failed' | 'there'

/** One record that a part of a page stands on. `ask` gives nothing for a failure, which leaves `data` as it was. */
export function useLookup<Data>(ask: () => Promise<Data | null | undefined>) {
  const latest = latestOnly()
  const lookup = shallowReactive({
    state: 'idle' as LookupState,
    data: undefined as Data | undefined,
    async load() {
      lookup.state = 'loading'
      const data = await latest(ask())
      if (data) lookup.hold(data)
      else lookup.state = 'failed'
    },
    hold(data: Data) {
      lookup.data = data
      lookup.state = 'there'
    },
  })
  return lookup
}
