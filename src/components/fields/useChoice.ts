import { computed, watch, type Ref } from 'vue'
import { useRefusal } from './settings'

interface Rule<T> {
  same: (a: T, b: T) => boolean
  isSingle: () => boolean
  require: () => boolean | undefined
  /** The choice of a single option stays when it is tapped again. */
  choice: () => boolean | undefined
}

/** The choice among options: one (`single`) or several (`more`), and what a tap makes of it. */
export function useChoice<T extends object>(single: Ref<T | null | undefined>, more: Ref<T[] | null | undefined>, { same, isSingle, require, choice }: Rule<T>) {
  const { failing, refuse } = useRefusal()
  // An empty record stands for no choice, as some pages write it.
  const chosen = computed<T[]>(() => isSingle() ? [single.value].filter(option => !!option && Object.keys(option).length > 0) as T[] : more.value ?? [])
  const isChosen = (option: T) => chosen.value.some(other => same(other, option))
  watch(chosen, () => { failing.value = false })

  /** Takes the tapped option or gives it back; the options chosen afterwards. */
  function tap(option: T): T[] {
    failing.value = false
    const others = chosen.value.filter(other => !same(other, option))
    const stays = isSingle() ? require() || choice() : require() && !others.length
    const next = !isChosen(option) ? [...(isSingle() ? [] : chosen.value), option] : stays ? chosen.value : others
    if (isSingle()) single.value = next[0] ?? null
    else more.value = next
    return next
  }
  return { chosen, isChosen, tap, failing, refuse }
}
