import { httpPost, type Page } from '@/core/request'

type Text = string | null

export interface WorkNewsRecord {
  id: number
  title?: Text
  summary?: Text
  /** Rich text. */
  content?: Text
  /** Stored pictures, joined by ";"; `urlList` has their whole addresses. */
  urls?: Text
  urlList?: string[] | null
  /** 1: the user may edit and delete it. */
  checkStatus?: number
  createTimeStr?: Text
  areaName?: Text
  /** Who has written it, and who has published it. */
  screateusername?: Text
  dpublishusername?: Text
  /** Goes back with a deletion. */
  provKeyno?: number | Text
}

export interface NewsToSave extends Partial<WorkNewsRecord> {
  areaid?: number
  createTime?: number
  createUserId?: number
  /** The stored paths that stay, joined by ";". */
  oldUrls?: string
  /** New pictures as bare Base64 texts. */
  imageList?: string[]
}

export interface NewsFilter { /** An area's id. */ selection?: number; startTime?: string; endTime?: string }

export const WorkTrendsApi = {
  getMessageWorkPage: (pageNo: number, pageSize: number, title = '', filter: NewsFilter = {}) =>
    httpPost<Page<WorkNewsRecord>>('message/work/getMessageWorkPage', { pageSize, pageNo, title, ...filter }),
  add: (item: NewsToSave) => httpPost('message/work/add', item),
  update: (item: NewsToSave) => httpPost('message/work/update', item),
  delete: (id: number, extra: Pick<WorkNewsRecord, 'provKeyno'> = {}) => httpPost('message/work/delete', { id, ...extra }),
}
