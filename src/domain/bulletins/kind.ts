import type { ApiResponse } from '@/core/request'

export type BulletinId = number | string

/** A news item or a notice. */
export interface Bulletin {
  id?: BulletinId
  title?: string | null
  level?: number | string | null
  url?: string | null
  /** Plain text. */
  content?: string | null
  /** 1 published, 2 not. */
  status?: number | string | null
  /** 1 where the user may manage it. */
  checkStatus?: number | string | null
  account?: string | null
  areaName?: string | null
  createTime?: number | string | null
}

export interface BulletinQuery { pageNo: number; pageSize: number; title?: string; startCreatTime?: string; endCreatTime?: string; areaid: null }
export interface StatusChange { id?: BulletinId; status: number }

interface Rows<Row> { list?: Row[] | null; records?: Row[] | null; total?: number }
/** The rows stand in `data` or beside it, under one of two names. */
export type BulletinPage<Row> = Partial<ApiResponse<Rows<Row> | null>> & Rows<Row>

/** All that tells news from notices on the pages which they share. */
export interface BulletinKind<Row extends Bulletin> {
  detailRoute: string
  formRoute: string
  titles: { detail: string; add: string; edit: string }
  leaveText: string
  /** What its lists hear on the page bus. */
  reloadEvent: string
  /** A row of its list is no whole record. */
  briefRows?: true
  page: (query: BulletinQuery) => Promise<BulletinPage<Row>>
  find: (id: BulletinId) => Promise<ApiResponse<Row | null>>
  remove: (record: Row) => Promise<ApiResponse>
  changeStatus: (change: StatusChange) => Promise<ApiResponse>
}

/** The answer to a save, with what its success message has to add. */
export type SaveAnswer = ApiResponse & { remark?: string }
