import dayjs from 'dayjs'
import type { AreaId } from '@/core/areas'

/** Dimension of a statistics period: day, month, quarter, year. */
export type Dimension = 0 | 1 | 2 | 3
export type DayType = 'single' | 'range'

/** What statistics pages send to the server. `startTime` and `endTime` hold the day range in every dimension. */
export interface DateInfo {
  type: Dimension
  date: number
  /** "2026-12-26", "2026-12", "2026-Q4" or "2026". */
  value: string
  typeString: string
  typeFullString: string
  startTime: string
  endTime: string
}
/** The same record, from the filter that has no area. */
export type DateChoice = DateInfo
export interface AreaInfo { name: string; areaid: AreaId; level: number; [other: string]: unknown }
export interface StatisticsFilterChange { dateInfo: DateInfo; areaInfo: AreaInfo }

export const dimensionTags = ['日', '月', '季度', '年']
const names = [['D', 'day'], ['M', 'month'], ['Q', 'quarter'], ['Y', 'year']]

export const quarterOf = (time: number) => Math.ceil((dayjs(time).month() + 1) / 3)
/** A quarter is told by the first day of its last month. */
export const quarterDate = (year: number, quarter: number) => new Date(year, quarter * 3 - 1, 1).getTime()

export const periodValue = (type: Dimension, date: number) => {
  const day = dayjs(date)
  return [day.format('YYYY-MM-DD'), day.format('YYYY-MM'), `${day.year()}-Q${quarterOf(date)}`, day.format('YYYY')][type]
}
export const periodText = (type: Dimension, date: number) => {
  const day = dayjs(date)
  return [day.format('YYYY年MM月DD日'), day.format('YYYY年MM月'), `${day.year()}年Q${quarterOf(date)}`, day.format('YYYY年')][type]
}
/** A span of two days "YYYY-MM-DD" on two lines; one day alone as a day. */
export const spanText = (first: string, last: string) => first === last ? periodText(0, dayjs(first).valueOf()) : `从 ${first}\n至 ${last}`

export function dateInfo(type: Dimension, date: number, start: number, end: number, dayType: DayType): DateInfo {
  const [typeString, typeFullString] = type === 0 && dayType === 'range' ? ['range', 'range'] : names[type]
  return { type, date, value: periodValue(type, date), typeString, typeFullString, startTime: dayjs(start).format('YYYY-MM-DD'), endTime: dayjs(end).format('YYYY-MM-DD') }
}

/** Whether a narrower dimension should go to today: the date lies in today's month, quarter or year. */
export const inPresentPeriod = (type: Dimension, date: number, now = Date.now()) => type > 0 && periodValue(type, date) === periodValue(type, now)

/** The end that a day range may have, and what is wrong with the given one. `most` is the longest range in days; 0 sets no limit. */
export function correctEnd(start: number, end: number, most: number): { end: number; fault?: string } {
  const first = dayjs(start).startOf('day')
  const days = dayjs(end).startOf('day').diff(first, 'day')
  if (days < 0) return { end: start, fault: '结束时间须大于开始时间' }
  if (most && days > most) return { end: first.add(most, 'day').valueOf(), fault: `最大查询${most}天的数据` }
  return { end }
}
