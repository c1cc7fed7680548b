import type { MenuNode } from '@/core/menus'

/** The entries that open a feature, at any depth. */
export const leavesOf = (list: MenuNode[] = []): MenuNode[] => list.flatMap(entry => entry.child?.length ? leavesOf(entry.child) : entry)

/** The stored search words; anything but a list of them counts as none. */
export function storedWords(text: string): string[] {
  try {
    const words = JSON.parse(text)
    return Array.isArray(words) ? words.map(String) : []
  } catch {
    return []
  }
}
