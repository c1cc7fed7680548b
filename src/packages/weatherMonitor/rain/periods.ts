import dayjs from 'dayjs'
import { TIME_FORMAT } from '@/core/text/TimeUtil'

export const periods = {
  day: { name: '日统计', timeType: 1, kind: 'date', format: 'YYYY年MM月DD日' },
  month: { name: '月统计', timeType: 2, kind: 'year-month', format: 'YYYY年MM月' },
  year: { name: '年统计', timeType: 3, kind: 'year', format: 'YYYY年' },
} as const
export type PeriodType = keyof typeof periods

/** The first and the last second of the day, month or year in which this time lies. */
export function periodQuery(type: PeriodType, time: number) {
  const [startTime, endTime] = [dayjs(time).startOf(type), dayjs(time).endOf(type)].map(bound => bound.format(TIME_FORMAT))
  return { timeType: periods[type].timeType, startTime, endTime }
}
