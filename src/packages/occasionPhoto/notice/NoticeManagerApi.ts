/*
 * Maps what the notice pages ask of the server to paths under `road-pool/notice`, by way of the
 * shared `httpGet` and `httpPost`. The methods keep no state and check nothing: they pass on their
 * arguments and hand back the promise of the answer. Refusals are therefore the caller's to tell,
 * as `earlierReport` does with `accepted`.
 */
import { httpGet, httpPost, type Page } from '@/core/request'
import type { NoticeKey, NoticeRecord, NoticeTab, NoticeToSave, ReportFields, ReportToSend } from './records'

export interface NoticeFilter { beginDate?: string; endDate?: string; state?: number; id?: NoticeKey; publishState?: number }

/**
 * Takes the path first and returns the query, so the paged lists share one signature and `askRows`
 * can call whichever a tab needs. The filter's fields go flat beside the paging: (1, 10, '', {
 * state: 2 }) posts { keyWord: '', pageNo: 1, pageSize: 10, state: 2 }.
 */
const pageOf = (path: string) => (pageNo: number, pageSize: number, keyWord = '', filter: NoticeFilter = {}) =>
  httpPost<Page<NoticeRecord>>(path, { keyWord, pageNo, pageSize, ...filter })

export const NoticeManagerApi = {
  getNoticeTabs: () => httpGet<NoticeTab[] | null>('road-pool/notice/app_tab'),
  getMyNoticePage: pageOf('road-pool/notice/my_notice'),
  getNoticeInfoPage: pageOf('road-pool/notice/info_list'),
  getImplementationPage: pageOf('road-pool/notice/implementation'),

  // `null` belongs to the answer's type, so a caller must allow for a reply without a record.
  getNoticeDetail: (id: NoticeKey, noticeType?: NoticeKey) => httpPost<NoticeRecord | null>('road-pool/notice/notice_detail', { id, noticeType }),
  getMyNoticeDetail: (id: NoticeKey, noticeType?: NoticeKey) => httpPost<NoticeRecord | null>('road-pool/notice/my_notice_detail', { id, noticeType }),
  getReportingDetail: (id: NoticeKey) => httpGet<ReportFields | null>('road-pool/notice/reporting_detail', { id }),

  // Both take what `noticeToSave` builds; for a change, its `base` brings the notice's id along.
  addNotice: (notice: NoticeToSave) => httpPost('road-pool/notice/info', notice),
  modifyNotice: (notice: NoticeToSave) => httpPost('road-pool/notice/info_modify', notice),
  startNotice: (id: NoticeKey) => httpPost('road-pool/notice/start', { id }),
  endNoticeTask: (id: NoticeKey) => httpGet('road-pool/notice/task', { id }),
  deleteNotice: (id: NoticeKey) => httpGet('road-pool/notice/info_del', { id }),

  assignNotice: (id: NoticeKey, description: string) => httpPost('road-pool/notice/assigned', { id, description }),
  forwardNotice: (id: NoticeKey, description: string) => httpPost('road-pool/notice/forward', { id, description }),
  /** The pages send the record's `noticeType` as the description. */
  withdrawNotice: (id: NoticeKey, description?: NoticeKey) => httpPost('road-pool/notice/withdraw', { id, description }),
  reportNotice: (report: ReportToSend) => httpPost('road-pool/notice/reporting', report),
  /** 1 passes the report, 0 returns it. */
  reviewNotice: (id: NoticeKey, isPass: 0 | 1, reason: string) => httpPost('road-pool/notice/review', { id, isPass, reason }),
}
