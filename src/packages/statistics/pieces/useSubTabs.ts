import { shallowReactive } from 'vue'
import type { StatisticsPanelFilter, SubTabItem } from './panels'

/**
 * The properties of a tab's `PatrolSubTopTabbar`. `send` takes the tab's present set and filter; so does a tap, also on the
 * sub-tab that is shown. The selection keeps its place from set to set, as far as the new one is long enough.
 */
export function useSubTabs(setOf: () => SubTabItem[], filterOf: () => StatisticsPanelFilter) {
  const bar = shallowReactive({ tabItemList: setOf(), selected: 0, filter: filterOf(), handleTabItemClick: (index: number) => send(index) })

  function send(wanted: number = bar.selected) {
    bar.tabItemList = setOf()
    bar.selected = wanted < bar.tabItemList.length ? wanted : 0
    bar.filter = filterOf()
  }
  return { bar, send }
}
