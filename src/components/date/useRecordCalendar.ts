import { computed, ref, shallowRef } from 'vue'
import { formatNow, formatTimestamp, getMonthRange, timeText } from '@/core/text/TimeUtil'
import { latestOnly } from '@/platform/latest'

const DAY = 'YYYY-MM-DD'

export interface MonthBounds { startTime: string; endTime: string }

/** A month's first and last second as the backend wants them; without a month, the present one's. */
export function monthBounds(year?: number, month?: number): MonthBounds {
  const { start, end } = getMonthRange(year, month)
  return { startTime: timeText(start), endTime: timeText(end) }
}

/**
 * The state of a `CalendarSheet` that marks the days of something's records, month by month. `load` answers the newest first.
 *
 *   const { day, marks, lastTime, showMonth } = useRecordCalendar(bounds => Api.records(id, bounds), record => record.createTime)
 *   <CalendarSheet :day :marks @switch="showMonth" @pick="day = $event.fulldate">
 */
export function useRecordCalendar<T>(
  load: (bounds: MonthBounds) => Promise<{ data: T[] | null | undefined }>,
  timeOf: (record: T) => number | string | null | undefined,
  lastTimePattern = 'YYYY-MM-DD HH:mm',
) {
  const day = ref(formatNow(DAY))
  const records = shallowRef<T[]>([])
  const lastTime = ref('')
  const latest = latestOnly()
  const dayOf = (record: T) => formatTimestamp(timeOf(record), DAY)

  /** Its day is today in the present month, else its first. Without a month the calendar begins anew, with nothing of its last opening. */
  async function showMonth({ year, month }: { year?: number; month?: number } = {}) {
    const bounds = monthBounds(year, month)
    day.value = bounds.startTime === monthBounds().startTime ? formatNow(DAY) : bounds.startTime.slice(0, DAY.length)
    lastTime.value = ''
    if (!month) records.value = []
    try {
      const [newest] = records.value = (await latest(load(bounds))).data ?? []
      lastTime.value = newest ? formatTimestamp(timeOf(newest), lastTimePattern) : ''
    } catch (fault) {
      console.warn('巡查记录获取失败', fault)
    }
  }

  return {
    day,
    lastTime,
    showMonth,
    marks: computed(() => records.value.map(dayOf).filter(Boolean)),
    recordsOfDay: () => records.value.filter(record => dayOf(record) === day.value),
  }
}
