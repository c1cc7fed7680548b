/** A check item as the server lists it. */
export interface InspectRow { id?: number | string; resultData?: any; [own: string]: any }

export interface InspectItem {
  label: string
  desc: string
  checked: boolean
  /** The result that a patroller finds preset. */
  defaultValue: 'yes' | 'no'
  id?: number | string
  /** The row itself, never a copy: pages read the results there. */
  data: InspectRow
}
export interface InspectGroup { title: string; checked: boolean; expanded: boolean; children: InspectItem[] }

/** The checklist's part of a form or detail descriptor. */
export interface InspectField {
  /** Kinds of object, one tab each. Without any there are no tabs; nothing is shown while this is missing. */
  typeData?: { value: number | string; name: string; [own: string]: any }[]
  inspectData?: InspectRow[] | null
  /** The row key that names the kind; `taskStatus` without it. */
  matchKey?: string
  /** What the user has ticked: a list of groups for each kind, or one list without kinds. */
  idata?: Record<string, InspectGroup[]> | InspectGroup[] | null
  /** The ticked rows, with their default result written into `resultData`; set by the checklist. */
  paramsFun?: () => InspectRow[]
}
