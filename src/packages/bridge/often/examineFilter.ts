import type { FilterViewModel } from '@/components/filter/model'
import type { ListArea } from '@/domain/structures/areas'
import type { BridgeExamineFilter } from '../examineRecords'
import { OFTEN_KIND } from './examineForm'

/** What the list and its export ask for. Days and search word go only where they are set. */
export const examineFilter = ({ areaid, level, name }: ListArea, days: Partial<FilterViewModel> = {}, word = ''): BridgeExamineFilter => ({
  areaid, level, areaName: name, ...OFTEN_KIND,
  startTime: days.startDate || undefined, endTime: days.endDate || undefined, pathNameCode: word || undefined,
})
