import dayjs from 'dayjs'
import { formatDuration, formatTimestamp, millisOf } from '@/core/text/TimeUtil'
import type { InspectionRecord, SectionInspectionRecord } from './records'

type Figure = number | null | undefined

/** Metres as kilometres with three decimals. */
export const kilometres = (metres: Figure) => ((metres ?? 0) / 1000).toFixed(3)
export const mileageText = (metres: Figure) => `${kilometres(metres)}公里`
export const durationText = (seconds: Figure) => formatDuration(seconds ?? 0)

/** The routes of an inspection, each behind its code. */
export function routesText({ rdPathCodeStr, rdPathNameStr }: InspectionRecord) {
  const names = rdPathNameStr?.split(';') ?? []
  return rdPathCodeStr ? rdPathCodeStr.split(';').map((code, i) => `(${code})${names[i] ?? ''}`).join('，') : '-'
}

/** When a passage ended; nothing without a start. */
export function endOf({ startTime, duration }: SectionInspectionRecord) {
  const start = millisOf(startTime)
  return start ? start + 1000 * (duration ?? 0) : undefined
}

/** How many positions of a passage lay on its section. Each page writes the ratio in its own way. */
export function countFlags(latlnghitpercent: string) {
  const flags = latlnghitpercent.split(',')
  return { hits: flags.filter(flag => flag === '1').length, all: flags.length }
}

export const deadlineColors = { today: '#ED4837', soon: '#F38F0D', later: '#00A25B' }

/** The day of a deadline, coloured by the calendar days that are left. */
export function deadlineLook(end: number | string | null | undefined, now = Date.now()): { text: string; color?: string } {
  const text = formatTimestamp(end, 'YYYY-MM-DD')
  if (!text) return { text: '-' }
  const daysLeft = dayjs(text).diff(dayjs(now).startOf('day'), 'day')
  return { text, color: deadlineColors[daysLeft < 1 ? 'today' : daysLeft < 3 ? 'soon' : 'later'] }
}
