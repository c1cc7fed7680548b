/** A button of the bottom bar of a form, detail or list. */
export interface BottomButton {
  label: string
  color?: string
  /** Outlined instead of filled. */
  border?: boolean
  fontsize?: number | string
  /** An action of the engine ("submit", "cancel", "edit", "delete"); any other button calls `fun`. */
  type?: string
  fun?: (item: any) => unknown
}

/** Those of a detail page whose model names none. */
export const recordButtons: BottomButton[] = [{ label: '删除', color: '#ec4e62', border: true, type: 'delete' }, { label: '编辑', color: '#2E5BFD', type: 'edit' }]
