/*
 * Decides whether a list row shows its receive button and which page, view and title it opens.
 */
import { isSentTaskRow, type SendFileTab } from '@/core/documents/SendFileUtils'
import { sameCode } from '@/core/text/codes'
import type { SendFileTask } from '../records'

type TabKey = SendFileTab['key']

export const showReceiveButton = (row: SendFileTask, tab: TabKey) => tab !== 'signed' && !sameCode(row.signState, 1)

export function detailUrl(row: SendFileTask, tab: TabKey) {
  const [pageType, title] = isSentTaskRow(row, tab) ? ['progress', '签收情况'] : ['detail', '文件详情']
  // Only an absent state is inferred from the tab, giving 1 on 'signed' and 0 elsewhere; null is
  // converted to 0 on any tab.
  const signState = Number(row.signState === undefined ? tab === 'signed' : row.signState)
  return `/packages/sendFile/page/SendFileInfoPage?id=${row.id}&pageType=${pageType}&signState=${signState}&title=${encodeURIComponent(title)}`
}
