import { httpGet, httpPost, type PageQuery } from '@/core/request'

type Text = string | null

export const FundKind = { Income: 1, Expense: 2 } as const

/** One entry of the ledger. */
export interface FundRecord {
  id?: number | string
  /** Its `FundKind`. */
  type?: number | Text
  typeCode?: Text
  typeName?: Text
  handler?: Text
  /** The area that has spent it; of an expense only. */
  childUnit?: Text
  paymentUnit?: Text
  /** Yuan, as typed: never a rounded number. */
  fund?: number | Text
  /** Written as milliseconds; read back also as their digits or as a time text. */
  tradingTime?: number | Text
  tradingProject?: Text
  remark?: Text
}

export interface FundType { code: string; name?: Text; type?: number | Text }
export interface FundStatistics { incomeFunds?: number | Text; expenditureFunds?: number | Text }

/** What rows and totals are both asked by. */
export interface FundFilter { startTime: Text; endTime: Text; keyWord: string; areaid: number; level: number; type: number | null }

/** The service names its rows in either way. */
export interface FundRows<T> { list?: T[] | null; records?: T[] | null; total?: number }

export const MoneyManagerApi = {
  getFundRecords: (query: FundFilter & PageQuery, own = true) =>
    httpPost<FundRows<FundRecord> | null>(own ? 'road/fund/getUserRecord' : 'road/fund/getRecordPage', query),
  getFundStatistics: (query: FundFilter & { onlySelf: boolean }) => httpPost<FundStatistics | null>('road/fund/getStatistics', query),
  getFundTypeList: () => httpGet<FundType[] | FundRows<FundType> | null>('road/fund/getTypeList', {}),
  addFundRecord: (record: FundRecord) => httpPost('road/fund/add', record),
}
