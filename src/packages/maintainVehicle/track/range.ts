import dayjs from 'dayjs'
import { TIME_FORMAT } from '@/core/text/TimeUtil'

/** The first and the last instant of a track, in milliseconds. */
export interface TrackRange { start: number; end: number }

const endOfDay = (time: dayjs.ConfigType) => dayjs(time).endOf('day').valueOf()

export const today = (): TrackRange => ({ start: dayjs().startOf('day').valueOf(), end: endOfDay(Date.now()) })

/** The start keeps its time of day; the end is that of the new day. */
export function shifted({ start }: TrackRange, days: number): TrackRange {
  const moved = dayjs(start).add(days, 'day').valueOf()
  return { start: moved, end: endOfDay(moved) }
}

export const withinOneDay = ({ start, end }: TrackRange) => dayjs(start).isSame(end, 'day')
export const startsToday = ({ start }: TrackRange) => !dayjs(start).isBefore(Date.now(), 'day')

export const startText = ({ start }: TrackRange) => dayjs(start).format(TIME_FORMAT)
/** The last minute counts whole. */
export const endText = ({ end }: TrackRange) => dayjs(end).format('YYYY-MM-DD HH:mm:59')
