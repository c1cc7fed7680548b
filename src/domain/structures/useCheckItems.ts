import { computed, reactive, ref } from 'vue'
import type { AddDescriptor, AddModel, CardGroup, FormCard, FormParams } from '@/components/form/types'
import { useAllRows } from '@/components/list/useAllRows'
import type { ApiResponse } from '@/core/request'
import { latestOnly } from '@/platform/latest'
import { accepted } from '@/platform/lock'
import { toast } from '@/platform/messages'

/**
 * What a new check has to go through, as the server lists it. It isn't sent while that is `unknown`: on its way, or without an
 * answer. A refusal is an answer: it can be tried again, but the check may go without.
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
  const unknown = computed(() => !!items.loading.value || (!!items.failed.value && !refused.value))
  /** Whether the check may go; tells the user why not. */
  function known() {
    if (unknown.value) toast('巡查内容尚未加载，请稍后重试')
    return !unknown.value
  }
  return { ...items, known }
}

/** The same as fields of a form: a group with a card for each item, and after a failure a row in its place that asks again. */
export function useCheckCards<A extends ApiResponse>(ask: () => Promise<A | undefined>, cardsIn: (answer: A) => FormCard[], paramsOf: (cards: FormCard[]) => FormParams) {
  const { rows, failed, load, show, known } = useCheckItems(ask, cardsIn)
  const title = '巡查内容'
  const cardGroup: CardGroup = reactive({ title, items: rows })
  const fields: AddDescriptor[] = [
    reactive({ type: 15, cardGroup, hidden: computed(() => !!failed.value), rkeyFun: () => paramsOf(rows.value) }),
    reactive({ type: 14, label: title, value: '加载失败，点击重试', hidden: computed(() => !failed.value), clickFun: load }),
  ]
  const handleParamsFun: AddModel['handleParamsFun'] = params => known() ? params : null
  load()
  return { fields, show, handleParamsFun }
}
