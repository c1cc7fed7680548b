import { computed, reactive, ref } from 'vue'
import type { PanelView } from './records'

/**
 * Whether the block panel of a map is open and what it shows, with the look of the float button that turns it.
 * `hasRoom`: while something else stands in its place, an open panel doesn't show.
 */
export function useBlockPanel(hasRoom = () => true) {
  const open = ref(false)
  const view = ref<PanelView>('list')
  const shown = computed(() => open.value && hasRoom())
  const showsList = computed(() => shown.value && view.value === 'list')

  return reactive({
    open, view, shown,
    button: computed(() => showsList.value
      ? { icon: '/static/icons/map/icon_buty_map_tj.png', text: '统计' }
      : { icon: '/static/icons/map/icon_buty_map_lb.png', text: '列表' }),
    /** Brings the list, and from then on changes between it and the figures. */
    turn() {
      view.value = showsList.value ? 'stats' : 'list'
      open.value = true
    },
  })
}
