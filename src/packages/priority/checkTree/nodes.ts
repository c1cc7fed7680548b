export interface CheckAnswer { name: string; value: string }

/** A node of a record's checklist as the server sends it: a group of questions, or a question. */
export interface CheckItemNode {
  id?: number | string
  typeName?: string | null
  inspectContent?: string | null
  /** The nodes below, or the answer of a question. */
  resultData?: CheckItemNode[] | string | null
  child?: CheckItemNode[] | null
  chile?: CheckItemNode[] | null
  /** What the user has answered; pages send its `name`. */
  choiceValue?: CheckAnswer | null
  fullFunc?: () => unknown
  [own: string]: any
}
export interface CheckTree { title?: string; items?: CheckItemNode[] | null }

export const answers: CheckAnswer[] = [{ name: '是', value: '1' }, { name: '否', value: '2' }]

export const nodesBelow = (node: CheckItemNode) => node.resultData || node.child || node.chile || []
export const isNested = (node: CheckItemNode) => Array.isArray(node.resultData) && node.resultData.length > 0
