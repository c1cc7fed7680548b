import { computed, reactive, ref } from 'vue'
import type { AddDescriptor, AddModel, CardGroup, FormCard, FormParams } from '@/components/form/types'
import { useAllRows } from '@/components/list/useAllRows'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'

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
  const missing = computed(() => items.loading.value || (items.failed.value && !refused.value) ? '巡查内容尚未加载，请稍后重试' : undefined)
  return { ...items, missing }
}

/** The same as fields of a form: a group with a card for each item, and after a failure a row in its place that asks again. */
export function useCheckCards<A extends ApiResponse>(ask: () => Promise<A | undefined>, cardsIn: (answer: A) => FormCard[], paramsOf: (cards: FormCard[]) => FormParams) {
  const { rows, failed, load, show, missing } = useCheckItems(ask, cardsIn)
  const title = '巡查内容'
  const cardGroup: CardGroup = reactive({ title, items: rows })
  const fields: AddDescriptor[] = [
    reactive({ type: 15, cardGroup, hidden: computed(() => !!failed.value), rkeyFun: () => paramsOf(rows.value) }),
    reactive({ type: 14, label: title, value: '加载失败，点击重试', hidden: computed(() => !failed.value), clickFun: load }),
  ]
  const handleParamsFun: AddModel['handleParamsFun'] = (params) => {
    if (!missing.value) return params
    toast(missing.value)
  }
  load()
  return { fields, show, handleParamsFun }
}
