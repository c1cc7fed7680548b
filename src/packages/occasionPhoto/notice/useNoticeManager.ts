/*
 * Turns each step of the workflow on a notice into one request with its verb, and opens the pages
 * on which a step needs more input. The requests run through `useNoticeSend`, which builds the
 * messages from the verb and has the lists reload; options given here are laid over its defaults.
 */
import { deepCopy } from '@/core/text/WCopyUtil'
import { prefixed } from '@/platform/outcome'
import { usePage } from '@/platform/pages'
import { openNoticePage } from './messages'
import { NoticeManagerApi as Api } from './NoticeManagerApi'
import type { NoticeKey, NoticeRecord } from './records'
import { useNoticeSend } from './useNoticeSend'

const refused = prefixed('失败: ')

/** The actions on one notice. They ask no question; `delta` is the number of pages to go back after a success. */
export function useNoticeManager() {
  const page = usePage()
  const send = useNoticeSend()

  return {
    // `refused` replaces the plain "删除失败" by a text made from the answer, and `failureIn` the
    // default dialog with a cancel button.
    noticeToDelete: (id: NoticeKey, delta = 0) =>
      send('删除', () => Api.deleteNotice(id), { back: delta, refused, failureIn: 'dialog' }),
    noticeToEnd: (id: NoticeKey, delta = 0) =>
      send('结束任务', () => Api.endNoticeTask(id), { back: delta, refused, failureIn: 'dialog' }),
    noticeToAssigned: (id: NoticeKey, description: string, delta = 0) =>
      send('交办', () => Api.assignNotice(id, description), { back: delta, refused, failureIn: 'dialog' }),
    // The second argument also takes a key because the rows of a list pass the notice's type in
    // it.
    noticeToRecall: (id: NoticeKey, description?: NoticeKey, delta = 0) =>
      send('撤回', () => Api.withdrawNotice(id, description), { back: delta, refused }),
    noticeToRelease: (id: NoticeKey, delta = 0) =>
      send('发布', () => Api.startNotice(id), { back: delta, refused }),
    // Sends the same request as `noticeToPass`; `isPass` makes the decision, the verb just words
    // the messages.
    noticeToReview: (id: NoticeKey, isPass: 0 | 1, reason: string, delta = 0) =>
      send('退回', () => Api.reviewNotice(id, isPass, reason), { back: delta }),
    noticeToForward: (id: NoticeKey, description: string, delta = 0) =>
      send('转发', () => Api.forwardNotice(id, description), { back: delta }),
    noticeToPass: (id: NoticeKey, isPass: 0 | 1, reason: string, delta = 0) =>
      send('提交', () => Api.reviewNotice(id, isPass, reason), { back: delta }),

    noticeGoExecute: (record: NoticeRecord) => openNoticePage(page, 'NoticeManagerList', { detail: deepCopy(record) }),
    noticeGoEdit: (record: NoticeRecord) => openNoticePage(page, 'NoticeManagerAddEdit', { detail: record, fromMyPublish: true, editMode: true }),
    noticeGoReport: (record: NoticeRecord) => openNoticePage(page, 'NoticeManagerReport', { detail: deepCopy(record) }),
    noticeGoForward: (record: NoticeRecord) => openNoticePage(page, 'NoticeManagerForward', { detail: deepCopy(record) }),
  }
}
