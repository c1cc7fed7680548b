/*
 * Describes news to the shared bulletin pages: their routes, texts, reload event and requests.
 */
import type { BulletinKind } from '@/domain/bulletins/kind'
import { NewsUtils, type NewsRecord } from './NewsUtils'

export const news: BulletinKind<NewsRecord> = {
  detailRoute: '/packages/news/page/NewsInfoPage',
  formRoute: '/packages/news/page/NewsAddPage',
  titles: { detail: '新闻详情', add: '添加新闻', edit: '编辑新闻' },
  leaveText: '您填写的信息尚未保存，退出后将丢失，是否继续？',
  reloadEvent: 'newsReload',
  page: NewsUtils.getNewsPage,
  find: NewsUtils.findNewsById,
  // Picks out the id, so the rest of the record is not sent along.
  remove: ({ id }) => NewsUtils.deleteNews({ id }),
  changeStatus: NewsUtils.changeNewsStatus,
}
