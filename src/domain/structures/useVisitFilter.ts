import { reactive, ref, useTemplateRef } from 'vue'
import type { FilterItem, FilterViewModel } from '@/components/filter/model'
import { keptForPages } from '@/components/list/keptForPages'
import { dayBounds } from '@/core/text/TimeUtil'
import { useListArea, type AreaRule } from './areas'

/**
 * Area, search word, days and options of a list of patrols; each change reloads the `PagedList` with `ref="list"`.
 *   <KvAreaSearchFilter v-bind="header" />  <PagedList ref="list" :query="paging => ask(paging, settled(paging), word)">
 */
export function useVisitFilter(rule: AreaRule, items: FilterItem[] = []) {
  const list = useTemplateRef<{ reload(): void }>('list')
  const reload = () => list.value?.reload()
  const { area, areaProps } = useListArea(rule, reload)
  const model = reactive<FilterViewModel>({ items, hiddenDate: false, dateType: 'date', startDate: null, endDate: null })
  const word = ref('')

  function onSearchChange(typed: string) {
    word.value = typed
    reload()
  }

  /** Closed by its own button, the filter is settled too. */
  const onFilterClick = (open: boolean) => { if (!open) reload() }

  /** `chosen`: of each item, the value that was chosen first. */
  const settled = keptForPages(() => ({
    area: area.value,
    days: { startDate: model.startDate, endDate: model.endDate },
    ...dayBounds(model),
    chosen: model.items.map(({ values, selecteds }) => selecteds?.length ? values[selecteds[0]] : null),
  }))

  return { header: { ...areaProps, modelValue: model, onSearchChange, onFilterCallback: reload, onFilterClick }, model, word, settled, reload }
}
