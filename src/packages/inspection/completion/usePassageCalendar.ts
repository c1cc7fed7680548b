import { computed, ref, shallowRef } from 'vue'
import type { SectionInspectionRecord } from '@/components/inspection/records'
import { formatNow, formatTimestamp, getMonthRange } from '@/core/text/TimeUtil'
import { latestOnly } from '@/platform/latest'

const DAY = 'YYYY-MM-DD'
const TIME = 'YYYY-MM-DD HH:mm:ss'

type Load = (range: { startTime: string; endTime: string }) => Promise<{ data: SectionInspectionRecord[] | null }>

/** The state of a calendar that marks the days of a section's passages, month by month. */
export function usePassageCalendar(load: Load) {
  const day = ref(formatNow(DAY))
  const passages = shallowRef<SectionInspectionRecord[]>([])
  const latest = latestOnly()

  /** Without a month, the present one. Its day is today there, else its first. */
  async function showMonth({ year, month }: { year?: number; month?: number } = {}) {
    const { start, end } = getMonthRange(year, month)
    day.value = start === getMonthRange().start ? formatNow(DAY) : formatTimestamp(start, DAY)
    passages.value = []
    try {
      const { data } = await latest(load({ startTime: formatTimestamp(start, TIME), endTime: formatTimestamp(end, TIME) }))
      passages.value = data ?? []
    } catch (fault) {
      console.warn('巡查记录获取失败', fault)
    }
  }

  return {
    day,
    showMonth,
    marks: computed(() => passages.value.map(({ startTime }) => formatTimestamp(startTime, DAY)).filter(Boolean)),
    /** The backend answers the most recent passage first. */
    lastTime: computed(() => formatTimestamp(passages.value[0]?.startTime, 'YYYY-MM-DD HH:mm')),
  }
}
