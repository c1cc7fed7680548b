/*
 * Loads the area list and turns areas, from that list or from a stored task, into the entries an
 * area field holds. The loaded list is passed in by the caller, as nothing is kept here. Both ways
 * of building entries go through `normalizeAreaList`, so they hand on one shape.
 */
import type { ChosenArea } from '@/components/fields/areaChoice'
import { getAreaById, getChildAreas, getP2VList, type AreaId, type P2VArea } from '@/core/areas'
import { normalizeAreaList, type AreaEntry } from '@/core/documents/SendFileUtils'
import { numberIn } from '@/core/text/codes'
import { AreaLevel } from '@/core/user'
import { hasFieldValue, rowListOf, type SendFileReceipt, type Several, type TaskDetail } from '../records'

type AreaRow = SendFileReceipt & Omit<AreaEntry, 'areaName'>

/** Nothing when the list can't be had. */
export async function readAreaList() {
  // The catch resolves to undefined, so a failed request reaches the caller as a missing list and
  // not as a rejection.
  const answer = await getP2VList().catch(fault => void console.warn('没有取得行政区划', fault))
  // An accepted answer without data is an empty list, which stays distinct from undefined for any
  // other code.
  return answer?.code === 200 ? answer.data ?? [] : undefined
}

export const areasBelow = (areaList: P2VArea[], root: AreaId): ChosenArea[] =>
  root ? normalizeAreaList(getChildAreas(areaList, root).filter(area => area.level <= AreaLevel.Vill)) : []

/** The entries of the first of these that is given. */
function entriesOf(...candidates: (Several | undefined)[]) {
  // Blank candidates are passed over: with `receiveAreaids` '' and `areaIds` 2, the 2 is taken.
  const value = candidates.find(hasFieldValue) ?? []
  if (Array.isArray(value)) return value
  // '1，2、0' becomes '1', '2' and '0', while a lone number 2 becomes [2].
  return typeof value === 'string' ? value.split(/[,，;；、]/).map(part => part.trim()).filter(Boolean) : [value]
}

/** The receiving areas of a stored task: from its rows, else from its ids and names. The area list adds names and levels. */
export function resolveReceiveAreas(record: TaskDetail | AreaRow[] | null | undefined, areaList: P2VArea[] = []): ChosenArea[] {
  if (!record || typeof record !== 'object') return []
  const known = (areaid: number): AreaEntry => getAreaById(areaList, areaid) ?? {}

  function ofRow(row: AreaRow) {
    // `||` also steps over 0 and '', so a row without a usable id ends as 0.
    const areaid = Number(row.receiveAreaid || row.areaid || row.value || 0)
    const entry = known(areaid)
    // Levels use `??` because 0 is a level of its own and must not give way to the one in the
    // list.
    return { areaid, name: row.areaName || row.name || entry.name || entry.areaName, level: numberIn(row.receiveLevel ?? row.level ?? entry.level) }
  }

  const rows = rowListOf<AreaRow>(record)
  // Rows win even when the list is empty; the ids of the task are then not looked at.
  if (rows) return normalizeAreaList(rows.map(ofRow))

  const task = record as TaskDetail
  const names = entriesOf(task.receiveAreaNames, task.areaNames, task.receiveAreaName)
  const named = normalizeAreaList(entriesOf(task.receiveAreaids, task.targetAreaids, task.areaids, task.areaIds).map((areaid, at) => {
    const { name, areaName, level } = known(Number(areaid))
    // Names pair with ids by position and serve only where the area list knows no name: ids '1，2'
    // with names '甲; 乙' take 乙 for 2 if only 1 is known.
    return { areaid, name: name || areaName || names[at], level }
  }))
  // Without usable ids the task is read as a row itself, so `receiveAreaid` 5 with `areaName` 丙
  // gives one area.
  return named.length ? named : normalizeAreaList([ofRow(task)])
}
