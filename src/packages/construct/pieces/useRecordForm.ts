import { reactive, shallowRef } from 'vue'
import type { AssembleAddModel } from '@/components/assemble/types'
import { usePage } from '@/platform/pages'
import { fieldHooks } from './fields'

/** What a form is told: the record to edit, if any. A list says `delta` 1, for there is no detail page to go back over. */
export interface Handed<Item> { item?: Item | null; delta?: number }

/** The model for `AssembleAdd` on a page that adds a record or edits the one it is sent. */
export function useRecordForm<Sent extends Handed<object>>(describe: (sent: Sent) => Pick<AssembleAddModel, 'adds' | 'submitFun'>) {
  const page = usePage()
  const form = shallowRef<AssembleAddModel>()
  page.opener.on('senderModel', (sent: Sent) => {
    const { item, delta } = sent
    page.title.value = item ? '编辑' : '添加'
    form.value = reactive<AssembleAddModel>({ item, delta, submitTitle: item ? '保存' : '提交', ...fieldHooks, ...describe(sent) })
  })
  return form
}
