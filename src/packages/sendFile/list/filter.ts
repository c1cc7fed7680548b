import type { FilterItem, FilterViewModel } from '@/components/filter/model'
import { sendTypeOptions, toDayEnd, toDayStart, warningLevelOptions, type SendFileTab } from '@/core/documents/SendFileUtils'

type TabKey = SendFileTab['key']

const urgeOptions = [{ label: '催办', value: 1 }, { label: '未催办', value: 2 }]

/** The filter of one tab, which keeps it for as long as the page lives. `urged` starts it on the urged tasks. */
export function buildFilterModel(tab: TabKey, urged = false): FilterViewModel {
  const items: FilterItem[] = [
    { title: '下发类型', maxColumn: 3, values: sendTypeOptions.map(type => type.label), selecteds: [] },
    { title: '叫应等级', maxColumn: 4, values: warningLevelOptions.map(level => level.desc), selecteds: [] },
  ]
  if (tab === 'pending' || tab === 'all') {
    items.push({ title: '催办筛选', maxColumn: 2, values: urgeOptions.map(option => option.label), selecteds: urged ? [0] : [] })
  }
  return { items, hiddenDate: false, dateTitle: '时间范围', dateType: 'date', startDate: null, endDate: null }
}

const chosen = (item: FilterItem | undefined, options: { value: number }[]): number | undefined => options[item?.selecteds?.[0] ?? -1]?.value

/** What isn't chosen is undefined, and so isn't sent. */
export const buildFilterParams = ({ items: [type, level, urge], startDate, endDate }: FilterViewModel) => ({
  fileType: chosen(type, sendTypeOptions),
  urgencyLevel: chosen(level, warningLevelOptions),
  urgeType: chosen(urge, urgeOptions),
  queryStartTime: toDayStart(startDate),
  queryEndTime: toDayEnd(endDate),
})
