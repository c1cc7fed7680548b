/*
 * Binds the news requests to their addresses and merges them with the shared bulletin rules, so
 * that pages need one object only.
 */
import { httpGet, httpPost } from '@/core/request'
import type { Bulletin, BulletinId, BulletinPage, BulletinQuery, StatusChange } from '@/domain/bulletins/kind'
import * as rules from '@/domain/bulletins/rules'

export type NewsRecord = Bulletin

export const NewsUtils = {
  ...rules,
  getNewsPage: (query: BulletinQuery) => httpPost<BulletinPage<NewsRecord>['data']>('message/news/getNewsPage', query),
  findNewsById: (id: BulletinId) => httpGet<NewsRecord | null>('message/news/findById', { id }),
  // A missing, null, zero or empty id means a new item and goes to `add`.
  saveNews: (news: NewsRecord) => httpPost(news.id ? 'message/news/update' : 'message/news/add', news),
  deleteNews: (key: Pick<NewsRecord, 'id'>) => httpPost('message/news/delete', key),
  changeNewsStatus: (change: StatusChange) => httpPost('message/news/changeStatus', change),
}
