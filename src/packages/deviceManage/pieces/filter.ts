import type { FilterViewModel } from '@/components/filter/model'

/** A single choice of the filter: the query field that it fills, and the value of each option by its text. */
export interface OptionGroup { title: string; field: 'gaveUp' | 'state' | 'appState' | 'isWx'; columns?: number; options: Record<string, number> }
/** A group without a choice is absent. */
export type Chosen = Partial<Record<OptionGroup['field'], number>>

export const filterOf = (groups: OptionGroup[]): FilterViewModel => ({
  items: groups.map(({ title, columns = 4, options }) => ({ title, maxColumn: columns, values: Object.keys(options), ismulti: false, selecteds: [] })),
  hiddenDate: false,
  dateType: 'date',
  startDate: null,
  endDate: null,
})

export function chosenIn({ items }: FilterViewModel, groups: OptionGroup[]): Chosen {
  return Object.fromEntries(groups.flatMap(({ field, options }, at) =>
    (items[at].selecteds ?? []).map(place => [field, Object.values(options)[place]])))
}
