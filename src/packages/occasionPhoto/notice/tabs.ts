/*
 * Decides which rows a tab of the list asks for and which page a tapped row opens. A tab carries
 * what both steps need, on an execution tab also its notice, so nothing is remembered here between
 * calls.
 */
import { NoticeManagerApi as Api, type NoticeFilter } from './NoticeManagerApi'
import { TabType, type NoticeRecord, type NoticeTab } from './records'

export const executionTabs = (detail: NoticeRecord): NoticeTab[] =>
  ['全部', '待反馈', '待审核', '已完成'].map((text, i) => ({ text, value: 100 + i, type: TabType.Execution, detail }))

interface Source { text: string; type: number; ask: typeof Api.getMyNoticePage; own?: NoticeFilter }
/**
 * Text and type together identify a tab: 全部 occurs for both publishing and execution, with
 * different queries.
 */
const sources: Source[] = [
  { text: '我的接收', type: TabType.Receiving, ask: Api.getMyNoticePage },
  { text: '我的发布', type: TabType.Publishing, ask: Api.getNoticeInfoPage },
  { text: '进行中', type: TabType.Publishing, ask: Api.getNoticeInfoPage, own: { state: 2 } },
  { text: '全部', type: TabType.Publishing, ask: Api.getNoticeInfoPage },
  { text: '全部', type: TabType.Execution, ask: Api.getImplementationPage },
  { text: '待反馈', type: TabType.Execution, ask: Api.getImplementationPage, own: { publishState: 1 } },
  { text: '待审核', type: TabType.Execution, ask: Api.getImplementationPage, own: { publishState: 2 } },
  { text: '已完成', type: TabType.Execution, ask: Api.getImplementationPage, own: { publishState: 3 } },
]

/** Asks for a page of a tab's rows; `false` for a tab that this client doesn't know. */
export function askRows(tab: NoticeTab, pageNo: number, pageSize: number, keyWord: string, filter: NoticeFilter) {
  const source = sources.find(({ text, type }) => text === tab.text && type === tab.type)
  if (!source) return false
  const notice = tab.type === TabType.Execution ? { id: tab.detail?.id } : {}
  // The tab's own filter comes last and wins: 进行中 sends `state: 2` even if the user's filter holds
  // another state.
  return source.ask(pageNo, pageSize, keyWord, { ...filter, ...notice, ...source.own })
}

/** Asks the server about a row and tells which page shows it. A refusal decides nothing: that page will tell it. */
export async function pageOfRow(tab: NoticeTab, row: NoticeRecord) {
  if (tab.type === TabType.Publishing) {
    await Api.getNoticeDetail(row.id, row.noticeType)
    return 'detail'
  }
  const execute = tab.type === TabType.Execution
  // `||` also passes over an empty string: without a notice on the tab, `sourceId` '' and
  // `noticeId` 70 give 70.
  const id = execute ? tab.detail?.id || row.sourceId || row.noticeId || '' : row.id
  await Api.getMyNoticeDetail(id, row.noticeType)
  const report = await Api.getReportingDetail(id)
  // Only a clear 0 leads to the detail; missing data leaves the flag undefined and opens the
  // review. Execution rows open the review whatever the flag says.
  return execute || report.data?.reporteFlag !== 0 ? 'review' : 'detail'
}
