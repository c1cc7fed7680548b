import { computed, shallowRef } from 'vue'

/** A tree that is walked down level by level, with one choice on each. */
export interface LevelKind<T> {
  /** What stands below a choice. An empty list still opens a level, none ends the path. */
  children: (choice: T) => T[] | null | undefined
  /** A choice in its list. */
  label: (choice: T) => string
  /** The head of a level: its choice, or what it asks for; `first` while nothing is chosen on any level. */
  title: (choice: T | undefined, first: boolean) => string
  /** Why a path that ends with this choice can't be taken. */
  check?: (last: T | undefined) => string | undefined
}

/** The children of `owner` on the screen, and which of them was chosen. */
interface Level<T> { id: number; owner: T; choices: T[]; chosen?: T }

export function useLevels<T>({ children }: LevelKind<T>) {
  const levels = shallowRef<Level<T>[]>([])
  let made = 0
  const open = (owner: T): Level<T> => ({ id: ++made, owner, choices: children(owner) ?? [] })
  const taken = computed(() => levels.value.filter(level => level.chosen))

  return {
    levels,
    /** The choices, from the root on. */
    path: computed(() => taken.value.map(({ chosen }) => chosen!)),
    /** In whose list the last choice stood. */
    owner: computed(() => taken.value.at(-1)?.owner),
    start: (owners: T[]) => { levels.value = owners.map(open) },
    /** Takes a choice on a level (counted from 0); what was open and chosen below it goes. */
    choose(at: number, index: number) {
      const level = levels.value[at]
      const chosen = level.choices[index]
      levels.value = [...levels.value.slice(0, at), { ...level, chosen }, ...(children(chosen) ? [open(chosen)] : [])]
    },
  }
}
