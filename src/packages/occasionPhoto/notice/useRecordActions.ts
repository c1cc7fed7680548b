import type { Ref } from 'vue'
import { usePage } from '@/platform/pages'
import { openNoticePage } from './messages'
import type { NoticeRecord } from './records'
import { useNoticeManager } from './useNoticeManager'
import { useConfirmation } from './useNoticeSend'

/** What the detail and the review page do alike with the record that they show. A step that is taken ends the page. */
export function useRecordActions(shown: Readonly<Ref<NoticeRecord>>) {
  const page = usePage()
  const manager = useNoticeManager()
  const confirm = useConfirmation()
  return {
    manager,
    confirm,
    publish: () => confirm('确定发布', () => manager.noticeToRelease(shown.value.id, 1)),
    remove: () => confirm('确定删除', () => manager.noticeToDelete(shown.value.id, 1)),
    assign: (description: string) => manager.noticeToAssigned(shown.value.id, description, 1),
    forward: () => manager.noticeGoForward(shown.value),
    report: () => manager.noticeGoReport(shown.value),
    /** The saved form goes back past this page, which would show the old notice. */
    edit: (fromMyPublish: boolean) => openNoticePage(page, 'NoticeManagerAddEdit', { detail: shown.value, fromMyPublish, editMode: true, delta: 2 }),
  }
}
