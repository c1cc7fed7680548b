/** A button behind a row. */
export interface RowAction { label: keyof typeof actionColors; run: () => unknown }

export const actionColors = {
  删除: 'var(--c-danger)',
  编辑: 'var(--c-done)',
  销号: 'var(--c-waiting)',
  审核: 'var(--c-action)',
}
