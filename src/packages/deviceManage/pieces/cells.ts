export interface Cell<T> {
  key: keyof T & string
  label: string
  /**
   * Typed: "text" without line breaks, "lines", "amount" on a keypad, "note" in a box with a counter.
   * Chosen: "year", "month" (1 to 12), "yearMonth", or "picked" by whatever the page opens. "shown" can't be changed.
   */
  type: 'text' | 'lines' | 'amount' | 'note' | 'year' | 'month' | 'yearMonth' | 'picked' | 'shown'
  /** Only the mark: what is checked is told by `missing`. */
  required?: boolean
  /** The warning when it is empty. Cells are checked in their order. */
  missing?: string
  placeholder?: string
  maxlength?: number
  unit?: string
  /** What stands in the cell, where that is not its own field. */
  text?: (model: T) => string | null | undefined
}
export interface Section<T> { title?: string; cells: Cell<T>[] }

export const cellsOf = <T>(sections: Section<T>[]) => sections.flatMap(({ cells }) => cells)

export const textIn = <T>(model: T, cell: Cell<T>) => String((cell.text ? cell.text(model) : model[cell.key]) ?? '')

export const firstMissing = <T>(model: T, sections: Section<T>[]) =>
  cellsOf(sections).find(({ key, missing }) => missing && !String(model[key] ?? '').trim())?.missing

export const remarkCell = { key: 'remark', label: '备注', type: 'note', placeholder: '请输入备注' } as const
