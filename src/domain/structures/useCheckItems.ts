import { computed, reactive, ref, watch } from 'vue'
import type { AddDescriptor, CardGroup, FormCard, FormParams } from '@/components/form/types'
import { useAllRows } from '@/components/list/useAllRows'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'

/** In the server's own words. A gateway's page says nothing of it. */
const isRefusal = ({ code, unreadable }: ApiResponse) => !!code && !unreadable
/** A server without this service has refused too, though its answer is none of ours. */
const isMissing = ({ code, status }: ApiResponse & { status?: number }) => code === 404 || status === 404

/**
 * What a new check has to go through, as the server lists it. While that is on its way, or has got no answer, `missing` says why
 * the check can't be sent. A refusal is an answer: it can be tried again, but the check may go without. What takes too long counts
 * as `failed`, so that the user can ask again, and yet as `loading`: its answer is still welcome.
 */
export function useCheckItems<A extends ApiResponse, T>(ask: () => Promise<A | undefined>, itemsIn: (answer: A) => T[]) {
  const latest = latestOnly()
  const refused = ref(false)
  const items = useAllRows<T>(async () => {
    refused.value = false
    const answer = await latest(ask())
    if (answer && accepted(answer)) return itemsIn(answer)
    // A service that has listed items is only away, and they may be those of another choice: no check goes out with them.
    refused.value = !!answer && (isRefusal(answer) || (isMissing(answer) && !items.rows.value.length))
    return false
  })

  const overdue = ref(false)
  let patience = 30_000
  watch(items.loading, (loading, _, onCleanup) => {
    overdue.value = false
    if (!loading) return
    const timer = setTimeout(() => {
      overdue.value = true
      // Who asks again gives up the answer that is on its way: on a slow line the next one needs the time to come.
      patience *= 2
    }, patience)
    onCleanup(() => clearTimeout(timer))
  }, { flush: 'sync' })

  const failed = computed(() => overdue.value || !!items.failed.value)
  const missing = computed(() => {
    if (failed.value && !refused.value) return '巡查内容加载失败，请点击重试'
    if (items.loading.value) return '巡查内容尚未加载，请稍后重试'
  })
  return { ...items, failed, missing }
}

/** The same as fields of a form: a group with a card for each item, and in its place, until they are there, a row that asks again. */
export function useCheckCards<A extends ApiResponse>(ask: () => Promise<A | undefined>, cardsIn: (answer: A) => FormCard[], paramsOf: (cards: FormCard[]) => FormParams) {
  const { rows, loading, failed, load, show, missing } = useCheckItems(ask, cardsIn)
  const there = computed(() => !loading.value && !failed.value)
  const title = '巡查内容'
  const cardGroup: CardGroup = reactive({ title, items: rows })
  const fields: AddDescriptor[] = [
    reactive({ type: 15, cardGroup, hidden: computed(() => !there.value), rkeyFun: () => paramsOf(rows.value) }),
    // An empty field that is required: it refuses before the photos below it are read.
    reactive({
      type: 14, label: title, placeholder: computed(() => failed.value ? '加载失败，点击重试' : '加载中...'), hidden: there,
      clickFun: computed(() => failed.value ? load : undefined), require: computed(() => !!missing.value), requireTip: missing,
    }),
  ]
  load()
  return { fields, show }
}
