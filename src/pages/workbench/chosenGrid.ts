import { GRID_LIMIT, type HomeMenuEntry } from '@/core/menus'

const codeOf = ({ menuUrl }: HomeMenuEntry) => Number(menuUrl)

/** The grid with one more entry, or why it can't have it. */
export function withEntry(grid: HomeMenuEntry[], entry: HomeMenuEntry): HomeMenuEntry[] | string {
  if (grid.some(chosen => codeOf(chosen) === codeOf(entry))) return '已添加'
  return grid.length < GRID_LIMIT ? [...grid, entry] : `最多 ${GRID_LIMIT} 个`
}

export interface Box { left: number; top: number; width: number; height: number }

/** A dragged copy hangs on the finger by its middle and stays on the grid. */
export const copyAt = (x: number, y: number, { width, height }: Pick<Box, 'width' | 'height'>) => ({ left: Math.max(0, x - width / 2), top: Math.max(0, y - height / 2) })

/** The cell that the copy lies on, by its middle across and its upper edge down; or -1. */
export const targetOf = (copy: { left: number; top: number }, cells: Box[]) => cells.findIndex(({ left, top, width, height }) => {
  const middle = copy.left + width / 2
  return middle >= left && middle < left + width && copy.top >= top && copy.top < top + height
})

/** The list with one entry taken out and put in at another place. */
export function moved<T>(list: T[], from: number, to: number) {
  const rest = list.filter((_, i) => i !== from)
  return [...rest.slice(0, to), list[from], ...rest.slice(to)]
}
