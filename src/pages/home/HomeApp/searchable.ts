import type { MenuNode } from '@/core/menus'
import { parseJson } from '@/platform/json'

/** The entries that open a feature, at any depth. */
export const leavesOf = (list: MenuNode['child']): MenuNode[] => (list ?? []).flatMap(entry => entry.child?.length ? leavesOf(entry.child) : entry)

/** The stored search words; anything but a list of them counts as none. */
export function storedWords(text: string): string[] {
  const words = parseJson(text)
  return Array.isArray(words) ? words.map(String) : []
}
