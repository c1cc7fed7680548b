import { computed, reactive, ref } from 'vue'
import type { AddDescriptor, CardGroup, FormCard, FormParams } from '@/components/form/types'
import { useAllRows } from '@/components/list/useAllRows'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'

/**
 * What a new check has to go through, as the server lists it. While that is on its way, or has got no answer, `missing` says why
 * the check can't be sent. A refusal is an answer: it can be tried again, but the check may go without.
 */
export function useCheckItems<A extends ApiResponse, T>(ask: () => Promise<A | undefined>, itemsIn: (answer: A) => T[]) {
  const latest = latestOnly()
  const refused = ref(false)
  const items = useAllRows<T>(async () => {
    refused.value = false
    const answer = await latest(ask())
    if (answer && accepted(answer)) return itemsIn(answer)
    refused.value = !!answer?.code && !answer.unreadable
    return false
  })
  const missing = computed(() => {
    if (items.loading.value) return '巡查内容尚未加载，请稍后重试'
    if (items.failed.value && !refused.value) return '巡查内容加载失败，请点击重试'
  })
  return { ...items, missing }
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
      type: 14, label: title, placeholder: computed(() => loading.value ? '加载中...' : '加载失败，点击重试'), hidden: there, clickFun: load,
      require: computed(() => !!missing.value), requireTip: missing,
    }),
  ]
  load()
  return { fields, show }
}
