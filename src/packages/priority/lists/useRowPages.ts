/*
 * Opens the pages behind a row and hands each its data. A page is opened first, then the message
 * is emitted on its channel, and a "reload" from that page comes back to the list.
 */
import { useTemplateRef } from 'vue'
import { openToChange } from '@/platform/changes'
import { usePage, type Channel } from '@/platform/pages'
import type { FormMessage, PatrolObject, RecordMessage, SpecialPatrolRecord } from '../patrolRecords'
import type { ListScope } from './description'

/** The pages that a row leads to. Each may answer "reload", which goes to the caller's `KindList` with `ref="list"`. */
export function useRowPages(scope: () => ListScope) {
  const page = usePage()
  // The ref is empty while no list is mounted; `reload` then does nothing.
  const list = useTemplateRef<{ reload: () => void }>('list')
  const reload = () => list.value?.reload()

  // `scope` is a getter, read at the moment of opening, so the page gets the kind and edition in
  // force then.
  const urlOf = (name: string) => scope().edition.patrolPages + name
  const hand = async (opening: Promise<Channel>, message: FormMessage | RecordMessage) => (await opening).emit('senderModel', message)
  const open = (name: string, message: FormMessage | RecordMessage) => hand(page.open(urlOf(name), { reload }), message)
  const ofKind = () => ({ baseType: scope().baseType, ...scope().types })

  return {
    reload,
    openForm: (item: PatrolObject) => open('PatrolAddTabs', { item, ...ofKind(), taskId: scope().taskId, isEdit: false }),
    openDetail: (item: SpecialPatrolRecord, isFeedback: boolean) => open('PatrolRecordDetail', { item, ...ofKind(), taskId: scope().taskId, isFeedback }),
    // This message carries no `taskId`, unlike the other two.
    openDisposal: (item: SpecialPatrolRecord, isFeedback: boolean) =>
      hand(openToChange(page, urlOf(isFeedback ? 'FeedbackAdd' : 'PolicyAdd'), { reload }), { item, ...ofKind(), isFeedback }),
  }
}
