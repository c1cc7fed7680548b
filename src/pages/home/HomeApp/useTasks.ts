/*
 * Turns the children of one menu node into cards that say how much waits in each. `show` puts the
 * cards up at once without counts, asks the backend, and then replaces the whole value, which a
 * `shallowRef` needs in order to notice a change. A failed request only logs a warning, so the
 * cards with their dashes stay.
 */
import { shallowRef } from 'vue'
import { HomeApi, type MenuNode } from '@/core/menus'
import { latestOnly } from '@/platform/latest'

export interface TaskCard { title?: string; count: string; unit: string; colour: string; entry: MenuNode }

const colours = ['#E54857', '#199BFF', '#15BD8E']

const cardOf = (entry: MenuNode, place: number, value?: unknown): TaskCard => {
  // A text such as '5-条' gives the count 5 and the unit 条. Anything that is not a text gives
  // neither, so the card falls back to '-' and 件.
  const [count, unit] = typeof value === 'string' ? value.split('-') : []
  return { title: entry.menuName, count: count || '-', unit: unit || '件', colour: colours[place % colours.length], entry }
}

/** The to-do entries with how much waits in each; a dash until that is known. */
export function useTasks() {
  const tasks = shallowRef<{ title?: string; cards: TaskCard[] }>({ cards: [] })
  const latest = latestOnly()

  async function show({ menuName: title, child }: MenuNode) {
    const entries = child ?? []
    tasks.value = { title, cards: entries.map((entry, i) => cardOf(entry, i)) }
    try {
      const { data } = await latest(HomeApi.getUserTaskInfo())
      // An entry without a `completeUrl` passes that empty value on and keeps its dash.
      tasks.value = { title, cards: entries.map((entry, i) => cardOf(entry, i, entry.completeUrl && data?.[entry.completeUrl])) }
    } catch (fault) {
      console.warn('待办数量获取失败', fault)
    }
  }
  return { tasks, show }
}
