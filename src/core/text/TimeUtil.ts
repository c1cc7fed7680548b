import dayjs from 'dayjs'
import { sprintf } from 'sprintf-js'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

const days = (seconds: number) => Math.floor(seconds / DAY)
const hours = (seconds: number) => Math.floor(seconds % DAY / HOUR)
const minutes = (seconds: number) => Math.floor(seconds % HOUR / MINUTE)

function longDuration(seconds: number) {
  if (seconds >= DAY) return sprintf('%2d天%02d时', days(seconds), hours(seconds))
  if (seconds >= HOUR) return sprintf('%2d时%02d分', hours(seconds), minutes(seconds))
}

export const formatDuration = (seconds: number) =>
  longDuration(seconds) ?? sprintf('%2d分%02d秒', minutes(seconds), Math.floor(seconds % MINUTE))

export const formatDurationNoSeconds = (seconds: number) =>
  longDuration(seconds) ?? sprintf('%2d分', minutes(seconds))

export const formatClockHMS = (seconds: number) =>
  sprintf('%02d:%02d:%02d', hours(seconds), minutes(seconds), Math.floor(seconds % MINUTE))

export const formatClockMS = (seconds: number) =>
  sprintf('%02d:%02d', minutes(seconds), Math.floor(seconds % MINUTE))

/** The time of a player: hours go on beyond a day, and a begun second counts. */
export function formatElapsed(seconds: number, withUnits = false) {
  const parts = [Math.floor(seconds / HOUR), minutes(seconds), Math.ceil(seconds % MINUTE)].map(part => String(part).padStart(2, '0'))
  const units = ['时', '分', '秒']
  const shown = parts[0] === '00' ? 1 : 0
  return withUnits ? parts.map((part, i) => part + units[i]).slice(shown).join('') : parts.slice(shown).join(':')
}

type Time = number | string | null | undefined
/** Epoch milliseconds may come as a text of digits. */
const dayOf = (time: number | string) => dayjs(/^\d+$/.test(String(time)) ? Number(time) : time)

/** "yyyy" means the calendar year like "YYYY"; whatever is none of these tokens stands for itself. */
const format = (time: number | string, pattern: string) => {
  const day = dayOf(time)
  return day.isValid() ? pattern.replace(/YYYY|yyyy|MM|DD|HH|mm|ss/g, token => day.format(token === 'yyyy' ? 'YYYY' : token)) : ''
}

export const formatTimestamp = (time: Time, pattern: string) => Number(time) === 0 || !time ? '' : format(time, pattern)

/** How the backend writes a moment, and most pages show it. */
export const TIME_FORMAT = 'YYYY-MM-DD HH:mm:ss'

/** To the second; empty for a missing time. */
export const timeText = (time?: Time) => formatTimestamp(time, TIME_FORMAT)

/** For a time that is shown as it was sent: only milliseconds are put into words. */
export const momentText = <T extends Time>(time: T) => /^\d{12,}$/.test(String(time)) ? timeText(time) : time

/** To calculate with a moment, however the backend writes it; 0 for a missing one, and for what is no time. */
export const millisOf = (time?: Time) => time ? dayOf(time).valueOf() || 0 : 0

export const nowMillis = () => Date.now()

export const formatNow = (pattern: string) => format(nowMillis(), pattern)

const localTime = /^(\d{4})(?:[-/](\d\d?)(?:[-/](\d\d?)(?:[ T]+(\d\d?):(\d\d?)(?::(\d\d?(?:\.\d+)?))?)?)?)?$/

/** Reads "2025-03-01 08:30:00" as local time, which old web views refuse. Not a number for what is no time, such as a 13th month. */
export function parseDateTime(text: string | null | undefined) {
  if (!text) return ''
  const found = localTime.exec(String(text).trim())
  if (!found) return Number.NaN
  const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = found.slice(1).filter(Boolean).map(Number)
  const date = new Date(year, month - 1, day)
  const exists = date.getMonth() === month - 1 && date.getDate() === day && minute < 60 && second < 60 && hour * HOUR + minute * MINUTE + second <= DAY
  return exists ? date.setHours(hour, minute, 0, Math.round(second * 1000)) : Number.NaN
}

/** From the first second of one chosen day to the last of the other. */
export const dayBounds = ({ startDate, endDate }: { startDate?: string | null; endDate?: string | null }) => ({
  startTime: startDate ? `${startDate.slice(0, 10)} 00:00:00` : null,
  endTime: endDate ? `${endDate.slice(0, 10)} 23:59:59` : null,
})

export interface TimeRange { start: number; end: number }

/** From the month's first second to its last; without a year or month, the current one. */
export function getMonthRange(year?: number | null, month?: number | null): TimeRange {
  const first = year && month ? dayjs(new Date(year, month - 1)) : dayjs().startOf('month')
  return { start: first.valueOf(), end: first.endOf('month').startOf('second').valueOf() }
}

export const getCurrentMonthRange = () => getMonthRange()

export function getMonthRangeOf(time: number) {
  const day = dayjs(time)
  return getMonthRange(day.year(), day.month() + 1)
}

export function formatRelativeDay(time: number | string) {
  const day = dayOf(time)
  const ago = dayjs().startOf('day').diff(day.startOf('day'), 'day')
  return `${['今天', '昨天', '前天'][ago] ?? day.format('M-D')} ${day.format('HH:mm')}`
}

export function isNightTime() {
  const hour = dayjs().hour()
  return hour >= 20 || hour < 8
}
