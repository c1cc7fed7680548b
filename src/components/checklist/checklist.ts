import { toRaw } from 'vue'
import type { InspectField, InspectGroup, InspectItem, InspectRow } from './types'

/** Kinds are compared as numbers and used as keys; a missing one is 0. */
export const kindKey = (value: unknown) => String(Number(value ?? 0))
export const kindOfRow = (row: InspectRow, matchKey?: string) => kindKey(row[matchKey || 'taskStatus'])

const itemOf = (row: InspectRow): InspectItem => ({
  label: row.inspectContent || row.wordKey || '未命名',
  desc: row.inspectResult || row.remark || '',
  checked: true,
  defaultValue: row.resultData === '是' ? 'yes' : 'no',
  id: row.id,
  data: row,
})

/** Rows under their group titles, in the order of each group's first row. */
export function groupRows(rows: readonly InspectRow[]): InspectGroup[] {
  const groups = new Map<string, InspectGroup>()
  for (const row of rows) {
    const title = row.pidName || row.typeName || '未分类'
    if (!groups.has(title)) groups.set(title, { title, checked: true, expanded: true, children: [] })
    groups.get(title)!.children.push(itemOf(row))
  }
  return [...groups.values()]
}

export const anyTicked = (groups: readonly InspectGroup[] = []) => groups.some(group => group.checked && group.children.some(item => item.checked))

export function tickGroup(group: InspectGroup, checked: boolean) {
  group.checked = checked
  for (const item of group.children) item.checked = checked
}

export function tickItem(group: InspectGroup, item: InspectItem) {
  item.checked = !item.checked
  group.checked = group.children.some(other => other.checked)
}

export const listsOf = (idata: InspectField['idata']): InspectGroup[][] => Array.isArray(idata) ? [idata] : Object.values(idata ?? {})

/** The ticked rows of every kind, also of those that are not on the screen. */
export const tickedRows = (idata: InspectField['idata']) => listsOf(idata).flat().flatMap(group => group.children).filter(item => item.checked).map(({ data, defaultValue }) => {
  data.resultData = defaultValue === 'yes' ? '是' : '否'
  return data
})

const builtFrom = new WeakMap<object, InspectRow[]>()
const plain = (rows: readonly InspectRow[]) => rows.map(row => toRaw(row))

/** The state belongs to these rows: it was built from them, or the page brought it along with them. */
function fits(idata: object, rows: readonly InspectRow[]) {
  const source = builtFrom.get(toRaw(idata))
  return !source || (source.length === rows.length && source.every((row, i) => row === toRaw(rows[i])))
}

export const groupsOfKind = ({ inspectData, matchKey }: InspectField, kind: string) =>
  groupRows((inspectData ?? []).filter(row => kindOfRow(row, matchKey) === kind))

/** The user's state for a descriptor: the one that it has, or a new one in which everything is ticked. */
export function stateOf({ typeData, inspectData, matchKey, idata }: InspectField): NonNullable<InspectField['idata']> {
  const rows = inspectData ?? []
  const byKind = !!typeData?.length
  if (idata && Array.isArray(idata) !== byKind && fits(idata, rows)) return idata
  const kinds = [...new Set(rows.map(row => kindOfRow(row, matchKey)))]
  const built = byKind && kinds.length
    ? Object.fromEntries(kinds.map(kind => [kind, groupsOfKind({ inspectData, matchKey }, kind)]))
    : groupRows(byKind ? [] : rows)
  builtFrom.set(built, plain(rows))
  return built
}
