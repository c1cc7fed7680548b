import { reactive } from 'vue'
import type { AssembleFilterModel } from '@/components/assemble/types'
import type { DateRangeCell, OptionCell } from '@/components/listengine/types'
import { dayBounds } from '@/core/text/TimeUtil'
import { getUserInfo } from '@/core/user'

/** The header of a register: it starts in the user's area, without a word. */
export function filterOf(more: AssembleFilterModel) {
  const { areaid, level } = getUserInfo()
  return reactive<AssembleFilterModel>({ areaid, level, keyWord: '', ...more })
}
export const optionCell = (label: string, options: string[], column?: number) => reactive<OptionCell>({ type: 1, label, options, column })
export const daysCell = (label: string) => reactive<DateRangeCell>({ type: 2, label })

/** From the first second of the first day to the last second of the last. */
export const wholeDays = ({ start, end }: DateRangeCell) => dayBounds({ startDate: start, endDate: end })
