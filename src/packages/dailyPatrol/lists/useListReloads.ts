import { useTemplateRef } from 'vue'

/** The two ways in which a `quiet` list, `ref="list"`, loads anew. */
export function useListReloads() {
  const list = useTemplateRef<{ reload(): void; show(rows: never[]): void }>('list')
  return {
    /** The rows and the scroll place stay until the answer comes. */
    refresh: () => list.value?.reload(),
    /** After a new choice: the old rows don't belong to it, also if no answer comes. */
    restart() {
      list.value?.show([])
      list.value?.reload()
    },
  }
}
