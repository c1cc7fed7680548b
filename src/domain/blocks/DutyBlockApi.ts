/*
 * Sends the block queries through the shared request functions and keeps nothing itself. The id
 * list may be null as a whole and in its entries, so callers have to handle both.
 */
import { httpGet, httpPost, type Page, type PageQuery } from '@/core/request'
import type { AreaBlockCount, BlockId, OnusBlockRecord } from './records'

/** What the maps ask about responsibility blocks. */
export const DutyBlockApi = {
  getStaticGridList: (params: { paramAreaid: string; isExcel: 2; staticRange: '2' }) =>
    httpPost<AreaBlockCount[] | null>('road-way/static/getStaticGridList', params),
  /** The blocks of the signed-in patroller. */
  getCurrentUserGridIds: () => httpGet<(BlockId | null)[] | null>('road-way/intell/getCurrentUserGridIds', {}),
  // Only the two paging fields are taken from the query; others in it are not sent.
  getIntellGridList: (paramAreaid: BlockId, keyWord: string, { pageNo, pageSize }: PageQuery) =>
    httpPost<Page<OnusBlockRecord>>('road-way/intell/getIntellGridList', { paramAreaid, keyWord, pageNo, pageSize }),
}
