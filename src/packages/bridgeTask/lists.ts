import { useTemplateRef } from 'vue'
import type { Tab } from '@/components/bars/TabStrip.vue'
import type { ApiResponse } from '@/core/request'
import { AreaLevel, isPatroller } from '@/core/user'
import { ownArea, useListArea, userLevel } from '@/domain/structures/areas'
import { toast } from '@/platform/messages'
import { usePage } from '@/platform/pages'

/** The answer for a list; a refusal is told, unless nobody waits for it any more. */
export async function told<T>(request: Promise<ApiResponse<T>>, load: { ended: boolean }) {
  const answer = await request
  if (answer.code !== 200 && !load.ended) toast(answer.desc)
  return answer
}

/** The page's `<PagedList ref="list">`. */
export function useList() {
  const list = useTemplateRef<{ reload(): void; show(rows: never[]): void }>('list')
  const reload = () => list.value?.reload()
  /** For a new choice: should its load fail, the rows of another task or day must not pass for its own. */
  function restart() {
    list.value?.show([])
    reload()
  }
  return { reload, restart }
}

export const mayChangeArea = (patroller: boolean, level: number) => patroller ? level < AreaLevel.Town : level !== AreaLevel.Town

export const useTaskArea = (changed = () => {}) =>
  useListArea({ start: ownArea(), editable: mayChangeArea(isPatroller(), userLevel()), deepest: AreaLevel.Town }, changed)

/** Tabs known by their names, from a table of what each stands for. */
export const tabsOf = (table: object): Tab[] => Object.keys(table).map(name => ({ name, busType: name }))

export interface MenuItem { menuName: string; menuUrl?: string }

/** A page takes the name of the menu entry that has opened it. */
export function useMenuItem(): MenuItem {
  const { query, title } = usePage()
  if (!query.title) return { menuName: title.value }
  title.value = query.title
  return { menuName: query.title, menuUrl: query.menuUrl }
}
