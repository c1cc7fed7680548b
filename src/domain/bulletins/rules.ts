/*
 * Reads the loosely typed values of a bulletin for lists, details and forms. Levels and statuses
 * are looked up in two small tables, with an empty name and grey for codes they lack; rights
 * compare codes by sameCode. Times and list rows are accepted in several shapes and brought to
 * one.
 */
import dayjs from 'dayjs'
import { findOptionByValue } from '@/core/documents/SendFileUtils'
import { sameCode } from '@/core/text/codes'
import { isBlank } from '@/core/text/StringUtil'
import { parseDateTime, TIME_FORMAT } from '@/core/text/TimeUtil'
import { AreaLevel, isAreaLevel } from '@/core/user'
import type { Bulletin, BulletinPage } from './kind'

export { valueOrPlaceholder as emptyToPlaceholder } from '@/core/text/StringUtil'

type Code = number | string | null | undefined
type Held = Bulletin | null | undefined

export const Status = { Published: 1, Unpublished: 2 } as const
export const USUAL_LEVEL = 3
const GREY = '#999999'

export const messageLevelOptions = [
  { value: 1, name: '特别紧急', color: '#E54857' },
  { value: 2, name: '紧急', color: '#F38F0D' },
  { value: 3, name: '一般', color: '#2E5BFE' },
]
const statuses = [
  { value: Status.Published, text: '已发布', color: '#60BD58' },
  { value: Status.Unpublished, text: '未发布', color: GREY },
]

/**
 * The empty string lets a caller put its own fallback behind `||`, as bulletinFields does.
 */
export const getLevelName = (level: Code) => findOptionByValue(messageLevelOptions, level)?.name ?? ''
export const getLevelColor = (level: Code) => findOptionByValue(messageLevelOptions, level)?.color ?? GREY
export const getStatusText = (status: Code) => findOptionByValue(statuses, status)?.text ?? ''
export const getStatusColor = (status: Code) => findOptionByValue(statuses, status)?.color ?? GREY

export const isPublished = (record: Held) => sameCode(record?.status, Status.Published)
export const canManage = (record: Held) => sameCode(record?.checkStatus, 1)
export const canAdd = () => [AreaLevel.Province, AreaLevel.City, AreaLevel.County].some(isAreaLevel)
export const getPublishActionText = (record: Held) => isPublished(record) ? '停止发布' : '发布'

function instantOf(value: number | string) {
  // Digits in a string are milliseconds too; dayjs itself would take the first four of
  // "1714523405000" as the year 1714.
  if (typeof value === 'number' || /^\d+$/.test(value)) return Number(value)
  // Only a text that names its zone is left to the browser, which would find a date in almost anything.
  return /T.+(Z|[+-]\d\d:?\d\d)$/.test(value) ? value : parseDateTime(value)
}

/** In local time; what is no time stays as it came. */
export function formatMessageTime(value: Code) {
  if (isBlank(value)) return '-'
  const time = dayjs(instantOf(value))
  return time.isValid() ? time.format(TIME_FORMAT) : String(value)
}

export function getListRows<Row>(reply: BulletinPage<Row> | null | undefined): Row[] {
  // A null `data` leads to the reply itself. With `data: {}` the body has no rows, so the list
  // beside it is tried last; where no array is found, the result is empty.
  const body = reply?.data || reply
  return [body?.list, body?.records, reply?.list].find(Array.isArray) ?? []
}
