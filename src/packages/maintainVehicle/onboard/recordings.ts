import dayjs from 'dayjs'
import type { MediaResourceItem } from '../records'
import type { MediaResourceQuery } from '../vehicleApi'

/** Sound and video of a whole day, from every storage. The other channels record at the same times as the first. */
export function dayQuery(clientId: string, day: number): MediaResourceQuery {
  const date = dayjs(day).format('YYMMDD')
  return {
    channelNo: 1, clientId, startTime: `${date}000000`, endTime: `${date}235959`,
    mediaType: 0, storageType: 0, streamType: 1, warnBit1: 0, warnBit2: 0,
  }
}

/** A recorded stretch: as it is shown, and its times as the terminal wants them. */
export interface TimeRange { label: string; start: string; end: string }

const timeIn = (text: string) => text.split(' ')[1]
const terminalTime = (text: string) => dayjs(text).format('YYMMDDHHmmss')

export const rangeOf = ({ startTime, endTime }: MediaResourceItem): TimeRange =>
  ({ label: `${timeIn(startTime)} - ${timeIn(endTime)}`, start: terminalTime(startTime), end: terminalTime(endTime) })
