export interface ChosenArea { areaid: number; name: string; level?: number; pAreaid?: number }

export const isIn = (areas: readonly ChosenArea[], { areaid }: { areaid: number }) => areas.some(area => Number(area.areaid) === Number(areaid))
export const without = (areas: readonly ChosenArea[], gone: readonly ChosenArea[]) => areas.filter(area => !isIn(gone, area))

/** An area that was tapped: several may be chosen, or one at most. */
export function toggleArea(chosen: readonly ChosenArea[], area: ChosenArea, multiple: boolean) {
  if (isIn(chosen, area)) return without(chosen, [area])
  return multiple ? [...chosen, area] : [area]
}

/** "全选" of one level: takes what is missing, or gives all of it back. */
export function toggleAll(chosen: readonly ChosenArea[], level: readonly ChosenArea[]) {
  const missing = without(level, chosen)
  return missing.length ? [...chosen, ...missing] : without(chosen, level)
}
