import dayjs from 'dayjs'
import { dayText } from '@/components/date/month'

// Days are texts, "2026-03-09".

export type Unit = 'day' | 'month'

export const longDay = (day: string) => dayjs(day).format('YYYY年MM月DD日')

/** From the first second of the day, or of its month, to the last. */
export const spanOf = (day: string, unit: Unit) => ({
  startTime: `${dayText(dayjs(day).startOf(unit))} 00:00:00`,
  endTime: `${dayText(dayjs(day).endOf(unit))} 23:59:59`,
})

/** A month that lacks the day gives its last one. */
export const moved = (day: string, by: number, unit: Unit) => dayText(dayjs(day).add(by, unit))

export const isPast = (day: string, unit: Unit) => dayjs(day).isBefore(dayjs(), unit)
export const isPresent = (day: string, unit: Unit) => dayjs(day).isSame(dayjs(), unit)

/** The day on which a month (1 to 12) opens: today in the present one, else its first. */
export function openingDay(year: number, month: number) {
  const first = dayText(new Date(year, month - 1))
  return isPresent(first, 'month') ? dayText() : first
}
