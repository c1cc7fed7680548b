import type { MediaUploadItem } from '@/components/media/useUploads'
import { httpPost, type Page } from '@/core/request'

type Text = string | null

/** A place on a route that stands on a month's red or black list. */
export interface RedBlackRanking {
  id: number
  /** 1 red, 2 black. */
  type?: number
  /** The route. */
  name?: Text
  code?: Text
  /** Whole metres. */
  pile?: number | null
  /** The address. */
  position?: Text
  mapAxis?: Text
  /** "YYYY-MM" */
  yearmonth?: Text
  remark?: Text
  /** Stored pictures, joined by ";". */
  urls?: Text
  /** Who has filed it. */
  displayName?: Text
  /** 1 while an application to delete it waits for its review. */
  deleteApply?: number | null
}

export type RankingToAdd = Omit<RedBlackRanking, 'id'> & { files: MediaUploadItem[] }

export const RedBlackListApi = {
  getPage: (pageNo: number, pageSize: number, keyWord = '', filter: { type?: string; yearmonth?: string } = {}) =>
    httpPost<Page<RedBlackRanking>>('road/path/redBlackRanking/getPage', { pageSize, pageNo, keyWord, ...filter }),
  add: (entry: RankingToAdd) => httpPost('road/path/redBlackRanking/add', entry),
  delete: (id: number) => httpPost(`road/path/redBlackRanking/delete?id=${encodeURIComponent(id)}`, {}),
  applyDelete: (id: number) => httpPost(`road/path/redBlackRanking/applyDelete?id=${encodeURIComponent(id)}`, {}),
  /** 1 approves, 2 rejects. */
  examineDeleteApply: (id: number, examineState: number) => httpPost('road/path/redBlackRanking/examineDeleteApply', { id, examineState }),
}
