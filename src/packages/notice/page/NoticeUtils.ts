/*
 * Gathers the notice requests, the shared bulletin rules and the helpers that read attachments out
 * of a record. Rows of the list carry a count while the detail carries the entries, so the helpers
 * accept a record without entries and return an empty list.
 */
import { httpPost } from '@/core/request'
import { getBase64Payload } from '@/core/text/PathUtil'
import type { Bulletin, BulletinId, BulletinPage, BulletinQuery, StatusChange } from '@/domain/bulletins/kind'
import * as rules from '@/domain/bulletins/rules'

export interface NoticeEnclosure { id?: BulletinId | null; enclosureUrl?: string | null }
/** A new attachment inside a save. */
export interface NoticeEnclosureParam { enclosureName: string; enclosureSize: string; filePath: string; enclosureBase64: string }

export interface NoticeRecord extends Bulletin {
  createUserId?: number | string
  /** Only in the rows of the list. */
  enclosurCount?: number | string | null
  /** Only in the detail. */
  enclosureEntities?: NoticeEnclosure[] | null
}

/**
 * The array check covers a missing record, a null and a row of the list alike, so callers can loop
 * without testing.
 */
export const enclosuresOf = (record?: NoticeRecord | null) => Array.isArray(record?.enclosureEntities) ? record.enclosureEntities : []

export const NoticeUtils = {
  ...rules,
  getNotice: (query: BulletinQuery) => httpPost<BulletinPage<NoticeRecord>['data']>('message/notice/getNotice', query),
  getAppNoticeDetail: (id: BulletinId) => httpPost<NoticeRecord | null>('message/notice/getAppNoticeDetail', { id }),
  // A notice with an id is updated, one without is added; new files travel inside the same
  // request.
  saveNotice: (notice: NoticeRecord & { enclosureParams: NoticeEnclosureParam[] }) =>
    httpPost(notice.id ? 'message/notice/update' : 'message/notice/add', notice),
  deleteNotice: (key: Pick<NoticeRecord, 'id' | 'createUserId'>) => httpPost('message/notice/delete', key),
  changeNoticeStatus: (change: StatusChange) => httpPost('message/notice/changeStatus', change),
  deleteEnclosure: (enclosureId: BulletinId) => httpPost('message/notice/deleteEnclosure', { enclosureId }),

  // An entry that is null or has no address adds nothing, so the result may be shorter than the
  // list of entries.
  getEnclosureUrls: (record?: NoticeRecord | null) => enclosuresOf(record).flatMap(enclosure => enclosure?.enclosureUrl || []),
  // Pass addresses as a list where they may contain a comma: as text, 'a,b' would become two.
  splitUrlList: (value?: string | string[] | null) =>
    (Array.isArray(value) ? value : (value ?? '').split(/[,;]/).map(part => part.trim())).filter(Boolean),
  stripBase64Prefix: getBase64Payload,
}
