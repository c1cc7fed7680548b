/** Takes a place or gives it back, in the list itself, since its page reads it. Single options keep one place at most. */
export function togglePlace(places: number[], place: number, many = false) {
  const at = places.indexOf(place)
  if (at >= 0) return void places.splice(at, 1)
  if (!many) places.pop()
  places.push(place)
}

/** Options with a title. `index` is one place (-1: none) for single choice, and a list of places for several. */
export interface FilterOptionGroup {
  title: string
  list: string[]
  index: number | number[]
  /** Options in a row; 0 gives each the same width. */
  count: number
}

export function toggleOption(group: FilterOptionGroup, place: number) {
  if (Array.isArray(group.index)) togglePlace(group.index, place, true)
  else group.index = group.index === place ? -1 : place
}

export const chosenPlaces = ({ index }: FilterOptionGroup) => Array.isArray(index) ? index : index === -1 ? [] : [index]
export const hadFilterOption = (groups: readonly FilterOptionGroup[]) => groups.some(group => chosenPlaces(group).length > 0)
export function clearOptions(groups: FilterOptionGroup[]) {
  for (const group of groups) group.index = Array.isArray(group.index) ? [] : -1
}
