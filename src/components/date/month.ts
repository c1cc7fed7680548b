import dayjs from 'dayjs'

/** A day as calendars tell it: "2026", "03", "09" and "2026-03-09". */
export interface CalendarDay { year: string; month: string; date: string; fulldate: string }

export const dayText = (time: dayjs.ConfigType = undefined) => dayjs(time).format('YYYY-MM-DD')

export function calendarDay(fulldate: string): CalendarDay {
  const [year, month, date] = fulldate.split('-')
  return { year, month, date, fulldate }
}

/** The days of a month ("2026-03") as texts, after a null for each place of the first week that belongs to the month before. */
export function monthPlaces(month: string): (string | null)[] {
  const first = dayjs(`${month}-01`)
  return [
    ...Array.from({ length: first.day() }, () => null),
    ...Array.from({ length: first.daysInMonth() }, (_, i) => dayText(first.add(i, 'day'))),
  ]
}

/** The span after a tap: a new start, or the end when a start waits for one. One day is a span too. */
export function tapSpan(span: string[], day: string): string[] {
  return span.length === 1 && day >= span[0] ? [span[0], day] : [day]
}
