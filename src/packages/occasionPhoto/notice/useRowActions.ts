/*
 * Maps the label of a row's button to what it does for the tab at hand: ask and send, open a form,
 * or find out which page the row belongs on and open that. Sending is left to `useNoticeManager`,
 * with no pages to go back, since the user already stands on the list.
 */
import { deepCopy } from '@/core/text/WCopyUtil'
import { sendLock } from '@/platform/lock'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'
import type { ListAction } from './buttons'
import { openNoticePage } from './messages'
import { TabType, type NoticeRecord, type NoticeTab } from './records'
import { pageOfRow } from './tabs'
import { useNoticeManager } from './useNoticeManager'
import { useConfirmation } from './useNoticeSend'

/** What the rows of a tab do. `askAssignment` lets the user type what "交办" sends. */
export function useRowActions(tab: NoticeTab, askAssignment: (row: NoticeRecord) => void) {
  const page = usePage()
  const manager = useNoticeManager()
  const confirm = useConfirmation()
  const opening = sendLock()
  const side = { release: tab.type === TabType.Publishing, execute: tab.type === TabType.Execution }
  const fromMyPublish = tab.text === '我的发布'

  // A tap during a running one is dropped by the lock, so a row opens one page. A failed lookup is
  // logged and yields undefined, which falls through to the toast.
  const open = (detail: NoticeRecord) => opening.once(async () => {
    page.showLoading('正在加载中...')
    const target = await page.alive(pageOfRow(tab, detail).catch(fault => console.warn('通知加载失败', fault)))
    page.hideLoading()
    if (target === 'review') await openNoticePage(page, 'NoticeManagerReview', { detail, needRequ: false, ...side })
    else if (target === 'detail') await openNoticePage(page, 'NoticeManagerDetail', { detail, needRequ: true, ...side, fromMyPublish })
    else toast('网络异常', { icon: 'error' })
  })

  // The `Record` type makes the compiler demand an entry for a newly added `ListAction`.
  const actions: Record<ListAction, (row: NoticeRecord) => unknown> = {
    发布: ({ id }) => confirm('确定发布', () => manager.noticeToRelease(id)),
    结束任务: ({ id }) => confirm('是否结束任务？', () => manager.noticeToEnd(id), '结束'),
    删除: ({ id }) => confirm('删除不可恢复，是否确认删除？', () => manager.noticeToDelete(id), '删除'),
    交办: askAssignment,
    转发: manager.noticeGoForward,
    呈报: manager.noticeGoReport,
    // The notice's type travels as the recall's `description`.
    撤回: ({ id, noticeType }) => confirm('是否撤回？', () => manager.noticeToRecall(id, noticeType), '撤回'),
    审核: open,
    修改审核: open,
    编辑: detail => openNoticePage(page, 'NoticeManagerAddEdit', { detail, fromMyPublish, editMode: true }),
    前往审核: open,
  }

  return {
    actions,
    open,
    assign: manager.noticeToAssigned,
    showExecution: (row: NoticeRecord) => openNoticePage(page, 'NoticeManagerList', { detail: deepCopy(row), ...side }),
  }
}
