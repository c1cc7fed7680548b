import { useTemplateRef } from 'vue'
import { usePage } from '@/platform/pages'
import type { FormMessage, PatrolObject, RecordMessage, SpecialPatrolRecord } from '../patrolRecords'
import type { ListScope } from './description'

/** The pages that a row leads to. Each may answer "reload", which goes to the caller's `KindList` with `ref="list"`. */
export function useRowPages(scope: () => ListScope) {
  const page = usePage()
  const list = useTemplateRef<{ reload: () => void }>('list')
  const reload = () => list.value?.reload()

  async function open(name: string, message: FormMessage | RecordMessage) {
    const opened = await page.open(scope().edition.patrolPages + name, { reload })
    opened.emit('senderModel', message)
  }
  const ofKind = () => ({ baseType: scope().baseType, ...scope().types })

  return {
    reload,
    openForm: (item: PatrolObject) => open('PatrolAddTabs', { item, ...ofKind(), taskId: scope().taskId, isEdit: false }),
    openDetail: (item: SpecialPatrolRecord, isFeedback: boolean) => open('PatrolRecordDetail', { item, ...ofKind(), taskId: scope().taskId, isFeedback }),
    openDisposal: (item: SpecialPatrolRecord, isFeedback: boolean) => open(isFeedback ? 'FeedbackAdd' : 'PolicyAdd', { item, ...ofKind(), isFeedback }),
  }
}
