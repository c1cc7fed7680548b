/*
 * Turns the loosely typed values of the fund service into the texts and lists its pages show.
 * Kinds, amounts and times may come as numbers or as text, so the helpers take both and have an
 * answer for a blank. Replies are unwrapped by `bodyOf` and `firstList`, whichever name their list
 * has, and rows then get a missing type name from the type list.
 */
import dayjs from 'dayjs'
import { numberIn, sameCode } from '@/core/text/codes'
import { isBlank } from '@/core/text/StringUtil'
import { parseDateTime, TIME_FORMAT } from '@/core/text/TimeUtil'
import { FundKind, type FundRecord, type FundRows, type FundType } from './MoneyManagerApi'

type Value = number | string | null | undefined

export const fundKindOptions = [{ name: '收入', value: FundKind.Income }, { name: '支出', value: FundKind.Expense }]

/** Whatever is no expense counts as income. */
export const isExpenseKind = (type: Value) => sameCode(type, FundKind.Expense)
/**
 * Builds a function of the kind, so that the choice itself stays in `isExpenseKind` alone.
 */
const byKind = (expense: string, income: string) => (type: Value) => isExpenseKind(type) ? expense : income

export const getFundKindName = byKind('支出', '收入')
export const getFundAmountTitle = byKind('支出资金', '收入资金')
/** As in a Chinese ledger, red is the good news. */
export const getFundKindColor = byKind('#60BD58', '#E54857')
export const getFundDetailTitle = byKind('资金支出详情', '资金收入详情')
export const getFundAddTitle = byKind('添加资金支出', '添加资金收入')
export const getFundSaveLabel = byKind('添加支出', '添加收入')
export const getFundPageTitle = (isManager: boolean) => isManager ? '养护资金管理' : '养护资金流水'

/** Works on the text, so that nothing is rounded or padded. */
export function formatThousands(value: Value) {
  if (isBlank(value)) return '0'
  const [whole, decimals] = String(value).split('.')
  // A digit gets a comma when whole groups of three follow it up to the end: 1234567 becomes
  // 1,234,567. An empty decimal part loses its point, so "100." reads 100.
  return whole.replace(/(\d)(?=(\d{3})+$)/g, '$1,') + (decimals ? `.${decimals}` : '')
}

export const formatSignedFund = (type: Value, fund: Value) => (isExpenseKind(type) ? '-' : '+') + formatThousands(fund)

function millisecondsOf(time: number | string) {
  if (typeof time === 'number' || /^\d+$/.test(time)) return Number(time)
  // A text with a T and a zone, such as 2024-05-01T00:30:00.000Z, names an exact moment and goes
  // to `Date.parse`; any other goes to `parseDateTime`.
  const namesZone = /T.+(Z|[+-]\d\d:?\d\d)$/.test(time)
  return namesZone ? Date.parse(time) : Number(parseDateTime(time))
}

export function formatFundTime(value: Value, pattern = TIME_FORMAT) {
  if (isBlank(value)) return '-'
  const time = dayjs(millisecondsOf(value))
  // A text that gives no valid time is shown as it came, so 上个月 stays 上个月.
  return time.isValid() ? time.format(pattern) : String(value)
}

export const orDash = (value: Value, placeholder = '-') => isBlank(value) ? placeholder : value

export const parseFlag = (value: Value | boolean, otherwise = true) =>
  isBlank(value) ? otherwise : !['0', 'false', 'no'].includes(String(value).trim().toLowerCase())

export const toNumberOrNull = (value: unknown) => numberIn(value) ?? null

type Reply<T> = FundRows<T> & { data?: T[] | FundRows<T> | null }
const firstList = <T>(...candidates: unknown[]) => (candidates.find(Array.isArray) ?? []) as T[]
/**
 * With `{ data: null }` this is the reply itself, and with no reply an empty object, so reading
 * `list` or `records` from it can't throw.
 */
const bodyOf = <T>(reply?: Reply<T> | T[] | null) => ((reply as Reply<T> | null)?.data ?? reply ?? {}) as FundRows<T>

export function extractFundList<T>(reply?: Reply<T> | T[] | null) {
  const body = bodyOf(reply)
  // The body comes first, for a reply that is the bare list or has it directly under `data`.
  return firstList<T>(body, body.list, body.records)
}

/** The types of one kind, or all, as the columns of a picker. */
export const toFundTypeOptions = (types?: FundType[] | null, kind?: Value) => (types ?? [])
  .filter(({ type }) => isBlank(kind) || sameCode(type, kind))
  .map(type => ({ ...type, name: type.name ?? '', label: type.name ?? '' }))

/**
 * Codes are compared as text, so 7 finds "7". A code without a match, or whose type has no name,
 * is shown itself.
 */
export const resolveFundTypeName = (code: Value, types?: FundType[] | null) =>
  isBlank(code) ? '' : types?.find(type => String(type.code) === String(code))?.name ?? String(code)

export function normalizeFundRecords(reply?: Reply<FundRecord> | null, types?: FundType[] | null): FundRecord[] {
  const body = bodyOf(reply)
  // The list beside `data` is the last resort, for a `data` that holds no rows of its own.
  return firstList<FundRecord>(body.list, body.records, reply?.list)
    .map(row => ({ ...row, typeName: row.typeName || resolveFundTypeName(row.typeCode, types) }))
}
