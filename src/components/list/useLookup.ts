import { shallowReactive } from 'vue'
import { latestOnly } from '@/platform/latest'

export type LookupState = 'idle' | 'loading' | 'failed' | 'there'

/**
 * One record that a page or a part of it stands on; only the newest load counts. `ask` gives nothing for a failure, which leaves
 * `data` as it was.
 *
 *   const plan = useLookup(() => dataOf(Api.get(id)))      <LoadFailed v-if="plan.state === 'failed'" @retry="plan.load" />
 */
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
      return data
    },
    hold(data: Data) {
      lookup.data = data
      lookup.state = 'there'
    },
  })
  return lookup
}
